// Collects the rows of a road mesh and joins each to the one before. One builder makes many meshes, one after
// another: begin with `CreateNewMesh` or `ReuseMesh`, end with `GetMesh`.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/core/Mesh.h"
#include "game/road/Common.h"

namespace game {

template <size_t N> struct MeshRow {  // of one cross-section, in the order of its vertices
  std::array<Vec3, N> points;
  std::array<Colour8, N> colours;
  std::array<Vec2, N> uv, uv2;
};

class MeshBuilder {
 public:
  enum class TriangleOrder { Clockwise, Counterclockwise };

  void CreateNewMesh();
  void ReuseMesh(Ref<Mesh>);           // clears and refills it
  Ref<Mesh> GetMesh(bool ignore_uv2);  // the caller's from here on
  bool IsEmpty() const { return vertices.empty(); }
  void Clear() { mesh = nullptr; }  // forgets the mesh and nothing else

  // Each pair opens a strip with its first row, and adds a row joined to the one before.
  void StartDefaultTrack(const MeshRow<4>&);  // the floor: three pieces
  void AddDefaultTrack(const MeshRow<4>&);
  void StartEmptyTrackCollider(const std::array<Vec3, 4>&);
  void AddEmptyTrackCollider(const std::array<Vec3, 4>&);
  void StartSidewallWall(const MeshRow<4>&);  // a left and a right piece, without second coordinates
  void AddSidewallWall(const MeshRow<4>&);
  void StartSidewallHill(const MeshRow<4>&);  // a left and a right piece
  void AddSidewallHill(const MeshRow<4>&);
  void StartSharedQuads1(const MeshRow<2>&);
  void AddSharedQuads1(const MeshRow<2>&);
  void StartSharedQuads4(const MeshRow<5>&);  // an arch
  void AddSharedQuads4(const MeshRow<5>&);
  void StartEndless(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv);
  // As long as the last.
  void AddEndless(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv);

  // Stands on its own.
  void AddQuadNCT(const std::array<Vec3, 4>&, Colour8, const std::array<Vec2, 4>& uv, TriangleOrder);

 private:
  void add(std::span<const Vec3>, std::span<const Colour8>, std::span<const Vec2> uv, std::span<const Vec2> uv2);
  void join(int width, std::initializer_list<int> columns);  // the last row to the one before
  void joinColumn(int width, int column);
  void fillSecondCoordinates();

  std::vector<Vec3> vertices;
  std::vector<Vec2> uvs, uv2s;
  std::vector<Colour8> colors;
  std::vector<int> triangles;
  Ref<Mesh> mesh;
};

}  // namespace game
