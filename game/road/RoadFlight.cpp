#include "game/road/RoadFlight.h"

#include "engine/picture/Camera.h"
#include "game/road/baking/TrackBuilder.h"

namespace game {

REGISTER(RoadFlight)

void RoadFlight::onStart() { Fly(wanted.empty() ? road : wanted); }

bool RoadFlight::Fly(const std::string& name) {
  auto segment = loadSegment(name);
  if (!segment) return false;
  for (auto child : object().children()) destroyNow(child);
  path_.clear();
  road = name;
  distance = length = 0;
  for (int t = 0; t < segment->GetTrackCount(); ++t) {
    auto parent = SceneObject::create("track" + std::to_string(t + 1), &object());
    float start = 0;
    buildTrack(segment, t, parent, "chunk", [&](const BuiltChunk& b) {
      if (b.chunk->trackType == TrackMaterialType::River && camera) b.model->AddGroundWave(camera->get<Camera>());
      if (t != track) return;
      for (auto& w : b.chunk->interpolatedWaypoints) {
        path_.push_back(w.Transformed(b.position, b.rotation));
        path_.back().trackDistanceAbsolute += start;
      }
      start += b.chunk->Length();
      length = start;
    });
  }
  for (auto& w : path_) w.trackDistanceNormalized = length > 0 ? w.trackDistanceAbsolute / length : 0;
  placeCamera();
  return true;
}

void RoadFlight::onLateFrame() {
  if (length <= 0) return;
  distance = repeat(distance + speed * Time::delta, length);
  placeCamera();
}

void RoadFlight::placeCamera() const {
  if (!camera || length <= 0) return;
  auto at = [this](float d) { return WaypointInterpolator::InterpolateFromTrackDistance(path_, d / length); };
  TrackWaypoint here = at(distance), ahead = at(std::min(distance + 12, length));
  Vec3 eye = here.position + Vec3::up * height;
  Vec3 direction =
      distance + 12 < length ? ahead.position + Vec3::up * (height * 0.4f) - eye : here.forward() - Vec3::up * 0.25f;
  camera->setPosition(object().toWorld(eye));
  camera->setRotation(object().rotation() * Quat::looking(direction));
}

}  // namespace game
