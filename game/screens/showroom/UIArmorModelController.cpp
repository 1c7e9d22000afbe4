/*
 * Passes selections on to the armour's animator and shows its particles for a limited time. The
 * animator is looked up in onCreate, and without one the animation calls have no effect on the
 * model.
 */
#include "game/screens/showroom/UIArmorModelController.h"

#include "engine/motion/Animator.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/screens/showroom/ModelRelays.h"

namespace game {

REGISTER(UIArmorModelController)

void UIArmorModelController::onCreate() {
  animator = object().getInChildren<Animator>(true);
  if (!animator) VelkarLog::Error("子物体没有animator");
}
void UIArmorModelController::PlaySelect(int aniId, bool fromLeft, bool isSelectIn) {
  if (!animator) return VelkarLog::Log("animator is null");
  forwardClipEvents(*animator);
  playSelectAnimation(*animator, aniId, fromLeft, isSelectIn);
}
void UIArmorModelController::ShowWeapon(bool isWeapon) {
  if (animator) animator->setBool("UIIsHaveWeapon", isWeapon);
}
// Runs as a chain of delayed calls: with the default values the particles appear after 0.2 seconds
// and SetPars has them hidden 3 seconds later.
void UIArmorModelController::ShowPars() { callLater("SetPars", parDelyTime); }
void UIArmorModelController::SetPars() {
  VelkarLog::Log("SetPars");
  setAllActive(weaponPars, true);
  callLater("HidePars", parLifeTime);
}
void UIArmorModelController::HidePars() { setAllActive(weaponPars, false); }

}  // namespace game
