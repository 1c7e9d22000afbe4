// Builds a mesh from strips, which consist of connected rows of vertices. For each mesh, call `CreateNewMesh` or
// `ReuseMesh`, then add the rows, and finally call `GetMesh`. The same builder can then be used for the next mesh.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/core/Mesh.h"
#include "game/road/Common.h"

namespace game {

// The vertices of one cross-section.
template <size_t N> struct MeshRow {
  std::array<Vec3, N> points;
  std::array<Colour8, N> colours;
  std::array<Vec2, N> uv, uv2;
};

class MeshBuilder {
 public:
  enum class TriangleOrder { Clockwise, Counterclockwise };

  void CreateNewMesh();
  void ReuseMesh(Ref<Mesh>);           // clears an existing mesh so that it can be filled again
  Ref<Mesh> GetMesh(bool ignore_uv2);  // the caller owns the mesh
  bool IsEmpty() const { return vertices.empty(); }
  void Clear() { mesh = nullptr; }  // drops the mesh without destroying it

  // These functions come in pairs. The first one starts a strip with its first row. The second one adds another row and
  // connects it to the previous one.
  void StartDefaultTrack(const MeshRow<4>&);  // the floor, which is three quads wide
  void AddDefaultTrack(const MeshRow<4>&);
  void StartEmptyTrackCollider(const std::array<Vec3, 4>&);
  void AddEmptyTrackCollider(const std::array<Vec3, 4>&);
  void StartSidewallWall(const MeshRow<4>&);  // a quad on each side of the road, without uv2
  void AddSidewallWall(const MeshRow<4>&);
  void StartSidewallHill(const MeshRow<4>&);  // a quad on each side of the road
  void AddSidewallHill(const MeshRow<4>&);
  void StartSharedQuads1(const MeshRow<2>&);
  void AddSharedQuads1(const MeshRow<2>&);
  void StartSharedQuads4(const MeshRow<5>&);  // an arch
  void AddSharedQuads4(const MeshRow<5>&);
  void StartEndless(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv);
  // The row must have as many points as the previous one.
  void AddEndless(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv);

  // Adds a quad that isn't connected to anything.
  void AddQuadNCT(const std::array<Vec3, 4>&, Colour8, const std::array<Vec2, 4>& uv, TriangleOrder);

 private:
  void add(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv, std::span<const Vec2> uv2);
  void join(int width, std::initializer_list<int> columns);  // connects the last two rows
  void joinColumn(int width, int column);
  void fillMissingUv2();

  std::vector<Vec3> vertices;
  std::vector<Vec2> uvs, uv2s;
  std::vector<Colour8> colors;
  std::vector<int> triangles;
  Ref<Mesh> mesh;
};

}  // namespace game
