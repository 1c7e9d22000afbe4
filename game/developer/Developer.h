// Panels for whoever tries out the game. They are made by the program's option `--developer` alone; without it nothing
// of them acts, whatever a scene carries.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Developer {
 public:
  RECORD(Developer, isOn, open)
  static inline bool isOn = false;
  static void open();  // switches it on, and makes the panels for all scenes to come
};

class DeveloperPart : public Component {  // is there for developers only
 public:
  COMPONENT(DeveloperPart, Component)
  void onEnable() override;
};

// Ends levels. Keys: F flies, V shows a boss beaten, 4 shields, Escape revives.
class Test final : public DeveloperPart {
 public:
  COMPONENT(Test, DeveloperPart, FinishedCGPrefab, VectorCross, TestT)
  void onFrame() override;
  void onImmediateDraw() override;
  Vec3 VectorCross(Vec3 lv, Vec3 rv) const { return cross(lv, rv); }
  void TestT();
  std::vector<Ref<SceneObject>> FinishedCGPrefab;  // a cut-scene for each role

 private:
  void playVictory();
};

class Test1 final : public DeveloperPart {  // calls helpers, and sets the level of the hero or his mech
 public:
  COMPONENT(Test1, DeveloperPart)
  void onImmediateDraw() override;

 private:
  void showLevel();
};

class DebugLogClose final : public Component {  // decides whether the program logs
 public:
  COMPONENT(DebugLogClose, Component, showLog, ShowSDKLog)
  void onCreate() override { object().keepOnLoad(); }
  void onEnable() override;
  bool showLog = false;     // of gameplay and screens
  bool ShowSDKLog = false;  // of the common library and the services
};

}  // namespace game
