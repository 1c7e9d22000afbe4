/*
 * Draws a road segment and its distance marks while the game isn't running. DrawRoad asks the
 * segment for its chunks, joins each one to the end of the chunk before it and draws it with a
 * preview that is kept for later frames. DrawLine works only for a SegmentSequence and follows its
 * stored chunks at their own positions. Both need a child object named "Chunks", and DrawRoad also
 * needs it to be active.
 */
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"

#include "engine/core/Program.h"
#include "game/leveldata/editor/SceneView.h"

namespace game {

REGISTER(SegmentGeneratorEditorBehavior)

void SegmentGeneratorEditorBehavior::onLateFrame() {
  if (Program::isPlaying) return;
  DrawLine(useGizmos, Colour::magenta, size);
  // At a speed of 20 and an interval of 0.5, the marks are 10 metres apart.
  DrawLine(useTimeLine, Colour::green, speed * interval);
  DrawRoad();
}

// Prepares `interpolatedWaypoints`, which both the preview and the marks are drawn from.
static void interpolate(TrackChunk& chunk, const Segment& segment) {
  chunk.Init(TrackMaterialFactory::GetWaypointSpacing(chunk.trackType), segment.IsAlwaysUpright());
}

void SegmentGeneratorEditorBehavior::DrawRoad() {
  auto chunks = object().find("Chunks");
  if (!segmentGenerator || !chunks || !chunks->isActive()) return;
  size_t shown = 0;
  for (int track = 0; track < segmentGenerator->GetTrackCount(); ++track) {
    // Starting from the same seed for each track and frame keeps random choices the same, so the
    // road doesn't change while it is viewed.
    segmentGenerator->Init(testRandomSeed);
    Vec3 position = object().position();
    Quat rotation = object().rotation();
    std::shared_ptr<TrackChunk> previous;
    // The limit of 32 chunks ends the loop for segments that never run out.
    for (int count = 0; count < 32 && segmentGenerator->HasNextChunk(track); ++count) {
      auto chunk = segmentGenerator->GetNextChunk(track);
      if (!chunk || !chunk->IsValid()) return;
      if (previous) {
        // `end` is a copy while `first` is a reference, so assigning to `first` changes the chunk
        // itself.
        TrackWaypoint end = previous->LastWaypoint(), &first = chunk->waypoints->front();
        TrackWaypoint placed = end.Transformed(previous->position, previous->rotation);
        position = placed.position;
        rotation = Quat::looking(placed.forward());
        // Start with the previous chunk's final road width. This also changes the segment, because the chunk shares its
        // waypoints.
        end.position = first.position;
        end.rotation = first.rotation;
        first = end;
      }
      chunk->position = position;
      chunk->rotation = rotation;
      // This must follow the change to the first waypoint, or the interpolated points would still
      // have the old width.
      interpolate(*chunk, *segmentGenerator);
      // A deque grows at its end without moving the existing previews, which own their meshes and
      // destroy them in their destructor.
      if (previews.size() == shown) previews.emplace_back();
      previews[shown++].DrawTrack(*chunk, previous.get());
      previous = chunk;
    }
  }
}

void SegmentGeneratorEditorBehavior::DrawLine(bool show, Colour colour, float step) {
  auto sequence = std::dynamic_pointer_cast<SegmentSequence>(segmentGenerator);
  // A step of 0 would keep the loop over the marks from ever ending. The negated comparison also
  // rejects NaN.
  if (!show || !(step > 0) || !sequence || !object().find("Chunks")) return;
  for (auto& track : sequence->chunks) {
    float sinceTick = 0;
    for (auto& stored : track) {
      auto chunk = stored->CloneConfiguration();
      interpolate(*chunk, *sequence);
      auto& points = chunk->interpolatedWaypoints;
      if (points.empty()) return;
      Quat rotation = stored->rotation * object().rotation();
      Vec3 position = object().rotation() * stored->position + object().position();
      auto place = [&](Vec3 p) { return rotation * p + position; };
      if (stored == track.front())
        SceneView::Line(place(points[0].positionLeft()), place(points[0].positionRight()), colour);
      for (size_t i = 1; i < points.size(); ++i) {
        Vec3 from = points[i - 1].position, to = points[i].position;
        float length = distance(from, to);
        SceneView::Line(place(from), place(to), colour);
        // `sinceTick` is the distance covered since the last mark and carries over between points
        // and chunks. With a step of 10, 7 already covered and a length of 25, marks fall at 3, 13
        // and 23, and fmod(32, 10) leaves 2. For a length of 0 the loop isn't entered, so nothing
        // is divided by 0.
        for (float at = step - sinceTick; at <= length; at += step) {
          Vec3 centre = lerp(from, to, at / length), side = points[i].tangent() * points[i].halfWidth;
          SceneView::Line(place(centre - side), place(centre + side), colour);
        }
        sinceTick = std::fmod(sinceTick + length, step);
      }
    }
  }
}

}  // namespace game
