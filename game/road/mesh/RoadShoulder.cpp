/*
 * Builds one strip, two vertices wide, per call of `GenerateMesh`, and goes through the strips of
 * both sides in `ForEachStrip`. That function sets the fields for a strip and then calls back, so
 * the callback has to build the mesh before the next strip replaces them. On each side, a strip
 * starts where the previous one ended.
 */
#include "game/road/mesh/RoadShoulder.h"

#include <charconv>
#include <set>

#include "engine/core/Log.h"
#include "game/leveldata/format/DataSerializer.h"

namespace game {

void RoadShoulderMeshGeneratorDefult::Serialize(DataSerializer& serializer) {
  serializer.Serialize("hideIds", hideIds);
}

void RoadShoulderMeshGeneratorDefult::SetRoadShoulderAttribute(bool isLeft, Vec2 start, int index, bool isHidden) {
  isLeftShoulder = isLeft;
  offset = start;
  textureIndex = index;
  needHide = isHidden;
  // The static position is shared by the strips, so without this reset a strip would start its
  // texture where the one before it stopped.
  lastUVoffset = 0;
  lastUVsign = 1;
}

void RoadShoulderMeshGeneratorDefult::GenerateMesh(const MeshContext& site) {
  // The builder stays empty, which tells the caller that there is no mesh to show.
  if (needHide) return;
  const TrackMaterial& m = site.trackMaterial;
  auto& strip = (isLeftShoulder ? m.leftRoadShoulder : m.rightRoadShoulder).at(size_t(textureIndex));
  AtlasRect atlas = m.atlas(strip.textureRect);
  if (strip.isFlipX) std::swap(atlas.left, atlas.right);
  if (strip.isFlipY) std::swap(atlas.top, atlas.bottom);
  Vec2 end = offset + strip.across();

  auto rowAt = [&](const TrackPoint& p, float t, float progress) {
    Vec3 near, far;
    if (isLeftShoulder) {
      // On the left the outer edge comes first. The rows of both sides then run in the direction
      // of the tangent, and their triangles face the same way.
      near = p.left - p.tangent * end.x + p.normal * end.y;
      far = p.left - p.tangent * offset.x + p.normal * offset.y;
    } else {
      near = p.right + p.tangent * offset.x + p.normal * offset.y;
      far = p.right + p.tangent * end.x + p.normal * end.y;
    }
    float v = atlas.vAt(t), v2 = atlas.vAt(progress);
    return MeshRow<2>{{near, far},
                      {p.trackColor, p.trackColor},
                      {{{atlas.left, v}, {atlas.right, v}}},
                      {{{atlas.left, v2}, {atlas.right, v2}}}};
  };

  const TrackPoints& points = site.trackPoints;
  // Rounds up, so that the texture ends exactly at a cross-section. A length of 10 with a
  // resolution of 4 gives 3 rows, and `t` goes 0, 1/3, 2/3, 1.
  float rows = std::ceil(strip.textureLen / float(std::max(m.WAYPOINT_INTERPOLATION_RESOLUTION, 1)));
  float step = 1 / std::max(rows, 1.f) * lastUVsign, t = lastUVoffset, along = 0;
  RowProgress progress(points.size());
  site.builder.StartSharedQuads1(rowAt(points[0], t, t));
  for (size_t i = 1; i < points.size();) {
    bool isSeam = t >= 1;  // if true, the previous row is repeated, so that the texture can start again
    if (isSeam) {
      t = 0;
    } else {
      along = progress.next();
      t += step;
      // Rounding errors may leave the sum just below 1, and then the seam would be missed.
      if (t >= 0.99f) t = 1;
    }
    // At a seam, the new row lies on the previous one. The quad between them has no area, so the
    // jump of `t` from 1 to 0 doesn't show.
    site.builder.AddSharedQuads1(rowAt(points[isSeam ? i - 1 : i], t, along));
    if (!isSeam) ++i;
  }
  lastUVoffset = t;
  lastUVsign = step >= 0 ? 1.f : -1.f;
}

// ---- All strips of a material -----------------------------------------------------------------------
static std::set<int> parseHiddenStrips(std::string_view list) {  // returns indices, which start at 0
  std::set<int> hidden;
  while (!list.empty()) {
    std::string_view entry = list.substr(0, list.find(','));
    // Removes the entry and its comma. The last entry has no comma, hence the limit.
    list.remove_prefix(std::min(entry.size() + 1, list.size()));
    int number;
    auto [end, error] = std::from_chars(entry.data(), entry.data() + entry.size(), number);
    // The whole entry must be a number: "2" hides index 1, while "2x" is logged. Empty entries are
    // skipped silently.
    if (error == std::errc() && end == entry.data() + entry.size())
      hidden.insert(number - 1);
    else if (!entry.empty())
      engine::Log::error("hideIds: '" + std::string(entry) + "' is not the number of a strip");
  }
  return hidden;
}

void RoadShoulderMeshGeneratorDefult::ForEachStrip(const TrackMaterial& m, const Generate& generate, Vec2& leftEnd,
                                                   Vec2& rightEnd) {
  std::string_view left = hideIds, right;
  // Without a semicolon, the whole list applies to the left side.
  if (auto separator = left.find(';'); separator != left.npos) {
    right = left.substr(separator + 1);
    left = left.substr(0, separator);
  }
  int number = 0;
  auto generateSide = [&](bool isLeft, const std::vector<RoadShoulderTextureAttribute>& strips, std::string_view ids) {
    std::set<int> hidden = parseHiddenStrips(ids);
    Vec2 end;
    for (int i = 0; i < int(strips.size()); ++i) {
      // Hidden strips also go through `generate` and move `end`, so hiding one changes neither the
      // numbers nor the places of the others.
      SetRoadShoulderAttribute(isLeft, end, i, hidden.count(i) > 0);
      generate(number++, strips[size_t(i)]);
      end += strips[size_t(i)].across();
    }
    return end;
  };
  leftEnd = generateSide(true, m.leftRoadShoulder, left);
  rightEnd = generateSide(false, m.rightRoadShoulder, right.substr(0, right.find(';')));
}

}  // namespace game
