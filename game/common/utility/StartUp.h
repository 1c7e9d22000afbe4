// Initialises the managers and listeners when the game starts, in the order of StartStep. Many steps are defined in the
// .cpp file of the class that they initialise. Steps that aren't defined anywhere are skipped.
//
//   static StartUp start(StartStep::RoleManager, [] { RoleManager::instance().Initialize(); });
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
  static void run();  // if a step throws an exception, logs it and continues with the next step
};

}  // namespace game
