// What lives in the GL context, made from the assets when they are first drawn.
#pragma once
#include <array>
#include <memory>
#include <unordered_map>

#include "engine/core/Mesh.h"
#include "engine/picture/Shaders.h"
#include "engine/picture/Texture.h"

namespace engine {

class Material;
class RenderTexture;

struct Program {
  unsigned id = 0;
  int isLightMapped = -1, tiling = -1, colour = -1;
  struct Value {
    const Shader::Value* value;
    int place;
  };
  std::vector<Value> values;
};
struct Target {  // a picture being drawn; 0 is the window
  unsigned frame = 0, colour = 0, depth = 0;
  int width = 0, height = 0;
};
struct MeshBuffers {
  Ref<Mesh> of;
  unsigned array = 0, vertices = 0, indices = 0;
  uint32_t version = 0;
  int count = 0;
  bool isWide = false;  // 32-bit indices
};

class Graphics {
 public:
  bool start();  // takes over the current context
  void stop();
  bool isStarted() const { return isStarted_; }

  const Program& program(const Shader&);
  unsigned texture(const Ref<Texture>&);  // a white one for none
  const MeshBuffers& mesh(const Ref<Mesh>&);
  const Target& target(const Ref<RenderTexture>&);
  static Target makeTarget(int width, int height);
  static void drop(Target&);
  void use(const Program&, const Material*);  // its values
  void forgetDead();                          // frees what belonged to destroyed assets

  static constexpr int instanceFloats = 16;    // three rows of a matrix, a light map's scale and offset
  static void pointToInstances(size_t first);  // in the bound buffer, for the bound vertex array
  static constexpr int quadsADraw = 16384;
  unsigned quadIndices() const { return quadIndices_; }

 private:
  struct Picture {
    Ref<Texture> of;
    unsigned id = 0;
    uint32_t version = 0;
    int width = 0, height = 0;
  };
  struct TargetOf {
    Ref<RenderTexture> of;
    Target target;
  };
  unsigned compile(unsigned kind, const std::string& text, std::string_view name);
  void fill(MeshBuffers&, const Mesh&);
  static void fill(Picture&, Texture&);
  static void drop(MeshBuffers&);

  std::unordered_map<const Shader*, Program> programs_;
  std::unordered_map<uint32_t, Picture> textures_;  // by the asset's slot
  std::unordered_map<uint32_t, MeshBuffers> meshes_;
  std::unordered_map<uint32_t, TargetOf> targets_;
  unsigned white_ = 0, quadIndices_ = 0;
  bool isStarted_ = false, isEmbedded_ = false;
};

}  // namespace engine
