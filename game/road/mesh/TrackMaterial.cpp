/*
 * Converts atlas pixels to texture coordinates, finds the scene's material for a type of road, and
 * steps texture positions along the rows of a mesh. The factory is a singleton that registers
 * itself on creation and reads the materials from its child objects. A TextureRun takes its start
 * from two variables of the caller, and only save() writes them back.
 */
#include "game/road/mesh/TrackMaterial.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace game {

REGISTER(RoadShoulderTextureAttribute)
REGISTER(TrackMaterial)
REGISTER(TrackMaterialWater)
REGISTER(TrackMaterialFactory)

Vec2 RoadShoulderTextureAttribute::across() const {
  float a = angle * radiansPerDegree;
  return Vec2{std::cos(a), std::sin(a)} * shoulderWidth;
}

// Flips y, since pixels count from the top and v from the bottom, and ends one pixel early: x 0
// and width 512 in an atlas of 1024 give a right edge of 511 / 1024.
AtlasRect TrackMaterial::atlas(Rect r) const {
  return {r.x / TextureWidth, (r.x + r.width - 1) / TextureWidth, 1 - r.y / TextureHeight,
          1 - (r.y + r.height - 1) / TextureHeight};
}

void TrackMaterialWater::DynamicMaterial() {
  if (!material) return;
  // Derived from the clock rather than accumulated, so several chunks calling this in one frame
  // don't speed up the waves. The remainder is taken in double, which keeps the motion smooth at
  // large times.
  auto offset = [](float speed) { return pingPong(float(std::fmod(double(speed) * Time::realNow, 2)), 1); };
  material->setVector("_WaveOffset", {offset(WaterSpeed.x), offset(WaterSpeed.y), 0, 0});
}

// ---- The scene's materials by type ------------------------------------------------------------------
void TrackMaterialFactory::onCreate() {
  if (instance && instance != this) engine::Log::error("Two instances of the same singleton '" + object().path() + "'");
  if (!instance) instance = this;
  initializedAtLeastOnce = true;
}
void TrackMaterialFactory::onDestroy() {
  // A duplicate that is destroyed must not unregister the first instance.
  if (instance == this) instance = nullptr;
}

Ref<TrackMaterialFactory> TrackMaterialFactory::Instance() {
  if (!instance) instance = world.findFirst<TrackMaterialFactory>();
  if (!instance && !initializedAtLeastOnce) engine::Log::error("Missing Singleton 'TrackMaterialFactory'");
  return instance;
}
bool TrackMaterialFactory::IsAvailable() { return instance || world.findFirst<TrackMaterialFactory>(); }
void TrackMaterialFactory::Dispose() {
  if (instance) destroy(Ref(&instance->object()));
  instance = nullptr;
}

Ref<TrackMaterial> TrackMaterialFactory::GetMaterial(TrackMaterialType materialType) {
  auto factory = Instance();
  if (!factory) {
    engine::Log::error("No TrackMaterialFactory found!!");
    return nullptr;
  }
  std::map<TrackMaterialType, Ref<TrackMaterial>> instances;
  for (auto child : factory->object().children()) {
    auto material = child->get<TrackMaterial>();
    if (!material) {
      engine::Log::error("The child '" + child->name + "' doesn't contain an 'TrackMaterial' component");
    } else if (!instances.try_emplace(material->type, material).second) {
      // The first child of a type wins; later ones are only reported.
      engine::Log::error("Duplicated track material type '" + toString(material->type) + "' in child '" + child->name +
                         "'");
    }
  }
  auto found = instances.find(materialType);
  return found == instances.end() ? nullptr : found->second;
}

int TrackMaterialFactory::GetWaypointSpacing(TrackMaterialType materialType) {
  auto material = GetMaterial(materialType);
  return material ? material->WAYPOINT_INTERPOLATION_RESOLUTION : 8;
}

// ---- Textures along the road ------------------------------------------------------------------------
TextureRun::TextureRun(float& lastUVoffset, float& lastUVsign, float textureLen, int rowLength)
    : t(lastUVoffset), offset_(lastUVoffset), sign_(lastUVsign) {
  // Rounds up to whole rows, so that a row falls on each end of the texture: lengths of 30 and 32
  // with rows of 8 both give 4 rows and a step of 0.25.
  float rows = std::ceil(textureLen / float(std::max(rowLength, 1)));
  step_ = 1 / std::max(rows, 1.f) * lastUVsign;
}
void TextureRun::advance() {
  t += step_;
  if (t >= 0.99f) {
    t = 1;
    step_ = -step_;
  } else if (t <= 0.01f) {
    t = 0;
    step_ = -step_;
  }
}
void TextureRun::save() {
  // The direction is saved too, because a position such as 0.5 occurs both on the way up and on
  // the way back.
  offset_ = t;
  sign_ = step_ >= 0 ? 1.f : -1.f;
}

float RowProgress::next() {
  p_ += step_;
  if (double(p_) >= 0.99) p_ = 1;
  return p_;
}

}  // namespace game
