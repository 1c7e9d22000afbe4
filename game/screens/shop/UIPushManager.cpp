#include "game/screens/shop/UIPushManager.h"

#include "engine/core/Random.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/screens/common/Screens.h"

namespace game {

REGISTER(PushItem)
REGISTER(UIPushManager)
REGISTER(PushItemUI)
REGISTER(PushConfirmUI)

static StartUp offers(StartStep::UIPushManager, [] {
  if (UIPushManager::instance) UIPushManager::instance->Initialize();
});

// ---- Kinds of offers -----------------------------------------------------------------------------
using Kind = PushMessageType;

struct Offer {
  Kind kind;
  const char* description;
  bool (*isAvailable)();             // returns whether there is anything of this kind to offer
  int (*first)();                    // returns the preferred item; not called for `buyRole`
  std::vector<int> (*candidates)();  // returns all items that can be offered
};
static int hero() { return GameDataManager::getCurrentRoleId(); }
static int firstLockedPet() {
  auto locked = PetManager::SharedPetManager()->GetLockedIds();
  return locked.empty() ? 0 : locked.front();
}

static const Offer all[] = {
    {Kind::buyRole, "你需要一个强力的Vortan!", [] { return !RoleManager::instance().IsAllRoleUnlock(); },
     [] { return 0; }, [] { return RoleManager::instance().GetLockedRoleIds(); }},
    {Kind::upgradeRole, "升级人物可大幅提升战斗力。", [] { return RoleManager::instance().IsCruRoleMaxLevel(); }, hero,
     [] { return std::vector{hero()}; }},
    {Kind::buyEquipment, "Vortan应该有属于自己的装备!", [] { return !DeviceManager::instance->IsAllDeviceGot(); },
     [] { return DeviceManager::GetDeviceIdByRole(hero()); },
     [] { return DeviceManager::instance->GetLockedDeviceId(); }},
    {Kind::upgradeEquipment, "升级耀晶杖，提升作战能力。",
     [] { return DeviceManager::instance->IsGetCurrentDevice() && !DeviceManager::instance->IsCurDeviceMaxLevel(-1); },
     [] { return DeviceManager::GetDeviceIdByRole(hero()); },
     [] { return std::vector{DeviceManager::GetDeviceIdByRole(hero())}; }},
    {Kind::upgradeWeapon, "升级武器，提升作战能力。",
     [] { return EquipManagerV2::instance->IsGetCurrentEquip() && EquipManagerV2::instance->IsCurEquipEvolvable(); },
     [] { return EquipManagerV2::GetEquipidByRole(hero()); },
     [] { return std::vector{EquipManagerV2::GetEquipidByRole(hero())}; }},
    {Kind::buyWeapon, "Vortan应该有属于自己的武器!", [] { return !EquipManagerV2::instance->IsAllWeaponGot(); },
     [] { return EquipManagerV2::GetEquipidByRole(hero()); },
     [] { return EquipManagerV2::instance->GetLockedEquipId(); }},
    {Kind::buyPet, "主人我好喜欢你。", [] { return !PetManager::SharedPetManager()->IsAllPetGot(); }, firstLockedPet,
     [] { return PetManager::SharedPetManager()->GetLockedIds(); }},
    {Kind::upgradePet, "主人我好想要新衣服。", [] { return !PetManager::SharedPetManager()->IsAllPetEvoleToMax(); },
     GameDataManager::getCurrentPetId, [] { return PetManager::SharedPetManager()->GetUnMaxPetIds(); }},
    {Kind::vipUpgrade, "VIP每天可领取大量奖励!", [] { return VipManager::instance->hasNextLevel(); },
     [] { return int(ItemID::VIP); }, [] { return std::vector{int(ItemID::VIP)}; }},
};

template <class List> static auto& randomElement(const List& list) {
  return list[size_t(Random::range(0, int(list.size())))];
}

static std::vector<const Offer*> eligible(int position) {
  std::vector<const Offer*> offers;
  for (auto& offer : all)
    if ((offer.kind != Kind::vipUpgrade || position != 0) && offer.isAvailable()) offers.push_back(&offer);
  return offers;
}

// ---- A row of the table --------------------------------------------------------------------------
std::shared_ptr<PushMessage> PushItem::GetPushMessage(int position) {
  pm = std::make_shared<PushMessage>();
  const std::pair<int, const std::string&> preferences[] = {
      {beforePushType, befroeDes}, {successPushType, successDes}, {failPushType, failDes}};
  if (position < 0 || position >= int(std::size(preferences))) return nullptr;
  auto& [preferred, description] = preferences[position];
  if (!isRandom && preferred == int(Kind::none)) return nullptr;

  auto offers = eligible(position);
  if (offers.empty()) return nullptr;
  auto wanted = std::ranges::find(offers, Kind(preferred), &Offer::kind);
  bool hasPreferredOffer = !isRandom && wanted != offers.end();
  const Offer& offer = hasPreferredOffer ? **wanted : *randomElement(offers);

  int item = offer.kind == Kind::buyRole ? roleId : offer.first();
  auto candidates = offer.candidates();
  bool isItemEligible = candidates.empty() || std::ranges::find(candidates, item) != candidates.end();
  pm->pushType = offer.kind;
  pm->itemIdOrDegree = isItemEligible ? item : randomElement(candidates);
  pm->positionDes = hasPreferredOffer && isItemEligible ? description : offer.description;
  return pm;
}

// ---- The table -----------------------------------------------------------------------------------
void UIPushManager::Initialize() {
  std::vector<PushItem> rows;
  FileUtil::loadConfig(table, rows, this, &UIPushManager::OnCfgUpdateResult);
  pItems = std::move(rows);
}
void UIPushManager::OnCfgUpdateResult(const std::string& name) {
  if (name == table) Initialize();
}
PushItem* UIPushManager::GetItem(int levelId) {
  auto row = std::ranges::find(pItems, levelId, &PushItem::levelId);
  return row == pItems.end() ? nullptr : &*row;
}
std::shared_ptr<PushMessage> UIPushManager::GetPushMessage(int levelId, int position) {
  auto row = GetItem(levelId);
  return row ? row->GetPushMessage(position) : nullptr;
}
int UIPushManager::GetRandomType() const {
  auto offers = eligible(-1);
  return offers.empty() ? -1 : int(randomElement(offers)->kind);
}
int UIPushManager::GetPushType(int kind) const {
  auto offers = eligible(-1);
  bool isEligible = std::ranges::find(offers, Kind(kind), &Offer::kind) != offers.end();
  return isEligible ? kind : kind == -1 && !offers.empty() ? 0 : GetRandomType();
}

// ---- Cards ---------------------------------------------------------------------------------------
Routine PushItemUI::sparkle() {
  co_await realSeconds(waitTime);
  cardParticle->setActive(true);
  co_await realSeconds(waitTime);
  cardParticle->setActive(false);
}
void PushConfirmUI::OnClickOK() {
  constexpr int diamonds = 10;
  congratulate("恭喜获得" + std::to_string(diamonds) + "钻石");
  ItemManager::instance->AddItem(ItemID::Diamond, diamonds);
  destroy(refTo(&object()));
}

}  // namespace game
