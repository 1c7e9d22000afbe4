#include "game/spawn/ground/GroundUtil.h"

#include "game/leveldata/editor/SceneView.h"

namespace game {

static Vec3 atHeightOf(Vec3 P, Vec3 v) { return {v.x, P.y, v.z}; }
static Vec3 leftDirection(Vec3 A, Vec3 B) { return cross(B - A, Vec3::up).normalized(); }

// ---- The area between two points --------------------------------------------------------------------
bool GroundUtil::IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w) {
  A = atHeightOf(P, A), B = atHeightOf(P, B), C = atHeightOf(P, C);
  if (A == B && B == C) return P == A;
  Vec3 a = leftDirection(A, B) * w, b = leftDirection(B, C) * w;
  return IsPointInRect(P, A + a, A - a, B + b, B - b);
}

bool GroundUtil::IsPointInQuad(Vec3 P, Vec3 A, Vec3 B, Vec3 C, float w1, float w2) {
  A = atHeightOf(P, A), B = atHeightOf(P, B), C = atHeightOf(P, C);
  if (A == B && B == C) return P == A;
  if (w1 == 0 && w2 == 0) return false;
  Vec3 a = leftDirection(A, B) * w1, b = leftDirection(B, C) * w2;
  return IsPointInRect(P, A + a, A - a, B + b, B - b);
}

bool GroundUtil::IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w, float w1) {
  A = atHeightOf(P, A);
  Vec3 B = atHeightOf(P, BTR.position()), right = BTR.right();
  Vec3 n = leftDirection(A, B);
  if (dot(n, -right) < 0) n = -n;
  return IsPointInRect(P, A + n * w, A - n * w, B - right * w1, B + right * w1);
}

bool GroundUtil::IsPointInQuad(Vec3 P, Vec3 A, const SceneObject& BTR, float w) {
  A = atHeightOf(P, A);
  Vec3 B = atHeightOf(P, BTR.position()), a = leftDirection(A, B) * w, b = BTR.right() * w;
  return IsPointInRect(P, A + a, A - a, B - b, B + b);
}

bool GroundUtil::IsPointInQuad(Vec3 P, const SceneObject& ATR, Vec3 B, float w) {
  B = atHeightOf(P, B);
  Vec3 A = atHeightOf(P, ATR.position()), a = ATR.right() * w, b = leftDirection(A, B) * w;
  return IsPointInRect(P, A - a, A + a, B + b, B - b);
}

bool GroundUtil::IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w1, float w2) {
  Vec3 A = atHeightOf(P, ATR.position()), a = ATR.right() * w1;
  Vec3 B = atHeightOf(P, BTR.position()), b = BTR.right() * w2;
  return IsPointInRect(P, A - a, A + a, B - b, B + b);
}

bool GroundUtil::IsPointInQuad(Vec3 P, const SceneObject& ATR, const SceneObject& BTR, float w) {
  return IsPointInQuad(P, ATR, BTR, w, w);
}

bool GroundUtil::IsPointInRect(Vec3 P, Vec3 A, Vec3 B, Vec3 C, Vec3 D) {
  float whole = TriangleArea(A, B, C) + TriangleArea(B, C, D);
  float seen = TriangleArea(A, P, C) + TriangleArea(A, P, B) + TriangleArea(B, P, D) + TriangleArea(C, P, D);
  return std::abs(seen - whole) < 1;
}

float GroundUtil::TriangleArea(Vec3 A, Vec3 B, Vec3 C) {
  float a = distance(A, B), b = distance(B, C), c = distance(C, A);
  float s = (a + b + c) * 0.5f;
  return std::sqrt(std::max(s * (s - a) * (s - b) * (s - c), 0.f));
}

Vec3 GroundUtil::CalPlaneLineIntersectPoint(Vec3 VP, Vec3 N, Vec3 VL, Vec3 M) {
  float denominator = dot(VL, VP);
  return denominator == 0 ? Vec3::zero : M + VL * (dot(N - M, VP) / denominator);
}

// ---- Drawing ----------------------------------------------------------------------------------------
void GroundUtil::DrawQuad(Vec3 A, Vec3 B, Vec3 C, Vec3 D, Colour color) {
  SceneView::Line(A, B, color);
  SceneView::Line(B, C, color);
  SceneView::Line(C, D, color);
  SceneView::Line(D, A, color);
}
void GroundUtil::DrawQuad(const SceneObject& ATR, const SceneObject& BTR, float w, Colour color) {
  Vec3 A = ATR.position(), a = ATR.right() * w, B = BTR.position(), b = BTR.right() * w;
  DrawQuad(A - a, A + a, B + b, B - b, color);
}
void GroundUtil::DrawQuad(Vec3 A, Vec3 B, Vec3 C, float w) {
  Vec3 a = leftDirection(A, B) * w, b = leftDirection(B, C) * w;
  DrawQuad(A + a, A - a, B - b, B + b, Colour::magenta);
}
void GroundUtil::DrawQuad(Vec3 A, const SceneObject& Btr, float w) {
  Vec3 B = Btr.position(), a = leftDirection(A, B) * w, b = -Btr.right() * w;
  DrawQuad(A + a, A - a, B - b, B + b, Colour::magenta);
}
void GroundUtil::DrawQuad(const SceneObject& Atr, Vec3 B, float w) {
  Vec3 A = Atr.position(), a = -Atr.right() * w, b = leftDirection(A, B) * w;
  DrawQuad(A + a, A - a, B - b, B + b, Colour::magenta);
}
void GroundUtil::DrawQuad(Vec3 pos, Quat rot, float width, Colour color) {
  float h = width * 0.5f;
  Vec3 r = rot * Vec3::right * h, u = rot * Vec3::up * h;
  DrawQuad(pos - r + u, pos + r + u, pos + r - u, pos - r - u, color);
}

}  // namespace game
