// Connects EquipManagerV2 (weapons) to the shop's PayTools, and KillBeastManager (a minigame) to its screen.
#include "game/common/utility/StartUp.h"
#include "game/progression/beast/KillBeastManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/beast/KillBeastPanel.h"

namespace game {

struct EquipInfImpl final : EquipInf {
  void SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) override {
    PayTools::SetShowSpecialUserBuyItem(_itemId, _reson);
  }
};
static StartUp weapons(StartStep::EquipManagerV2, [] {
  // Without a manager, no adapter is created and the step has no effect.
  if (EquipManagerV2::instance) EquipManagerV2::instance->Initialize(std::make_shared<EquipInfImpl>());
});

struct BeastImp final : BeastInterface {
  void ShowCoinNumTips(int num, Vec3 fromPos) override {
    // The panel is looked up on each call, so the adapter can be registered before the panel
    // exists. Tips that arrive without a panel are dropped, not kept for later.
    if (KillBeastPanel::instance) KillBeastPanel::instance->ShowCoinNumTips(num, fromPos);
  }
};
static StartUp beast(StartStep::BeastInterface, [] {
  // Nothing here keeps the adapter, so it is handed over as a shared pointer.
  if (auto beasts = KillBeastManager::instance) beasts->SetBeastInf(std::make_shared<BeastImp>());
});

}  // namespace game
