// A rain of coins on the road ahead, with magnets to gather them: a skill of the floating boss.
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
  void CreateManagent();  // the magnets
  void CreateCoinPrefab();

  std::vector<Ref<SceneObject>> coinPrefabs;  // one of them each time
  float lifeTime = 6, createSnapTime = 1;     // seconds in all, and from coin to coin
  Ref<SceneObject> createPos;
  std::vector<Ref<SceneObject>> magnetPos;
  Ref<SceneObject> magnetPrefab;
  float coinWidth = 1, fallSpeed = 1, targetY = 0;
  Ref<SceneObject> followTr;
  float createTimer = 0, lastTime = 0;
};

// On what the rain has left on the road: pieces of road are used again, and it must not lie there then.
class LeftOnRoad final : public Component {
 public:
  COMPONENT(LeftOnRoad, Component, leave)
  void onDisable() override;
  void leave();
};

}  // namespace game
