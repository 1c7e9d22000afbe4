#include "game/screens/gear/PetInfImpl.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

static StartUp start(StartStep::PetManager, [] {
  if (auto pets = PetManager::SharedPetManager()) pets->Initialize(std::make_shared<PetInfImpl>());
});

void PetInfImpl::AddCoin() { showPanel(PanelNames::StorePanel(), KVUIInterface::GetTopDepth() + 500); }

// ---- Payments: the request code links each result to its request --------------------------------
static int requestCodeFor(PetPayReason reason) {
  constexpr int first = 170;
  switch (reason) {
    case PetPayReason::None: return PayCodes::None;
    case PetPayReason::Buy_Egg_Normal: return first;
    case PetPayReason::Buy_Egg_Super: return first + 6;
    default: return first + int(reason);
  }
}
void PetInfImpl::StartPay(PetPayReason reason, int itemId, int num, CallBack_Void callBack) {
  int code = requestCodeFor(reason);
  if (code == PayCodes::None || !PaymentManager::instance) return;
  auto onResult = [callBack = std::move(callBack)](bool isPaid, int, int) {
    if (isPaid && callBack) callBack();
  };
  if (reason == PetPayReason::Evolue_Pet_Super)
    PaymentManager::instance->StartOneUpgrade(code, itemId, onResult);
  else
    PaymentManager::instance->StartBuyItem(code, itemId, num, onResult);
}
void PetInfImpl::SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) {
  PayTools::SetShowSpecialUserBuyItem(_itemId, _reson);
}

// ---- Skills in a run -----------------------------------------------------------------------------
std::string PetInfImpl::GetSkillName(int skillId) {
  int item = KVUIInterface::instance->mInf->getSkillItemId(skillId);
  return item > 0 ? ItemManager::instance->GetItem(item)->name : "";
}
float PetInfImpl::GetSkillCDTime(int petid, int evoLevel) {
  return KVUIInterface::instance->mInf->GetSkillCDTime(petid, evoLevel);
}

}  // namespace game
