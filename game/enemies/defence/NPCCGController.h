// Controls the rescuer who frees the ally from the stake in defence mode. The rescuer carries the hero's weapon if the
// player owns it.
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
  static inline Ref<NPCCGController> instance;  // the rescuer that was created last
  void onCreate() override;
  void Init(int index);  // `index` is the index of the player's hero

  void playIdleAni();
  void playAttackAni();
  void playRunAni();
  void playSucessAni();
  void playDanceAni();
  void StopAni();
  void HideAttackEffect();
  void DoAttack();  // called by the attack clip when the blow lands

  Ref<Animator> anim;
  int roleIndex = 0;
  int useWeaponId = 0;  // 1 if the rescuer carries the weapon, 0 if not
  std::vector<Ref<SceneObject>> weaponParts;
  Ref<AudioSource> audio;
  std::vector<Ref<AudioClip>> atkAudios;
  Ref<SceneObject> attackEffect;

 private:
  void play(const char* trigger, const char* parameter = nullptr, int id = 0);
};

// Receives the calls from the rescuer's animation clips. This component must be on the same object as the Animator.
class NPCCGAnimReceiver final : public Component {
 public:
  COMPONENT(NPCCGAnimReceiver, Component, NpcCGCtrl, DoAttack)
  Ref<NPCCGController> NpcCGCtrl;
  void DoAttack() {
    if (NpcCGCtrl) NpcCGCtrl->DoAttack();
  }
};

}  // namespace game
