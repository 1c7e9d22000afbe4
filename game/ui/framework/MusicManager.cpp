#include "game/ui/framework/MusicManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/sound/AudioSource.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/Consent.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(MusicManager)

void MusicManager::onCreate() {
  instance = this;
  audioGame = object().getOrAdd<AudioSource>();
  loadTable();
}
void MusicManager::onStart() {
  if (!object().parent()) object().keepOnLoad();
  if (UIManager::instance && !audioUI) audioUI = UIManager::instance->object().getOrAdd<AudioSource>();
  Consent::nowAndWhenGiven(whileAlive(this, &MusicManager::Initialize));
}

void MusicManager::loadTable() {
  std::string table = Resources::text("Audios/MusicData").value_or("");
  std::erase(table, '\r');
  for (auto& line : splitText(table, '\n')) {
    if (line.empty()) continue;
    auto parts = splitText(line, ':');
    if (parts.size() < 2 || m_dictText.contains(parts[0])) {
      engine::Log::error("Audios/MusicData: '" + line + "' has no colon, or its key has already been used");
      continue;
    }
    m_dictText[parts[0]] = parts[1].empty() ? std::vector<std::string>() : splitText(parts[1], '|');
  }
}

void MusicManager::onContentCheck() {
  loadTable();
  for (auto& [key, clips] : m_dictText)
    for (auto& name : clips)
      if (!name.empty() && !AudioClip::load("Audios/" + name))
        engine::Log::error("Audios/MusicData, " + key + ": sound '" + name + "' not found");
}

// ---- Volume --------------------------------------------------------------------------------------
static void setVolume(const Ref<AudioSource>& source, float volume) {
  if (source) source->volume = volume;
}
void MusicManager::Initialize() {
  auto payment = PaymentManager::instance;
  isMusic = !payment || payment->paymentSdk->isMusic();
  isMusic ? TurnVolumeOn() : TurnVolumeOff();
}
void MusicManager::Toogle() {
  isMusic = !isMusic;
  if (!isMusic) {
    stopRoutines();
    return TurnVolumeOff();
  }
  TurnVolumeOn();
  if (!audioGame->isPlaying()) PlayMenuBGM();
}
void MusicManager::TurnVolumeOn() {
  if (!isMusic) return;
  AudioListener::volume = 1;
  setVolume(audioGame, 1);
  setVolume(audioUI, 1);
}
void MusicManager::TurnVolumeOff() {
  AudioListener::volume = 0;  // also silences other sources, such as those of monsters and bosses
  setVolume(audioGame, 0);
  setVolume(audioUI, 0);
}
void MusicManager::TurnVolumeDown() {
  // During a run, the volume is already lower.
  if (isMusic && audioGame->volume > musicDownPercent) setVolume(audioGame, musicDownPercent);
}
void MusicManager::TurnUIVolumeDown() {
  if (isMusic) setVolume(audioUI, musicDownPercent);
}
void MusicManager::PauseBGM() {
  PauseGame();
  PauseUI();
}

void MusicManager::FadeOffAndIn(float outTime, float inTime, float volume) {
  stopRoutine("FadeOffAndInVolume");
  if (isMusic) startRoutine(FadeOffAndInVolume(outTime, inTime, volume));
}
Routine MusicManager::FadeOffAndInVolume(float outTime, float inTime, float volume) {
  const std::pair<float, float> halves[] = {{volume, outTime}, {1, inTime}};
  for (auto [goal, time] : halves) {
    float from = audioGame->volume;
    for (float t = 0; t < time; t += Time::realDelta) {
      audioGame->volume = lerp(from, goal, t / time);
      co_await nextFrame();
    }
    audioGame->volume = goal;
  }
}

// ---- Playing by key ------------------------------------------------------------------------------
Ref<AudioClip> MusicManager::getAudioClip(const std::string& key, int index) {
  if (!instance) return nullptr;
  auto found = instance->m_dictText.find(key);
  if (found == instance->m_dictText.end() || found->second.empty()) {
    VelkarLog::Error("MusicData key:" + key + " index:" + std::to_string(index));
    return nullptr;
  }
  auto& clips = found->second;
  auto& name = clips[std::min(size_t(std::max(index, 0)), clips.size() - 1)];
  return name.empty() ? nullptr : AudioClip::load("Audios/" + name);
}
void MusicManager::PlayOneShot(Ref<AudioSource> source, const std::string& key, bool isClear, int index) {
  if (!instance || !instance->isMusic || !source || index < 0 || key.empty()) return;
  auto clip = getAudioClip(key, index);
  if (!clip) return;
  if (isClear) source->stop();
  source->playOneShot(clip);
  // This sound replaces the standard sound for the player's action (see Replies.h). If `isClear` is true, it only
  // introduces the hero or item that is being viewed, so the sounds of more important replies are still played.
  if (source == instance->audioUI) Replies::muteUpTo(isClear ? Reply::Opened : Reply::Gained);
}
void MusicManager::PlayBackgroundMusic(Ref<AudioSource> source, const std::string& key, bool isLoop, bool isForce) {
  if (!instance || !instance->isMusic || !source || key.empty() || (!isForce && source->isPlaying())) return;
  auto clip = getAudioClip(key, 0);
  if (!clip) return;
  source->clip = clip;
  source->loop = isLoop;
  source->volume = key == "游戏内背景音乐" ? 0.3f : 1;
  source->play();
}
void MusicManager::PlayAudioClip(const std::string& clipName, Vec3 position, float volume) {
  auto clip = getAudioClip(clipName, 0);
  if (!clip) return;
  auto source = SceneObject::create("One shot audio")->add<AudioSource>();
  source->object().setPosition(position);
  source->clip = clip;
  source->volume = volume;
  source->spatialBlend = 1;
  source->maxDistance = 20;
  source->play();
  destroy(refTo(&source->object()), double(clip->length));
}

static Ref<AudioSource> gameSource() { return MusicManager::instance ? MusicManager::instance->audioGame : nullptr; }
static Ref<AudioSource> uiSource() { return MusicManager::instance ? MusicManager::instance->audioUI : nullptr; }
void MusicManager::PlayOneShotGame(std::string key, bool isClear, int index) {
  PlayOneShot(gameSource(), key, isClear, index);
}
void MusicManager::PlayOneShotUI(std::string key, bool isClear, int index) {
  PlayOneShot(uiSource(), key, isClear, index);
}
void MusicManager::PlayBackgroundMusicGame(std::string key, bool isLoop, bool isForse) {
  PlayBackgroundMusic(gameSource(), key, isLoop, isForse);
}
void MusicManager::PlayBackgroundMusicUI(std::string key, bool isLoop, bool isForse) {
  PlayBackgroundMusic(uiSource(), key, isLoop, isForse);
}
bool MusicManager::isPlayingUI() { return uiSource() && uiSource()->isPlaying(); }
void MusicManager::PauseUI() {
  if (auto source = uiSource()) source->pause();
}
void MusicManager::PauseGame() {
  if (auto source = gameSource()) source->pause();
}
void MusicManager::StopUI() {
  if (auto source = uiSource()) source->stop();
}
void MusicManager::StopGame() {
  if (auto source = gameSource()) source->stop();
}

// ---- Named sounds --------------------------------------------------------------------------------
Routine MusicManager::PlaySlogenDelay(float duration) {
  co_await seconds(double(duration));
  PlayMenuBGM();
}
Routine MusicManager::PlayResurrectDelay(float duration) {
  co_await seconds(double(duration));
  PlayBGM();
}
void MusicManager::PlayCoin() {
  constexpr double pause = 0.6;  // after this many seconds without a coin, the musical scale starts again
  constexpr int top = 7, wholeWay = 2 * top;
  if (Time::now > lastCoinTime_ + pause)
    coinStep_ = 0;
  else if (Time::now > lastCoinTime_)
    coinStep_ = (coinStep_ + 1) % wholeWay;
  lastCoinTime_ = Time::now;
  PlayOneShotUI("收集金币音效", false, std::min(coinStep_, wholeWay - coinStep_));
}
void MusicManager::PlayCoin(Vec3 pos) {
  if (isMusic && audioGame->volume > 0) PlayAudioClip("收集金币音效", pos, 1);
}

// Converts an item ID to an index. `first` is the item ID of index 0. Lower values are already indices.
static int toIndex(int id, int first) { return id < first ? id : id - first; }

void MusicManager::PlayerRoleSound(int roleId) { PlayOneShotUI("选人音效组", true, toIndex(roleId, 100)); }
void MusicManager::PlayWeaponSkill(int roleId) { PlayOneShotGame("武器技能音效组", false, toIndex(roleId, 100)); }
void MusicManager::PlayDeviceSkill(int roleId) { PlayOneShotGame("耀晶杖技能音效组", false, toIndex(roleId, 100)); }
void MusicManager::PlayPetSkill(int petId) { PlayOneShotGame("宠物技能音效组", false, toIndex(petId, 31)); }

}  // namespace game
