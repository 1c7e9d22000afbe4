// How the road of one kind looks: its materials, and where in their atlas each part finds its texture.
#pragma once
#include <map>

#include "engine/picture/Material.h"
#include "game/road/Common.h"

namespace game {

ENUM(TrackMaterialType, Snow, Water, River, shibancaodi, tiegui, PLQ_diban_03_b, kuang, lubian, fushijiao, suxing, shui,
     taikong, tktorvanu, tianhuaban)

struct RoadShoulderTextureAttribute {  // one strip beside the road
  RECORD(RoadShoulderTextureAttribute, textureRect, textureLen, shoulderWidth, angle, isFlipX, isFlipY, isRoof)
  Rect textureRect;       // in the atlas's pixels, y from the top
  float textureLen = 32;  // the length of road that shows it once
  float shoulderWidth = 0;
  float angle = 0;  // degrees: 0 goes on flat, 90 stands up
  bool isFlipX = false, isFlipY = false, isRoof = false;

  Vec2 across() const;  // outwards and up, over the strip's width
};

struct AtlasRect {  // texture coordinates; v grows upwards
  float left, right, top, bottom;
  float uAt(float t) const { return lerp(left, right, t); }
  float vAt(float t) const { return lerp(top, bottom, t); }
};

class TrackMaterial : public Component {
 public:
  COMPONENT(TrackMaterial, Component, WAYPOINT_INTERPOLATION_RESOLUTION, RIVER_MESH_WIDTH, type, material,
            otherMaterial, isOpenRoadMaterial, TextureWidth, TextureHeight, FloorTextureRect, FloorTextureLen,
            leftRoadShoulder, rightRoadShoulder, WallTextureRect, WallTextureLen, WallTextureMinHeight, CaveTextureRect,
            CaveTextureLen, CaveTextureWall, HillTextureRect, HillTextureLen, HillTextureMinHeight, BigCaveTextureRect,
            BigCaveTextureLen, BigCaveTextureWall, roofMaterial)
  int WAYPOINT_INTERPOLATION_RESOLUTION = 8;  // road length between two cross-sections
  float RIVER_MESH_WIDTH = 2;
  TrackMaterialType type = TrackMaterialType::Snow;
  Ref<Material> material;
  Ref<Material> otherMaterial;  // the floor's, with `isOpenRoadMaterial`
  bool isOpenRoadMaterial = false;

  float TextureWidth = 1024, TextureHeight = 1024;  // rectangles are in its pixels, y from the top
  Rect FloorTextureRect{0, 32, 512, 64};
  float FloorTextureLen = 32;
  // From the road's edge outwards.
  std::vector<RoadShoulderTextureAttribute> leftRoadShoulder, rightRoadShoulder;
  Rect WallTextureRect{0, 257, 254, 256};
  float WallTextureLen = 128, WallTextureMinHeight = 200;  // lower walls show a part of the rectangle
  Rect CaveTextureRect{0, 160, 512, 64};
  float CaveTextureLen = 32, CaveTextureWall = 0.25f;  // wall: its share of the rectangle's width
  Rect HillTextureRect{257, 273, 254, 94};
  float HillTextureLen = 128, HillTextureMinHeight = 200;
  Rect BigCaveTextureRect{0, 160, 512, 64};
  float BigCaveTextureLen = 32, BigCaveTextureWall = 0.25f;
  Ref<Material> roofMaterial;

  virtual void DynamicMaterial() {}    // once a frame for each live chunk
  AtlasRect atlas(Rect pixels) const;  // up to its last column and row of pixels
  Ref<Material> floorMaterial() const { return isOpenRoadMaterial ? otherMaterial : material; }
};

class TrackMaterialWater final : public TrackMaterial {
 public:
  COMPONENT(TrackMaterialWater, TrackMaterial, WaterTextureLen, WaterTextureWidth, WaterSpeed)
  float WaterTextureLen = 64, WaterTextureWidth = 64;
  Vec2 WaterSpeed{0.1f, 0.05f};  // of the waves' texture, a second
  void DynamicMaterial() override;
};

// The scene's one; each of its children carries the material of one kind.
class TrackMaterialFactory final : public Component {
 public:
  COMPONENT(TrackMaterialFactory, Component)
  void onCreate() override;
  void onDestroy() override;

  static Ref<TrackMaterialFactory> Instance();               // none, with an error, in a scene that never had one
  static Ref<TrackMaterial> GetMaterial(TrackMaterialType);  // the first child's of that kind, or none
  static int ResolutionOf(TrackMaterialType);                // its WAYPOINT_INTERPOLATION_RESOLUTION, or the usual one
  static bool Destroyed() { return !instance; }
  static bool IsInitialized() { return bool(instance); }
  static bool IsAvailable();
  static void Dispose();

 private:
  static inline Ref<TrackMaterialFactory> instance;
  static inline bool initializedAtLeastOnce = false;
};

// Where along its rectangle the texture of the next row lies. Each kind of geometry keeps its own pair of
// numbers, so that the next chunk goes on where the last one ended.
class TextureRun {
 public:
  TextureRun(float& lastUVoffset, float& lastUVsign, float textureLen, int rowLength);
  float t;
  void advance();  // turns round at both ends
  void advanceUnbounded() { t += step_; }
  void save();

 private:
  float &offset_, &sign_, step_;
};

// A row's share of the chunk, for the second texture coordinates.
class RowProgress {
 public:
  explicit RowProgress(size_t rows) : step_(rows > 1 ? 1 / float(rows - 1) : 0) {}
  float next();

 private:
  float p_ = 0, step_;
};

}  // namespace game
