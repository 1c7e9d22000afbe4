#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DataController final : public Component {  // starts the game up
 public:
  COMPONENT(DataController, Component, IsIPTV)
  static inline Ref<DataController> instance;
  static inline bool IsIPTV = false;  // the TV-box edition
  void onCreate() override;
};

}  // namespace game
