// Plays sounds in groups. Each group has a fixed number of channels. A new sound takes a free channel of its group or,
// if there is none, replaces a sound with the same or a lower priority. Looping sounds are never replaced.
//
// A channel isn't freed when its sound ends, but only when it is stopped. Until then, `IsPlaying` returns true.
//
// The groups and sounds are defined in two tables. The volume of each group is stored in the settings.
#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/spare/common/VelkarXMLLoader.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

struct VelkarSoundGroupVO : VelkarXMLItemInfo {
  RECORD_OF(VelkarSoundGroupVO, VelkarXMLItemInfo, (id, "attribute"), (count, "attribute"), (name, "attribute"))
  int id = 0;
  int count = 0;  // number of channels
  std::string name;
};

struct VelkarSoundPropVO : VelkarXMLItemInfo {
  RECORD_OF(VelkarSoundPropVO, VelkarXMLItemInfo, (id, "attribute"), (path, "attribute"), (loop, "attribute"),
            (priority, "attribute"), (volume, "attribute"), (minDistance, "attribute"), (maxDistance, "attribute"),
            (duration, "attribute"), (preload, "attribute"))
  int id = 0;
  std::string path;
  bool loop = false;
  int priority = 0;  // a higher number is more important
  int volume = 0;    // percent of the sound group's volume
  float minDistance = 0, maxDistance = 0, duration = 0;
  bool preload = false;
  Ref<AudioClip> GetAudioClip();

 private:
  Ref<AudioClip> audioClip;
};
using SoundProp = std::shared_ptr<VelkarSoundPropVO>;
using SoundManagerCallback = std::function<void()>;

ENUM(SoundChannelMode, Idle, Playing, Paused, FadingOut, FadingIn)

// Plays one sound at a time.
class VelkarSoundChannel {
 public:
  explicit VelkarSoundChannel(Ref<AudioSource>);
  void SetVolume(float);
  bool Available() const { return mode == SoundChannelMode::Idle; }
  bool CanBeReused() const;
  const SoundProp& PlayingSoundProp() const { return playingSoundProp; }
  void Play(const SoundProp& intro, const SoundProp& loop, float introOffset, SoundManagerCallback introFinished,
            Vec3 position, Ref<SceneObject> transformToFollow, bool followCamera);
  void Stop();
  void Pause();
  void Resume();
  SoundChannelMode mode = SoundChannelMode::Idle;

 private:
  void start(const SoundProp&, float offset);
  SoundChannelMode modePrevPause = SoundChannelMode::Idle;
  SoundProp intro, loop, playingSoundProp;
  SoundManagerCallback introFinishedCallback, fadeCompleteCallback;
  bool introPlayed = false;
  float volume = 0;  // volume of the sound group
  Ref<AudioSource> audio;
  Ref<SceneObject> transformToFollow;
};

class VelkarSoundGroup {
 public:
  VelkarSoundGroup(Ref<SceneObject> parent, int channels);
  void SetVolume(float);
  // These return the channel that plays the sound, or null if the group is paused or all its channels are taken by
  // looping or more important sounds. Don't keep the pointer, because the group reuses its channels.
  VelkarSoundChannel* Play(const SoundProp&);  // plays at the same volume everywhere
  VelkarSoundChannel* Play(const SoundProp&, Vec3 position);
  VelkarSoundChannel* Play(const SoundProp&, Ref<SceneObject> transform);  // plays where the object is now
  void Stop(const SoundProp&);
  void StopAll();
  void Clear() { StopAll(); }
  void PauseAll();
  void ResumeAll();
  bool IsPlaying() const;
  bool IsPlayingSound(const SoundProp&) const;

 private:
  VelkarSoundChannel* play(const SoundProp&, Vec3 position, Ref<SceneObject> transform, bool followCamera);
  VelkarSoundChannel* GetFreeChannel(const SoundProp&);
  std::vector<VelkarSoundChannel> _channels;
  float volume = 1;
  bool paused = false;
};

class VelkarSoundManager final : public VelkarInstanceMono<VelkarSoundManager> {
 public:
  COMPONENT(VelkarSoundManager, Component, LoadConfig, InitVolume, GetVolume, (SetVolume, overload<void(int, float)>))
  static constexpr const char* VOLUME_KEY = "VelkarVolume";

  void LoadConfig(const std::string& groupPath, const std::string& soundPath);
  void CreatSoundGroup(const std::vector<VelkarSoundGroupVO>&);
  void CreatSoundProp(const std::vector<VelkarSoundPropVO>&);
  void InitVolume();
  float GetVolume(int i = 0) const;  // returns the volume of group 0 if `i` is out of range
  void SetVolume(float v) { SetVolume(0, v); }
  void SetVolume(int i, float v);               // takes effect at the next call to `InitVolume`
  VelkarSoundGroup& GetGroup(int group) const;  // throws std::out_of_range if the ID isn't in the table
  const SoundProp& GetSoundProp(int sound) const;

  VelkarSoundChannel* Play(int group, int sound);
  VelkarSoundChannel* Play(int group, int sound, Vec3 position);
  VelkarSoundChannel* Play(int group, int sound, Ref<SceneObject> transformToFollow);
  VelkarSoundChannel* PlayRandom(int group, const std::vector<int>& sounds);
  VelkarSoundChannel* PlayRandom(int group, const std::vector<int>& sounds, Vec3 position);
  bool IsPlaying(int group) const { return GetGroup(group).IsPlaying(); }
  bool IsPlaying(int group, int sound) const { return GetGroup(group).IsPlayingSound(GetSoundProp(sound)); }
  void Pause();
  void Resume();
  void Stop();
  void Pause(int group) { GetGroup(group).PauseAll(); }
  void Resume(int group) { GetGroup(group).ResumeAll(); }
  void Stop(int group) { GetGroup(group).StopAll(); }
  void Stop(int group, int sound) { GetGroup(group).Stop(GetSoundProp(sound)); }
  void OnDestroyMono() override;

 private:
  std::vector<std::unique_ptr<VelkarSoundGroup>> groupList;  // by ID; unused IDs are null
  std::vector<SoundProp> propList;
  std::vector<float> volumeList;
};

}  // namespace game
