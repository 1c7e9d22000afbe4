#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

// The fragments in the box at a level's end, once a level. However it is closed, the level is won.
class FragGifPanel final : public Component {
 public:
  COMPONENT(FragGifPanel, Component, rewardPos, rewardPrefab, xDis, levelId, OnConfirm, OnClose)
  Ref<SceneObject> rewardPos, rewardPrefab;  // the latter with an ItemPrefab
  float xDis = 60;                           // from one to the next
  int levelId = 0;
  std::vector<std::shared_ptr<Item>> rewards;
  void onEnable() override;
  void OnConfirm();
  void OnClose();
};

class FragnentInNineGrid final : public Component {  // marks a piece of the puzzle that lights a hero up
 public:
  COMPONENT(FragnentInNineGrid, Component, index)
  int index = 0;  // its cell, row by row
};

}  // namespace game
