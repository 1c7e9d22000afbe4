/*
 * Turns a chunk's cross-sections into floor geometry: a textured road, a finer river surface, a
 * strip of water or a bare collider. Rows are made from the track points in road order and handed
 * to a mesh builder, with one Start call followed by Add calls. The default and water classes keep
 * their position on the texture in statics, so chunks have to be built in the order of the road.
 * OnStartGeneratorType resets these statics when the kind of floor changes, TextureRun reads them,
 * and its save stores them for the next chunk.
 */
#include "game/road/mesh/TrackFloor.h"

#include "engine/core/Log.h"
#include "game/leveldata/format/DataSerializer.h"

namespace game {

static Vec2 level(Vec3 v) { return {v.x, v.z}; }

// Marks suspicious geometry in red, so that authors notice it: cross-sections that are too close together, and places
// where the road turns too far away from the chunk's overall direction.
class RowColours {
 public:
  // Needs at least one point, because it reads the first and the last. The points are kept by
  // reference and must outlive this object.
  explicit RowColours(const TrackPoints& p)
      : points_(p), direction_(level(p.back().position() - p[0].position()).normalized()) {}
  Colour8 at(size_t row) const {
    if (row == 0) return points_[row].trackColor;
    Vec2 step = level(points_[row].position()) - level(points_[row - 1].position());
    // The clamp stops rounding from pushing the cosine past 1, where acos gives NaN. If the chunk
    // runs along x, a step of (1, 1) turns by 45 degrees and keeps its colour, while (0.2, 1)
    // turns by about 79 degrees and becomes red.
    float turn = std::acos(clamp(dot(step.normalized(), direction_), -1, 1)) * degreesPerRadian;
    return step.length() < 0.5f || turn > 75 ? Colour8(255, 0, 0, 255) : points_[row].trackColor;
  }

 private:
  const TrackPoints& points_;
  Vec2 direction_;
};

// ---- The floor --------------------------------------------------------------------------------------
void TrackMeshGeneratorDefault::Serialize(DataSerializer& serializer) {
  serializer.Serialize("dontNeedCollider", dontNeedCollider);
}

// Leaves the statics alone after a floor of the same type, so that the texture continues.
// Otherwise the texture restarts at 0 and runs forwards.
void TrackMeshGeneratorDefault::OnStartGeneratorType(const TrackMeshGenerator* previous, const MeshContext&) {
  if (previous && previous->type == type) return;
  lastUVoffset = 0;
  lastUVsign = 1;
}

void TrackMeshGeneratorDefault::GenerateMesh(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  bool isRiver = m.type == TrackMaterialType::River;
  if (isRiver) GenerateMeshRiver(site);
  MeshBuilder& builder = isRiver && colliderBuilder ? *colliderBuilder : site.builder;

  AtlasRect atlas = m.atlas(m.FloorTextureRect);
  if (m.isOpenRoadMaterial) {  // the floor has its own texture
    // Leaves out the pixel that atlas() trims: a 512 by 512 rectangle at (0, 0) then reaches 1 and
    // 0 on a texture of that size, instead of stopping a pixel short.
    atlas.right = m.FloorTextureRect.width / m.TextureWidth;
    atlas.bottom = 1 - m.FloorTextureRect.height / m.TextureHeight;
  }
  TextureRun run(lastUVoffset, lastUVsign, m.FloorTextureLen, m.WAYPOINT_INTERPOLATION_RESOLUTION);
  RowProgress progress(site.trackPoints.size());
  RowColours colours(site.trackPoints);

  for (size_t k = 0; k < site.trackPoints.size(); ++k) {
    const TrackPoint& p = site.trackPoints[k];
    // The first row doesn't advance, so a continued texture starts exactly where the last chunk's
    // final row saved it.
    if (k > 0) run.advance();
    // The first result of next() is already one step, so it is only called from the second row on:
    // 5 rows give 0.25, 0.5, 0.75 and 1.
    float v = atlas.vAt(run.t), v2 = k > 0 ? atlas.vAt(progress.next()) : v;
    // The width of the texture is divided between the three parts of the profile in proportion to their lengths.
    float left = distance(p.left, p.leftSegment), right = distance(p.right, p.rightSegment);
    // The lower limit avoids dividing by zero if all points coincide. Parts of 2, 6 and 2 m put u1
    // at 0.2 and u2 at 0.8 of the texture's width.
    float whole = std::max(left + distance(p.leftSegment, p.rightSegment) + right, 1e-6f);
    float u1 = atlas.uAt(left / whole), u2 = atlas.uAt(1 - right / whole);
    Colour8 c = colours.at(k);
    MeshRow<4> row{{p.left, p.leftSegment, p.rightSegment, p.right},
                   {c, c, c, c},
                   {{{atlas.left, v}, {u1, v}, {u2, v}, {atlas.right, v}}},
                   {{{atlas.left, v2}, {u1, v2}, {u2, v2}, {atlas.right, v2}}}};
    if (k == 0)
      builder.StartDefaultTrack(row);
    else
      builder.AddDefaultTrack(row);
  }
  run.save();
}

// ---- A river's surface ------------------------------------------------------------------------------
struct TrackMeshGeneratorDefault::VerticesAttribute {
  // The three lists run in parallel, so each insertion or reversal must be applied to all of them.
  std::vector<Vec3> vertices;
  std::vector<Colour8> colors;
  std::vector<Vec2> uvs;
  std::array<int, 3> counts{};  // number of vertices in the right, middle and left parts of the profile

  void add(Vec3 vertex, Colour8 colour, Vec2 uv) {
    vertices.push_back(vertex);
    colors.push_back(colour);
    uvs.push_back(uv);
  }
  void repeat(int at, int times) {
    auto insert = [at, times](auto& list) {
      auto copy = list[size_t(at)];
      list.insert(list.begin() + at, size_t(times), copy);
    };
    insert(vertices);
    insert(colors);
    insert(uvs);
  }
  void reverse() {
    std::reverse(vertices.begin(), vertices.end());
    std::reverse(colors.begin(), colors.end());
    std::reverse(uvs.begin(), uvs.end());
  }
};

TrackMeshGeneratorDefault::VerticesAttribute TrackMeshGeneratorDefault::AddRiverAllUV(const TrackPoint& p,
                                                                                      const TrackMaterial& m,
                                                                                      Colour8 colour, float uvY) {
  const std::array<Vec3, 4> profile{p.right, p.rightSegment, p.leftSegment, p.left};  // from right to left
  constexpr float maxCells = 10000;
  // The lower limit on the cell keeps the divisions below valid if the configured width is 0 or
  // negative.
  float whole = 0, cell = std::max(m.RIVER_MESH_WIDTH, 0.01f), u = 0;
  for (size_t i = 0; i < 3; ++i) whole += distance(profile[i], profile[i + 1]);

  VerticesAttribute row;
  row.add(p.right, colour, {0, uvY});
  for (size_t i = 0; i < 3; ++i) {
    Vec3 now = profile[i], step = (profile[i + 1] - profile[i]).normalized() * cell;
    float cells = std::ceil(distance(profile[i], profile[i + 1]) / cell);
    // The comparison is false for NaN, which gives 0 cells. The cap is applied before the
    // conversion, because converting a float that doesn't fit into an int is undefined.
    row.counts[i] = cells > 0 ? int(std::min(cells, maxCells)) : 0;  // a position may be NaN
    for (int left = row.counts[i]; left > 0; --left) {
      // The last cell ends exactly on the profile point and takes the remainder: a part of 5 m
      // with cells of 2 m is split into 2, 2 and 1.
      Vec3 next = left == 1 ? profile[i + 1] : now + step;
      u += distance(now, next) / whole;
      row.add(next, colour, {clamp01(u), uvY});
      now = next;
    }
  }
  // Counts the starting vertex, which belongs to no cell. Parts with 1, 3 and 1 cells give counts
  // of 2, 3 and 1, which add up to the 6 vertices.
  ++row.counts[0];
  return row;
}

// Works in two passes, since the largest count of each part is only known once all rows exist. The
// texture position isn't mapped to the atlas and doesn't turn round at 0 or 1.
void TrackMeshGeneratorDefault::GenerateMeshRiver(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  TextureRun run(lastUVoffset, lastUVsign, m.FloorTextureLen, m.WAYPOINT_INTERPOLATION_RESOLUTION);
  RowColours colours(site.trackPoints);
  std::vector<VerticesAttribute> rows;
  std::array<int, 3> maxVertexCounts{};
  for (size_t k = 0; k < site.trackPoints.size(); ++k) {
    if (k > 0) run.advanceUnbounded();
    rows.push_back(AddRiverAllUV(site.trackPoints[k], m, colours.at(k), run.t));
    for (size_t j = 0; j < 3; ++j) maxVertexCounts[j] = std::max(maxVertexCounts[j], rows.back().counts[j]);
  }
  for (size_t k = 0; k < rows.size(); ++k) {
    VerticesAttribute& row = rows[k];
    // Repeat vertices, so that each part of the profile has the same number of vertices in all rows.
    int at = 0;
    for (size_t j = 0; j < 3; ++j) {
      int missing = maxVertexCounts[j] - row.counts[j];
      // Here at is the start of the part in the padded row. An empty part copies the first vertex
      // of the next part, or the row's last vertex if nothing follows, hence the limit.
      if (missing > 0) row.repeat(std::min(at, int(row.vertices.size()) - 1), missing);
      at += maxVertexCounts[j];
    }
    // Must come after the padding, which counts from the right edge. The builder receives the row
    // from left to right.
    row.reverse();
    if (k == 0)
      site.builder.StartEndless(row.vertices, row.colors, row.uvs);
    else
      site.builder.AddEndless(row.vertices, row.colors, row.uvs);
  }
  run.save();
}

// ---- Invisible floors and water ---------------------------------------------------------------------
void TrackMeshGeneratorEmpty::Serialize(DataSerializer& serializer) {
  serializer.Serialize("needCollider", needCollider);
}

void TrackMeshGeneratorEmpty::GenerateMesh(const MeshContext& site) {
  if (!needCollider || !colliderBuilder) return;
  bool isFirst = true;
  for (auto& p : site.trackPoints) {
    std::array row{p.left, p.leftSegment, p.rightSegment, p.right};
    if (isFirst)
      colliderBuilder->StartEmptyTrackCollider(row);
    else
      colliderBuilder->AddEmptyTrackCollider(row);
    isFirst = false;
  }
}

void TrackMeshGeneratorWater::OnStartGeneratorType(const TrackMeshGenerator* previous, const MeshContext&) {
  if (previous && previous->type == type) return;
  lastUVoffset = 0;
  lastUVsign = 1;
}

void TrackMeshGeneratorWater::GenerateMesh(const MeshContext& site) {
  auto* water = dynamic_cast<const TrackMaterialWater*>(&site.trackMaterial);
  // Without water settings no geometry is made, and the saved texture position stays as it was.
  if (!water) {
    engine::Log::error("错误: 道路类型应设为Water类型!");
    return;
  }
  const TrackPoints& points = site.trackPoints;
  Colour8 first = points[0].trackColor;
  // The width of the first point sets the scale for all rows, so u stays constant along each edge.
  // With a texture width of 64, a strip of 160 m gets 2.5 repetitions.
  float right = points[0].width() / water->WaterTextureWidth;
  TextureRun run(lastUVoffset, lastUVsign, water->WaterTextureLen, water->WAYPOINT_INTERPOLATION_RESOLUTION);
  auto makeRow = [right](const TrackPoint& p, Colour8 c, float v, float v2) {
    return MeshRow<2>{{p.left, p.right}, {c, c}, {{{0, v}, {right, v}}}, {{{0, v2}, {right, v2}}}};
  };
  float start = clamp01(run.t);
  site.builder.StartSharedQuads1(makeRow(points[0], first, start, start));

  bool isUniformSea = std::all_of(points.begin() + 1, points.end(), [first](const TrackPoint& p) {
    Colour8 c = p.trackColor;
    return p.width() >= 1000 && c.r == first.r && c.g == first.g && c.b == first.b;
  });
  if (isUniformSea) {  // a wide sea of a single colour only needs one quad
    // The quad runs straight from the first to the last cross-section and ignores bends between
    // them. The run isn't advanced, so save() writes back the position it started from.
    site.builder.AddSharedQuads1(makeRow(points.back(), first, start, start));
  } else {
    RowProgress progress(points.size());
    for (size_t k = 1; k < points.size(); ++k) {
      run.advance();
      site.builder.AddSharedQuads1(makeRow(points[k], points[k].trackColor, clamp01(run.t), progress.next()));
    }
  }
  run.save();
}

}  // namespace game
