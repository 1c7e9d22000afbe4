// Makes the world appear curved in the distance. This works only if `showFog` is true. Otherwise, the materials use a
// shader without this effect.
#pragma once
#include "engine/core/Math.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

class CurveViewManager final : public Component {
 public:
  COMPONENT(CurveViewManager, Component, materials, offset, distance, damp, range, curOffset, timer, showFog, fogFar,
            fogNear, Reset)
  std::vector<Ref<Material>> materials;
  Vec3 offset;                // how far points at `distance` are moved: right, up, forward
  float distance = 0;         // distance from the camera at which points are moved by `offset`
  float damp = 0, range = 0;  // how fast and how far the curve sways from side to side
  Vec3 curOffset;
  float timer = 0;
  bool showFog = false;
  float fogFar = 100, fogNear = 20;
  void onEnable() override;
  void onFrame() override;

  void Reset();
};

}  // namespace game
