#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DataController final : public Component {  // starts the game up
 public:
  COMPONENT(DataController, Component, IsIPTV, IsIos, Is_TestGift, Is_Standard)
  static inline Ref<DataController> instance;
  static inline bool IsIPTV = false, IsIos = false;  // the TV-box edition; an iPhone or iPad
  // For trying out the layouts of gift packs, which else the operator chooses.
  static inline bool Is_TestGift = false, Is_Standard = true;
  static bool UseValidateUI(bool /*isGift*/) { return !Is_TestGift || Is_Standard; }
  static bool IsSmallBtnUI() { return !Is_TestGift || Is_Standard; }
  void onCreate() override;
  void onStart() override;
};

}  // namespace game
