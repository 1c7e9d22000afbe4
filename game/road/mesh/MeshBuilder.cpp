/*
 * Collects vertices in arrays that run in parallel, and connects neighbouring rows with two
 * triangles per quad. The start functions append a row without triangles, and the add functions
 * append one and then join the last two rows, so both rows must have the same width. `GetMesh`
 * copies the arrays into the mesh and resets the builder.
 */
#include "game/road/mesh/MeshBuilder.h"

namespace game {

// ---- Starting and finishing a mesh ------------------------------------------------------------------
void MeshBuilder::CreateNewMesh() {
  mesh = nullptr;
  // `clear` keeps the capacity of the vectors, so the next mesh can use the same memory.
  vertices.clear();
  uvs.clear();
  uv2s.clear();
  colors.clear();
  triangles.clear();
}

void MeshBuilder::ReuseMesh(Ref<Mesh> old) {
  CreateNewMesh();
  // Set after `CreateNewMesh`, which resets `mesh`. If `old` is null, `GetMesh` creates a mesh.
  mesh = old;
  if (mesh) mesh->clear();
}

Ref<Mesh> MeshBuilder::GetMesh(bool ignore_uv2) {
  if (!mesh) mesh = Mesh::create("Road");
  // Covers vertices added after the last row with second coordinates. If no row had any, the array
  // stays empty.
  if (!uv2s.empty()) fillMissingUv2();
  Mesh& m = *mesh;
  m.vertices = vertices;
  m.uv = uvs;
  if (!ignore_uv2) m.uv2 = uv2s;
  m.colours = colors;
  m.triangles = triangles;
  m.recalculateNormals();
  m.changed();
  // Keeps a reference for the caller, because `CreateNewMesh` drops the builder's own.
  Ref<Mesh> finished = mesh;
  CreateNewMesh();
  return finished;
}

// ---- Rows -------------------------------------------------------------------------------------------
void MeshBuilder::add(std::span<const Vec3> points, std::span<const Colour8> colours, std::span<const Vec2> uv,
                      std::span<const Vec2> uv2) {
  // Fills the gap before appending. After a cap of 4 vertices, the next row's values must start at
  // index 4, not 0.
  if (!uv2.empty()) fillMissingUv2();
  vertices.insert(vertices.end(), points.begin(), points.end());
  colors.insert(colors.end(), colours.begin(), colours.end());
  uvs.insert(uvs.end(), uv.begin(), uv.end());
  uv2s.insert(uv2s.end(), uv2.begin(), uv2.end());
}

// If vertices have no second texture coordinates, as in wall caps, copies their first ones.
void MeshBuilder::fillMissingUv2() {
  if (uv2s.size() < uvs.size()) uv2s.insert(uv2s.end(), uvs.begin() + std::ptrdiff_t(uv2s.size()), uvs.end());
}

// With a width of 4, 8 vertices and column 1, `now` is 5 and `before` is 1, which gives the
// triangles 2, 1, 5 and 5, 6, 2.
void MeshBuilder::joinColumn(int width, int column) {
  int now = int(vertices.size()) - width + column, before = now - width;
  triangles.insert(triangles.end(), {before + 1, before, now, now, now + 1, before + 1});
}
void MeshBuilder::join(int width, std::initializer_list<int> columns) {
  for (int c : columns) joinColumn(width, c);
}

void MeshBuilder::StartDefaultTrack(const MeshRow<4>& r) { add(r.points, r.colours, r.uv, r.uv2); }
void MeshBuilder::AddDefaultTrack(const MeshRow<4>& r) {
  StartDefaultTrack(r);
  join(4, {0, 1, 2});
}

// Stores positions alone. Mixed with textured rows in one mesh, the colours and coordinates would
// no longer line up with the vertices.
void MeshBuilder::StartEmptyTrackCollider(const std::array<Vec3, 4>& points) { add(points, {}, {}, {}); }
void MeshBuilder::AddEmptyTrackCollider(const std::array<Vec3, 4>& points) {
  StartEmptyTrackCollider(points);
  join(4, {0, 1, 2});
}

void MeshBuilder::StartSidewallWall(const MeshRow<4>& r) { add(r.points, r.colours, r.uv, {}); }
void MeshBuilder::AddSidewallWall(const MeshRow<4>& r) {
  StartSidewallWall(r);
  // Column 1 is left out, because it would span the road between the two walls.
  join(4, {0, 2});
}

void MeshBuilder::StartSidewallHill(const MeshRow<4>& r) { add(r.points, r.colours, r.uv, r.uv2); }
void MeshBuilder::AddSidewallHill(const MeshRow<4>& r) {
  StartSidewallHill(r);
  join(4, {0, 2});
}

void MeshBuilder::StartSharedQuads1(const MeshRow<2>& r) { add(r.points, r.colours, r.uv, r.uv2); }
void MeshBuilder::AddSharedQuads1(const MeshRow<2>& r) {
  StartSharedQuads1(r);
  join(2, {0});
}

void MeshBuilder::StartSharedQuads4(const MeshRow<5>& r) { add(r.points, r.colours, r.uv, r.uv2); }
void MeshBuilder::AddSharedQuads4(const MeshRow<5>& r) {
  StartSharedQuads4(r);
  join(5, {0, 1, 2, 3});
}

void MeshBuilder::StartEndless(std::span<const Vec3> points, std::span<const Colour8> colours,
                               std::span<const Vec2> uv) {
  add(points, colours, uv, {});
}
void MeshBuilder::AddEndless(std::span<const Vec3> points, std::span<const Colour8> colours, std::span<const Vec2> uv) {
  StartEndless(points, colours, uv);
  int width = int(points.size());
  for (int c = 0; c + 1 < width; ++c) joinColumn(width, c);
}

void MeshBuilder::AddQuadNCT(const std::array<Vec3, 4>& points, Colour8 colour, const std::array<Vec2, 4>& uv,
                             TriangleOrder order) {
  // Read before `add`, so that it is the index of the quad's first vertex.
  int v = int(vertices.size());
  add(points, std::array{colour, colour, colour, colour}, uv, {});
  // Both orders split the quad along the same diagonal, but the reversed one faces the other side.
  if (order == TriangleOrder::Clockwise)
    triangles.insert(triangles.end(), {v, v + 1, v + 2, v + 2, v + 3, v});
  else
    triangles.insert(triangles.end(), {v + 2, v + 1, v, v, v + 3, v + 2});
}

}  // namespace game
