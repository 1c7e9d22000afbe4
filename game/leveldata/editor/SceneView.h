// Lines and meshes that components draw for the level editor. They are removed at the start of the next frame.
#pragma once
#include "engine/core/Mesh.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

class SceneView {
 public:
  struct DrawnLine {
    Vec3 from, to;
    Colour colour;
  };
  struct DrawnMesh {
    Ref<Mesh> mesh;
    Ref<Material> material;
    Vec3 position;
    Quat rotation;
  };
  static std::vector<DrawnLine> lines;
  static std::vector<DrawnMesh> meshes;

  static void Line(Vec3 from, Vec3 to, Colour);
  static void Box(const Matrix& frame, Vec3 centre, Vec3 size, Colour);
  static void Sphere(const Matrix& frame, float radius, Colour);  // draws three circles
  static void Model(Ref<Mesh>, Ref<Material>, Vec3 position, Quat rotation);

 private:
  static void begin();  // makes sure that everything is removed at the start of each frame
};

}  // namespace game
