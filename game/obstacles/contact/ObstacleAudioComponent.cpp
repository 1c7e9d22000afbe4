#include "game/obstacles/contact/ObstacleAudioComponent.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/sound/AudioSource.h"
#include "game/common/log/VelkarLog.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(ObstacleAudioComponent)

void ObstacleAudioComponent::InitAudio() {
  if (audioType == ObstacleAudioType::无 || !audioTrans) return;
  anim = audioTrans->get<ClipPlayer>();
  if (audioType != ObstacleAudioType::无限循环 && MusicManager::instance) {
    audioSource = MusicManager::instance->audioGame;
    return;
  }
  audioSource = audioTrans->getOrAdd<AudioSource>();
  audioSource->playOnStart = false;
  audioSource->clip = audioClip;
}

void ObstacleAudioComponent::Reset() {
  InitAudio();
  if (MusicManager::instance) enableAudio = MusicManager::instance->isMusic;
  isPlayAudio = false;
  if (!enableAudio || !audioSource || audioType != ObstacleAudioType::无限循环) return;
  audioSource->loop = true;
  audioSource->play();
}

void ObstacleAudioComponent::UpdateAudio() {
  if (!enableAudio || !audioSource || audioType != ObstacleAudioType::动画触发) return;
  auto watched = anim && !audioAnimClip.empty() ? anim->state(audioAnimClip) : nullptr;
  if (!watched) return VelkarLog::Log("触发声音的动画不存在");
  float time = watched->normalizedTime();
  if (!isPlayAudio && time > playAudioTime) {
    audioSource->playOneShot(audioClip);
    isPlayAudio = true;
  }
  if (isPlayAudio && time > 1 && watched->wrap != WrapMode::ClampForever) {  // ClampForever clips don't repeat
    watched->setNormalizedTime(time - std::floor(time));
    isPlayAudio = false;
  }
}

void ObstacleAudioComponent::GetTrigger() {
  if (enableAudio && audioSource && audioType == ObstacleAudioType::碰撞触发) audioSource->playOneShot(audioClip);
}

}  // namespace game
