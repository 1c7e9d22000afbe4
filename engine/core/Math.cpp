#include "engine/core/Math.h"

#include <algorithm>

namespace engine {

REGISTER(Vec2)
REGISTER(Vec3)
REGISTER(Vec4)
REGISTER(Quat)
REGISTER(Colour)
REGISTER(Colour8)
REGISTER(Rect)
REGISTER(Bounds)

float moveTowards(float from, float to, float maxStep) {
  return std::fabs(to - from) <= maxStep ? to : from + sign(to - from) * maxStep;
}
float repeat(float t, float length) { return length > 0 ? clamp(t - std::floor(t / length) * length, 0, length) : 0; }
float pingPong(float t, float length) {
  t = repeat(t, length * 2);
  return length - std::fabs(t - length);
}
float deltaAngle(float from, float to) {
  float d = repeat(to - from, 360);
  return d > 180 ? d - 360 : d;
}
float lerpAngle(float a, float b, float t) { return a + deltaAngle(a, b) * clamp01(t); }
float smoothDamp(float now, float target, float& velocity, float smoothTime, float delta, float maxSpeed) {
  if (delta <= 0) return now;
  smoothTime = std::max(0.0001f, smoothTime);
  float omega = 2 / smoothTime, x = omega * delta;
  float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  float most = maxSpeed * smoothTime, change = clamp(now - target, -most, most);
  float goal = now - change;
  float step = (velocity + omega * change) * delta;
  velocity = (velocity - omega * step) * decay;
  float next = goal + (change + step) * decay;
  if ((target - now > 0) == (next > target)) {  // prevents overshooting
    next = target;
    velocity = 0;
  }
  return next;
}

Vec3 slerp(Vec3 a, Vec3 b, float t) {
  t = clamp01(t);
  float la = a.length(), lb = b.length();
  if (la < 1e-5f || lb < 1e-5f) return lerp(a, b, t);
  float turn = angle(a, b);
  if (turn < 1e-3f) return lerp(a, b, t);
  Vec3 axis = cross(a, b).normalized();
  if (axis == Vec3::zero) axis = cross(a, std::fabs(a.y) < la * 0.9f ? Vec3::up : Vec3::right).normalized();
  return Quat::around(axis, turn * t) * (a / la) * (la + (lb - la) * t);
}
Vec3 moveTowards(Vec3 from, Vec3 to, float maxStep) {
  Vec3 way = to - from;
  float l = way.length();
  return l <= maxStep || l == 0 ? to : from + way / l * maxStep;
}
Vec3 smoothDamp(Vec3 now, Vec3 target, Vec3& velocity, float smoothTime, float delta, float maxSpeed) {
  return {smoothDamp(now.x, target.x, velocity.x, smoothTime, delta, maxSpeed),
          smoothDamp(now.y, target.y, velocity.y, smoothTime, delta, maxSpeed),
          smoothDamp(now.z, target.z, velocity.z, smoothTime, delta, maxSpeed)};
}
float angle(Vec3 a, Vec3 b) {
  float l = std::sqrt(a.lengthSquared() * b.lengthSquared());
  return l < 1e-15f ? 0 : std::acos(clamp(dot(a, b) / l, -1, 1)) * degreesPerRadian;
}
Vec3 project(Vec3 v, Vec3 onto) {
  float l = onto.lengthSquared();
  return l < 1e-15f ? Vec3{} : onto * (dot(v, onto) / l);
}
Vec3 projectOnPlane(Vec3 v, Vec3 normal) { return v - project(v, normal); }

Quat Quat::fromEuler(Vec3 e) { return around(Vec3::up, e.y) * around(Vec3::right, e.x) * around(Vec3::forward, e.z); }
Quat Quat::around(Vec3 axis, float degrees) {
  axis = axis.normalized();
  float half = degrees * radiansPerDegree / 2, s = std::sin(half);
  return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
}
static Quat fromAxes(Vec3 x, Vec3 y, Vec3 z) {
  float trace = x.x + y.y + z.z;
  if (trace > 0) {
    float s = std::sqrt(trace + 1) * 2;
    return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
  }
  if (x.x > y.y && x.x > z.z) {
    float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
    return {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
  }
  if (y.y > z.z) {
    float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
    return {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
  }
  float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
  return {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
}
Quat Quat::looking(Vec3 forward, Vec3 up) {
  Vec3 z = forward.normalized();
  if (z == Vec3::zero) return {};
  Vec3 x = cross(up, z).normalized();
  if (x == Vec3::zero) return between(Vec3::forward, z);
  return fromAxes(x, cross(z, x), z);
}
Quat Quat::between(Vec3 from, Vec3 to) {
  from = from.normalized();
  to = to.normalized();
  float d = dot(from, to);
  if (d < -0.99999f) {
    Vec3 axis = cross(Vec3::right, from);
    if (axis.lengthSquared() < 1e-6f) axis = cross(Vec3::up, from);
    return around(axis, 180);
  }
  Vec3 c = cross(from, to);
  return Quat{c.x, c.y, c.z, 1 + d}.normalized();
}
Vec3 Quat::toEuler() const {
  Quat q = normalized();
  float sx = 2 * (q.w * q.x - q.y * q.z);  // sine of the angle about x
  Vec3 e;
  if (std::fabs(sx) > 0.99999f) {  // when looking straight up or down, y and z are the same axis
    e = {std::copysign(pi / 2, sx), 2 * std::atan2(q.y, q.w), 0};
  } else {
    e = {std::asin(sx), std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y)),
         std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z))};
  }
  auto degrees = [](float radians) {
    float d = radians * degreesPerRadian;
    if (d < -0.0005f) d += 360;
    return std::max(d, 0.f);
  };
  return {degrees(e.x), degrees(e.y), degrees(e.z)};
}
Quat Quat::inverse() const { return {-x, -y, -z, w}; }
Quat Quat::normalized() const {
  float l = std::sqrt(x * x + y * y + z * z + w * w);
  return l > 1e-5f ? Quat{x / l, y / l, z / l, w / l} : Quat{};
}
static Quat mix(Quat a, float s, Quat b, float t) {
  return {a.x * s + b.x * t, a.y * s + b.y * t, a.z * s + b.z * t, a.w * s + b.w * t};
}
Quat lerp(Quat a, Quat b, float t) {
  t = clamp01(t);
  return mix(a, 1 - t, b, dot(a, b) < 0 ? -t : t).normalized();
}
Quat slerp(Quat a, Quat b, float t) {
  t = clamp01(t);
  float d = dot(a, b), side = d < 0 ? -1.f : 1.f;
  d = std::fabs(d);
  if (d > 0.9995f) return lerp(a, b, t);
  float turn = std::acos(d), s = std::sin(turn);
  return mix(a, std::sin((1 - t) * turn) / s, b, side * std::sin(t * turn) / s);
}
float angle(Quat a, Quat b) {
  float d = std::min(std::fabs(dot(a, b)), 1.f);
  return d > 0.999999f ? 0 : std::acos(d) * 2 * degreesPerRadian;
}
Quat rotateTowards(Quat from, Quat to, float maxStep) {
  float turn = angle(from, to);
  return turn == 0 ? to : slerp(from, to, std::min(1.f, maxStep / turn));
}

Colour lerp(Colour a, Colour b, float t) {
  t = clamp01(t);
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}
static uint8_t toByte(float v) { return uint8_t(clamp01(v) * 255 + 0.5f); }
Colour8::Colour8(Colour c) : r(toByte(c.r)), g(toByte(c.g)), b(toByte(c.b)), a(toByte(c.a)) {}
Colour8 lerp(Colour8 a, Colour8 b, float t) {
  t = clamp01(t);
  auto mixed = [t](uint8_t from, uint8_t to) { return uint8_t(float(from) + float(to - from) * t); };
  return {mixed(a.r, b.r), mixed(a.g, b.g), mixed(a.b, b.b), mixed(a.a, b.a)};
}

void Bounds::include(Vec3 p) {
  Vec3 low = min(), high = max();
  *this = between({std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)},
                  {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)});
}
void Bounds::include(const Bounds& b) {
  include(b.min());
  include(b.max());
}
bool Bounds::contains(Vec3 p) const {
  Vec3 d = p - centre;
  return std::fabs(d.x) <= extents.x && std::fabs(d.y) <= extents.y && std::fabs(d.z) <= extents.z;
}
bool Bounds::intersects(const Bounds& b) const {
  Vec3 d = b.centre - centre, e = extents + b.extents;
  return std::fabs(d.x) <= e.x && std::fabs(d.y) <= e.y && std::fabs(d.z) <= e.z;
}

Matrix Matrix::inverse() const {
  Vec3 a = cross(y, z), b = cross(z, x), c = cross(x, y);
  float volume = dot(x, a);
  if (std::fabs(volume) < 1e-30f) return {{}, {}, {}, {}};
  float s = 1 / volume;
  a *= s, b *= s, c *= s;  // the rows of the inverse
  Matrix m{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
  m.p = -m.direction(p);
  return m;
}

}  // namespace engine
