// A box beside a moving obstacle: the hero who enters it starts the move of the object above it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct TriggerTargetData;

class ActiveTrigger final : public Component {
 public:
  COMPONENT(ActiveTrigger, Component)
  static constexpr const char* boxName = "Trigger_Box";
  // The box below `owner`, made when there is none.
  static Ref<SceneObject> build(SceneObject& owner, const TriggerTargetData&);
  static std::shared_ptr<TriggerTargetData> store(const SceneObject& box);
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
