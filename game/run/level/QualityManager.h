// Sets the frame rate and disables some graphics effects on weak devices.
#pragma once
#include "engine/core/Names.h"
#include "engine/picture/Material.h"
#include "game/common/Common.h"

namespace game {

class QualityManager final : public Component {
 public:
  COMPONENT(QualityManager, Component, frameRate, isDebug, isLow, lowGraphicsLevel, crystalMat, redCrystalMat, riverMat)
  void onStart() override;

  // Whether to use fewer effects, shadows and preloaded objects. Only `isDebug` sets this to true.
  static inline bool isLow = false;
  static inline bool lowGraphicsLevel = false;  // true if graphics memory is low; disables outlines
  int frameRate = 60;
  bool isDebug = false;  // forces low quality on every device
  Ref<Material> crystalMat, redCrystalMat, riverMat;
};

}  // namespace game
