// Debug panels for developers. The option `--developer` enables them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Developer {
 public:
  RECORD(Developer, isOn, open)
  static inline bool isOn = false;
  static void open();  // enables the panels in this and all later scenes
};

// Base class of components that disable themselves unless the developer panels are enabled.
class DeveloperPart : public Component {
 public:
  COMPONENT(DeveloperPart, Component)
  void onEnable() override;
};

// Buttons and keys for testing levels: F makes the hero fly, V plays a victory cutscene, 4 activates the super shield.
// Escape revives the hero in scenes without a user interface.
class Test final : public DeveloperPart {
 public:
  COMPONENT(Test, DeveloperPart, FinishedCGPrefab, VectorCross, TestT)
  void onFrame() override;
  void onImmediateDraw() override;
  Vec3 VectorCross(Vec3 lv, Vec3 rv) const { return cross(lv, rv); }
  void TestT();
  std::vector<Ref<SceneObject>> FinishedCGPrefab;  // victory cutscenes, one for each hero

 private:
  void playVictoryCutscene();
};

// Buttons that spawn helpers who fight for the hero, call the mech, kill monsters, revive the hero, and change the
// hero's level or the evolution stage of his mech.
class Test1 final : public DeveloperPart {
 public:
  COMPONENT(Test1, DeveloperPart)
  void onImmediateDraw() override;

 private:
  void drawLevelControls();
};

// Turns logging on or off.
class DebugLogClose final : public Component {
 public:
  COMPONENT(DebugLogClose, Component, showLog, ShowSDKLog)
  void onCreate() override { object().keepOnLoad(); }
  void onEnable() override;
  bool showLog = false;     // logs messages from gameplay and screens
  bool ShowSDKLog = false;  // logs messages that are written with `Log`, mainly by services
};

}  // namespace game
