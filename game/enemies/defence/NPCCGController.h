// Who comes to set the ally of a defence free: a friend of the hero, with the hammer if the player owns it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

class NPCCGController final : public Component {
 public:
  COMPONENT(NPCCGController, Component, anim, roleIndex, useWeaponId, weaponParts, audio, atkAudios, attackEffect,
            HideAttackEffect, DoAttack)
  static inline Ref<NPCCGController> instance;  // the last one
  void onCreate() override;
  void Init(int index);  // the hero's role

  void playIdleAni();
  void playAttackAni();
  void playRunAni();
  void playSucessAni();
  void playDanceAni();
  void StopAni();
  void HideAttackEffect();
  void DoAttack();  // its clip is at the blow

  Ref<Animator> anim;
  int roleIndex = 0;
  int useWeaponId = 0;  // 1: it has its weapon
  std::vector<Ref<SceneObject>> weaponParts;
  Ref<AudioSource> audio;
  std::vector<Ref<AudioClip>> atkAudios;
  Ref<SceneObject> attackEffect;

 private:
  void play(const char* trigger, const char* parameter = nullptr, int id = 0);
};

class NPCCGAnimReceiver final : public Component {  // beside its Animator: hears what the clips call
 public:
  COMPONENT(NPCCGAnimReceiver, Component, NpcCGCtrl, DoAttack)
  Ref<NPCCGController> NpcCGCtrl;
  void DoAttack() {
    if (NpcCGCtrl) NpcCGCtrl->DoAttack();
  }
};

}  // namespace game
