// What the device is able to show.
#pragma once
#include "engine/core/Names.h"
#include "engine/picture/Material.h"
#include "game/common/Common.h"

namespace game {

class QualityManager final : public Component {
 public:
  COMPONENT(QualityManager, Component, frameRate, isDebug, isLow, lowGraphicsLevel, crystalMat, redCrystalMat, riverMat)
  void onStart() override;

  static inline bool isLow = false;             // fewer effects, shadows and preloaded objects
  static inline bool lowGraphicsLevel = false;  // no highlights either
  int frameRate = 60;
  bool isDebug = false;  // low, whatever the device
  Ref<Material> crystalMat, redCrystalMat, riverMat;
};

}  // namespace game
