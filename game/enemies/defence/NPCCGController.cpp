#include "game/enemies/defence/NPCCGController.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(NPCCGController)
REGISTER(NPCCGAnimReceiver)

static constexpr int firstWeaponId = 850;  // item ID of the first hero's weapon

void NPCCGController::onCreate() {
  instance = this;
  audio = get<AudioSource>();
  HideAttackEffect();
}
void NPCCGController::Init(int index) {
  roleIndex = index;
  useWeaponId = ItemManager::instance->GetItem(firstWeaponId + roleIndex)->Count() > 0 ? 1 : 0;
  for (auto& part : weaponParts)
    if (part) part->setActive(useWeaponId == 1);
}

void NPCCGController::play(const char* trigger, const char* parameter, int id) {
  if (!anim) return;
  if (parameter) anim->setInt(parameter, id);
  anim->setTrigger(trigger);
}
void NPCCGController::playIdleAni() { play("IdleTrigger", "Idle_Ani_Id", useWeaponId); }
void NPCCGController::playRunAni() { play("RunTrigger", "Run_Ani_Id", 1); }
void NPCCGController::playSucessAni() { play("WinTrigger"); }
void NPCCGController::playDanceAni() { play("DanceTrigger"); }
void NPCCGController::playAttackAni() {
  play("AttackTrigger", "Atk_Ani_Id", useWeaponId + 1);
  if (!attackEffect) return;
  attackEffect->setActive(true);
  cancelCalls("HideAttackEffect");
  callLater("HideAttackEffect", 1);
}
void NPCCGController::StopAni() {
  if (anim) anim->setEnabled(false);
}
void NPCCGController::HideAttackEffect() {
  if (attackEffect) attackEffect->setActive(false);
}
void NPCCGController::DoAttack() {
  if (audio && !atkAudios.empty()) audio->playOneShot(atkAudios[size_t(Random::range(0, int(atkAudios.size())))]);
}

}  // namespace game
