#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/services/adverts/QBZSDKAssist.h"

namespace game {

// Shows a button only if a video advert can be offered, and never on iOS.
class AndroidShowFree final : public Component {
 public:
  COMPONENT(AndroidShowFree, Component, videoPos, ShowObj, WaitShowFree)
  IosVideoType videoPos = IosVideoType::死亡复活;
  Ref<SceneObject> ShowObj;
  void onEnable() override { startRoutine(WaitShowFree()); }
  Routine WaitShowFree();
};

}  // namespace game
