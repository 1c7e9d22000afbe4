#include "game/road/baking/GroundWave.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "game/road/mesh/TrackChunkBehavior.h"

namespace game {

REGISTER(WaveCurve)
REGISTER(GroundWave)

void GroundWave::onCreate() {
  waveCurve = world.findFirst<WaveCurve>();
  if (auto filter = get<MeshFilter>(); filter && filter->mesh) {
    // Animate a copy of the mesh.
    const Mesh& built = *filter->mesh;
    mesh = Mesh::create(built.name);
    mesh->vertices = baseHeight = built.vertices;
    mesh->normals = built.normals;
    mesh->uv = built.uv;
    mesh->uv2 = built.uv2;
    mesh->colours = built.colours;
    mesh->triangles = built.triangles;
    mesh->changed();
    filter->mesh = mesh;
  }
  trackChunk = object().getInParents<TrackChunkBehavior>();
  if (trackChunk && trackChunk->chunk) waypointsLength = int(trackChunk->chunk->interpolatedWaypoints.size());
  verticlesCountInRow = waypointsLength ? int(baseHeight.size()) / waypointsLength : 0;
  if (waveCurve) {
    wave1Time = waveCurve->Curve1.duration();
    waveHTime = waveCurve->Curve_H.duration();
  }
  // `onBecameVisible` isn't called if the renderer is already visible.
  if (auto renderer = get<MeshRenderer>()) Enabled = renderer->isVisible();
  callLater("UpdateCurve", 0, 0.03);
}

void GroundWave::onDestroy() { destroy(mesh); }

void GroundWave::SetMainCamera(Ref<Camera> camera) { mainCamera = camera; }

bool GroundWave::CheckPointInCamera(Vec3 worldPoint) const {
  if (!mainCamera) return false;
  float depth = mainCamera->worldToScreen(worldPoint).z;
  return depth >= 0 && depth <= mainCamera->farClip;
}

static float around(float time, float length) { return length > 0 ? std::fmod(time, length) : 0; }

void GroundWave::UpdateCurve() {
  if (!Enabled) return;
  wavetime = float(Time::now);
  if (!waveCurve || !mesh) return;
  const WaveCurve& w = *waveCurve;
  std::vector<Vec3>& vertices = mesh->vertices;
  vertices = baseHeight;
  // The first and last rows don't move, so that there is no gap between this chunk and its neighbours.
  for (int row = 1; row < waypointsLength - 1; ++row) {
    auto first = size_t(row * verticlesCountInRow);
    if (!CheckPointInCamera(object().toWorld(baseHeight[first]))) continue;
    for (size_t k = first; k < first + size_t(verticlesCountInRow); ++k) {
      Vec2 uv = mesh->uv[k];
      float along = w.Curve1.at(around(wavetime * w.speed_H + uv.y * w.L, wave1Time));
      float across = w.Curve_H.at(around((uv.x + uv.y) * w.W + wavetime * w.speed_W, waveHTime));
      vertices[k].y += w.Height * (along + across);
    }
  }
  mesh->changed();
}

void GroundWave::CalcVerticle(int& start, int& end) const {
  start = end = -1;
  int count = int(baseHeight.size()), row = verticlesCountInRow;
  if (row <= 0) return;
  auto isSeen = [&](int vertex) { return CheckPointInCamera(object().toWorld(baseHeight[size_t(vertex)])); };
  for (int i = 0; i < count && start < 0; i += row)
    if (isSeen(i)) start = i;
  for (int i = count - row; i >= 0 && end < 0; i -= row)
    if (isSeen(i)) end = i + row;
  start = std::max(start, row);
  end = std::min(end, count - 2 * row - 1);
}

}  // namespace game
