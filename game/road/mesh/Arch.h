// Builds caves from arches that are connected along the road.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// Maps the points of arches to a rectangle of the texture atlas. Each wall uses the fraction `wallShare` of the
// rectangle's width, and the roof uses the rest.
class ArchTexture {
 public:
  ArchTexture(AtlasRect atlas, float wallShare) : atlas_(atlas) {
    float leftWallU = atlas.uAt(wallShare), rightWallU = atlas.uAt(1 - wallShare);
    u_ = {atlas.right, rightWallU, (leftWallU + rightWallU) / 2, leftWallU, atlas.left};
  }
  // `points` run from the foot of the right wall, over the roof, to the foot of the left wall. `t` and `t2` are the
  // row's positions along the rectangle, for the first and second texture coordinates.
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

// Builds an arch at the first cross-section, at intervals of `every` cross-sections after that, and at the last one.
// `archPoints` returns the five points of an arch.
template <class ArchPoints>
void buildArches(const MeshContext& site, const ArchTexture& texture, TextureRun run, size_t every,
                 ArchPoints archPoints) {
  const size_t last = site.trackPoints.size() - 1;
  RowProgress progress(site.trackPoints.size());
  auto rowAt = [&](size_t k, float t2) {
    const TrackPoint& p = site.trackPoints[k];
    return texture.row(archPoints(p), p.sidewallColor, run.t, t2);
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
