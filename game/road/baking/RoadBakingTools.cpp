/*
 * Turns a segment into objects in the scene, one per track, and lets an editor switch between the
 * editable chunk objects and the finished model. `CreateRoadModel` stores the edits, builds the
 * model and hides the chunk objects; `SaveRoadModel` shows them again, stores them and removes
 * them. The number `buildId` selects which layout gets its decorations.
 */
#include "game/road/baking/RoadBakingTools.h"

#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"

namespace game {

REGISTER(RoadBakingTools)

void RoadBakingTools::CreateSegments(const std::shared_ptr<Segment>& segment, Ref<SceneObject> parent) {
  for (int t = 0; t < segment->GetTrackCount(); ++t)
    CreateSegment(segment, SceneObject::create("track" + std::to_string(t + 1), parent), t);
}
void RoadBakingTools::CreateSegment(const std::shared_ptr<Segment>& segment, Ref<SceneObject> parent, int trackId) {
  // The result is dropped, so a broken track is noticed only through the log, and `CreateSegments`
  // still goes on to the next track.
  buildTrack(segment, trackId, parent, "chunk");
}

// ---- In edit mode -----------------------------------------------------------------------------------
static void setChunkObjectsVisible(SceneObject& holder, bool shown) {
  if (auto chunks = holder.find("Chunks")) chunks->setActive(shown);
}

void RoadBakingTools::CreateRoadModel() {
  auto holder = object().getInChildren<SegmentGeneratorEditorBehavior>();
  if (!holder || !holder->segmentGenerator) return;
  SceneObject& root = holder->object();
  // Has to come before `CreateSegments`, so that the model is built from a segment that already
  // contains the latest edits.
  holder->SaveProxyObjects(true);
  holder->CreateProxyObjects();
  // Removes the previous model at once, so that repeated calls don't pile up several objects named
  // "model".
  if (auto old = root.find("model")) destroyNow(old);
  CreateSegments(holder->segmentGenerator, SceneObject::create("model", &root));
  setChunkObjectsVisible(root, false);
  if (auto layout = GetBuildLayout()) layout->send("DeserializeBulids", Need::None);
}

void RoadBakingTools::SaveRoadModel() {
  auto holder = object().getInChildren<SegmentGeneratorEditorBehavior>();
  if (!holder) return;
  setChunkObjectsVisible(holder->object(), true);
  holder->SaveProxyObjects(true);
  holder->RemoveProxyObjects();
}

int RoadBakingTools::GetBuildGroupCount() const {
  auto holder = get<SegmentGeneratorEditorBehavior>();
  // Only a SegmentSequence has layouts to count. For other segments, or if the editor component
  // isn't on this same object, the result is 0.
  auto sequence = holder ? std::dynamic_pointer_cast<SegmentSequence>(holder->segmentGenerator) : nullptr;
  return sequence ? int(sequence->builds.size()) : 0;
}

Ref<SceneObject> RoadBakingTools::GetBuildLayout() const {
  auto builds = object().find("Builds");
  auto list = builds ? builds->get<DataSerializableArrayBehavior>() : nullptr;
  if (!list) return nullptr;
  auto layouts = list->GetSortedProxies();
  // `buildId` is a position in the sorted list, not an identifier stored in the layout. With three
  // layouts, 0 to 2 are valid, while -1 and 3 give null.
  return buildId >= 0 && buildId < int(layouts.size()) ? Ref(&layouts[size_t(buildId)]->object()) : nullptr;
}

}  // namespace game
