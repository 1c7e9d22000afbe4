// A box that belongs to an obstacle. When the hero enters the box, the obstacle starts to move.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct TriggerTargetData;

class ActiveTrigger final : public Component {
 public:
  COMPONENT(ActiveTrigger, Component)
  static constexpr const char* boxName = "Trigger_Box";
  // Creates or updates the box, which is a child of `owner`, and returns it.
  static Ref<SceneObject> build(SceneObject& owner, const TriggerTargetData&);
  static std::shared_ptr<TriggerTargetData> store(const SceneObject& box);
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
