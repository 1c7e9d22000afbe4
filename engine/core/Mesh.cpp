#include "engine/core/Mesh.h"

#include <map>

#include "engine/core/Log.h"

namespace engine {

REGISTER(Mesh)

Ref<Mesh> Mesh::create(std::string name) {
  auto* m = new Mesh;
  m->name = std::move(name);
  return m;
}

void Mesh::clear() {
  vertices.clear(), normals.clear(), uv.clear(), uv2.clear(), colours.clear(), triangles.clear();
  changed();
}
void Mesh::changed() {
  ++version_, ++changes;
  bounds_ = {};
  if (vertices.empty()) return;
  Vec3 low = vertices[0], high = low;
  for (Vec3 v : vertices) {
    low = {std::min(low.x, v.x), std::min(low.y, v.y), std::min(low.z, v.z)};
    high = {std::max(high.x, v.x), std::max(high.y, v.y), std::max(high.z, v.z)};
  }
  bounds_ = Bounds::between(low, high);
}
Bounds Mesh::bounds() const { return bounds_; }

void Mesh::recalculateNormals() {
  normals.assign(vertices.size(), {});
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    size_t a = size_t(triangles[i]), b = size_t(triangles[i + 1]), c = size_t(triangles[i + 2]);
    // The length of this normal is proportional to the triangle's area, so larger triangles have more influence.
    Vec3 n = cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
    normals[a] += n, normals[b] += n, normals[c] += n;
  }
  for (Vec3& n : normals) n = n.normalized() == Vec3::zero ? n / std::max(n.length(), 1e-30f) : n.normalized();
}

// ---- Built-in shapes: 1 unit wide; the capsule and the cylinder are 2 high, the plane is 10 wide ----
namespace {

struct Builder {
  Mesh& mesh;
  int vertex(Vec3 p, Vec3 n, Vec2 uv) {
    mesh.vertices.push_back(p), mesh.normals.push_back(n), mesh.uv.push_back(uv);
    return int(mesh.vertices.size()) - 1;
  }
  void quad(int a, int b, int c, int d) {  // the corners must be in clockwise order as seen from the front
    mesh.triangles.insert(mesh.triangles.end(), {a, b, c, a, c, d});
  }
  void face(Vec3 centre, Vec3 right, Vec3 up, Vec3 normal) {
    int a = vertex(centre - right - up, normal, {0, 0}), b = vertex(centre - right + up, normal, {0, 1});
    int c = vertex(centre + right + up, normal, {1, 1}), d = vertex(centre + right - up, normal, {1, 0});
    quad(a, b, c, d);
  }
  struct Ring {
    float radius, height;
    float nr, nh;  // components of the normal: away from the axis and upwards
    float v;       // texture coordinate
  };
  // Adds a surface of revolution about the y axis. The rings are given from bottom to top.
  void lathe(const std::vector<Ring>& rings, int parts) {
    int first = int(mesh.vertices.size());
    for (auto& r : rings)
      for (int i = 0; i <= parts; ++i) {
        float t = float(i) / float(parts), s = std::sin(t * 2 * pi), c = std::cos(t * 2 * pi);
        vertex({r.radius * s, r.height, r.radius * c}, {r.nr * s, r.nh, r.nr * c}, {t, r.v});
      }
    for (int k = 0; k + 1 < int(rings.size()); ++k)
      for (int i = 0; i < parts; ++i) {
        int a = first + k * (parts + 1) + i, up = a + parts + 1;
        quad(a + 1, up + 1, up, a);
      }
  }
};

void makeBox(Builder b) {
  const float h = 0.5f;
  b.face({0, 0, -h}, {h, 0, 0}, {0, h, 0}, Vec3::back);
  b.face({0, 0, h}, {-h, 0, 0}, {0, h, 0}, Vec3::forward);
  b.face({-h, 0, 0}, {0, 0, -h}, {0, h, 0}, Vec3::left);
  b.face({h, 0, 0}, {0, 0, h}, {0, h, 0}, Vec3::right);
  b.face({0, h, 0}, {h, 0, 0}, {0, 0, h}, Vec3::up);
  b.face({0, -h, 0}, {h, 0, 0}, {0, 0, -h}, Vec3::down);
}
void makeCapsule(Builder b, float halfCylinderHeight) {  // `halfCylinderHeight` is 0 for a sphere and 0.5 for a capsule
  std::vector<Builder::Ring> rings;
  constexpr int steps = 12;
  for (int half = 0; half < 2; ++half)
    for (int i = 0; i <= steps / 2; ++i) {
      float angle = (float(half * steps / 2 + i) / steps - 0.5f) * pi, c = std::cos(angle), s = std::sin(angle);
      float y = s * 0.5f + (half ? halfCylinderHeight : -halfCylinderHeight);
      rings.push_back({c * 0.5f, y, c, s, y / (1 + 2 * halfCylinderHeight) + 0.5f});
    }
  b.lathe(rings, 20);
}
void makeCylinder(Builder b) {
  b.lathe({{0, -1, 0, -1, 0}, {0.5f, -1, 0, -1, 0.5f}}, 20);
  b.lathe({{0.5f, -1, 1, 0, 0}, {0.5f, 1, 1, 0, 1}}, 20);
  b.lathe({{0.5f, 1, 0, 1, 0.5f}, {0, 1, 0, 1, 1}}, 20);
}
void makePlane(Builder b) { b.face({}, {5, 0, 0}, {0, 0, 5}, Vec3::up); }
void makeQuad(Builder b) { b.face({}, {0.5f, 0, 0}, {0, 0.5f, 0}, Vec3::back); }

}  // namespace

Ref<Mesh> Mesh::load(std::string_view path) {
  static const std::map<std::string_view, void (*)(Builder)> makers{
      {"Box", makeBox},
      {"Sphere", [](Builder b) { makeCapsule(b, 0); }},
      {"Capsule", [](Builder b) { makeCapsule(b, 0.5f); }},
      {"Cylinder", makeCylinder},
      {"Plane", makePlane},
      {"Quad", makeQuad},
  };
  static std::map<std::string_view, Ref<Mesh>> made;
  auto i = makers.find(path);
  if (i == makers.end()) {
    Log::error("shape '" + std::string(path) + "' not found");
    return nullptr;
  }
  Ref<Mesh>& m = made[i->first];
  if (!m) {
    m = create(std::string(path));
    i->second(Builder{*m});
    m->changed();
  }
  return m;
}

}  // namespace engine
