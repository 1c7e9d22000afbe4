// Triangles: what is drawn and what is bumped into. Front faces are clockwise.
#pragma once
#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace engine {

class Mesh final : public Asset {
 public:
  COMPONENT(Mesh, Asset, vertices, normals, uv, uv2, colours, triangles)
  static Ref<Mesh> create(std::string name);     // its maker destroys it
  static Ref<Mesh> load(std::string_view path);  // a shape: "Box", "Sphere", "Capsule", "Cylinder", "Plane", "Quad"

  std::vector<Vec3> vertices, normals;
  std::vector<Vec2> uv, uv2;  // uv2: light maps
  std::vector<Colour8> colours;
  std::vector<int> triangles;  // three vertex numbers each

  void clear();
  void recalculateNormals();
  Bounds bounds() const;  // of the vertices as of the last `changed`
  // To be called after the lists were written: renderers and colliders take the new shape over.
  void changed();
  uint32_t version() const { return version_; }
  static inline uint32_t changes = 0;  // of all meshes

 private:
  Bounds bounds_;
  uint32_t version_ = 0;
};

}  // namespace engine
