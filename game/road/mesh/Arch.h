// What caves are made of: arches, joined along the road.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// How arches lie on the atlas: the walls take a share of the rectangle's width each, the roof the rest.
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

// An arch at every `every`-th cross-section, and at the last one. `archOf` gives the five points of one.
template <class ArchOf>
void buildArches(const ChunkSite& site, const ArchTexture& texture, TextureRun run, size_t every, ArchOf archOf) {
  const size_t last = site.trackPoints.size() - 1;
  RowProgress progress(site.trackPoints.size());
  auto rowAt = [&](size_t k, float t2) {
    const TrackPoint& p = site.trackPoints[k];
    return texture.row(archOf(p), p.sidewallColor, run.t, t2);
  };
  site.builder.StartSharedQuads4(rowAt(0, run.t));
  for (size_t k = 0; k < last;) {
    k = std::min(k + every, last);
    run.advance();
    site.builder.AddSharedQuads4(rowAt(k, progress.next()));
  }
  run.save();
}

}  // namespace game
