#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(PushMessageType, none, buyRole, upgradeRole, buyEquipment, upgradeEquipment, upgradeWeapon, buyWeapon, buyPet,
     upgradePet, vipUpgrade = 102)

struct PushMessage {  // an offer that is shown before or after a campaign level
  int itemIdOrDegree = 0, priceId = 0;
  PushMessageType pushType = PushMessageType::none;
  std::string positionDes;  // description of the offer; not shown
  std::string cardDes;      // not used
};

}  // namespace game
