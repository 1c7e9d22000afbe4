/*
 * Builds walls, tunnels and slopes from rows of vertices, one row per cross-section.
 * `OnStartGeneratorType` prepares the state that `GenerateMesh` reads, so it has to run first: it
 * restarts the texture when the kind of side wall changes, and for slopes it also sets the
 * starting length. Each kind keeps its texture position in its own static fields, through which
 * one chunk hands it to the next. The shoulder offsets must be set before the meshes and caps are
 * built.
 */
#include "game/road/mesh/Sidewall.h"

#include "game/leveldata/format/DataSerializer.h"
#include "game/road/mesh/Arch.h"

namespace game {

// ---- Walls ------------------------------------------------------------------------------------------
void SidewallMeshGeneratorWall::Serialize(DataSerializer& serializer) {
  serializer.Serialize("sideWallHeight", sideWallHeight);
}

bool SidewallMeshGeneratorWall::hasSameHeightAs(const SidewallMeshGenerator* other) const {
  // The cast gives null for a null pointer and for other kinds of side walls, so both count as a
  // different height.
  auto* wall = dynamic_cast<const SidewallMeshGeneratorWall*>(other);
  return wall && wall->sideWallHeight == sideWallHeight;
}

void SidewallMeshGeneratorWall::OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext& site) {
  if (!previous || previous->type != type) {
    lastUVoffset = 0;
    lastUVsign = 1;
  }
  // At the start of a road there is no previous generator, and no cap is added. A wall of the same
  // height continues without one.
  if (previous && !hasSameHeightAs(previous)) addCap(site, MeshBuilder::TriangleOrder::Clockwise);
}
void SidewallMeshGeneratorWall::OnEndGeneratorType(const SidewallMeshGenerator* next, const MeshContext& site) {
  // Also closes the wall if `next` is null. `addCap` uses the first cross-section of `site`, so
  // `site` must be the place where this wall ends.
  if (!hasSameHeightAs(next)) addCap(site, MeshBuilder::TriangleOrder::Counterclockwise);
}

AtlasRect SidewallMeshGeneratorWall::atlasFor(const TrackMaterial& m) const {
  AtlasRect atlas = m.atlas(m.WallTextureRect);
  // A low wall shows a part of the texture instead of squeezing all of it. With a height of 50 and
  // a minimum of 200, the edge moves to `vAt(0.25)`.
  if (sideWallHeight < m.WallTextureMinHeight) atlas.bottom = atlas.vAt(sideWallHeight / m.WallTextureMinHeight);
  return atlas;
}

void SidewallMeshGeneratorWall::addCap(const MeshContext& site, MeshBuilder::TriangleOrder order) const {
  const TrackPoint& p = site.trackPoints[0];
  AtlasRect atlas = atlasFor(site.trackMaterial);
  // The four corners share one `u`, so the cap repeats a single column of the texture, at the
  // position that the walls have reached.
  float u = atlas.uAt(lastUVoffset);
  std::array<Vec2, 4> uv{{{u, atlas.top}, {u, atlas.top}, {u, atlas.bottom}, {u, atlas.bottom}}};
  Vec3 down = p.normal * -sideWallHeight;
  Vec3 leftOffset = p.normal * offset_left.y - p.tangent * offset_left.x;
  Vec3 rightOffset = p.normal * offset_right.y + p.tangent * offset_right.x;
  auto addQuad = [&](Vec3 from, Vec3 to) {
    site.builder.AddQuadNCT({from, to, to + down, from + down}, p.sidewallColor, uv, order);
  };
  // Together, the three quads reach from `left` over the two segment points to `right`. Each one
  // runs in this direction, so the same `order` suits them all.
  addQuad(p.left + leftOffset, p.leftSegment + leftOffset);
  addQuad(p.rightSegment + rightOffset, p.right + rightOffset);
  addQuad(p.leftSegment + leftOffset, p.rightSegment + rightOffset);
}

void SidewallMeshGeneratorWall::GenerateMesh(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  AtlasRect atlas = atlasFor(m);
  TextureRun run(lastUVoffset, lastUVsign, m.WallTextureLen, m.WAYPOINT_INTERPOLATION_RESOLUTION);
  Vec3 down = Vec3::down * sideWallHeight;
  for (size_t k = 0; k < site.trackPoints.size(); ++k) {
    const TrackPoint& p = site.trackPoints[k];
    // The first row keeps the position that the previous chunk saved, so the texture continues
    // across the border.
    if (k > 0) run.advance();
    Vec3 left = leftEdge(p), right = rightEdge(p);
    Colour8 c = p.sidewallColor;
    float u = atlas.uAt(run.t);
    // The points go from the left foot over both tops to the right foot. `AddSidewallWall` relies
    // on this order when it leaves the middle column open.
    MeshRow<4> row{{left + down, left, right, right + down},
                   {c, c, c, c},
                   {{{u, atlas.bottom}, {u, atlas.top}, {u, atlas.top}, {u, atlas.bottom}}},
                   {}};
    if (k == 0)
      site.builder.StartSidewallWall(row);
    else
      site.builder.AddSidewallWall(row);
  }
  run.save();
}

// ---- Caves ------------------------------------------------------------------------------------------
void SidewallMeshGeneratorCave::Serialize(DataSerializer& serializer) {
  serializer.Serialize("roofWidthPercent", roofWidthPercent);
  serializer.Serialize("roofHeight", roofHeight);
  serializer.Serialize("isTopCenter", isTopCenter);
}

void SidewallMeshGeneratorCave::OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext&) {
  // The next tunnel chunk goes on with the saved texture position.
  if (previous && previous->type == type) return;
  lastUVoffset = 0;
  lastUVsign = 1;
}

std::array<Vec3, 5> SidewallMeshGeneratorCave::archPoints(const TrackPoint& p) const {
  // Each corner moves in by half of the width that the roof lacks. For a width of 10 and a
  // fraction of 0.8, this is 10 * 0.2 / 2 = 1. A fraction of 1 makes the walls upright before the
  // shoulder offsets are added.
  Vec3 inwards = p.tangent * (p.width() * (1 - roofWidthPercent) * 0.5f), up = p.normal * p.height;
  Vec3 leftCorner = p.left + inwards + up, rightCorner = p.right - inwards + up;
  Vec3 middle = leftCorner + (rightCorner - leftCorner) * 0.5f + p.normal * roofHeight;
  Vec2 middleOffset = isTopCenter ? Vec2{} : (offset_right - offset_left) / 2;
  Vec3 leftOffset = p.normal * offset_left.y - p.tangent * offset_left.x;
  Vec3 rightOffset = p.normal * offset_right.y + p.tangent * offset_right.x;
  // `ArchTexture::row` needs the points in this order, from the right foot to the left foot.
  return {rightEdge(p), rightCorner + rightOffset, middle + p.tangent * middleOffset.x + p.normal * middleOffset.y,
          leftCorner + leftOffset, leftEdge(p)};
}

void SidewallMeshGeneratorCave::GenerateMesh(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  TextureRun run(lastUVoffset, lastUVsign, m.CaveTextureLen, m.WAYPOINT_INTERPOLATION_RESOLUTION);
  // An interval of 1 puts an arch at every cross-section, so the tunnel follows the road closely.
  buildArches(site, {m.atlas(m.CaveTextureRect), m.CaveTextureWall}, run, 1,
              [this](const TrackPoint& p) { return archPoints(p); });
}

// ---- Hills ------------------------------------------------------------------------------------------
void SidewallMeshGeneratorHill::Serialize(DataSerializer& serializer) {
  // The keys are spelled differently from the fields. Renaming a field must not change its key, or
  // existing level data would no longer match.
  serializer.Serialize("sideWallLength", sidewallLength);
  serializer.Serialize("sideWallAngle", sidewallAngle);
}

void SidewallMeshGeneratorHill::OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext&) {
  auto* hill = dynamic_cast<const SidewallMeshGeneratorHill*>(previous);
  // Without a previous slope, both lengths are equal and the length stays constant along the
  // chunk.
  sidewallLengthFrom = hill ? hill->sidewallLength : sidewallLength;
  if (hill) return;
  lastUVoffset = 0;
  lastUVsign = 1;
}

void SidewallMeshGeneratorHill::GenerateMesh(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  AtlasRect atlas = m.atlas(m.HillTextureRect);
  TextureRun run(lastUVoffset, lastUVsign, m.HillTextureLen, m.WAYPOINT_INTERPOLATION_RESOLUTION);
  RowProgress progress(site.trackPoints.size());
  float slope = sidewallAngle * radiansPerDegree, length = sidewallLengthFrom, middle = atlas.right * 0.5f;
  // From 200 to 100 over 5 cross-sections, the step is -100 / 4 = -25, and the last row reaches
  // 100 exactly. The lower limit of 1 prevents a division by zero if there is a single
  // cross-section.
  float lengthStep = (sidewallLength - sidewallLengthFrom) / float(std::max<size_t>(site.trackPoints.size() - 1, 1));
  for (size_t k = 0; k < site.trackPoints.size(); ++k) {
    const TrackPoint& p = site.trackPoints[k];
    if (k > 0) {
      run.advance();
      length += lengthStep;
    }
    // With a length of 200 and an angle of 15 degrees, the outer edge is about 193 outwards and 52
    // upwards. Both directions tilt with the road.
    Vec3 left = leftEdge(p), right = rightEdge(p), up = p.normal * (std::sin(slope) * length),
         outwards = p.tangent * (std::cos(slope) * length);
    Colour8 c = p.sidewallColor;
    float v = atlas.vAt(run.t), v2 = k > 0 ? atlas.vAt(progress.next()) : v;
    // The points go from the outer left edge to the outer right one. `AddSidewallHill` leaves the
    // column between the inner edges open for the road.
    MeshRow<4> row{{left - outwards + up, left, right, right + outwards + up},
                   {c, c, c, c},
                   {{{atlas.right, v}, {atlas.left, v}, {atlas.left, v}, {atlas.right, v}}},
                   {{{middle, v2}, {atlas.left, v2}, {middle, v2}, {atlas.right, v2}}}};
    if (k == 0)
      site.builder.StartSidewallHill(row);
    else
      site.builder.AddSidewallHill(row);
  }
  run.save();
}

}  // namespace game
