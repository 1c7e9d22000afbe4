/*
 * Joins the meshes of the child decorations into one, so that the group needs a single renderer
 * and material. CombineWithLightMap takes a material from a child, appends the child meshes in the
 * group's own coordinates and destroys the children's filters and renderers as it goes.
 * ResetChildMaterial later gives the children these components again from their template.
 */
#include "game/spawn/pool/CombineBuildMaterial.h"

#include "engine/picture/Renderer.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(CombineBuildMaterial)

void CombineBuildMaterial::onCreate() {
  if (combinePrefab) CombineWithLightMap();
}

void CombineBuildMaterial::onDestroy() { destroy(mergedMesh_); }

void CombineBuildMaterial::GetChildMaterial() {
  auto renderers = object().getAllInChildren<MeshRenderer>();
  auto own = get<MeshRenderer>();
  if (renderers.size() < 2 || !own) return;
  own->material = renderers[1]->material;
  own->ownMaterial();  // the child's material may be destroyed with the child
}

// Keeps uv and uv2 as long as the vertex list: surplus coordinates are dropped and lacking ones
// filled in, or later pieces would get coordinates that belong to other vertices.
static void append(Mesh& to, const Mesh& piece, const Matrix& place, Vec4 lightMap) {
  int first = int(to.vertices.size());
  size_t count = piece.vertices.size(), end = size_t(first) + count;
  for (auto& v : piece.vertices) to.vertices.push_back(place.point(v));
  to.uv.insert(to.uv.end(), piece.uv.begin(), piece.uv.begin() + std::ptrdiff_t(std::min(count, piece.uv.size())));
  to.uv.resize(end);
  for (size_t i = 0; i < std::min(count, piece.uv2.size()); ++i)
    to.uv2.push_back({lightMap.z + lightMap.x * piece.uv2[i].x, lightMap.w + lightMap.y * piece.uv2[i].y});
  to.uv2.resize(end);

  auto from = to.triangles.size();
  for (int corner : piece.triangles) to.triangles.push_back(first + corner);
  // A mirroring placement turns the faces inside out. Reversing all new indices restores each
  // triangle's winding: 0 1 2 3 4 5 becomes 5 4 3 2 1 0.
  bool isMirrored = dot(cross(place.x, place.y), place.z) < 0;
  if (isMirrored) std::reverse(to.triangles.begin() + std::ptrdiff_t(from), to.triangles.end());
}

void CombineBuildMaterial::CombineWithLightMap() {
  object().getOrAdd<MeshRenderer>();
  auto own = object().getOrAdd<MeshFilter>();
  // This needs the group's own renderer from above and the children's renderers, which the loop
  // below destroys.
  GetChildMaterial();
  auto pieces = object().getAllInChildren<MeshFilter>();
  std::erase(pieces, own);
  if (pieces.empty()) return;

  auto mesh = Mesh::create(object().name);
  Matrix worldToGroup = object().matrix().inverse();
  int lightMap = -1;
  for (auto& piece : pieces) {
    auto renderer = piece->get<MeshRenderer>();
    // The merged mesh has one light map index, so the last child with an index decides it for all.
    if (renderer && renderer->lightMapIndex != -1) lightMap = renderer->lightMapIndex;
    if (piece->mesh)
      append(*mesh, *piece->mesh, worldToGroup * piece->object().matrix(),
             renderer ? renderer->lightMapScaleOffset : Vec4{1, 1, 0, 0});
    destroyNow(renderer);
    destroyNow(piece);
  }
  mesh->recalculateNormals();
  mesh->changed();
  destroy(std::exchange(mergedMesh_, mesh));
  own->mesh = mesh;
  get<MeshRenderer>()->lightMapIndex = lightMap;
}

static void restore(SceneObject& piece, const SceneObject& prefab) {
  if (auto filter = prefab.get<MeshFilter>()) piece.getOrAdd<MeshFilter>()->mesh = filter->mesh;
  if (auto renderer = prefab.get<MeshRenderer>()) {
    auto own = piece.getOrAdd<MeshRenderer>();
    own->material = renderer->material;
    own->lightMapIndex = renderer->lightMapIndex;
    own->lightMapScaleOffset = renderer->lightMapScaleOffset;
  }
  for (int i = 0; i < std::min(piece.childCount(), prefab.childCount()); ++i)
    restore(*piece.child(i), *prefab.child(i));
}

// The first child's name picks the template for every child.
void CombineBuildMaterial::ResetChildMaterial() {
  auto first = object().child(0);
  auto pools = SpawnManager::Instance();
  auto prefab = first && pools ? pools->GetBuildPrefab(first->name) : nullptr;
  if (!prefab) return;
  for (auto& piece : object().children()) restore(*piece, *prefab);
}

}  // namespace game
