/*
 * Turns shaders, textures, meshes and render textures into GL objects when they are first asked
 * for, and keeps them in maps. Assets are looked up by slot, and the stored reference tells
 * whether the slot still belongs to the same asset. For textures and meshes, a version that
 * differs from the asset's leads to a new upload. `start` must come first, with a GL context
 * current; `forgetDead` frees the objects of destroyed assets, and `stop` frees the rest.
 */
#include "engine/picture/Graphics.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/picture/Material.h"

namespace engine {

bool Graphics::start() {
  isEmbedded_ = !epoxy_is_desktop_gl();
  if (epoxy_gl_version() < (isEmbedded_ ? 30 : 33)) {
    Log::error("pictures need GL 3.3 or ES 3.0");
    return false;
  }
  const uint8_t pixel[4] = {255, 255, 255, 255};
  glGenTextures(1, &white_);
  glBindTexture(GL_TEXTURE_2D, white_);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
  // GL's default filter expects mipmaps; without this line the texture would be incomplete and
  // sample as black.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);

  std::vector<uint16_t> quads;
  quads.reserve(quadsADraw * 6);
  // Quad q uses vertices 4q to 4q + 3: quad 1 becomes 4, 5, 6, 4, 6, 7. The last of the 16384
  // quads ends at index 65535, the highest that 16 bits hold, so `quadsADraw` can't grow without
  // wider indices.
  for (int q = 0; q < quadsADraw; ++q)
    for (int corner : {0, 1, 2, 0, 2, 3}) quads.push_back(uint16_t(q * 4 + corner));
  glBindVertexArray(0);
  glGenBuffers(1, &quadIndices_);
  // The element array binding belongs to a vertex array, and none is bound here, so the indices
  // are uploaded through GL_ARRAY_BUFFER.
  glBindBuffer(GL_ARRAY_BUFFER, quadIndices_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads.size() * 2), quads.data(), GL_STATIC_DRAW);
  isStarted_ = true;
  return true;
}
// The context must still be current. The last assignment resets all members, so a second call
// returns at once and `start` can run again.
void Graphics::stop() {
  if (!isStarted_) return;
  for (auto& [s, p] : programs_) glDeleteProgram(p.id);
  for (auto& [slot, t] : textures_) glDeleteTextures(1, &t.id);
  for (auto& [slot, t] : targets_) drop(t.target);
  for (auto& [slot, m] : meshes_) drop(m);
  glDeleteTextures(1, &white_);
  glDeleteBuffers(1, &quadIndices_);
  *this = {};
}

// ---- Programs ------------------------------------------------------------------------------------
unsigned Graphics::compile(unsigned kind, const std::string& text, std::string_view name) {
  unsigned id = glCreateShader(kind);
  const char* start = text.c_str();
  glShaderSource(id, 1, &start, nullptr);
  glCompileShader(id);
  int isGood = 0;
  glGetShaderiv(id, GL_COMPILE_STATUS, &isGood);
  if (isGood) return id;
  char what[2000] = "";
  glGetShaderInfoLog(id, sizeof what, nullptr, what);
  Log::error("shader '" + std::string(name) + "': " + what);
  return id;
}
// Keyed by the shader's address, so a Shader must stay where it is in memory. A program that
// doesn't link keeps its id, so it isn't built again on each call.
const Program& Graphics::program(const Shader& s) {
  Program& p = programs_[&s];
  if (p.id) return p;
  p.id = glCreateProgram();
  for (auto [kind, text] : {std::pair{GL_VERTEX_SHADER, s.vertexText(isEmbedded_)},
                            std::pair{GL_FRAGMENT_SHADER, s.fragmentText(isEmbedded_)}}) {
    unsigned part = compile(unsigned(kind), text, s.name);
    glAttachShader(p.id, part);
    glDeleteShader(part);
  }
  glLinkProgram(p.id);
  int isGood = 0;
  glGetProgramiv(p.id, GL_LINK_STATUS, &isGood);
  if (!isGood) {
    Log::error("shader '" + std::string(s.name) + "' doesn't link");
    return p;
  }
  // glUniform1i writes to the current program. The texture units are the same for all materials,
  // so setting them once is enough.
  glUseProgram(p.id);
  auto place = [&](std::string_view name) { return glGetUniformLocation(p.id, std::string(name).c_str()); };
  glUniform1i(place("_MainTex"), 0);
  glUniform1i(place("_LightMap"), 1);
  if (unsigned view = glGetUniformBlockIndex(p.id, "View"); view != GL_INVALID_INDEX)
    glUniformBlockBinding(p.id, view, 0);
  p.isLightMapped = place("_IsLightMapped");
  p.tiling = place("_MainTex_ST");
  p.colour = place("_Color");
  // Keeps pointers into `s.values`, so that list must not change afterwards. Values that the
  // linker removed have no place and are left out.
  for (auto& v : s.values)
    if (int at = place(v.name); at >= 0) p.values.push_back({&v, at});
  return p;
}
// Leaves `p` current and sets all its listed values, because uniforms keep what the previous
// material wrote.
void Graphics::use(const Program& p, const Material* m) {
  glUseProgram(p.id);
  if (!m) {
    glUniform4f(p.colour, 1, 1, 1, 1);
    glUniform4f(p.tiling, 1, 1, 0, 0);
  } else {
    glUniform4f(p.colour, m->colour.r, m->colour.g, m->colour.b, m->colour.a);
    glUniform4f(p.tiling, m->tiling.x, m->tiling.y, m->offset.x, m->offset.y);
  }
  for (auto& [value, place] : p.values) {
    // Starts from the shader's preset, which the material's own entry of the same name replaces.
    // `colours` is searched after `vectors`, so a colour wins if both have the name.
    Vec4 v = value->preset;
    auto look = [&](auto& list, auto take) {
      for (auto& own : list)
        if (own.name == value->name) take(own.value);
    };
    if (m && !value->isVector) look(m->numbers, [&](float f) { v.x = f; });
    if (m && value->isVector) {
      look(m->vectors, [&](Vec4 own) { v = own; });
      look(m->colours, [&](Colour c) { v = {c.r, c.g, c.b, c.a}; });
    }
    if (value->isVector)
      glUniform4f(place, v.x, v.y, v.z, v.w);
    else
      glUniform1f(place, v.x);
  }
}

// ---- Textures ------------------------------------------------------------------------------------
void Graphics::fill(Picture& p, Texture& t) {
  bool isNew = !p.id || p.width != t.width || p.height != t.height;
  if (!p.id) glGenTextures(1, &p.id);
  glBindTexture(GL_TEXTURE_2D, p.id);
  // Rows changed since the last upload: for 10 to 20, ten rows are sent, read from pixel 10 *
  // width on. If no range was noted, the whole picture is sent.
  int from = std::clamp(t.changedFrom_, 0, t.height), to = std::clamp(t.changedTo_, from, t.height);
  if (isNew) {
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, t.width, t.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, t.pixels.data());
  } else {
    if (from == to) from = 0, to = t.height;
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, t.width, to - from, GL_RGBA, GL_UNSIGNED_BYTE,
                    t.pixels.data() + size_t(from) * size_t(t.width));
  }
  int wrap = t.wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, t.hasMipMaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
  if (t.hasMipMaps) glGenerateMipmap(GL_TEXTURE_2D);
  p.width = t.width, p.height = t.height;
  p.version = t.version;
  t.changedFrom_ = t.changedTo_ = 0;
}
unsigned Graphics::texture(const Ref<Texture>& r) {
  Texture* t = r.get();
  if (!t) return white_;
  if (auto* drawn = cast<RenderTexture>(t)) return target(drawn).colour;
  // A pixel list of the wrong length could make GL read past its end.
  if (t->width <= 0 || t->height <= 0 || t->pixels.size() != size_t(t->width) * size_t(t->height)) return white_;
  Picture& p = textures_[t->slot()];
  if (p.of != r) {
    if (p.id) glDeleteTextures(1, &p.id);
    p = {r};
  }
  if (p.version != t->version) fill(p, *t);
  return p.id;
}

// ---- Render targets ------------------------------------------------------------------------------
Target Graphics::makeTarget(int width, int height) {
  Target t{0, 0, 0, std::max(width, 1), std::max(height, 1)};
  glGenTextures(1, &t.colour);
  glBindTexture(GL_TEXTURE_2D, t.colour);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, t.width, t.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  for (auto edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
  for (auto filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  glGenRenderbuffers(1, &t.depth);
  glBindRenderbuffer(GL_RENDERBUFFER, t.depth);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, t.width, t.height);

  // Bound again at the end, so that a target can be made while another one is being drawn into.
  int before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  glGenFramebuffers(1, &t.frame);
  glBindFramebuffer(GL_FRAMEBUFFER, t.frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, t.colour, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, t.depth);
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    Log::error("a render target cannot be drawn into");
  // A scissor rectangle would limit the clear and leave undefined pixels outside it. The test
  // stays off afterwards.
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glBindFramebuffer(GL_FRAMEBUFFER, unsigned(before));
  return t;
}
void Graphics::drop(Target& t) {
  glDeleteFramebuffers(1, &t.frame);
  glDeleteTextures(1, &t.colour);
  glDeleteRenderbuffers(1, &t.depth);
  t = {};
}
// Makes the target again if the slot has another asset or the size differs, which discards the old
// picture. Sizes are raised to 1 before comparing, as in `makeTarget`; otherwise a size of 0 would
// mean a new target on each call.
const Target& Graphics::target(const Ref<RenderTexture>& r) {
  TargetOf& t = targets_[r->slot()];
  bool fits = t.of == r && t.target.width == std::max(r->width, 1) && t.target.height == std::max(r->height, 1);
  if (fits && t.target.frame) return t.target;
  if (t.target.frame) drop(t.target);
  t = {r, makeTarget(r->width, r->height)};
  return t.target;
}

// ---- Meshes --------------------------------------------------------------------------------------
void Graphics::drop(MeshBuffers& m) {
  glDeleteVertexArrays(1, &m.array);
  glDeleteBuffers(1, &m.vertices);
  glDeleteBuffers(1, &m.indices);
}
namespace {
struct Vertex {
  Vec3 position, normal;
  Vec2 uv, uv2;
  Colour8 colour;
};
template <class T> T at(const std::vector<T>& list, size_t i, T otherwise) {
  return i < list.size() ? list[i] : otherwise;
}
// Ties the buffer bound to GL_ARRAY_BUFFER to the bound vertex array, so bind both first. Bytes
// are scaled from 0..255 to 0..1. With `every` = 1, the value advances once an instance instead of
// once a vertex.
void point(unsigned place, int size, unsigned kind, size_t offset, size_t stride, unsigned every = 0) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, size, kind, kind == GL_UNSIGNED_BYTE, GLsizei(stride), reinterpret_cast<void*>(offset));
  glVertexAttribDivisor(place, every);
}
}  // namespace

void Graphics::fill(MeshBuffers& b, const Mesh& m) {
  static std::vector<Vertex> vertices;  // kept: some meshes change many times a second
  static std::vector<uint32_t> wide;
  static std::vector<uint16_t> narrow;
  vertices.clear(), wide.clear(), narrow.clear();
  size_t n = m.vertices.size();
  auto& lightUv = m.uv2.empty() ? m.uv : m.uv2;  // the built-in shapes have one set
  for (size_t i = 0; i < n; ++i)
    vertices.push_back(
        {m.vertices[i], at(m.normals, i, Vec3::up), at(m.uv, i, {}), at(lightUv, i, {}), at(m.colours, i, {})});
  // 65536 vertices still fit into 16 bits, as their highest index is 65535.
  b.isWide = n > 65536;
  // An incomplete last triangle is dropped: of 8 indices, 6 are used. Triangles that name a
  // missing vertex are skipped, since GL would read outside the buffer.
  for (size_t i = 0; i + 2 < m.triangles.size(); i += 3) {
    auto* t = &m.triangles[i];
    if (std::any_of(t, t + 3, [&](int v) { return v < 0 || size_t(v) >= n; })) continue;
    if (b.isWide)
      wide.insert(wide.end(), {uint32_t(t[0]), uint32_t(t[1]), uint32_t(t[2])});
    else
      narrow.insert(narrow.end(), {uint16_t(t[0]), uint16_t(t[1]), uint16_t(t[2])});
  }
  b.count = int(wide.size() + narrow.size());

  bool isNew = !b.array;
  if (isNew) {
    glGenVertexArrays(1, &b.array);
    glGenBuffers(1, &b.vertices);
    glGenBuffers(1, &b.indices);
  }
  // The vertex array must be bound before the index buffer, because it stores that binding.
  glBindVertexArray(b.array);
  glBindBuffer(GL_ARRAY_BUFFER, b.vertices);
  auto usage = isNew ? GL_STATIC_DRAW : GL_DYNAMIC_DRAW;
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(n * sizeof(Vertex)), vertices.data(), usage);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, b.indices);
  if (b.isWide)
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(wide.size() * 4), wide.data(), usage);
  else
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(narrow.size() * 2), narrow.data(), usage);
  if (isNew) {
    point(0, 3, GL_FLOAT, offsetof(Vertex, position), sizeof(Vertex));
    point(1, 3, GL_FLOAT, offsetof(Vertex, normal), sizeof(Vertex));
    point(2, 2, GL_FLOAT, offsetof(Vertex, uv), sizeof(Vertex));
    point(3, 2, GL_FLOAT, offsetof(Vertex, uv2), sizeof(Vertex));
    point(4, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour), sizeof(Vertex));
  }
  b.version = m.version();
}
const MeshBuffers& Graphics::mesh(const Ref<Mesh>& r) {
  MeshBuffers& b = meshes_[r->slot()];
  // Setting the version one off makes `fill` run even if the old and the new mesh have equal
  // versions.
  if (b.of != r) b.of = r, b.version = r->version() - 1;  // buffers of a destroyed mesh serve again
  if (b.version != r->version()) fill(b, *r);
  return b;
}
// `first` counts instances: 10 puts the four vectors at bytes 640, 656, 672 and 688, for places 5
// to 8.
void Graphics::pointToInstances(size_t first) {
  constexpr size_t stride = instanceFloats * sizeof(float);
  for (unsigned i = 0; i < 4; ++i) point(5 + i, 4, GL_FLOAT, first * stride + i * 16, stride, 1);
}

// The reference to a destroyed asset tests false. `erase` returns the next entry, so the loop
// steps forward itself only past living ones.
template <class Map, class Free> static void freeDead(Map& all, Free free) {
  for (auto i = all.begin(); i != all.end();) {
    if (i->second.of) {
      ++i;
      continue;
    }
    free(i->second);
    i = all.erase(i);
  }
}
void Graphics::forgetDead() {
  freeDead(textures_, [](Picture& t) { glDeleteTextures(1, &t.id); });
  freeDead(targets_, [](TargetOf& t) { drop(t.target); });
  freeDead(meshes_, [](MeshBuffers& m) { drop(m); });
}

}  // namespace engine
