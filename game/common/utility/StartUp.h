// The start of the game: managers, listeners and what joins them to the screens come up once, in the order below. Whoever
// owns a step says in his .cpp what it does; a step that nobody owns is passed over.
//
//   static StartUp pets(StartStep::PetManager, [] { PetManager::Initialize(std::make_shared<PetInfImpl>()); });
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(StartStep, MultiTouch, GameDataManager, OnPaymentCallBack, OnCostCurrencyListener, OnStartPayListener, PetManager,
     EquipManagerV2, OpenEggManager, RoleManager, PayConfigManager, ModelLevelManager, ModelLevelInterface, VipManager,
     UIInf, StoryManager, VipInterface, BeastInterface, RolePropertyManager, UIPushManager, ElectricManager,
     LoginManager, UISkillManager, UIBossActionManager, GiftsPushManager, GiftManager, OnChannelLoginListener,
     MonthGiftMgr, IptvManager)

class StartUp {
 public:
  StartUp(StartStep, CallBack_Void start);
  static void run();  // one that fails is logged, and the others go on
};

}  // namespace game
