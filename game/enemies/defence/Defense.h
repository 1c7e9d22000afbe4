// Defence mode: the hero stands still and protects a tower and an ally from waves of monsters.
//
// Each level takes place on a stage, which is a template called "Scenes/Level_" + number. The stage's object
// "MonsterCreater" contains the waves and a DefenseTrigger. A behaviour graph on the same object starts the defence,
// watches the waves and plays the ending.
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

  float Health = 5;        // full health
  float health = 0;        // current health
  bool isActive = false;   // true while the tower stands
  Ref<Renderer> render;    // shows the health through the material's "_FillAmount"
  Ref<SceneObject> crown;  // part that is hidden when the tower falls; may be null
  Ref<SceneObject> blast;  // effect that replaces the crown when the tower falls; may be null
  float targetScale = 0;   // fraction of health left
  float curScale = 0;      // fraction shown, which slowly approaches `targetScale`

 private:
  void fall();
  void redirectAttackers();  // sends the monsters that attack the tower to the ally, or to the hero if there is no ally
  void updateFillAmount();
};

class DefenseTrigger final : public Component {
 public:
  COMPONENT(DefenseTrigger, Component, defenseTower, towerHealth, driverID, isTriggered, InitDefense)
  void onEnable() override { isTriggered = false; }
  void InitDefense();  // starts the defence; this object's MonsterGeneratorManager sends the monsters

  Ref<DefenseTowerCtrl> defenseTower;  // may be null
  float towerHealth = 0;
  int driverID = 0;  // selects the hero's airship; see `PlayerAttackCtrl::driverId`
  bool isTriggered = false;
};

// A missile that falls straight down and explodes on the ground.
class DefenseMissile final : public Component {
 public:
  COMPONENT(DefenseMissile, Component, height, speed, range, bombParticle, moveDis, isBomb)
  void onFrame() override;

  float height = 10;  // height above the ground from which the missile falls
  float speed = 10, range = 50;
  Ref<SceneObject> bombParticle;
  float moveDis = 0;  // how far the missile has fallen
  bool isBomb = false;

 private:
  Routine explode();
};

struct DefenseLevelConfig {
  RECORD(DefenseLevelConfig, id, skyboxMatID, startSceneID)
  int id = 0;                             // number of the level's stage, such as 2 for the template "Scenes/Level_2"
  int skyboxMatID = 1, startSceneID = 1;  // not used
};

class DefenseLevelConfigManager final : public Component {
 public:
  COMPONENT(DefenseLevelConfigManager, Component, levelConfigs, levelConfig, InitLevelConfig)
  static Ref<DefenseLevelConfigManager> Instance();
  void InitLevelConfig(int levelID);  // selects a level by its number, counted from 1; does nothing if it doesn't exist

  std::vector<DefenseLevelConfig> levelConfigs;
  DefenseLevelConfig levelConfig;  // the selected level
};

}  // namespace game
