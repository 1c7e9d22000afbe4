// How caves lie on the atlas: the walls take a share of the rectangle's width each, the roof the rest.
#pragma once
#include "game/road/mesh/MeshBuilder.h"
#include "game/road/mesh/TrackMaterial.h"

namespace game {

class ArchTexture {
 public:
  ArchTexture(AtlasRect atlas, float wallShare) : atlas_(atlas) {
    float leftWall = atlas.uAt(wallShare), rightWall = atlas.uAt(1 - wallShare);
    u_ = {atlas.right, rightWall, (leftWall + rightWall) / 2, leftWall, atlas.left};
  }
  // From the right foot over the roof to the left foot; `t` and `t2` place the row along the rectangle.
  MeshRow<5> row(const std::array<Vec3, 5>& points, Colour8 colour, float t, float t2) const {
    MeshRow<5> r{points, {}, {}, {}};
    r.colours.fill(colour);
    for (size_t i = 0; i < 5; ++i) {
      r.uv[i] = {u_[i], atlas_.vAt(t)};
      r.uv2[i] = {u_[i], atlas_.vAt(t2)};
    }
    return r;
  }

 private:
  AtlasRect atlas_;
  std::array<float, 5> u_;
};

}  // namespace game
