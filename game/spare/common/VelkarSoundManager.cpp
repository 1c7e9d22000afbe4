/*
 * Plays sounds through a manager that holds groups, each with a fixed set of channels, and each
 * channel drives one audio source. LoadConfig must come first: it builds groups and sounds from
 * tables, indexed by ID, and then applies the stored volumes. A play request goes from the manager
 * to a group, which picks a channel or gives up, and the channel sets up its source. Sound records
 * are shared pointers, and a playing sound is recognised by its pointer, not its ID.
 */
#include "game/spare/common/VelkarSoundManager.h"

#include "engine/core/Random.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/common/log/VelkarLog.h"
#include "game/spare/common/VelkarEncryptSettings.h"

namespace game {

REGISTER(VelkarSoundGroupVO)
REGISTER(VelkarSoundPropVO)

Ref<AudioClip> VelkarSoundPropVO::GetAudioClip() {
  // The clip is loaded on first use and then kept. A failed load isn't remembered, so the next
  // call tries again and logs again.
  if (!audioClip && !path.empty()) audioClip = AudioClip::load(path);
  if (!audioClip) VelkarLog::Error("声音不存在:" + path);
  return audioClip;
}

// ---- Channels ------------------------------------------------------------------------------------
VelkarSoundChannel::VelkarSoundChannel(Ref<AudioSource> source) : audio(source) {
  audio->playOnStart = false;
  audio->setEnabled(false);
}
void VelkarSoundChannel::SetVolume(float v) {
  volume = v;
  // An idle channel has no sound to read, so it only stores the group volume for the next start. A
  // sound at 80 percent in a group at 0.5 plays at 0.4.
  if (audio && (mode == SoundChannelMode::Playing || mode == SoundChannelMode::Paused))
    audio->volume = float(playingSoundProp->volume) / 100 * volume;
}
bool VelkarSoundChannel::CanBeReused() const {
  return !playingSoundProp || (!playingSoundProp->loop && !introFinishedCallback && !fadeCompleteCallback);
}

void VelkarSoundChannel::Play(const SoundProp& newIntro, const SoundProp& newLoop, float introOffset,
                              SoundManagerCallback introFinished, Vec3 position, Ref<SceneObject> transform,
                              bool followCamera) {
  // Checked before anything changes, because start uses the clip without testing it.
  if (!newIntro || !newIntro->GetAudioClip() || !audio) return;
  loop = newLoop;
  if (auto camera = followCamera ? Camera::main() : nullptr) transform = &camera->object();
  transformToFollow = transform;
  // The position is set once here, so the sound doesn't move along with the object or camera.
  audio->object().setPosition(transform ? transform->position() : position);
  audio->spatialBlend = followCamera ? 0 : 1;
  intro = newIntro;
  introFinishedCallback = std::move(introFinished);
  introPlayed = false;
  start(intro, introOffset);
  mode = SoundChannelMode::Playing;
}
void VelkarSoundChannel::start(const SoundProp& sound, float offset) {
  playingSoundProp = sound;
  if (audio->isEnabled())
    audio->stop();
  else
    audio->setEnabled(true);
  audio->clip = sound->GetAudioClip();
  audio->loop = sound->loop;
  audio->volume = volume * float(sound->volume) / 100;
  audio->pitch = 1;
  audio->minDistance = sound->minDistance;
  audio->maxDistance = sound->maxDistance;
  audio->play();
  // An offset at or past the end starts the clip from the beginning: 5 seconds into a 3-second
  // clip becomes 0.
  audio->setTime(offset < audio->clip->length ? offset : 0);
}
void VelkarSoundChannel::Stop() {
  if (!audio) return;
  audio->stop();
  audio->setEnabled(false);
  audio->clip = nullptr;
  // Idle is what makes the channel available again. The sound must be cleared along with it, or
  // IsPlayingSound would still find it.
  mode = SoundChannelMode::Idle;
  intro = loop = playingSoundProp = nullptr;
  introFinishedCallback = fadeCompleteCallback = nullptr;
  transformToFollow = nullptr;
}
void VelkarSoundChannel::Pause() {
  // Without the check for Paused, a second call would save Paused as the previous mode, and Resume
  // would leave the channel stuck in it.
  if (!audio || mode == SoundChannelMode::Idle || mode == SoundChannelMode::Paused) return;
  modePrevPause = mode;
  audio->pause();
  mode = SoundChannelMode::Paused;
}
void VelkarSoundChannel::Resume() {
  if (!audio || mode != SoundChannelMode::Paused) return;
  mode = modePrevPause;
  audio->resume();
}

// ---- Groups --------------------------------------------------------------------------------------
VelkarSoundGroup::VelkarSoundGroup(Ref<SceneObject> parent, int channels) {
  // Each channel gets its own scene object because Play moves that object to the sound's position.
  for (int i = 0; i < channels; ++i)
    _channels.emplace_back(SceneObject::create("Channel_" + std::to_string(i), parent)->add<AudioSource>());
}
void VelkarSoundGroup::SetVolume(float v) {
  volume = v;
  for (auto& c : _channels) c.SetVolume(v);
}

VelkarSoundChannel* VelkarSoundGroup::Play(const SoundProp& sound) { return play(sound, {}, nullptr, true); }
VelkarSoundChannel* VelkarSoundGroup::Play(const SoundProp& sound, Vec3 position) {
  return play(sound, position, nullptr, false);
}
VelkarSoundChannel* VelkarSoundGroup::Play(const SoundProp& sound, Ref<SceneObject> transform) {
  return play(sound, {}, transform, false);
}
VelkarSoundChannel* VelkarSoundGroup::play(const SoundProp& sound, Vec3 position, Ref<SceneObject> transform,
                                           bool followCamera) {
  // Sounds requested while the group is paused are dropped, not played later.
  if (!sound || paused) return nullptr;
  auto* channel = GetFreeChannel(sound);
  if (channel) channel->Play(sound, nullptr, 0, nullptr, position, transform, followCamera);
  return channel;
}

VelkarSoundChannel* VelkarSoundGroup::GetFreeChannel(const SoundProp& sound) {
  for (auto& c : _channels)
    if (c.Available()) return &c;
  // Stops and returns the first match in channel order, not the least important one: with
  // priorities 2 and 1 playing, a new sound of priority 3 replaces the 2. No channel is idle at
  // this point, so each has a sound whose priority can be read.
  auto take = [this](auto isLess) -> VelkarSoundChannel* {
    for (auto& c : _channels) {
      if (!isLess(c.PlayingSoundProp()->priority) || !c.CanBeReused()) continue;
      c.Stop();
      return &c;
    }
    return nullptr;
  };
  // Less important sounds are tried first, so one of equal priority is cut off only when there is
  // no other choice.
  if (auto* lower = take([&](int priority) { return priority < sound->priority; })) return lower;
  return take([&](int priority) { return priority == sound->priority; });
}

void VelkarSoundGroup::Stop(const SoundProp& sound) {
  for (auto& c : _channels)
    if (c.PlayingSoundProp() == sound) c.Stop();
}
void VelkarSoundGroup::StopAll() {
  for (auto& c : _channels) c.Stop();
}
void VelkarSoundGroup::PauseAll() {
  paused = true;
  for (auto& c : _channels) c.Pause();
}
void VelkarSoundGroup::ResumeAll() {
  paused = false;
  for (auto& c : _channels) c.Resume();
}
bool VelkarSoundGroup::IsPlaying() const {
  return std::any_of(_channels.begin(), _channels.end(), [](auto& c) { return !c.Available(); });
}
bool VelkarSoundGroup::IsPlayingSound(const SoundProp& sound) const {
  // Idle channels hold a null sound, so a null argument would match them without this check.
  return sound &&
         std::any_of(_channels.begin(), _channels.end(), [&](auto& c) { return c.PlayingSoundProp() == sound; });
}

// ---- The manager ---------------------------------------------------------------------------------
REGISTER(VelkarSoundManager)

void VelkarSoundManager::LoadConfig(const std::string& groupPath, const std::string& soundPath) {
  auto& loader = VelkarXMLLoader::Instance();
  auto groups = loader.Load<VelkarSoundGroupVO>(groupPath, true);
  auto sounds = loader.Load<VelkarSoundPropVO>(soundPath, true);
  // Groups come first because creating them stops all sounds before the sound records are
  // replaced. The volumes come last, because new channels start at volume 0 and stay silent until
  // InitVolume sets them. A table that didn't load counts as empty.
  CreatSoundGroup(groups.value_or(std::vector<VelkarSoundGroupVO>()));
  CreatSoundProp(sounds.value_or(std::vector<VelkarSoundPropVO>()));
  InitVolume();
}

// Returns the element for this ID. If the list is too short, it is extended with empty elements.
template <class List> static auto& slotFor(List& list, int id) {
  if (id < 0) throw std::out_of_range("invalid ID in a sound table: " + std::to_string(id));
  // IDs are used as indexes, so IDs 1 and 4 give five elements, with 0, 2 and 3 empty. A very
  // large ID makes the list just as long.
  if (list.size() <= size_t(id)) list.resize(size_t(id) + 1);
  return list[size_t(id)];
}
void VelkarSoundManager::CreatSoundGroup(const std::vector<VelkarSoundGroupVO>& records) {
  Stop();
  groupList.clear();
  for (auto& r : records)
    slotFor(groupList, r.id) =
        std::make_unique<VelkarSoundGroup>(SceneObject::create("Group_" + r.name, &object()), r.count);
}
void VelkarSoundManager::CreatSoundProp(const std::vector<VelkarSoundPropVO>& records) {
  propList.clear();
  for (auto& r : records) {
    // If an ID occurs twice, the later record wins.
    auto& sound = slotFor(propList, r.id) = std::make_shared<VelkarSoundPropVO>(r);
    if (r.preload) sound->GetAudioClip();
  }
}

void VelkarSoundManager::InitVolume() {
  // Groups without a stored volume keep 1. Unused IDs also have an entry, so that indexes match
  // groupList.
  volumeList.assign(groupList.size(), 1);
  VelkarEncryptSettings::Load(VOLUME_KEY, volumeList);
  for (size_t i = 0; i < groupList.size(); ++i)
    if (groupList[i]) groupList[i]->SetVolume(volumeList[i]);
}
float VelkarSoundManager::GetVolume(int i) const {
  // A negative index becomes a huge size_t and so also falls back to 0. Before InitVolume has
  // filled the list, at throws.
  return volumeList.at(size_t(i) < volumeList.size() ? size_t(i) : 0);
}
void VelkarSoundManager::SetVolume(int i, float v) {
  volumeList.at(size_t(i) < volumeList.size() ? size_t(i) : 0) = v;
  VelkarEncryptSettings::Save(VOLUME_KEY, volumeList);
}

VelkarSoundGroup& VelkarSoundManager::GetGroup(int group) const {
  auto& found = groupList.at(size_t(group));
  // An unused ID inside the list has a null element, which at doesn't catch.
  if (!found) throw std::out_of_range("sound group " + std::to_string(group) + " not found");
  return *found;
}
// An ID outside the list throws, but an unused ID inside it gives null, which the group's play
// ignores.
const SoundProp& VelkarSoundManager::GetSoundProp(int sound) const { return propList.at(size_t(sound)); }

VelkarSoundChannel* VelkarSoundManager::Play(int group, int sound) { return GetGroup(group).Play(GetSoundProp(sound)); }
VelkarSoundChannel* VelkarSoundManager::Play(int group, int sound, Vec3 position) {
  return GetGroup(group).Play(GetSoundProp(sound), position);
}
VelkarSoundChannel* VelkarSoundManager::Play(int group, int sound, Ref<SceneObject> transform) {
  return GetGroup(group).Play(GetSoundProp(sound), transform);
}
static int randomElement(const std::vector<int>& sounds) {
  // Relies on range leaving out its upper bound; at throws for an index outside the list.
  return sounds.at(size_t(Random::range(0, int(sounds.size()))));
}
VelkarSoundChannel* VelkarSoundManager::PlayRandom(int group, const std::vector<int>& sounds) {
  return Play(group, randomElement(sounds));
}
VelkarSoundChannel* VelkarSoundManager::PlayRandom(int group, const std::vector<int>& sounds, Vec3 position) {
  return Play(group, randomElement(sounds), position);
}

void VelkarSoundManager::Pause() {
  for (auto& g : groupList)
    if (g) g->PauseAll();
}
void VelkarSoundManager::Resume() {
  // This also resumes groups that were paused one by one.
  for (auto& g : groupList)
    if (g) g->ResumeAll();
}
void VelkarSoundManager::Stop() {
  for (auto& g : groupList)
    if (g) g->StopAll();
}
void VelkarSoundManager::OnDestroyMono() {
  VelkarInstanceMono::OnDestroyMono();
  // Channels must be stopped while the groups still exist, so this comes before the lists are
  // cleared.
  Stop();
  groupList.clear();
  propList.clear();
}

}  // namespace game
