// For whoever tries out levels: the V key plays a won run's end, B a lost one's; DebugLog shows where the run is.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class LevelCGCtrl;
enum class AnimatorEventType : int;

class GameTest final : public Component {
 public:
  COMPONENT(GameTest, Component, CGEndPrefab, cgCtrl)
  void onFrame() override;
  Ref<SceneObject> CGEndPrefab;  // the template of a closing cut-scene, with a LevelCGCtrl
  Ref<LevelCGCtrl> cgCtrl;       // the one that plays

 private:
  void playCutScene();
  void succeed();
  Routine end(AnimatorEventType result);
};

class DebugLog final : public Component {
 public:
  COMPONENT(DebugLog, Component)
  void onImmediateDraw() override;
};

}  // namespace game
