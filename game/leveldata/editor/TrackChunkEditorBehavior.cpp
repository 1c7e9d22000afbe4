/*
 * Shows road chunks in the editor as meshes, guide lines and arrows, all passed on to SceneView.
 * DrawTrack lets the chunk's own generators fill shared builders for floor, walls and roof, and
 * Show submits each result with its material. It reads the interpolated waypoints, so these must
 * have been computed beforehand. TrackChunkEditorBehavior does this for a single chunk and places
 * arrow objects at its start position and waypoints.
 */
#include "game/leveldata/editor/TrackChunkEditorBehavior.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/road/mesh/RoadShoulder.h"

namespace game {

REGISTER(TrackChunkEditorBehavior)
REGISTER(ArrowEditorBehavior)

// ---- The road of a chunk ---------------------------------------------------------------------------
TrackPreview::~TrackPreview() {
  for (auto m : {mesh, roadMesh, roofMesh}) destroy(m);
}
void TrackPreview::Show(MeshBuilder& builder, Ref<Mesh>& own, Ref<Material> material, const TrackChunk& chunk) {
  // The builders are shared by all previews, so an empty one is cleared too before the next
  // preview uses it. `own` then stays as it was and isn't drawn in this frame.
  if (builder.IsEmpty()) return builder.Clear();
  own = builder.GetMesh(true);
  SceneView::Model(own, material, chunk.position, chunk.rotation);
}

void TrackPreview::DrawTrack(const TrackChunk& chunk, const TrackChunk* lastChunk) {
  static bool hasWarned = false;
  if (!chunk.IsValid()) return;
  if (!TrackMaterialFactory::IsAvailable()) {
    // The flag is shared by all previews, so the warning appears once rather than in every frame.
    // It can appear again after the materials have been available in between.
    if (!std::exchange(hasWarned, true)) Log::warning("Track preview works only in 'InGame' scenes");
    return;
  }
  hasWarned = false;
  auto points = TrackPointGeneratorDefault::GeneratePointsDefault(chunk.interpolatedWaypoints);
  auto material = TrackMaterialFactory::GetMaterial(chunk.trackType);
  // A stretch of road needs a cross-section at both ends, so fewer than two points give nothing to
  // draw.
  if (points.size() < 2 || !material) return;

  static MeshBuilder walls, floor, roof, collider;
  // Each builder is given this preview's mesh from the last frame, so no new mesh is needed each
  // time.
  walls.ReuseMesh(mesh);
  floor.ReuseMesh(roadMesh);
  roof.ReuseMesh(roofMesh);
  auto site = [&](MeshBuilder& builder) { return MeshContext{builder, points, *material, chunk}; };
  if (auto& g = chunk.trackMeshGenerator) {
    collider.CreateNewMesh();  // the collision mesh isn't shown
    // The generator belongs to the chunk and outlasts this call, so its pointer to the local
    // builder is set only while the mesh is generated.
    g->colliderBuilder = &collider;
    g->GenerateMesh(site(floor), lastChunk);
    g->colliderBuilder = nullptr;
    // Takes the mesh out of the builder just to destroy it, as otherwise one would be left over
    // from every frame.
    destroy(collider.GetMesh(true));
  }
  // The shoulders come before the sidewalls because ForEachStrip receives these two offsets and
  // the sidewalls are then shifted by them. Without a shoulder generator of this class, they keep
  // their initial values.
  Vec2 left, right;
  if (auto* g = dynamic_cast<RoadShoulderMeshGeneratorDefult*>(chunk.roadShoulderMeshGenerator.get()))
    g->ForEachStrip(
        *material,
        [&](int, const RoadShoulderTextureAttribute& strip) {
          // Roof strips go into their own builder because they are drawn with a different
          // material.
          g->GenerateMesh(site(strip.isRoof ? roof : walls), lastChunk);
        },
        left, right);
  if (auto& g = chunk.sidewallMeshGenerator) {
    g->Offset(left, right);
    g->GenerateMesh(site(walls), lastChunk);
  }
  if (auto& g = chunk.extraSidewallMeshGenerator) g->GenerateMesh(site(walls), lastChunk);

  Show(floor, roadMesh, material->floorMaterial(), chunk);
  Show(walls, mesh, material->material, chunk);
  Show(roof, roofMesh, material->roofMaterial, chunk);
}

// ---- A single chunk --------------------------------------------------------------------------------
static void addArrow(const std::string& name, Ref<SceneObject> parent, Vec3 position, Quat rotation) {
  auto o = SceneObject::create(name, parent);
  o->setLocalPosition(position);
  o->setLocalRotation(rotation);
  o->add<ArrowEditorBehavior>();
}

// Needs a chunk that isn't null. The object takes on the chunk's pose, so that the arrows can use
// the chunk's local coordinates. Clear removes the arrows of the previous chunk before new ones
// are added.
void TrackChunkEditorBehavior::InitFromChunk(std::shared_ptr<TrackChunk> newChunk) {
  object().setPosition(newChunk->position);
  object().setRotation(newChunk->rotation);
  Clear();
  // After the move, `newChunk` is empty, so its pose has to be read above.
  chunk = std::move(newChunk);
  addArrow("Start Position", &object(), chunk->startPosition.position, {});
  auto waypoints = SceneObject::create("Waypoints", &object());
  for (int i = 0; i < chunk->WaypointCount(); ++i) {
    auto& w = (*chunk->waypoints)[size_t(i)];
    addArrow("Waypoint-" + std::to_string(i), waypoints, w.position, w.rotation);
  }
}
void TrackChunkEditorBehavior::Clear() {
  for (auto child : object().children()) destroyNow(child);
}
void TrackChunkEditorBehavior::onLateFrame() {
  if (Program::isPlaying || !chunk) return;
  // A chunk shown by itself has no predecessor to connect to.
  preview.DrawTrack(*chunk, nullptr);
  DrawWaypoints();
}
void TrackChunkEditorBehavior::DrawWaypoints() const {
  // The waypoints are relative to the chunk, so both ends are converted to global positions.
  auto line = [this](Vec3 from, Vec3 to, Colour colour) {
    SceneView::Line(chunk->TransformLocalPositionToGlobal(from), chunk->TransformLocalPositionToGlobal(to), colour);
  };
  auto& points = chunk->interpolatedWaypoints;
  for (size_t i = 0; i < points.size(); ++i) {
    auto& w = points[i];
    // The last point has no successor, so five points are joined by four white lines.
    if (i + 1 < points.size()) line(w.positionMiddle(), points[i + 1].positionMiddle(), Colour::white);
    line(w.positionMiddle(), w.positionMiddle() + w.normal() * 3, Colour::red);
    // The cross-section is drawn in three pieces that meet at the segment's left and right
    // positions, which makes those two places visible between the outer edges.
    line(w.positionLeft(), w.positionSegmentLeft(), Colour::blue);
    line(w.positionSegmentLeft(), w.positionSegmentRight(), Colour::blue);
    line(w.positionSegmentRight(), w.positionRight(), Colour::blue);
  }
}

// ---- Arrows ----------------------------------------------------------------------------------------
void ArrowEditorBehavior::onLateFrame() {
  if (Program::isPlaying) return;
  SceneView::Box(object().matrix(), {}, {3, 1, 1}, Colour::magenta);
  // The tip is centred 1 ahead and is 1 long, so it reaches from 0.5 to 1.5 and starts right at
  // the front of the body, which ends at 0.5.
  SceneView::Box(object().matrix(), {0, 0, 1}, {0.5f, 0.5f, 1}, Colour::green);
}

}  // namespace game
