// Does a point lie on a stretch of road? All tests are made from above, at the point's height. Widths are
// half widths, "across" means across the way to the next point, a node lies across its own right axis.
#pragma once
#include "engine/core/Math.h"
#include "game/common/Common.h"

namespace game {

struct GroundUtil {
  // From A to B; the road goes on to C.
  static bool IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w);
  static bool IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w1, float w2);
  // Without a second width a node that faces back makes a crossed area.
  static bool IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w, float w1);
  static bool IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, Vec3 B, float w);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w1, float w2);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w);

  // In the area with the edges A-B, B-D, D-C and C-A, or within about 1 / length of an edge.
  static bool IsPointInRect(Vec3 P, Vec3 A, Vec3 B, Vec3 C, Vec3 D);
  static float TriangleArea(Vec3 A, Vec3 B, Vec3 C);
  // The plane through N with the normal VP and the line through M along VL; zero if they are parallel.
  static Vec3 CalPlaneLineIntersectPoint(Vec3 VP, Vec3 N, Vec3 VL, Vec3 M);

  // ---- Into the view of a scene being edited ----
  static void DrawQuad(Vec3 A, Vec3 B, Vec3 C, Vec3 D, Colour);
  static void DrawQuad(const SceneObject& ATR, const SceneObject& BTR, float w, Colour);
  static void DrawQuad(Vec3 A, Vec3 B, Vec3 C, float w);
  static void DrawQuad(Vec3 A, const SceneObject& Btr, float w);
  static void DrawQuad(const SceneObject& Atr, Vec3 B, float w);
  static void DrawQuad(Vec3 pos, Quat rot, float width, Colour);
};

}  // namespace game
