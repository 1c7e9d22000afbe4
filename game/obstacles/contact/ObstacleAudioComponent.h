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
  void GetTrigger();  // called when the hero touches the obstacle

  Ref<SceneObject> audioTrans;  // the object with the AudioSource and the ClipPlayer
  ObstacleAudioType audioType{};
  Ref<ClipPlayer> anim;
  float playAudioTime = 0.1f;  // when to play the sound, as a fraction of the clip
  float playAudioDis = 30;
  Ref<AudioSource> audioSource;
  Ref<AudioClip> audioClip;
  std::string audioAnimClip;  // the clip that triggers the sound
  bool enableAudio = true;

 private:
  bool isPlayAudio = false;  // the sound has been played in this loop of the clip
};

}  // namespace game
