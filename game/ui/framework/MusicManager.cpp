#include "game/ui/framework/MusicManager.h"

#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/sound/AudioSource.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(MusicManager)

// ---- The table -----------------------------------------------------------------------------------
void MusicManager::onCreate() {
  instance = this;
  audioGame = object().getOrAdd<AudioSource>();
  audioUI = SceneObject::create("Interface sounds", &object())->add<AudioSource>();
  loadTable();
}
void MusicManager::loadTable() {
  std::string table = Resources::text("Audios/MusicData").value_or("");
  std::erase(table, '\r');
  for (auto& line : splitText(table, '\n')) {
    auto parts = splitText(line, ':');
    if (parts.size() > 1) m_dictText.emplace(parts[0], splitText(parts[1], '|'));
  }
}

Ref<AudioClip> MusicManager::getAudioClip(const std::string& key, int index) const {
  auto found = m_dictText.find(key);
  if (found == m_dictText.end() || found->second == std::vector<std::string>{""}) {
    VelkarLog::Error("MusicData key:" + key + " index:" + std::to_string(index));
    return nullptr;
  }
  auto& clips = found->second;
  auto& name = clips[std::min(size_t(std::max(index, 0)), clips.size() - 1)];
  return name.empty() ? nullptr : AudioClip::load("Audios/" + name);
}

// ---- Playing -------------------------------------------------------------------------------------
void MusicManager::playOnce(Ref<AudioSource> source, const std::string& key, bool isClear, int index) {
  if (index < 0 || key.empty() || !isMusic) return;
  auto clip = getAudioClip(key, index);
  if (!clip) return;
  if (isClear) source->stop();
  source->playOneShot(clip);
}
void MusicManager::PlayOneShotGame(std::string key, bool isClear, int index) {
  if (instance) instance->playOnce(instance->audioGame, key, isClear, index);
}
void MusicManager::PlayOneShotUI(std::string key, bool isClear, int index) {
  if (instance) instance->playOnce(instance->audioUI, key, isClear, index);
}

void MusicManager::PlayBGM1() {
  auto clip = isMusic ? getAudioClip("游戏内背景音乐", 0) : nullptr;
  if (!clip) return;
  audioGame->stop();
  audioGame->clip = clip;
  audioGame->loop = true;
  audioGame->volume = 0.3f;
  audioGame->play();
}

// What lies below the first id of its range is an index already.
static int indexOf(int id, int first) { return id < first ? id : id - first; }

void MusicManager::PlayGameResult(int, bool isWin) { PlayOneShotUI(isWin ? "胜利音效" : "失败音效", false, 0); }
void MusicManager::PlayWeaponSkill(int role) { PlayOneShotGame("武器技能音效组", false, indexOf(role, 100)); }
void MusicManager::PlayDeviceSkill(int role) { PlayOneShotGame("耀晶杖技能音效组", false, indexOf(role, 100)); }
void MusicManager::PlayPetSkill(int pet) { PlayOneShotGame("宠物技能音效组", false, indexOf(pet, 31)); }

}  // namespace game
