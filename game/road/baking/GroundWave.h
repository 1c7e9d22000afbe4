// Makes a river's surface rise and fall.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Mesh.h"
#include "game/road/Common.h"

namespace engine {
class Camera;
}

namespace game {

class WaveCurve final : public Component {  // the scene's one: how all its rivers wave
 public:
  COMPONENT(WaveCurve, Component, speed_H, L, Curve1, Curve_H, speed_W, W, Height, Curve2, Curve3, IfVc)
  float speed_H = 1.5f, L = 1;  // along the river: pace, and shift by the texture's v
  Curve Curve1, Curve_H;        // the waves along the river, and across it
  float speed_W = 0.2f, W = 2;
  float Height = 1;
  Curve Curve2, Curve3;
  bool IfVc = false;
};

class GroundWave final : public Component {
 public:
  COMPONENT(GroundWave, Component, Enabled, waveCurve, trackChunk, waypointsLength, verticlesCountInRow, mainCamera,
            UpdateCurve)
  bool Enabled = false;  // while a camera sees the river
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
  bool CheckPointInCamera(Vec3 worldPoint) const;  // ahead of it and not too far
  void CalcVerticle(int& start, int& end) const;   // vertices of the rows in front of the camera

 private:
  Ref<Mesh> mesh;
  std::vector<Vec3> baseHeight;  // as built
  float wave1Time = 0, waveHTime = 0, wavetime = 0;
};

}  // namespace game
