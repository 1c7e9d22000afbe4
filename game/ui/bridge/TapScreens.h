// Screens of a single text, on which a tap or a key goes on.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NextScene final : public Component {
 public:
  COMPONENT(NextScene, Component, scene, waitsForTap)
  std::string scene;
  bool waitsForTap = false;
  void onFrame() override;
};

class TapToRevive final : public Component {  // on the panel PanelNames::GameResurrectPanel
 public:
  COMPONENT(TapToRevive, Component)
  void onFrame() override;
};

}  // namespace game
