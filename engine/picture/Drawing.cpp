/*
 * Decides which renderers each camera sees, tells objects when that changes, and draws the
 * picture. A frame sorts the cameras, refreshes the bounds of the renderers, culls and draws
 * camera by camera, and tells of changes last. Drawing a camera gathers parts with sort keys,
 * sorts them, lays out their instances and corners in that order and draws each run of like parts
 * together. The part lists, the corner buffer and the view buffer are reused within a frame, so
 * their contents hold only until the next step fills them.
 */
#include "engine/picture/Drawing.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>

#include "engine/core/World.h"
#include "engine/picture/FrameFilter.h"
#include "engine/picture/Light.h"
#include "engine/picture/Outline.h"
#include "engine/picture/Surroundings.h"

namespace engine {

Drawing drawing;

// ---- Those who take part -------------------------------------------------------------------------
void Drawing::add(Renderer& r) {
  takePartInFrames();  // what is seen counts without pictures, too
  all_.push_back({&r});
  all_.back().isMesh = cast<MeshRenderer>(&r);
  // place_ is the index in all_ plus one, and 0 means not in the list.
  r.place_ = uint32_t(all_.size());
}
// Fills the gap with the last entry: of three, removing the first moves the third to index 0 and
// gives it place 1. place_ is cleared after that, since r itself may be the last entry and would
// get its old place back.
void Drawing::remove(Renderer& r) {
  if (!r.place_) return;
  Seen& gap = all_[r.place_ - 1];
  gap = all_.back();
  gap.renderer->place_ = r.place_;
  all_.pop_back();
  r.place_ = 0;
  // isVisible_ stays true until tell reports that it has gone.
  if (r.isVisible_) left_.push_back(&r);
}

// ---- Who is seen ---------------------------------------------------------------------------------
void Drawing::refresh(Seen& s) {
  Renderer& r = *s.renderer;
  if (!s.isMesh) {
    s.bounds = r.bounds();
    s.isEmpty = s.bounds.extents == Vec3::zero;
    return;
  }
  Ref<Mesh> mesh = static_cast<MeshRenderer&>(r).mesh();
  Mesh* m = mesh.get();
  s.isEmpty = !m || m->triangles.empty();
  if (s.isEmpty) return;
  uint32_t moves = r.object().moves();
  // Bounds are worked out again only if the object moved, or the mesh changed or was replaced by
  // another.
  if (s.moves == moves && s.version == m->version() && s.mesh == mesh) return;
  s.mesh = mesh, s.moves = moves, s.version = m->version();
  s.bounds = r.bounds();
  const Matrix& o = r.object().matrix();
  // A negative determinant means a reflection, which turns the winding of the triangles round; a
  // scale of (-1, 1, 1) gives -1. setState swaps the front face for it.
  s.isMirrored = dot(o.x, cross(o.y, o.z)) < 0;
}
void Drawing::sortCameras() {  // what is drawn into textures comes before what shows them
  Picture::statistics = {};
  std::erase_if(cameras, [](auto& c) { return !c; });
  std::sort(cameras.begin(), cameras.end(), [](auto& a, auto& b) {
    bool first = bool(a->target), second = bool(b->target);
    if (first != second) return first;
    // The index decides between equal depths, as std::sort doesn't keep their order.
    return a->depth != b->depth ? a->depth < b->depth : a.index < b.index;
  });
}
// Leaves in inView_ the indices of what the camera may see, in ascending order, which the binary
// search in gatherOutlines needs.
void Drawing::cull(Camera& camera, const Lens& lens) {
  Lens::Plane planes[6];
  lens.planes(planes);
  inView_.clear();
  for (uint32_t i = 0; i < all_.size(); ++i) {
    Seen& s = all_[i];
    if (s.isEmpty || !(camera.cullingMask >> (unsigned(s.renderer->object().layer) & 31) & 1)) continue;
    Vec3 c = s.bounds.centre, e = s.bounds.extents;
    bool isIn = true;
    // Tests the box's corner furthest along each plane's normal. With n = (1, 0, 0), offset 0,
    // centre x -1 and extent 2 that is -1 + 2 = 1, so the box stays. Some boxes just outside the
    // view can pass, too.
    for (auto& [n, offset] : planes)
      isIn = isIn && dot(n, c) + offset + std::fabs(n.x) * e.x + std::fabs(n.y) * e.y + std::fabs(n.z) * e.z >= 0;
    if (isIn) inView_.push_back(i);
  }
  Picture::statistics.objects += int(inView_.size());
}
// Seeing is worked out even if draws is false, so that objects are told of it without a picture.
// isSeen gathers over all cameras before tell compares it.
void Drawing::frame(bool draws, const Target& screen) {
  sortCameras();
  for (auto& s : all_) {
    refresh(s);
    s.isSeen = false;
  }
  if (draws) prepare();
  for (auto& c : cameras) {
    Lens lens = c->lens();
    cull(*c, lens);
    for (uint32_t i : inView_) all_[i].isSeen = true;
    if (draws) draw(*c, lens, screen);
  }
  tell();
}
void Drawing::picture(const Target& screen) {
  sortCameras();
  for (auto& s : all_) refresh(s);
  prepare();
  for (auto& c : cameras) {
    Lens lens = c->lens();
    cull(*c, lens);
    draw(*c, lens, screen);
  }
}
void Drawing::tell() {  // last, since those who are told may change the scene
  // Changes are collected first and told afterwards, because a listener may add or remove
  // renderers and so alter all_ during a loop over it.
  changed_.clear();
  // One that has a place again was switched back on meanwhile, and the loop over all_ deals with
  // it.
  for (auto& r : left_)
    if (r && !r->place_) changed_.push_back({r, false});
  left_.clear();
  for (auto& s : all_)
    if (s.isSeen != s.renderer->isVisible_) changed_.push_back({s.renderer, s.isSeen});
  for (auto& [r, isVisible] : changed_) {
    if (!r) continue;
    r->isVisible_ = isVisible;
    world.tellVisible(r->object(), isVisible);
  }
}

// ---- Gathering -----------------------------------------------------------------------------------
const Shader& Drawing::shaderOf(const Material& m) {
  if (!m.found_ || m.knownShader_ != m.shader) {
    m.found_ = &Shader::find(m.shader);
    m.knownShader_ = m.shader;
  }
  return *m.found_;
}
// Like parts can go into one draw call. The shader isn't compared, because it follows from the
// material.
bool Drawing::Part::isLike(const Part& o) const {
  return material.index == o.material.index && mesh.index == o.mesh.index && texture.index == o.texture.index &&
         lightMap == o.lightMap && isMirrored == o.isMirrored;
}
// Builds a key whose top 13 bits are the queue, hence the limit of 8191. From 2500 on, the depth
// comes next, inverted so that the far comes first: 2.0 is 0x40000000 and gives 0xbfffffff, less
// than the 0xc07fffff of 1.0. Below 2500, material, mesh, light map and mirroring follow, which
// puts like parts side by side.
void Drawing::addPart(Part p, float depth) {
  int asked = p.material->renderQueue;
  uint64_t queue = uint64_t(std::clamp(asked >= 0 ? asked : p.shader->queue, 0, 8191)), key = queue << 51;
  // Nineteen bits of the order of adding settle equal depths, since std::sort may swap them.
  uint64_t order = items_.size() & 0x7ffff;
  // Depths behind the eye become 0, as the sign bit of a negative float would upset the order.
  if (queue >= 2500)
    key |= uint64_t(~std::bit_cast<uint32_t>(std::max(depth, 0.f))) << 19 | order;
  else
    key |=
        uint64_t(p.material.index) << 30 | uint64_t(p.mesh.index) << 9 | uint64_t(p.lightMap + 1) << 1 | p.isMirrored;
  items_.push_back({key, uint32_t(parts_.size())});
  parts_.push_back(std::move(p));
}
// Writes the upper three rows of the matrix, whose members are its columns; the last row isn't
// sent.
static void setMatrix(float* to, const Matrix& m) {
  const float rows[12] = {m.x.x, m.y.x, m.z.x, m.p.x, m.x.y, m.y.y, m.z.y, m.p.y, m.x.z, m.y.z, m.z.z, m.p.z};
  std::copy(rows, rows + 12, to);
}
void Drawing::addMesh(const Ref<Material>& own, const MeshRenderer& r, const Seen& s, float depth) {
  const Ref<Material>& material = own ? own : plain_;
  // At most 255 maps, so that map + 1 fits into the eight bits it has in the key. An index out of
  // range means no light map.
  int maps = std::min(int(LightMaps::maps.size()), 255);
  int map = r.lightMapIndex >= 0 && r.lightMapIndex < maps ? r.lightMapIndex : -1;
  Instance i;
  setMatrix(i.values, r.object().matrix());
  i.values[12] = r.lightMapScaleOffset.x, i.values[13] = r.lightMapScaleOffset.y;
  i.values[14] = r.lightMapScaleOffset.z, i.values[15] = r.lightMapScaleOffset.w;
  // The part refers to the instance by its future index, so the instance must be pushed right
  // after.
  addPart({material, &shaderOf(*material), s.mesh, nullptr, uint32_t(instances_.size()), 1, map, s.isMirrored}, depth);
  instances_.push_back(i);
}
// Adds four corners to the renderer's last part, or begins a new part if material or texture
// differ. The pointer holds only until the next quad, since corners_ may move when it grows.
ShapeVertex* Drawing::addQuad(const Ref<Material>& own, const Ref<Texture>& texture, float depth) {
  const Ref<Material>& material = own ? own : particles_;
  // Without the test of ownParts_, quads could join the part of the renderer before, which has its
  // own depth.
  if (parts_.size() == ownParts_ || !(parts_.back().material == material) || !(parts_.back().texture == texture))
    addPart({material, &shaderOf(*material), nullptr, texture, uint32_t(corners_.size()), 0, -1, false}, depth);
  parts_.back().count += 4;
  corners_.resize(corners_.size() + 4);
  return &corners_[corners_.size() - 4];
}
ShapeVertex* Shapes::quad(const Ref<Material>& m, const Ref<Texture>& t) { return drawing_->addQuad(m, t, depth_); }

void Drawing::gather(const Lens& lens) {
  Shapes shapes;
  shapes.drawing_ = this;
  for (uint32_t i : inView_) {
    Seen& s = all_[i];
    float depth = dot(s.bounds.centre - lens.position, lens.forward);
    if (s.isMesh) {
      auto& r = static_cast<MeshRenderer&>(*s.renderer);
      addMesh(r.material, r, s, depth);
    } else {
      shapes.depth_ = depth;
      ownParts_ = parts_.size();
      static_cast<ShapeRenderer&>(*s.renderer).draw(shapes, lens);
    }
  }
}
void Drawing::gatherOutlines(const Lens& lens) {  // eight copies around each mesh, of their back sides
  static const Vec2 around[8] = {{1, 0}, {.7f, .7f}, {0, 1}, {-.7f, .7f}, {-1, 0}, {-.7f, -.7f}, {0, -1}, {.7f, -.7f}};
  for (auto& o : outlines) {
    o->material_->colour = o->colour;
    for (auto& r : o->meshes_) {
      // Leaves out meshes that are gone, switched off or outside this camera's view; place_ - 1 is
      // the index in all_.
      if (!r || !r->place_ || !std::binary_search(inView_.begin(), inView_.end(), r->place_ - 1)) continue;
      const Seen& s = all_[r->place_ - 1];
      for (Vec2 a : around) {
        addMesh(o->material_, *r, s, dot(s.bounds.centre - lens.position, lens.forward));
        auto& v = instances_.back().values;
        // Overwrites the light map's scale in the instance just added with the shift of this copy,
        // so the part must have no light map. A width of 2 shifts the second copy by 1.4, 1.4.
        v[12] = a.x * o->width, v[13] = a.y * o->width;
        parts_.back().lightMap = -1;
      }
    }
  }
}

// ---- Drawing -------------------------------------------------------------------------------------
bool Drawing::start() {
  if (!graphics.start()) return false;
  if (!plain_) plain_ = Material::create("Lit");
  if (!particles_) particles_ = Material::create("Particles/Blend");
  glGenBuffers(1, &view_);
  glGenBuffers(1, &instanceBuffer_);
  glGenBuffers(1, &cornerBuffer_);
  glGenVertexArrays(1, &cornerArray_);
  glBindVertexArray(cornerArray_);
  // The vertex array remembers this binding, so it has to be made while the array is bound.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, graphics.quadIndices());
  for (unsigned i : {0u, 2u, 4u}) glEnableVertexAttribArray(i);
  glBindVertexArray(0);
  return true;
}
void Drawing::stop() {
  if (!graphics.isStarted()) return;
  for (unsigned* b : {&view_, &instanceBuffer_, &cornerBuffer_}) glDeleteBuffers(1, b);
  glDeleteVertexArrays(1, &cornerArray_);
  if (filtered_.frame) Graphics::drop(filtered_);
  graphics.stop();
  clearOver();
}
void Drawing::prepare() {
  if (++frames_ % 64 == 0) graphics.forgetDead();
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, view_);
  glVertexAttrib3f(1, 0, 1, 0);  // what shapes don't have: they lie in the world already
  // The rows of an identity matrix, then a scale of 1, 1 and an offset of 0, 0, laid out like
  // Instance::values.
  glVertexAttrib4f(5, 1, 0, 0, 0);
  glVertexAttrib4f(6, 0, 1, 0, 0);
  glVertexAttrib4f(7, 0, 0, 1, 0);
  glVertexAttrib4f(8, 1, 1, 0, 0);
}
void Drawing::setView(const Lens& lens, int width, int height) {
  struct {
    float project[16];
    Vec4 eye, right, up, forward, sunDirection, sunColour, ambient, fogColour, fogRange, screen;
  } v{};
  auto wide = [](Vec3 a) { return Vec4{a.x, a.y, a.z, 0}; };
  auto colour = [](Colour c, float much) { return Vec4{c.r * much, c.g * much, c.b * much, c.a}; };
  lens.projection(v.project);
  v.eye = wide(lens.position), v.right = wide(lens.right), v.up = wide(lens.up), v.forward = wide(lens.forward);
  std::erase_if(lights, [](auto& l) { return !l; });
  // The first live light is the sun; without lights its direction and colour stay zero.
  if (!lights.empty()) {
    v.sunDirection = wide(lights[0]->object().forward());
    v.sunColour = colour(lights[0]->colour, lights[0]->intensity);
  }
  v.ambient = colour(Ambient::colour, 1);
  v.fogColour = colour(Fog::colour, 1);
  v.fogRange = {Fog::start, Fog::end, Fog::density, Fog::isOn ? float(int(Fog::mode) + 1) : 0};
  v.screen = {float(width), float(height), 0, 0};
  glBindBuffer(GL_UNIFORM_BUFFER, view_);
  glBufferData(GL_UNIFORM_BUFFER, sizeof v, &v, GL_STREAM_DRAW);
}
void Drawing::setState(const Shader& s, bool isMirrored) {
  if (s.blend == Shader::Opaque) {
    glDisable(GL_BLEND);
  } else {
    glEnable(GL_BLEND);
    // Alpha has the source factor GL_ONE: .5 over 1 gives .5 + 1 * .5 = 1. With GL_SRC_ALPHA it
    // would be .75, and an opaque target would lose alpha.
    glBlendFuncSeparate(GL_SRC_ALPHA, s.blend == Shader::Added ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                        s.blend == Shader::Added ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  }
  if (s.usesDepth)
    glEnable(GL_DEPTH_TEST);
  else
    glDisable(GL_DEPTH_TEST);
  // Blended things don't write depth, so they can't hide what is drawn after them.
  glDepthMask(s.blend == Shader::Opaque && s.usesDepth);
  if (s.sides == Shader::Both) {
    glDisable(GL_CULL_FACE);
  } else {
    glEnable(GL_CULL_FACE);
    glCullFace(s.sides == Shader::Front ? GL_BACK : GL_FRONT);
    glFrontFace(isMirrored ? GL_CCW : GL_CW);
  }
}
void Drawing::sendCorners(const std::vector<ShapeVertex>& corners) {
  glBindVertexArray(cornerArray_);
  glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(ShapeVertex)), corners.data(), GL_STREAM_DRAW);
}
// Draws corners already sent by sendCorners; first counts corners, not bytes. Indices have 16
// bits, so a long run is split, and each piece moves the attribute pointers instead of the
// indices. Eight corners make 12 indices and 4 triangles.
void Drawing::drawQuads(size_t first, size_t corners) {
  glBindVertexArray(cornerArray_);
  glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer_);
  while (corners) {
    size_t now = std::min(corners, size_t(Graphics::quadsADraw) * 4), at = first * sizeof(ShapeVertex);
    constexpr GLsizei stride = sizeof(ShapeVertex);
    auto place = [&](size_t field) { return reinterpret_cast<void*>(at + field); };
    glVertexAttribPointer(0, 3, GL_FLOAT, false, stride, place(offsetof(ShapeVertex, position)));
    glVertexAttribPointer(2, 2, GL_FLOAT, false, stride, place(offsetof(ShapeVertex, uv)));
    glVertexAttribPointer(4, 4, GL_UNSIGNED_BYTE, true, stride, place(offsetof(ShapeVertex, colour)));
    glDrawElements(GL_TRIANGLES, GLsizei(now / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    ++Picture::statistics.drawCalls;
    Picture::statistics.triangles += int(now / 2);
    first += now, corners -= now;
  }
}
void Drawing::drawRun(size_t from, size_t to) {
  const Part& p = parts_[items_[from].part];
  const Material& material = *p.material;
  const Program& program = graphics.program(*p.shader);
  unsigned texture = graphics.texture(p.texture ? p.texture : material.texture);
  unsigned light = p.lightMap >= 0 ? graphics.texture(LightMaps::maps[size_t(p.lightMap)]) : 0;
  const MeshBuffers* mesh = p.mesh ? &graphics.mesh(p.mesh) : nullptr;
  setState(*p.shader, p.isMirrored);
  graphics.use(program, &material);
  glUniform1f(program.isLightMapped, light ? 1 : 0);
  if (light) {
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, light);
    glActiveTexture(GL_TEXTURE0);
  }
  glBindTexture(GL_TEXTURE_2D, texture);
  if (!mesh) {
    size_t corners = 0;
    // drawParts laid the corners of the run end to end, so one call with their sum covers them.
    for (size_t i = from; i < to; ++i) corners += parts_[items_[i].part].count;
    drawQuads(p.first, corners);
    return;
  }
  glBindVertexArray(mesh->array);
  glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer_);
  Graphics::pointToInstances(p.first);
  glDrawElementsInstanced(GL_TRIANGLES, mesh->count, mesh->isWide ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT, nullptr,
                          GLsizei(to - from));
  ++Picture::statistics.drawCalls;
  Picture::statistics.triangles += mesh->count / 3 * int(to - from);
}
void Drawing::drawParts() {
  std::sort(items_.begin(), items_.end(), [](const Item& a, const Item& b) { return a.key < b.key; });
  sortedInstances_.clear();
  sortedCorners_.clear();
  for (auto& item : items_) {  // in the order of drawing, equal neighbours lie in a row
    Part& p = parts_[item.part];
    if (p.mesh) {
      sortedInstances_.push_back(instances_[p.first]);
      // From here on, first counts in the sorted list, so the parts must be gathered anew before
      // another drawParts.
      p.first = uint32_t(sortedInstances_.size() - 1);
    } else {
      auto from = corners_.begin() + p.first;
      p.first = uint32_t(sortedCorners_.size());
      sortedCorners_.insert(sortedCorners_.end(), from, from + p.count);
    }
  }
  if (!sortedCorners_.empty()) sendCorners(sortedCorners_);
  if (!sortedInstances_.empty()) {
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer_);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(sortedInstances_.size() * sizeof(Instance)), sortedInstances_.data(),
                 GL_STREAM_DRAW);
  }
  for (size_t from = 0; from < items_.size();) {
    size_t to = from + 1;
    while (to < items_.size() && parts_[items_[from].part].isLike(parts_[items_[to].part])) ++to;
    drawRun(from, to);
    from = to;
  }
}
void Drawing::drawSky(const Lens& lens) {
  parts_.clear(), items_.clear(), instances_.clear(), corners_.clear();
  Instance i;
  float size = lens.farClip;  // a ball around the eye, within what is drawn
  setMatrix(i.values, Matrix::of(lens.position, {}, {size, size, size}));
  std::fill(i.values + 12, i.values + 16, 0.f);
  addPart({Sky::material, &shaderOf(*Sky::material), Mesh::load("Sphere"), nullptr, 0, 1, -1, false}, 0);
  instances_.push_back(i);
  drawParts();
}
void Drawing::draw(Camera& camera, const Lens& lens, const Target& screen) {
  if (camera.target && (camera.target->width <= 0 || camera.target->height <= 0)) return;
  const Target& wanted = camera.target ? graphics.target(camera.target) : screen;
  Rect r = camera.pixelRect();
  int area[4] = {int(r.x), int(r.y), std::max(int(r.width), 1), std::max(int(r.height), 1)};
  auto filterOf = camera.get<FrameFilter>();
  bool isFiltered = filterOf && filterOf->isLive() && filterOf->material;
  if (isFiltered && (filtered_.width != wanted.width || filtered_.height != wanted.height)) {
    if (filtered_.frame) Graphics::drop(filtered_);
    filtered_ = Graphics::makeTarget(wanted.width, wanted.height);
  }
  const Target& target = isFiltered ? filtered_ : wanted;
  ClearFlags clears = camera.clearFlags;
  bool clearsColour = clears == ClearFlags::Sky || clears == ClearFlags::Colour;
  if (isFiltered && !clearsColour) {  // the frame is what earlier cameras left, and this one's
    glBindFramebuffer(GL_READ_FRAMEBUFFER, wanted.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.frame);
    // A blit obeys the scissor, which may still be set from the camera before.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, wanted.width, wanted.height, 0, 0, wanted.width, wanted.height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, target.frame);
  glViewport(area[0], area[1], area[2], area[3]);
  glEnable(GL_SCISSOR_TEST);
  glScissor(area[0], area[1], area[2], area[3]);
  // glClear obeys the depth mask, which blended things leave off.
  glDepthMask(true);
  Colour b = camera.background;
  glClearColor(b.r, b.g, b.b, b.a);
  // Even with ClearFlags::Nothing a filtered camera clears depth, since filtered_ may hold that of
  // an earlier use. The scissor keeps the clear within the camera's area.
  if (clears != ClearFlags::Nothing || isFiltered)
    glClear(clearsColour ? GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT : GL_DEPTH_BUFFER_BIT);
  setView(lens, area[2], area[3]);
  if (clears == ClearFlags::Sky && Sky::material) drawSky(lens);

  parts_.clear(), items_.clear(), instances_.clear(), corners_.clear();
  gather(lens);
  std::erase_if(outlines, [](auto& o) { return !o; });
  if (!outlines.empty())
    if (auto effect = camera.get<HighlightEffect>(); effect && effect->isLive()) gatherOutlines(lens);
  drawParts();
  if (isFiltered) filter(filterOf->material, target, wanted, area);
}
void Drawing::filter(const Ref<Material>& material, const Target& from, const Target& to, const int (&area)[4]) {
  glBindFramebuffer(GL_FRAMEBUFFER, to.frame);
  Lens flat;
  flat.isOrthographic = true;
  flat.nearClip = -1, flat.farClip = 1;
  setView(flat, area[2], area[3]);
  float w = float(from.width), h = float(from.height);
  // The area as fractions of the texture: pixels 0 to 400 of 800 give 0 to .5. The viewport and
  // scissor set in draw still hold, so the result lands on the same area.
  float left = float(area[0]) / w, right = float(area[0] + area[2]) / w;
  float low = float(area[1]) / h, high = float(area[1] + area[3]) / h;
  sortedCorners_ = {{{-1, -1, 0}, {left, low}, {}},
                    {{-1, 1, 0}, {left, high}, {}},
                    {{1, 1, 0}, {right, high}, {}},
                    {{1, -1, 0}, {right, low}, {}}};
  const Shader& shader = shaderOf(*material);
  setState(shader, false);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  graphics.use(graphics.program(shader), material.get());
  glBindTexture(GL_TEXTURE_2D, from.colour);
  sendCorners(sortedCorners_);
  drawQuads(0, 4);
}

// ---- Over everything -----------------------------------------------------------------------------
ShapeVertex* Drawing::over(const Ref<Texture>& texture, bool isText, Rect clip) {
  // Joins only the latest entry, so that things are drawn in the order they were added and later
  // ones cover earlier ones.
  if (over_.empty() || !(over_.back().texture == texture) || over_.back().isText != isText ||
      !(over_.back().clip == clip))
    over_.push_back({clip, texture, uint32_t(overCorners_.size()), 0, isText});
  over_.back().count += 4;
  overCorners_.resize(overCorners_.size() + 4);
  return &overCorners_[overCorners_.size() - 4];
}
void Drawing::clearOver() {
  over_.clear();
  overCorners_.clear();
  // Positions are scaled from the size at this moment, even if the target in drawOver has another.
  overSize_ = Picture::size();
}
void Drawing::drawOver(const Target& screen) {
  if (over_.empty()) return;
  glBindFramebuffer(GL_FRAMEBUFFER, screen.frame);
  glViewport(0, 0, screen.width, screen.height);
  Lens flat;  // pixels, y from the top
  flat.isOrthographic = true;
  flat.position = {overSize_.x / 2, overSize_.y / 2, 0};
  flat.up = {0, -1, 0};
  flat.halfWidth = overSize_.x / 2, flat.halfHeight = overSize_.y / 2;
  flat.nearClip = -1, flat.farClip = 1;
  setView(flat, screen.width, screen.height);
  sendCorners(overCorners_);
  float x = float(screen.width) / overSize_.x, y = float(screen.height) / overSize_.y;
  for (auto& o : over_) {
    if (o.clip.width > 0) {
      // glScissor counts y from the bottom, in pixels of the target. With overSize_ 600 high, a
      // target 1200 high and a clip of y 10 and height 100, it starts at (600 - 10 - 100) * 2 =
      // 980.
      glEnable(GL_SCISSOR_TEST);
      glScissor(int(o.clip.x * x), int((overSize_.y - o.clip.y - o.clip.height) * y), int(o.clip.width * x),
                int(o.clip.height * y));
    } else {
      glDisable(GL_SCISSOR_TEST);
    }
    const Shader& shader = Shader::find(o.isText ? "Screen/Text" : "Screen/Picture");
    setState(shader, false);
    graphics.use(graphics.program(shader), nullptr);
    glBindTexture(GL_TEXTURE_2D, graphics.texture(o.texture));
    drawQuads(o.first, o.count);
  }
}

}  // namespace engine
