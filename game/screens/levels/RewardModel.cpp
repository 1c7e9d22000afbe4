/*
 * Puts a reward's model into a panel and reports its quality sprite. showReward empties all four
 * parents, finds the kind from the range in which the ID lies, and hands over to the function for
 * that kind. Each of these returns the sprite even if no model could be made, but needs the item's
 * configuration to exist.
 */
#include "game/screens/levels/RewardModel.h"

#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetAttribute.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/run/HeroOnStage.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

static std::string showRole(int id, Ref<SceneObject> place) {
  // Idle animations are numbered from 0, so hero 103 plays number 3.
  if (auto hero = addHero(place, id)) hero->PlayIdle(id - 100);
  return RoleManager::instance().getRoleAttr(id)->QualityImg;
}
static std::string showWeapon(int id, Ref<SceneObject> place) {
  auto& weapons = *EquipManagerV2::instance;
  if (auto model = weapons.GetEquipModel(id, place)) {
    // Applied to the children too, not just to the root of the model.
    UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
    if (auto sparks = model->get<UIWeaponModelController>()) sparks->SetPars(false);
  }
  return weapons.GetEquipConfig(id)->QualityImg;
}
static std::string showPet(int id, Ref<SceneObject> place) {
  if (auto model = PetModelManager::SharedPetModelManager()->GetPetModel(id, ModelType::UI)) {
    // GetPetModel isn't given a parent, unlike the calls for the other kinds, so the model is
    // attached here.
    UI_TransformExtension::SetParentAndInit(model, place);
    UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
    if (auto pet = model->get<PetAnimsCtrl>()) pet->PlayUISelect(id, false);
  }
  return PetManager::SharedPetManager()->GetPetAttribute(id)->m_Config->QualityImg;
}
static std::string showDevice(int id, Ref<SceneObject> place) {
  auto& devices = *DeviceManager::instance;
  if (auto model = devices.GetDeviceModel(id, place)) UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
  return devices.GetDeviceConfig(id)->QualityImg;
}

std::string showReward(int itemId, const RewardModelParents& places) {
  // Done before the kind is known, so an unknown ID leaves the panel without a model rather than
  // with the previous one.
  for (auto& place : {places.role, places.weapon, places.pet, places.device})
    UI_TransformExtension::DeleteAllChild(place);
  // The end is exclusive: with `first` 100 and `count` 5, the IDs 100 to 104 match. The ranges are
  // tried in the order below and the first match wins.
  auto isOneOf = [&](int first, int count) { return itemId >= first && itemId < first + count; };
  constexpr int firstHeroId = 100, firstPetId = 31;
  if (isOneOf(firstHeroId, RoleManager::instance().GetRoleCount())) return showRole(itemId, places.role);
  if (isOneOf(EquipManagerV2::EquipStartId, EquipManagerV2::instance->GetEquipCount()))
    return showWeapon(itemId, places.weapon);
  if (isOneOf(firstPetId, PetManager::SharedPetManager()->GetPetCount())) return showPet(itemId, places.pet);
  if (isOneOf(DeviceManager::DeviceStartId, DeviceManager::instance->DeviceCount()))
    return showDevice(itemId, places.device);
  VelkarLog::Error("没有[MainRewardId = " + std::to_string(itemId) + "]对应的模型!");
  return "";
}

}  // namespace game
