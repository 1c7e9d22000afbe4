// Plays an obstacle's sound: continuously, at a certain point in its animation, or on contact.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
class AudioSource;
class ClipPlayer;
}  // namespace engine

namespace game {

// When the sound is played: never, continuously, at a certain point in an animation, or on contact. The last value
// (distance) has no effect.
ENUM(ObstacleAudioType, 无, 无限循环, 动画触发, 碰撞触发, 距离触发)

class ObstacleAudioComponent final : public Component {
 public:
  COMPONENT(ObstacleAudioComponent, Component, audioTrans, audioType, anim, playAudioTime, playAudioDis, audioSource,
            audioClip, audioAnimClip, enableAudio)
  void Reset();
  void InitAudio();
  void UpdateAudio();
  void GetTrigger();  // called when the hero or a skill touches the obstacle

  // The object with the ClipPlayer. A continuous sound (无限循环) is played by an AudioSource on this object, which is
  // added if necessary.
  Ref<SceneObject> audioTrans;
  ObstacleAudioType audioType{};
  Ref<ClipPlayer> anim;
  // If an animation triggers the sound (动画触发), it is played after this fraction of the clip `audioAnimClip`.
  float playAudioTime = 0.1f;
  float playAudioDis = 30;
  Ref<AudioSource> audioSource;
  Ref<AudioClip> audioClip;
  std::string audioAnimClip;  // the animation clip that triggers the sound
  bool enableAudio = true;

 private:
  bool isPlayAudio = false;  // true once the sound has been played in the current loop of the clip
};

}  // namespace game
