/*
 * Turns the waypoints of a chunk into meshes and shows them on child objects. `Init` first
 * generates the points and gets the material, then builds the floor, the shoulders and the side
 * walls, and finally joins strips that share a material. Each build function fills a shared
 * builder, takes the mesh from it and assigns it to an object. Objects and meshes are kept and
 * refilled when `Init` is called again, so whatever the previous build left behind has to be
 * replaced, emptied or hidden.
 */
#include "game/road/mesh/TrackChunkBehavior.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "game/road/baking/GroundWave.h"
#include "game/road/mesh/RoadShoulder.h"
#include "game/road/mesh/TrackFloor.h"

namespace game {

REGISTER(TrackChunkBehavior)

// Shared by all chunks, because only one is built at a time. This way, the builders rarely have to allocate memory.
static MeshBuilder meshBuilder, colliderMeshBuilder;

// ---- The objects that show the meshes ---------------------------------------------------------------
static Ref<SceneObject> makeMeshObject(const std::string& name, Ref<SceneObject> parent) {
  auto part = SceneObject::create(name, parent);
  part->add<MeshFilter>();
  part->add<MeshRenderer>()->castsShadows = false;
  return part;
}
static void show(SceneObject& part, Ref<Mesh> mesh, Ref<Material> material) {
  part.get<MeshFilter>()->mesh = mesh;
  part.get<MeshRenderer>()->material = material;
}
static void hide(Ref<SceneObject> part) {
  if (part) part->setActive(false);
}
// Returns the finished mesh, or null if it is empty.
static Ref<Mesh> finishMesh(MeshBuilder& builder, Ref<Mesh>& own) {
  // `own` keeps the old mesh, so a later build can refill it and `onDestroy` can still destroy it.
  if (builder.IsEmpty()) return nullptr;
  return own = builder.GetMesh(false);
}

// ---- Lifecycle and attached objects -----------------------------------------------------------------
void TrackChunkBehavior::onFrame() {
  if (trackMaterial) trackMaterial->DynamicMaterial();
}

void TrackChunkBehavior::onDestroy() {
  // Goes through the owned references rather than the objects, because a mesh may be shown by no
  // object, such as that of a strip that is now hidden.
  for (auto mesh : {trackMesh_, colliderMesh_, sidewallMesh_, extraSidewallMesh_, joinedMesh_}) destroy(mesh);
  for (auto mesh : shoulderMeshes_) destroy(mesh);
}

void TrackChunkBehavior::AddObject(Ref<SceneObject> go) {
  go->setParent(&object());
  otherObjects.push_back(go);
}
void TrackChunkBehavior::Clear() {
  // Destroys what `AddObject` attached. The objects of the road itself stay.
  for (auto o : otherObjects) destroy(o);
  otherObjects.clear();
}

void TrackChunkBehavior::AddGroundWave(Ref<Camera> mainCamera) {
  // Needs `trackObj`, so `Init` must have run. As `Init` removes the wave again, this has to be
  // called after each build that needs one.
  trackObj->add<GroundWave>()->SetMainCamera(mainCamera);
}

// ---- Building ---------------------------------------------------------------------------------------
MeshContext TrackChunkBehavior::site(MeshBuilder& builder) const {
  // Dereferences the material and the chunk, so `Init` must have set both.
  return {builder, trackPoints, *trackMaterial, *chunk};
}

void TrackChunkBehavior::Init(std::shared_ptr<TrackChunk> newChunk, const TrackPointGenerator& pointsGenerator,
                              const TrackChunk* lastChunk, Ref<SceneObject> model) {
  chunk = std::move(newChunk);
  if (!trackObj) {
    // `model` matters just for the first build. Later ones keep the existing object and its
    // parent.
    trackObj = makeMeshObject("Track", model ? model : Ref(&object()));
    trackObj->layer = Layer::Ground;
    trackObj->add<MeshCollider>();
  }
  trackObj->setActive(true);
  // Undoes the `joinStrips` of an earlier build, which switched off the renderers of the strips.
  ShowStripsSeparately();
  if (auto wave = trackObj->get<GroundWave>()) destroyNow(wave);  // left over from a river that was built earlier

  // Has to come before the points are generated, so that they include its changes to the
  // waypoints.
  if (chunk->waypointModifier) chunk->waypointModifier->Modify(*chunk);
  trackPoints = pointsGenerator.GeneratePoints(chunk->interpolatedWaypoints);
  trackMaterial = TrackMaterialFactory::GetMaterial(chunk->trackType);
  // A strip needs at least two rows to have a surface. If the build stops here, the meshes of the
  // previous chunk must not stay visible.
  if (trackPoints.size() < 2 || !trackMaterial) {
    if (!trackMaterial)
      engine::Log::error("no track material of type '" + toString(chunk->trackType) + "' for the chunk '" +
                         object().path() + "'");
    return clearMeshes();
  }

  // `buildShoulders` sets the outer ends of the shoulders, and `buildSidewall` starts the walls
  // there, so their order matters. Without a shoulder generator, both keep their initial values.
  Vec2 leftEnd, rightEnd;
  buildFloor(lastChunk);
  buildShoulders(lastChunk, leftEnd, rightEnd);
  buildSidewall(lastChunk, leftEnd, rightEnd);
  buildExtraSidewall(lastChunk);
  joinStrips();
}

// Removes the meshes, but keeps the objects.
void TrackChunkBehavior::clearMeshes() {
  // The joined object isn't in the list, because `ShowStripsSeparately` has already hidden it.
  // Objects that were never needed are null.
  std::vector<Ref<SceneObject>> parts{trackObj, sidewall, extraSidewall};
  if (roadShoulder)
    for (auto strip : roadShoulder->children()) parts.push_back(strip);
  for (auto part : parts) {
    if (!part) continue;
    part->get<MeshFilter>()->mesh = nullptr;
    if (auto collider = part->get<MeshCollider>()) collider->mesh = nullptr;
  }
}

void TrackChunkBehavior::buildFloor(const TrackChunk* lastChunk) {
  meshBuilder.ReuseMesh(trackMesh_);
  colliderMeshBuilder.ReuseMesh(colliderMesh_);
  if (auto& generator = chunk->trackMeshGenerator) {
    // The generator gets the shared builder just for this call, so that it keeps no pointer to it
    // afterwards.
    generator->colliderBuilder = &colliderMeshBuilder;
    generator->GenerateMesh(site(meshBuilder), lastChunk);
    generator->colliderBuilder = nullptr;
  }
  auto floor = finishMesh(meshBuilder, trackMesh_), collider = finishMesh(colliderMeshBuilder, colliderMesh_);
  auto* usual = dynamic_cast<TrackMeshGeneratorDefault*>(chunk->trackMeshGenerator.get());
  bool needsCollider = !usual || !usual->dontNeedCollider;
  show(*trackObj, floor, trackMaterial->floorMaterial());
  // Uses the separate collider mesh if the generator filled one, and otherwise the visible floor.
  // A chunk without a visible floor can therefore still have a collider. Only a
  // `TrackMeshGeneratorDefault` can opt out.
  trackObj->get<MeshCollider>()->mesh = !needsCollider ? nullptr : collider ? collider : floor;
}

void TrackChunkBehavior::buildShoulders(const TrackChunk* lastChunk, Vec2& leftEnd, Vec2& rightEnd) {
  auto* generator = dynamic_cast<RoadShoulderMeshGeneratorDefult*>(chunk->roadShoulderMeshGenerator.get());
  if (!generator) return hide(roadShoulder);
  if (!roadShoulder) roadShoulder = SceneObject::create("RoadShoulder", &object());
  roadShoulder->setActive(true);

  size_t count = trackMaterial->leftRoadShoulder.size() + trackMaterial->rightRoadShoulder.size();
  // The lists of meshes and objects grow together and never shrink, so index k always means the
  // same pair.
  while (shoulderMeshes_.size() < count) {
    shoulderMeshes_.emplace_back();
    makeMeshObject("RoadShoulder" + std::to_string(shoulderMeshes_.size()), roadShoulder)->add<MeshCollider>();
  }
  auto fill = [this](size_t k, Ref<Mesh> mesh, Ref<Material> material) {
    auto part = roadShoulder->child(int(k));
    show(*part, mesh, material);
    part->get<MeshCollider>()->mesh = mesh;
  };
  generator->ForEachStrip(
      *trackMaterial,
      [&](int index, const RoadShoulderTextureAttribute& strip) {
        auto k = size_t(index);
        meshBuilder.ReuseMesh(shoulderMeshes_[k]);
        // `ForEachStrip` has just set the attributes of this strip. If it is hidden, the builder
        // stays empty and `fill` removes the old mesh and collider.
        generator->GenerateMesh(site(meshBuilder), lastChunk);
        fill(k, finishMesh(meshBuilder, shoulderMeshes_[k]),
             strip.isRoof ? trackMaterial->roofMaterial : trackMaterial->material);
      },
      leftEnd, rightEnd);
  // Empties the strips that this material doesn't use. After a material with 5 strips, one with 3
  // clears the indices 3 and 4.
  for (size_t k = count; k < shoulderMeshes_.size(); ++k) fill(k, nullptr, trackMaterial->material);
}

void TrackChunkBehavior::buildSidewall(const TrackChunk* lastChunk, Vec2 left, Vec2 right) {
  auto& generator = chunk->sidewallMeshGenerator;
  if (!generator) return hide(sidewall);
  meshBuilder.ReuseMesh(sidewallMesh_);
  // Must come before `GenerateMesh`, because the rows and caps are placed with these offsets.
  generator->Offset(left, right);
  generator->GenerateMesh(site(meshBuilder), lastChunk);
  if (generator->type == SidewallMeshGeneratorType::None || generator->type == SidewallMeshGeneratorType::Empty)
    return hide(sidewall);  // discards the end cap that the previous chunk's wall may have added
  if (!sidewall) sidewall = makeMeshObject("Sidewall", &object());
  sidewall->setActive(true);
  show(*sidewall, finishMesh(meshBuilder, sidewallMesh_), trackMaterial->material);
}

void TrackChunkBehavior::buildExtraSidewall(const TrackChunk* lastChunk) {
  auto& generator = chunk->extraSidewallMeshGenerator;
  if (!generator || generator->type == ExtraSidewallMeshGeneratorType::None) return hide(extraSidewall);
  if (!extraSidewall) extraSidewall = makeMeshObject("Extra Sidewall", &object());
  extraSidewall->setActive(true);
  meshBuilder.ReuseMesh(extraSidewallMesh_);
  generator->GenerateMesh(site(meshBuilder), lastChunk);
  show(*extraSidewall, finishMesh(meshBuilder, extraSidewallMesh_), trackMaterial->material);
}

// ---- Joining the strips into one mesh ---------------------------------------------------------------
std::vector<Ref<SceneObject>> TrackChunkBehavior::strips() const {
  // The floor isn't included, so it is never joined and keeps its own renderer and material.
  auto all = roadShoulder ? roadShoulder->children() : std::vector<Ref<SceneObject>>();
  for (auto& wall : {sidewall, extraSidewall})
    if (wall) all.push_back(wall);
  return all;
}

void TrackChunkBehavior::ShowStripsSeparately() {
  hide(joinedStrips_);
  for (auto& strip : strips()) strip->get<MeshRenderer>()->setEnabled(true);
}

static void append(Mesh& to, const Mesh& strip) {
  // Read before anything is appended, because it is both the length that the arrays should have so
  // far and the shift for the new triangles.
  size_t first = to.vertices.size(), count = strip.vertices.size();
  auto add = [&](auto& all, const auto& more) {
    if (all.empty() && more.empty()) return;
    // Pads with default values, so that each array in use stays as long as the vertices. If 8
    // vertices without uv2 are followed by 4 with it, the array first grows to 8 and then to 12.
    // The second `resize` does the same if the new strip has no values.
    all.resize(first);
    all.insert(all.end(), more.begin(), more.end());
    all.resize(first + count);
  };
  add(to.normals, strip.normals);
  add(to.uv, strip.uv);
  add(to.uv2, strip.uv2);
  add(to.colours, strip.colours);
  add(to.vertices, strip.vertices);
  // The corners count from the strip's own first vertex. After 8 vertices, corner 2 becomes 10.
  for (int corner : strip.triangles) to.triangles.push_back(int(first) + corner);
}

void TrackChunkBehavior::joinStrips() {
  if (!Program::isPlaying) return;  // keeps the strips separate in the level editor, as light maps require
  auto joins = [this](auto& strip) {
    // The joined mesh has a single material, so strips with another one, such as a separate roof
    // material, keep their own renderers.
    return strip->isActive() && strip->template get<MeshFilter>()->mesh &&
           strip->template get<MeshRenderer>()->material == trackMaterial->material;
  };
  auto parts = strips();
  std::erase_if(parts, [&](auto& strip) { return !joins(strip); });
  // Joining a single strip would gain nothing, so it stays as it is.
  if (parts.size() < 2) return;
  if (!joinedStrips_) joinedStrips_ = makeMeshObject("Joined", &object());
  if (!joinedMesh_) joinedMesh_ = Mesh::create("Joined");
  joinedMesh_->clear();
  for (auto& strip : parts) {
    append(*joinedMesh_, *strip->get<MeshFilter>()->mesh);
    // Switches off the renderer and not the object, so that the collider of a shoulder stays
    // active.
    strip->get<MeshRenderer>()->setEnabled(false);
  }
  // `append` has copied the normals, so they aren't recalculated here.
  joinedMesh_->changed();
  show(*joinedStrips_, joinedMesh_, trackMaterial->material);
  // Needed on later builds, because `ShowStripsSeparately` deactivates this object.
  joinedStrips_->setActive(true);
}

}  // namespace game
