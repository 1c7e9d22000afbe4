// Animates the waves on a river.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Mesh.h"
#include "game/road/Common.h"

namespace engine {
class Camera;
}

namespace game {

// Defines the shape of the waves for all rivers in a scene. A scene needs only one component of this type.
class WaveCurve final : public Component {
 public:
  COMPONENT(WaveCurve, Component, speed_H, L, Curve1, Curve_H, speed_W, W, Height, Curve2, Curve3, IfVc)
  // Waves along the river: their speed, and their phase shift per unit of the texture coordinate v.
  float speed_H = 1.5f, L = 1;
  Curve Curve1, Curve_H;        // shapes of the waves along and across the river
  float speed_W = 0.2f, W = 2;  // waves across the river: their speed, and their phase shift per unit of u + v
  float Height = 1;
  Curve Curve2, Curve3;  // `Curve2`, `Curve3` and `IfVc` aren't used
  bool IfVc = false;
};

class GroundWave final : public Component {
 public:
  COMPONENT(GroundWave, Component, Enabled, waveCurve, trackChunk, waypointsLength, verticlesCountInRow, mainCamera,
            UpdateCurve)
  bool Enabled = false;  // true while the river is visible
  Ref<WaveCurve> waveCurve;
  Ref<TrackChunkBehavior> trackChunk;
  int waypointsLength = 0, verticlesCountInRow = 0;
  Ref<Camera> mainCamera;

  void onCreate() override;
  void onDestroy() override;
  void onBecameVisible() override { Enabled = true; }
  void onBecameInvisible() override { Enabled = false; }

  void SetMainCamera(Ref<Camera>);
  void UpdateCurve();
  bool CheckPointInCamera(Vec3 worldPoint) const;  // whether the point is between the camera and its far plane
  void CalcVerticle(int& start, int& end) const;   // finds the vertices in front of the camera; not used

 private:
  Ref<Mesh> mesh;
  std::vector<Vec3> baseHeight;  // positions of the vertices when the water is flat
  float wave1Time = 0, waveHTime = 0, wavetime = 0;
};

}  // namespace game
