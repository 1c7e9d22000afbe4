// Checks whether a point is on a section of road. Height is ignored. `w` is half the road's width. Each end of the
// section is given as a point or as a node (a scene object). At a point, the section ends at a right angle to the road.
// At a node, its edge is parallel to the node's right axis.
#pragma once
#include "engine/core/Math.h"
#include "game/common/Common.h"

namespace game {

struct GroundUtil {
  // Checks the section from A to B. C is the next point along the road.
  static bool IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w);
  static bool IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w1, float w2);
  // Nodes must face forwards along the road. The first of these functions also accepts a node that faces backwards. The
  // functions with two nodes also accept nodes that both face backwards.
  static bool IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w, float w1);
  static bool IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, Vec3 B, float w);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w1, float w2);
  static bool IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w);

  // Returns true if P is inside the area bounded by A-B, B-D, D-C and C-A, or just outside it.
  static bool IsPointInRect(Vec3 P, Vec3 A, Vec3 B, Vec3 C, Vec3 D);
  static float TriangleArea(Vec3 A, Vec3 B, Vec3 C);
  // Returns where the line through M along VL intersects the plane through N with normal VP, or zero if they are
  // parallel.
  static Vec3 CalPlaneLineIntersectPoint(Vec3 VP, Vec3 N, Vec3 VL, Vec3 M);

  // ---- Drawing in the editor's scene view ----
  static void DrawQuad(Vec3 A, Vec3 B, Vec3 C, Vec3 D, Colour);
  static void DrawQuad(const SceneObject& ATR, const SceneObject& BTR, float w, Colour);
  static void DrawQuad(Vec3 A, Vec3 B, Vec3 C, float w);
  static void DrawQuad(Vec3 A, const SceneObject& Btr, float w);
  static void DrawQuad(const SceneObject& Atr, Vec3 B, float w);
  static void DrawQuad(Vec3 pos, Quat rot, float width, Colour);
};

}  // namespace game
