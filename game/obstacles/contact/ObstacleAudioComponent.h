// Plays an obstacle's sound: all the time, at a certain moment of its animation, or on contact.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
class AudioSource;
class ClipPlayer;
}  // namespace engine

namespace game {

ENUM(ObstacleAudioType, 无, 无限循环, 动画触发, 碰撞触发, 距离触发)  // 距离触发 plays nothing

class ObstacleAudioComponent final : public Component {
 public:
  COMPONENT(ObstacleAudioComponent, Component, audioTrans, audioType, anim, playAudioTime, playAudioDis, audioSource,
            audioClip, audioAnimClip, enableAudio)
  void Reset();
  void InitAudio();
  void UpdateAudio();
  void GetTrigger();  // called when the hero or a skill touches the obstacle

  // The object with the ClipPlayer. 无限循环 also uses its AudioSource, which is added if necessary.
  Ref<SceneObject> audioTrans;
  ObstacleAudioType audioType{};
  Ref<ClipPlayer> anim;
  float playAudioTime = 0.1f;  // 动画触发: fraction of `audioAnimClip` after which the sound is played
  float playAudioDis = 30;
  Ref<AudioSource> audioSource;
  Ref<AudioClip> audioClip;
  std::string audioAnimClip;  // 动画触发: the clip that triggers the sound
  bool enableAudio = true;

 private:
  bool isPlayAudio = false;  // the sound has been played in this loop of the clip
};

}  // namespace game
