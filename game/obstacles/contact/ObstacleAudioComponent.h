// An obstacle's sound: all the time, at a moment of its animation, or on contact.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
class AudioSource;
class ClipPlayer;
}  // namespace engine

namespace game {

ENUM(ObstacleAudioType, 无, 无限循环, 动画触发, 碰撞触发, 距离触发)  // the last one plays nothing

class ObstacleAudioComponent final : public Component {
 public:
  COMPONENT(ObstacleAudioComponent, Component, audioTrans, audioType, anim, playAudioTime, playAudioDis, audioSource,
            audioClip, audioAnimClip, enableAudio)
  void Reset();
  void InitAudio();
  void UpdateAudio();
  void GetTrigger();  // a runner touched it

  Ref<SceneObject> audioTrans;  // has the source and the animation
  ObstacleAudioType audioType{};
  Ref<ClipPlayer> anim;
  float playAudioTime = 0.1f;  // share of the clip
  float playAudioDis = 30;
  Ref<AudioSource> audioSource;
  Ref<AudioClip> audioClip;
  std::string audioAnimClip;  // the clip that is listened to
  bool enableAudio = true;

 private:
  bool isPlayAudio = false;  // has sounded in this round of the clip
};

}  // namespace game
