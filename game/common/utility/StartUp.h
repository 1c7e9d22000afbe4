// Initializes the managers and listeners when the game starts, in the order of StartStep. Each step is defined in the
// .cpp file of the class that it initializes. Steps that aren't defined anywhere are skipped.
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
  static void run();  // if a step throws an exception, it is logged, and the next step follows
};

}  // namespace game
