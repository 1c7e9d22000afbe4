#include "game/screens/run/HeroOnStage.h"

#include "engine/motion/Animator.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

void putHeroOnStage(Ref<SceneObject> place, Pose pose) {
  UI_TransformExtension::DeleteAllChild(place);
  int role = GameDataManager::getCurrentRoleId();
  auto model = RoleManager::instance().GetRoleModelWithWeapon(role);
  if (!model) return;
  auto hero = UI_TransformExtension::AddChild(place, model);
  UI_TransformExtension::SetRecursivelyLayer(hero, Layer::UI);
  auto figure = hero->find("Figure");
  auto animator = figure ? figure->get<Animator>() : nullptr;
  if (!animator || pose == Pose::Rests) return;
  if (pose == Pose::IsHurt) return animator->setTrigger("UI_IsPlatHurt");
  animator->setInt("UI_SelectId", role - 100);
  animator->setBool("UI_SelectLeft", true);
  animator->setBool("UI_SelectIn", true);
  animator->setTrigger("UI_IsPlaySelect");
}

}  // namespace game
