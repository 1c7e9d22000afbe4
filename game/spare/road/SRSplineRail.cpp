/*
 * Sweeps a rectangle along a spline to make the mesh of the rail. In play, `InitRail` builds a
 * visible mesh and a coarser one for the collider when the component is enabled; in the editor,
 * the visible mesh is rebuilt and drawn every frame. Both paths call `updateSpline` first, because
 * `GetMesh` and `GetPositionAtDistance` read the spline as it was last updated.
 */
#include "game/spare/road/SRSplineRail.h"

#include "engine/core/Program.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Renderer.h"
#include "game/leveldata/editor/SceneView.h"

namespace game {

REGISTER(SRSplineRail)
REGISTER(SRRailPoint)
REGISTER(SRTest)

void SRSplineRail::onEnable() {
  if (Program::isPlaying) InitRail();
}
void SRSplineRail::onLateFrame() {
  if (Program::isPlaying || points.empty()) return;
  updateSpline();
  // With a length of 0, all rings would lie on one spot, so nothing is drawn.
  if (spline->TotalLength() > 0)
    SceneView::Model(GetMesh(SplineStep, mesh), mat, object().position(), object().rotation());
}
void SRSplineRail::onDestroy() {
  destroy(mesh);
  destroy(colliderMesh);
}

void SRSplineRail::updateSpline() {
  if (splineType != curSplineType) spline = SRSplineFactory::Instance().GetInstance(splineType);
  curSplineType = splineType;
  spline->UpdatePoints(points);
}

void SRSplineRail::InitRail() {
  if (points.empty()) return;
  updateSpline();
  object().getOrAdd<MeshFilter>()->mesh = GetMesh(SplineStep, mesh);
  object().getOrAdd<MeshRenderer>()->material = mat;
  // The collider needs its own slot, or this call would overwrite the visible mesh. It gets half
  // the sections: 20 become 10, and 1 becomes 0, which `GetMesh` raises to 1.
  object().getOrAdd<MeshCollider>()->mesh = GetMesh(int(QUALITY_LOD_FOR_COLLIDER * float(SplineStep)), colliderMesh);
}

void SRSplineRail::GetPositionAtDistance(float distance, Vec3& position, Quat& rotation) const {
  spline->GetPointAtDistance(distance, position, rotation);
}

// Refills the mesh in `slot`, creating it on first use. There is one ring of four vertices more
// than there are sections: 20 sections give 21 rings, 84 vertices and 164 triangles, 8 per section
// and 2 for each end.
Ref<Mesh> SRSplineRail::GetMesh(int splineStep, Ref<Mesh>& slot) const {
  if (!slot) slot = Mesh::create("Rail");
  Mesh& m = *slot;
  m.clear();
  int sections = std::max(splineStep, 1);
  float step = spline->TotalLength() / float(sections), distance = 0, half = Width / 2;
  const Vec3 corners[NUMBER_OF_FACES]{{-half, 0, 0}, {half, 0, 0}, {half, -Height, 0}, {-half, -Height, 0}};
  for (int ring = 0; ring <= sections; ++ring, distance += step) {
    Vec3 position;
    Quat rotation;
    spline->GetPointAtDistance(distance, position, rotation);
    // `b` is the first vertex of this ring and `a` that of the ring before. In ring 0, `a` is -4,
    // but that branch uses only `b`.
    int b = ring * NUMBER_OF_FACES, a = b - NUMBER_OF_FACES;
    // The texture is mirrored in every other section. If the number of sections is even, all texture coordinates of the
    // last ring are 0.
    bool isLone = ring == sections && ring % 2 == 0;
    for (int c = 0; c < NUMBER_OF_FACES; ++c) {
      m.vertices.push_back(position + rotation * corners[c]);
      m.uv.push_back(isLone ? Vec2{} : Vec2{float(c % 2), float(ring % 2)});
    }
    auto add = [&m](std::initializer_list<int> corners) { m.triangles.insert(m.triangles.end(), corners); };
    if (ring == 0)
      add({b, b + 1, b + 3, b + 1, b + 2, b + 3});
    else
      add({b,     b + 1, a,     b + 1, a + 1, a,     b + 1, b + 2, a + 1, b + 2, a + 2, a + 1,
           b + 2, b + 3, a + 2, b + 3, a + 3, a + 2, b + 3, b,     a + 3, b,     a,     a + 3});
    // The winding is the reverse of the cap at ring 0, so that the two ends face opposite ways.
    if (ring == sections) add({b + 1, b, b + 2, b, b + 3, b + 2});
  }
  m.recalculateNormals();
  m.changed();
  return slot;
}

void SRRailPoint::onLateFrame() {
  if (!Program::isPlaying) SceneView::Box(object().matrix(), {}, {2, 2, 2}, Colour::red);
}

void SRTest::onFrame() {
  distance += Time::delta * speed;
  Vec3 position;
  Quat rotation;
  // The rail must have updated its spline before this. `distance` keeps growing past the end, so
  // the spline decides what happens there.
  rail->GetPositionAtDistance(distance, position, rotation);
  player->setPosition(position);
  player->setRotation(rotation);
}

}  // namespace game
