#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Label;
}

namespace game {

class PlayerAssetUI final : public Component {  // the player's coins and diamonds
 public:
  COMPONENT(PlayerAssetUI, Component, textCoin, textDiamond, Refresh, OnClickAdd)
  Ref<Label> textCoin, textDiamond;
  void onCreate() override;
  void onEnable() override { Refresh(); }
  void onDestroy() override;

  void Refresh();
  void OnClickAdd();

 private:
  void OnItemCountChange(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
