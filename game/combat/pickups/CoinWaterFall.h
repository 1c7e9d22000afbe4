// A skill of the floating boss, which places coins and magnets on the road. The hero can pick them up.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CoinWaterFall final : public Component {
 public:
  COMPONENT(CoinWaterFall, Component, coinPrefabs, lifeTime, createPos, magnetPos, magnetPrefab, createSnapTime,
            coinWidth, fallSpeed, targetY, followTr, createTimer, lastTime, Init, CreateManagent, CreateCoinPrefab)
  void onFrame() override;
  void Init();
  void CreateManagent();  // creates the magnets
  void CreateCoinPrefab();

  std::vector<Ref<SceneObject>> coinPrefabs;  // each coin is a copy of one of these, chosen at random
  float lifeTime = 6;                         // seconds until the skill ends
  float createSnapTime = 1;                   // seconds between coins
  Ref<SceneObject> createPos;
  std::vector<Ref<SceneObject>> magnetPos;
  Ref<SceneObject> magnetPrefab;
  float coinWidth = 1, fallSpeed = 1, targetY = 0;
  Ref<SceneObject> followTr;
  float createTimer = 0, lastTime = 0;
};

// Removes a coin or magnet that is still on its road piece when the piece is deactivated. Otherwise it would reappear
// when the piece is reused.
class LeftOnRoad final : public Component {
 public:
  COMPONENT(LeftOnRoad, Component, leave)
  void onDisable() override;
  void leave();
};

}  // namespace game
