// Vectors, rotations and transformations. The coordinate system is left-handed: x points right, y up and z forward.
#pragma once
#include <cmath>
#include <concepts>

#include "engine/core/Type.h"

namespace engine {

inline constexpr float pi = 3.14159265358979f;
inline constexpr float radiansPerDegree = pi / 180;
inline constexpr float degreesPerRadian = 180 / pi;

constexpr float clamp(float v, float low, float high) { return v < low ? low : v > high ? high : v; }
template <std::integral T> constexpr T clamp(T v, T low, T high) { return v < low ? low : v > high ? high : v; }
constexpr float clamp01(float v) { return clamp(v, 0.f, 1.f); }
constexpr float lerp(float a, float b, float t) { return a + (b - a) * clamp01(t); }
constexpr float inverseLerp(float a, float b, float v) { return a == b ? 0 : clamp01((v - a) / (b - a)); }
constexpr float sign(float v) { return v < 0 ? -1.f : 1.f; }
float moveTowards(float from, float to, float maxStep);
float repeat(float t, float length);         // wraps `t` into the range from 0 to `length`
float pingPong(float t, float length);       // like `repeat`, but runs back and forth between 0 and `length`
float deltaAngle(float from, float to);      // shortest rotation in degrees, within (-180, 180]
float lerpAngle(float a, float b, float t);  // in degrees, along the shortest rotation
// Returns `now`, moved towards `target` like a critically damped spring. The caller must keep `velocity` between calls.
float smoothDamp(float now, float target, float& velocity, float smoothTime, float delta, float maxSpeed = INFINITY);

struct Vec2 {
  RECORD(Vec2, x, y)
  float x = 0, y = 0;

  float length() const { return std::sqrt(x * x + y * y); }
  float lengthSquared() const { return x * x + y * y; }
  Vec2 normalized() const {
    float l = length();
    return l > 1e-5f ? Vec2{x / l, y / l} : Vec2{};
  }
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
  friend Vec2 operator*(float s, Vec2 a) { return a * s; }
  friend Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
  friend bool operator==(Vec2 a, Vec2 b) { return (a - b).lengthSquared() < 1e-10f; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float s) { return *this = *this * s; }
};
inline float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float distance(Vec2 a, Vec2 b) { return (a - b).length(); }
inline Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * clamp01(t); }

struct Vec3 {
  RECORD(Vec3, x, y, z)
  float x = 0, y = 0, z = 0;

  static const Vec3 zero, one, up, down, left, right, forward, back;
  float length() const { return std::sqrt(x * x + y * y + z * z); }
  float lengthSquared() const { return x * x + y * y + z * z; }
  Vec3 normalized() const {
    float l = length();
    return l > 1e-5f ? Vec3{x / l, y / l, z / l} : Vec3{};
  }
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  friend Vec3 operator*(float s, Vec3 a) { return a * s; }
  friend Vec3 operator/(Vec3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
  friend bool operator==(Vec3 a, Vec3 b) { return (a - b).lengthSquared() < 1e-10f; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  Vec3& operator*=(float s) { return *this = *this * s; }
  Vec3& operator/=(float s) { return *this = *this / s; }
};
inline const Vec3 Vec3::zero{}, Vec3::one{1, 1, 1}, Vec3::up{0, 1, 0}, Vec3::down{0, -1, 0}, Vec3::left{-1, 0, 0},
    Vec3::right{1, 0, 0}, Vec3::forward{0, 0, 1}, Vec3::back{0, 0, -1};

inline float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline Vec3 scaled(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline float distance(Vec3 a, Vec3 b) { return (a - b).length(); }
inline Vec3 lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * clamp01(t); }
inline Vec3 lerpUnclamped(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
Vec3 slerp(Vec3 a, Vec3 b, float t);
Vec3 moveTowards(Vec3 from, Vec3 to, float maxStep);
Vec3 smoothDamp(Vec3 now, Vec3 target, Vec3& velocity, float smoothTime, float delta, float maxSpeed = INFINITY);
float angle(Vec3 a, Vec3 b);  // degrees, 0 to 180
Vec3 project(Vec3 v, Vec3 onto);
Vec3 projectOnPlane(Vec3 v, Vec3 normal);

struct Vec4 {
  RECORD(Vec4, x, y, z, w)
  float x = 0, y = 0, z = 0, w = 0;
  friend bool operator==(Vec4, Vec4) = default;
};

struct Quat {
  RECORD(Quat, x, y, z, w)
  float x = 0, y = 0, z = 0, w = 1;

  static const Quat identity;
  static Quat fromEuler(Vec3 degrees);  // rotates about z, then x, then y
  static Quat fromEuler(float x, float y, float z) { return fromEuler({x, y, z}); }
  static Quat around(Vec3 axis, float degrees);
  static Quat looking(Vec3 forward, Vec3 up = {0, 1, 0});  // returns the identity if `forward` is zero
  static Quat between(Vec3 from, Vec3 to);
  Vec3 toEuler() const;  // in degrees, each from 0 to 360
  Quat inverse() const;
  Quat normalized() const;
  friend Quat operator*(Quat a, Quat b) {  // rotates by b first, then by a
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }
  // A quaternion of all zeros leaves the vector unchanged.
  friend Vec3 operator*(Quat q, Vec3 v) {
    float x2 = q.x * 2, y2 = q.y * 2, z2 = q.z * 2;
    float xx = q.x * x2, yy = q.y * y2, zz = q.z * z2, xy = q.x * y2, xz = q.x * z2, yz = q.y * z2;
    float wx = q.w * x2, wy = q.w * y2, wz = q.w * z2;
    return {(1 - (yy + zz)) * v.x + (xy - wz) * v.y + (xz + wy) * v.z,
            (xy + wz) * v.x + (1 - (xx + zz)) * v.y + (yz - wx) * v.z,
            (xz - wy) * v.x + (yz + wx) * v.y + (1 - (xx + yy)) * v.z};
  }
  friend bool operator==(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w > 0.999999f; }
};
inline const Quat Quat::identity{};
inline float dot(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
Quat lerp(Quat a, Quat b, float t);  // the result is normalised
Quat slerp(Quat a, Quat b, float t);
float angle(Quat a, Quat b);
Quat rotateTowards(Quat from, Quat to, float maxDegrees);

struct Colour {
  RECORD(Colour, r, g, b, a)
  float r = 1, g = 1, b = 1, a = 1;
  static const Colour white, black, clear, red, green, blue, yellow, magenta, cyan, grey;
  friend bool operator==(Colour, Colour) = default;
  friend Colour operator*(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  friend Colour operator*(Colour a, float s) { return {a.r * s, a.g * s, a.b * s, a.a * s}; }
};
inline const Colour Colour::white{}, Colour::black{0, 0, 0, 1}, Colour::clear{0, 0, 0, 0}, Colour::red{1, 0, 0, 1},
    Colour::green{0, 1, 0, 1}, Colour::blue{0, 0, 1, 1}, Colour::yellow{1, 0.92f, 0.016f, 1},
    Colour::magenta{1, 0, 1, 1}, Colour::cyan{0, 1, 1, 1}, Colour::grey{0.5f, 0.5f, 0.5f, 1};
Colour lerp(Colour a, Colour b, float t);

struct Colour8 {
  RECORD(Colour8, r, g, b, a)
  uint8_t r = 255, g = 255, b = 255, a = 255;
  Colour8() = default;
  Colour8(uint8_t r, uint8_t g, uint8_t b, uint8_t a) : r(r), g(g), b(b), a(a) {}
  explicit Colour8(Colour c);
  Colour toColour() const { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }
  friend bool operator==(Colour8, Colour8) = default;
};
Colour8 lerp(Colour8 a, Colour8 b, float t);

struct Rect {  // (x, y) is the corner with the smallest coordinates
  RECORD(Rect, x, y, width, height)
  float x = 0, y = 0, width = 0, height = 0;
  bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  Vec2 centre() const { return {x + width / 2, y + height / 2}; }
  friend bool operator==(Rect, Rect) = default;
};

struct Bounds {
  RECORD(Bounds, centre, extents)
  Vec3 centre, extents;  // extents: half the size
  Vec3 min() const { return centre - extents; }
  Vec3 max() const { return centre + extents; }
  Vec3 size() const { return extents * 2; }
  void include(Vec3 point);
  void include(const Bounds&);
  bool contains(Vec3 p) const;
  bool intersects(const Bounds&) const;
  static Bounds between(Vec3 min, Vec3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }
};

struct Ray {
  Vec3 origin, direction{0, 0, 1};
  Vec3 at(float distance) const { return origin + direction * distance; }
};

struct Matrix {  // an affine transformation: three axes and a position
  Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, p;

  Vec3 direction(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
  Vec3 point(Vec3 v) const { return direction(v) + p; }
  Matrix inverse() const;  // returns all zeros if there is no inverse, for example if an axis is zero
  friend Matrix operator*(const Matrix& a, const Matrix& b) {
    return {a.direction(b.x), a.direction(b.y), a.direction(b.z), a.point(b.p)};
  }
  static Matrix of(Vec3 position, Quat rotation, Vec3 scale) {
    return {rotation * Vec3{scale.x, 0, 0}, rotation * Vec3{0, scale.y, 0}, rotation * Vec3{0, 0, scale.z}, position};
  }
};

}  // namespace engine
