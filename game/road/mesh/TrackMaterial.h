// Defines what a type of road looks like: its materials, and the rectangles of the texture atlas that its parts use.
#pragma once
#include <map>

#include "engine/picture/Material.h"
#include "game/road/Common.h"

namespace game {

ENUM(TrackMaterialType, Snow, Water, River, shibancaodi, tiegui, PLQ_diban_03_b, kuang, lubian, fushijiao, suxing, shui,
     taikong, tktorvanu, tianhuaban)

struct RoadShoulderTextureAttribute {  // a strip beside the road
  RECORD(RoadShoulderTextureAttribute, textureRect, textureLen, shoulderWidth, angle, isFlipX, isFlipY, isRoof)
  Rect textureRect;       // in pixels, from the top left of the atlas
  float textureLen = 32;  // length of road that the texture covers
  float shoulderWidth = 0;
  float angle = 0;  // degrees; 0 is flat and 90 is vertical
  bool isFlipX = false, isFlipY = false, isRoof = false;

  Vec2 across() const;  // offset from the inner to the outer edge: x outwards, y upwards
};

struct AtlasRect {  // texture coordinates; v increases upwards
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
  int WAYPOINT_INTERPOLATION_RESOLUTION = 8;  // approximate distance between cross-sections in metres
  float RIVER_MESH_WIDTH = 2;
  TrackMaterialType type = TrackMaterialType::Snow;
  Ref<Material> material;
  Ref<Material> otherMaterial;  // used for the floor if `isOpenRoadMaterial` is true
  bool isOpenRoadMaterial = false;

  float TextureWidth = 1024, TextureHeight = 1024;  // size of the atlas; rectangles are in pixels from its top left
  Rect FloorTextureRect{0, 32, 512, 64};
  float FloorTextureLen = 32;
  // The strips beside the road, from its edge outwards.
  std::vector<RoadShoulderTextureAttribute> leftRoadShoulder, rightRoadShoulder;
  Rect WallTextureRect{0, 257, 254, 256};
  float WallTextureLen = 128;
  float WallTextureMinHeight = 200;  // walls lower than this show only part of the texture
  Rect CaveTextureRect{0, 160, 512, 64};
  float CaveTextureLen = 32;
  float CaveTextureWall = 0.25f;  // fraction of the texture's width that each wall uses
  Rect HillTextureRect{257, 273, 254, 94};
  float HillTextureLen = 128, HillTextureMinHeight = 200;
  Rect BigCaveTextureRect{0, 160, 512, 64};
  float BigCaveTextureLen = 32, BigCaveTextureWall = 0.25f;
  Ref<Material> roofMaterial;

  virtual void DynamicMaterial() {}    // called every frame by each chunk that uses the material
  AtlasRect atlas(Rect pixels) const;  // converts pixels to texture coordinates
  Ref<Material> floorMaterial() const { return isOpenRoadMaterial ? otherMaterial : material; }
};

class TrackMaterialWater final : public TrackMaterial {
 public:
  COMPONENT(TrackMaterialWater, TrackMaterial, WaterTextureLen, WaterTextureWidth, WaterSpeed)
  float WaterTextureLen = 64, WaterTextureWidth = 64;
  Vec2 WaterSpeed{0.1f, 0.05f};  // movement of the wave texture per second
  void DynamicMaterial() override;
};

// Provides the road materials of a scene. Scenes with roads have one component of this type, and each child of its
// object has the material for one type of road.
class TrackMaterialFactory final : public Component {
 public:
  COMPONENT(TrackMaterialFactory, Component)
  void onCreate() override;
  void onDestroy() override;

  // Returns the scene's factory, or null if it has none. Logs an error if no factory has ever been created.
  static Ref<TrackMaterialFactory> Instance();
  static Ref<TrackMaterial> GetMaterial(TrackMaterialType);  // returns null if this type has no material
  static int GetWaypointSpacing(TrackMaterialType);          // approximate distance between cross-sections
  static bool Destroyed() { return !instance; }
  static bool IsInitialized() { return bool(instance); }
  static bool IsAvailable();
  static void Dispose();

 private:
  static inline Ref<TrackMaterialFactory> instance;
  static inline bool initializedAtLeastOnce = false;
};

// Calculates the position of each row of a mesh on the texture, from 0 at the start of the texture to 1 at its end.
// Each type of mesh has its own `lastUVoffset` and `lastUVsign`, so that the next chunk can continue where the previous
// one ended.
class TextureRun {
 public:
  TextureRun(float& lastUVoffset, float& lastUVsign, float textureLen, int rowLength);
  float t;
  void advance();  // moves `t` by one row; reverses the direction at both ends of the texture
  void advanceUnbounded() { t += step_; }
  void save();

 private:
  float &offset_, &sign_, step_;
};

// Calculates the position of each row of a mesh within the chunk, from 0 to 1. The second texture coordinates are based
// on it.
class RowProgress {
 public:
  explicit RowProgress(size_t rows) : step_(rows > 1 ? 1 / float(rows - 1) : 0) {}
  float next();

 private:
  float p_ = 0, step_;
};

}  // namespace game
