// The defence mode: the hero stands on a fixed stage and holds off waves, for a tower and an ally.
//
// A stage is a template "Scenes/Level_" + number. Its object "MonsterCreater" carries the waves and a DefenseTrigger;
// a behaviour graph on it starts the defence, watches the waves and plays the end.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Renderer;
}

namespace game {

class DefenseTowerCtrl final : public Component {
 public:
  COMPONENT(DefenseTowerCtrl, Component, Health, health, isActive, render, crown, blast, targetScale, curScale, Init,
            OnHurt, IsActive)
  void onFrame() override;
  void onDestroy() override;
  void Init();
  void OnHurt(float damage);
  bool IsActive() const { return isActive; }

  float Health = 5, health = 0;         // full, and now
  bool isActive = false;                // it still stands
  Ref<Renderer> render;                 // shows its health by the material's "_FillAmount"
  Ref<SceneObject> crown, blast;        // what it loses when it falls, and an effect there; each may be none
  float targetScale = 0, curScale = 0;  // the fill that it moves to, and the one shown

 private:
  void fall();
  void release();  // whoever attacks it goes for the ally, or for the hero
  void showFill();
};

class DefenseTrigger final : public Component {
 public:
  COMPONENT(DefenseTrigger, Component, defenseTower, towerHealth, driverID, isTriggered, InitDefense)
  void onEnable() override { isTriggered = false; }
  void InitDefense();  // starts the defence, and the waves on this object

  Ref<DefenseTowerCtrl> defenseTower;  // may be none
  float towerHealth = 0;
  int driverID = 0;  // the hero's ride
  bool isTriggered = false;
};

class DefenseMissile final : public Component {  // falls to the ground that it was aimed at, and explodes
 public:
  COMPONENT(DefenseMissile, Component, height, speed, range, bombParticle, moveDis, isBomb)
  void onFrame() override;

  float height = 10;  // it starts this far above the ground
  float speed = 10, range = 50;
  Ref<SceneObject> bombParticle;
  float moveDis = 0;  // fallen so far
  bool isBomb = false;

 private:
  Routine explode();
};

struct DefenseLevelConfig {
  RECORD(DefenseLevelConfig, id, skyboxMatID, startSceneID)
  int id = 0;  // of the template "Scenes/Level_" + id
  int skyboxMatID = 1, startSceneID = 1;
};

class DefenseLevelConfigManager final : public Component {
 public:
  COMPONENT(DefenseLevelConfigManager, Component, levelConfigs, levelConfig, InitLevelConfig)
  static Ref<DefenseLevelConfigManager> Instance();
  void InitLevelConfig(int levelID);  // from 1; the choice stays if there is none

  std::vector<DefenseLevelConfig> levelConfigs;
  DefenseLevelConfig levelConfig;  // the chosen one
};

}  // namespace game
