/*
 * Collects what components want to show in two shared lists, `lines` and `meshes`. Boxes and
 * spheres are broken down into single lines, and each addition passes through `begin`, which sees
 * to it that the lists are emptied at World::Begin.
 */
#include "game/leveldata/editor/SceneView.h"

#include "engine/picture/Material.h"

namespace game {

std::vector<SceneView::DrawnLine> SceneView::lines;
std::vector<SceneView::DrawnMesh> SceneView::meshes;

void SceneView::begin() {
  // The initialiser of a local static runs only once, so the callback is added at the first
  // drawing and never twice.
  static const bool isRegistered = [] {
    world.addStageCallback(World::Begin, [] {
      lines.clear();
      meshes.clear();
    });
    return true;
  }();
  (void)isRegistered;
}

void SceneView::Line(Vec3 from, Vec3 to, Colour colour) {
  begin();
  lines.push_back({from, to, colour});
}
void SceneView::Box(const Matrix& frame, Vec3 centre, Vec3 size, Colour colour) {
  auto corner = [&](int i) {
    // Each bit of the number picks a side on one axis: corner 5 (1 + 4) lies at +x, -y, +z.
    Vec3 side{i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f};
    return frame.point(centre + scaled(side, size));
  };
  // An edge is drawn only from the end whose bit is clear, which gives 12 edges instead of 24.
  for (int i = 0; i < 8; ++i)
    for (int axis : {1, 2, 4})
      if (!(i & axis)) Line(corner(i), corner(i | axis), colour);
}
void SceneView::Sphere(const Matrix& frame, float radius, Colour colour) {
  constexpr int steps = 16;
  for (Quat plane : {Quat(), Quat::fromEuler(90, 0, 0), Quat::fromEuler(0, 90, 0)}) {
    auto point = [&](int i) {
      float a = 2 * pi * float(i) / steps;
      return frame.point(plane * (Vec3{std::cos(a), std::sin(a), 0} * radius));
    };
    for (int i = 0; i < steps; ++i) Line(point(i), point(i + 1), colour);
  }
}
void SceneView::Model(Ref<Mesh> mesh, Ref<Material> material, Vec3 position, Quat rotation) {
  begin();
  meshes.push_back({mesh, material, position, rotation});
}

}  // namespace game
