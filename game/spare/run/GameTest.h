// Tools for testing levels. With `GameTest`, pressing V plays the closing cutscene and the end of a successful run,
// and pressing B plays the end of a failed one. `DebugLog` shows the names of the current road piece and its layout,
// the running speed and the distance covered.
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
  Ref<SceneObject> CGEndPrefab;  // the template of the closing cutscene; needs a LevelCGCtrl
  Ref<LevelCGCtrl> cgCtrl;       // the cutscene that is playing

 private:
  void playEndCutscene();
  void succeed();
  Routine end(AnimatorEventType result);
};

class DebugLog final : public Component {
 public:
  COMPONENT(DebugLog, Component)
  void onImmediateDraw() override;
};

}  // namespace game
