/*
 * Holds the GLSL source of the built-in shaders and assembles it on request. Each entry of the
 * table supplies only the body of a `surface` function, its own values with their presets, and
 * `#define` lines that switch parts of the shared text on. `head` writes what both stages have in
 * common: version, options, the View block and the uniforms. `vertexText` and `fragmentText`
 * append the text of their stage. `find` looks up an entry by name, and `preset` the initial value
 * of one of its uniforms.
 */
#include "engine/picture/Shaders.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/core/Type.h"

namespace engine {
namespace {

// std140 fixes the offsets, so the buffer behind this block must have the same layout: 64 bytes
// for `project`, then 16 for each of the ten vectors, 224 in total. A new member has to be added
// on both sides.
constexpr std::string_view common = R"(
layout(std140) uniform View {
  mat4 project;
  vec4 eye, eyeRight, eyeUp, eyeForward;
  vec4 sunDirection, sunColour, ambient;
  vec4 fogColour, fogRange;   // start, end, density, mode (0: none)
  vec4 screen;                // width, height
};
)";

// `vDepth` is measured before BENT moves the vertex, so fog ignores the bend. With _Dist 100, a
// vertex at depth 200 moves by 4 times _QOffset. For EDGE, `lightMap.xy` is an offset in pixels:
// the screen is 2 units wide in GL's coordinates, and the factor w cancels the later division by
// w. The cross products turn normals correctly even if the object is scaled unevenly, `sign`
// corrects mirrored objects, and 1e-20 prevents a division by zero. Light is calculated per vertex
// and interpolated.
constexpr std::string_view vertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec2 uv2;
layout(location = 4) in vec4 colour;
layout(location = 5) in vec4 row0;   // of the object's matrix
layout(location = 6) in vec4 row1;
layout(location = 7) in vec4 row2;
layout(location = 8) in vec4 lightMap;
uniform vec4 _MainTex_ST;
out vec2 vUv, vPlainUv, vLightUv;
out vec4 vColour;
out vec3 vLight;
out float vDepth;
#ifdef AROUND
out vec3 vAway;
#endif

void main() {
  vec4 p = vec4(position, 1.0);
  vec3 world = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
  vDepth = dot(world - eye.xyz, eyeForward.xyz);
#ifdef AROUND
  vAway = world - eye.xyz;
#endif
#ifdef BENT
  float far = vDepth / max(_Dist, 0.001);
  world += (eyeRight.xyz * _QOffset.x + eyeUp.xyz * _QOffset.y + eyeForward.xyz * _QOffset.z) * far * far;
#endif
  gl_Position = project * vec4(world, 1.0);
#ifdef EDGE
  gl_Position.xy += lightMap.xy * 2.0 / screen.xy * gl_Position.w;
#endif
  vPlainUv = uv;
  vUv = uv * _MainTex_ST.xy + _MainTex_ST.zw;
  vLightUv = uv2 * lightMap.xy + lightMap.zw;
  vColour = colour;
  vec3 x = vec3(row0.x, row1.x, row2.x), y = vec3(row0.y, row1.y, row2.y), z = vec3(row0.z, row1.z, row2.z);
  vec3 n = cross(y, z) * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z;
  n *= sign(dot(x, cross(y, z))) * inversesqrt(max(dot(n, n), 1e-20));
  vLight = ambient.rgb + sunColour.rgb * max(-dot(n, sunDirection.xyz), 0.0);
}
)";

// The helpers that a `surface` body can call. In `clearness`, fog mode 1 is linear: with a start
// of 10 and an end of 50, depth 20 gives (50 - 20) / 40 = 0.75. Mode 2 falls exponentially with
// depth times density, and mode 3 with the square of that product. The lower limit of 0.001 avoids
// dividing by zero if start and end are equal. `_MainTex_ST` is declared again for AROUND, because
// that shader calculates its texture coordinates per pixel.
constexpr std::string_view fragment = R"(
in vec2 vUv, vPlainUv, vLightUv;
in vec4 vColour;
in vec3 vLight;
in float vDepth;
#ifdef AROUND
in vec3 vAway;
uniform vec4 _MainTex_ST;
#endif
out vec4 result;
uniform sampler2D _MainTex, _LightMap;
uniform vec4 _Color;
uniform float _IsLightMapped;

vec4 base() { return texture(_MainTex, vUv) * _Color * vColour; }
vec4 lit() {
  vec4 c = base();
  c.rgb *= _IsLightMapped > 0.5 ? texture(_LightMap, vLightUv).rgb : vLight;
  return c;
}
float clearness() {                                // how much the fog lets through
  if (fogRange.w < 0.5) return 1.0;
  if (fogRange.w < 1.5) return clamp((fogRange.y - vDepth) / max(fogRange.y - fogRange.x, 0.001), 0.0, 1.0);
  float d = vDepth * fogRange.z;
  return clamp(exp(fogRange.w < 2.5 ? -d : -d * d), 0.0, 1.0);
}
)";

// With ADDED, fog lowers alpha instead of mixing in its colour; otherwise distant particles would
// add the fog's colour to the picture and brighten it. CLEAR leaves the result alone, for shaders
// that handle fog themselves or shouldn't have any.
constexpr std::string_view end = R"(
void main() {
  result = surface();
#if defined(ADDED)
  result.a *= clearness();
#elif !defined(CLEAR)
  result.rgb = mix(fogColour.rgb, result.rgb, clearness());
#endif
}
)";

using S = Shader;
// Laid out by hand: each entry holds a text of its own.
// clang-format off
const Shader shaders[] = {
    {"Lit", 2000, S::Opaque, S::Front, "return lit();"},
    {"Lit/Transparent", 3000, S::Mixed, S::Front, "return lit();"},
    {"Unlit/Texture", 2000, S::Opaque, S::Front, "return base();"},
    {"Unlit/Transparent", 3000, S::Mixed, S::Both, "return base();"},
    // The view all round, whichever way its mesh is turned: the texture's middle row is the horizon.
    {"Sky", 1000, S::Opaque, S::Both, R"(
  vec3 away = normalize(vAway);
  vec2 place = vec2(atan(away.x, away.z) / 6.2831853, 0.5 + 0.5 * away.y);
  return textureLod(_MainTex, place * _MainTex_ST.xy + _MainTex_ST.zw, 0.0) * _Color;)",
     {}, "#define AROUND\n#define CLEAR\n", false},
    {"Particles/Additive", 3000, S::Added, S::Both, "return 2.0 * base() * _TintColor;",
     {{"_TintColor", {.5f, .5f, .5f, .5f}, true}}, "#define ADDED\n"},
    {"Particles/Blend", 3000, S::Mixed, S::Both, "return 2.0 * base() * _TintColor;",
     {{"_TintColor", {.5f, .5f, .5f, .5f}, true}}},

    // The world bends away with the square of the distance: by _QOffset, right, up and ahead, at _Dist.
    {"Custom/Curve", 2000, S::Opaque, S::Front, R"(
  vec4 c = lit();
  float hidden = clamp((vDepth - _FogNear) / max(_FogFar - _FogNear, 0.001), 0.0, 1.0);
  return vec4(mix(c.rgb, fogColour.rgb, hidden), c.a);)",
     {{"_QOffset", {}, true}, {"_Dist", {100}}, {"_FogNear", {1e9f}}, {"_FogFar", {2e9f}}},
     "#define BENT\n#define CLEAR\n"},
    {"Custom/DeadFadeout", 3000, S::Mixed, S::Front, "return lit() * vec4(1.0, 1.0, 1.0, _Alpha);", {{"_Alpha", {1}}}},
    // A body that flashes white while it is hit: _ShaderType 1.
    {"Custom/Hurt", 2000, S::Opaque, S::Front, R"(
  vec4 c = lit();
  return vec4(mix(c.rgb, vec3(1.0), 0.7 * clamp(_ShaderType, 0.0, 1.0)), c.a);)",
     {{"_ShaderType", {0}}}},
    {"Custom/Bar", 3000, S::Mixed, S::Both, R"(
  vec4 c = base();
  return vPlainUv.x < _FillAmount ? c : vec4(_BackColor.rgb, _BackColor.a * c.a);)",
     {{"_FillAmount", {1}}, {"_BackColor", {0, 0, 0, .5f}, true}}},
    // From the front: this level's fill, the fill that trails behind it, the level below.
    {"Custom/LayeredBar", 3000, S::Mixed, S::Both, R"(
  vec4 c = vec4(0.0, 0.0, 0.0, 0.5);
  if (vPlainUv.x < _FillAmount3) c = _Color3;
  if (vPlainUv.x < _FillAmount2) c = vec4(mix(_Color1.rgb, vec3(1.0), 0.6), _Color1.a);
  if (vPlainUv.x < _FillAmount1) c = _Color1;
  return c * base() * vec4(1.0, 1.0, 1.0, _Alpha);)",
     {{"_FillAmount1", {1}}, {"_FillAmount2", {1}}, {"_FillAmount3", {0}}, {"_Alpha", {1}},
      {"_Color1", {1, 0, 0, 1}, true}, {"_Color3", {1, .6f, 0, 1}, true}}},
    {"Custom/Water", 3000, S::Mixed, S::Front, R"(
  vec4 one = texture(_MainTex, vUv + _WaveOffset.xy), other = texture(_MainTex, vUv * 0.7 - _WaveOffset.yx);
  return mix(one, other, 0.5) * _Color * vColour * vec4(vLight, 1.0);)",
     {{"_WaveOffset", {}, true}}},

    // Blurs and tints towards the edges of the screen; _fNoEffectRange is the share that is spared.
    {"Screen/Blur", 4000, S::Opaque, S::Both, R"(
  vec2 aside = vPlainUv - 0.5;
  float outside = (length(aside) * 1.4143 - _fNoEffectRange) / max(1.0 - _fNoEffectRange, 0.001);
  float much = smoothstep(0.0, 1.0, outside);
  vec2 pace = aside * (0.02 * _fSampleDist * much);
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 8; ++i) sum += texture(_MainTex, vPlainUv - pace * float(i)).rgb;
  return vec4(mix(sum / 8.0, _Color.rgb, _Color.a * much), 1.0);)",
     {{"_fSampleDist", {0}}, {"_fNoEffectRange", {.7f}}}, "#define CLEAR\n", false},
    {"Screen/Picture", 4000, S::Mixed, S::Both, "return base();", {}, "#define CLEAR\n", false},
    {"Text", 3000, S::Mixed, S::Both, R"(
  bool isOutline = vPlainUv.x > 1.5;
  vec4 ink = texture(_MainTex, vec2(vPlainUv.x - (isOutline ? 2.0 : 0.0), vPlainUv.y));
  return vec4(1.0, 1.0, 1.0, isOutline ? ink.g : ink.r) * _Color * vColour;)"},
    {"Screen/Text", 4000, S::Mixed, S::Both, "return vec4(vColour.rgb, vColour.a * texture(_MainTex, vPlainUv).r);", {},
     "#define CLEAR\n", false},
    {"Outline", 2400, S::Opaque, S::Back, "return _Color;", {}, "#define EDGE\n#define CLEAR\n"},
};
// clang-format on

std::string head(bool embedded, const Shader& s) {
  // GLSL requires the version line to come first. ES also has no default precision for floats in
  // fragment shaders, so it is set here.
  std::string text =
      embedded ? "#version 300 es\nprecision highp float;\nprecision highp int;\n" : "#version 330 core\n";
  // The options must precede the shared text, whose `#ifdef` lines test them.
  text += s.options;
  text += common;
  // Declared in both stages, since the vertex text uses some of them too: BENT reads _QOffset and
  // _Dist.
  for (auto& [name, preset, isVector] : s.values) {
    text += std::string(isVector ? "uniform vec4 " : "uniform float ") + std::string(name) + ";\n";
  }
  return text;
}

}  // namespace

// Null means that the shader has no such value, which differs from a preset of 0. In
// "Custom/Curve", `_Dist` gives 100 and `_Alpha` gives null.
const Vec4* Shader::preset(std::string_view value) const {
  for (auto& v : values)
    if (v.name == value) return &v.preset;
  return nullptr;
}
std::string Shader::vertexText(bool embedded) const { return head(embedded, *this) + std::string(vertex); }
std::string Shader::fragmentText(bool embedded) const {
  // The order matters, because GLSL functions must be declared before they are called: `surface`
  // uses `base` and `lit` from `fragment`, and `main` in `end` calls `surface`.
  return head(embedded, *this) + std::string(fragment) + "vec4 surface() {\n  " + std::string(surface) + "\n}\n" +
         std::string(end);
}

std::span<const Shader> Shader::all() { return shaders; }
const Shader& Shader::find(std::string_view name) {
  for (auto& s : shaders)
    if (s.name == name) return s;
  static std::set<std::string, std::less<>> missing;
  // Reports each unknown name only once, as a caller may ask for it again and again.
  if (missing.emplace(name).second) {
    std::vector<std::string_view> names;
    for (auto& s : shaders) names.push_back(s.name);
    Log::error("there is no shader '" + std::string(name) + "'" + didYouMean(name, names));
  }
  // The caller gets a usable shader in any case: "Lit", as long as it stays first in the table.
  return shaders[0];
}

}  // namespace engine
