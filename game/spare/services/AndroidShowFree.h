#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/services/adverts/QBZSDKAssist.h"

namespace game {

class AndroidShowFree final : public Component {  // shows a button only where there is a film for it
 public:
  COMPONENT(AndroidShowFree, Component, videoPos, ShowObj, WaitShowFree)
  IosVideoType videoPos = IosVideoType::死亡复活;
  Ref<SceneObject> ShowObj;
  void onEnable() override { startRoutine(WaitShowFree()); }
  Routine WaitShowFree();
};

}  // namespace game
