#include "game/screens/run/HeroOnStage.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

Ref<UIAnimatorControl> addHero(Ref<SceneObject> place, int role) {
  auto model = RoleManager::instance().GetRoleModelWithWeapon(role);
  if (!model) return nullptr;
  auto hero = UI_TransformExtension::AddChild(place, model);
  UI_TransformExtension::SetRecursivelyLayer(hero, Layer::UI);
  return hero->get<UIAnimatorControl>();
}
void putHeroOnStage(Ref<SceneObject> place, Pose pose) {
  UI_TransformExtension::DeleteAllChild(place);
  int role = GameDataManager::getCurrentRoleId();
  auto moves = addHero(place, role);
  if (!moves) return;
  if (pose == Pose::Hurt) moves->PlayHurt(role);
  if (pose == Pose::Selected) moves->PlaySelect(role - 100, true, true, true);
}

}  // namespace game
