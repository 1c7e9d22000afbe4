// A triangle mesh, used for drawing and for collisions. The vertices of each triangle are in clockwise order when
// seen from the front.
#pragma once
#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace engine {

class Mesh final : public Asset {
 public:
  COMPONENT(Mesh, Asset, vertices, normals, uv, uv2, colours, triangles)
  static Ref<Mesh> create(std::string name);  // the caller must destroy the mesh
  // Returns a built-in shape: "Box", "Sphere", "Capsule", "Cylinder", "Plane" or "Quad".
  static Ref<Mesh> load(std::string_view path);

  std::vector<Vec3> vertices, normals;
  std::vector<Vec2> uv;   // texture coordinates
  std::vector<Vec2> uv2;  // texture coordinates for light maps
  std::vector<Colour8> colours;
  std::vector<int> triangles;  // three vertex indices per triangle

  void clear();
  void recalculateNormals();
  Bounds bounds() const;  // updated by `changed`
  void changed();         // call this after changing the lists, so that renderers and colliders are updated
  uint32_t version() const { return version_; }  // number of calls to `changed`
  static inline uint32_t changes = 0;            // number of calls to `changed` across all meshes

 private:
  Bounds bounds_;
  uint32_t version_ = 0;
};

}  // namespace engine
