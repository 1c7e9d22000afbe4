// Who is seen by which camera, and the drawing of it: opaque things sorted and in groups of equal ones, what is
// seen through from back to front.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Graphics.h"
#include "engine/picture/Lens.h"
#include "engine/picture/Picture.h"
#include "engine/picture/ShapeRenderer.h"

namespace engine {

class Light;
class Outline;

class Drawing {
 public:
  // ---- Those who take part, while they are live ----
  void add(Renderer&);
  void remove(Renderer&);
  std::vector<Ref<Camera>> cameras;
  std::vector<Ref<Light>> lights;
  std::vector<Ref<Outline>> outlines;

  // ---- Drawing ----
  bool start();  // with the current context
  void stop();
  void frame(bool draws, const Target& screen);
  void picture(const Target& screen);  // without telling anybody that it is seen
  Graphics graphics;

  // Flat things over everything, in pixels of the screen, y from the top. They stay until the next frame's.
  struct Over {
    Rect clip;  // no width: all of the screen
    Ref<Texture> texture;
    uint32_t first, count;  // corners, four a quad
    bool isText;
  };
  ShapeVertex* over(const Ref<Texture>&, bool isText, Rect clip = {});
  void clearOver();
  void drawOver(const Target& screen);

 private:
  friend class Shapes;
  struct Seen {  // all that can be seen, seen or not
    Ref<Renderer> renderer;
    Ref<Mesh> mesh;  // none: a ShapeRenderer
    uint32_t moves = ~0u, version = 0;
    Bounds bounds;  // in the world
    bool isMesh = false, isMirrored = false, isEmpty = true, isSeen = false;
  };
  struct Instance {
    float values[Graphics::instanceFloats];
  };
  struct Part {  // one mesh, or quads in a row
    Ref<Material> material;
    const Shader* shader;
    Ref<Mesh> mesh;
    Ref<Texture> texture;   // goes before the material's
    uint32_t first, count;  // of `instances_`; corners of `corners_`
    int lightMap;
    bool isMirrored;
    bool isLike(const Part&) const;
  };
  struct Item {
    uint64_t key;  // what is drawn first is least
    uint32_t part;
  };

  void refresh(Seen&);
  void sortCameras();
  void cull(Camera&, const Lens&);
  void tell();
  void draw(Camera&, const Lens&, const Target& screen);
  void gather(const Lens&);
  void gatherOutlines(const Lens&);
  void addMesh(const Ref<Material>&, const MeshRenderer&, const Seen&, float depth);
  void addPart(Part, float depth);
  static const Shader& shaderOf(const Material&);
  ShapeVertex* addQuad(const Ref<Material>&, const Ref<Texture>&, float depth);
  void prepare();
  void drawParts();
  void drawRun(size_t from, size_t to);
  void drawSky(const Lens&);
  void setView(const Lens&, int width, int height);
  void setState(const Shader&, bool isMirrored);
  void drawQuads(size_t firstCorner, size_t corners);
  void sendCorners(const std::vector<ShapeVertex>&);
  void filter(const Ref<Material>&, const Target& from, const Target& to, const int (&area)[4]);

  std::vector<Seen> all_;
  std::vector<Ref<Renderer>> left_;  // were visible when they were switched off
  std::vector<std::pair<Ref<Renderer>, bool>> changed_;
  std::vector<uint32_t> inView_;  // of this camera, in `all_`

  std::vector<Part> parts_;
  size_t ownParts_ = 0;  // where those of the renderer being asked begin
  std::vector<Item> items_;
  std::vector<Instance> instances_, sortedInstances_;
  std::vector<ShapeVertex> corners_, sortedCorners_;
  std::vector<Over> over_;
  std::vector<ShapeVertex> overCorners_;
  Vec2 overSize_;
  Target filtered_;
  Ref<Material> plain_, particles_;  // for renderers without one
  unsigned view_ = 0, instanceBuffer_ = 0, cornerBuffer_ = 0, cornerArray_ = 0;
  int frames_ = 0;
};
extern Drawing drawing;
void takePartInFrames();  // in Picture.cpp; once

}  // namespace engine
