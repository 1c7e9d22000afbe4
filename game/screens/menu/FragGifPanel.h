#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

// Shows the contents of the reward box at the end of a level. The confirm button grants the contents, but only once per
// level. If the player leaves the game while the panel is open, the contents are granted too, because the box won't be
// there when the player returns. Closing the panel completes the level.
class FragGifPanel final : public Component {
 public:
  COMPONENT(FragGifPanel, Component, rewardPos, rewardPrefab, xDis, levelId, OnConfirm, OnClose)
  Ref<SceneObject> rewardPos;     // container for the rewards
  Ref<SceneObject> rewardPrefab;  // template for a reward, with an ItemPrefab
  float xDis = 60;                // distance between two rewards
  int levelId = 0;
  std::vector<std::shared_ptr<Item>> rewards;
  void onEnable() override;
  void onProgramPause(bool) override { OnConfirm(); }
  void onProgramQuit() override { OnConfirm(); }
  void OnConfirm();
  void OnClose();
};

class FragnentInNineGrid final : public Component {  // one of the nine pieces of a hero's puzzle picture
 public:
  COMPONENT(FragnentInNineGrid, Component, index)
  int index = 0;  // position of the piece, counted row by row from 0
};

}  // namespace game
