/*
 * Turns the segment stored in a template into real road objects, at most once until the road is
 * deleted. CreateRoadModel finds the behavior that holds the segment, gives a new "model" child
 * that object's placement and has RoadModelConfig fill it. In play the holder is then destroyed;
 * in edit mode it stays, and DeleteRoadMode uses it to return to the unbuilt state.
 */
#include "game/spawn/pieces/RoadModelGenerator.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"
#include "game/road/splines/Spline.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/spawn/pieces/RoadModelConfig.h"

namespace game {

REGISTER(RoadModelGenerator)

void RoadModelGenerator::CreateRoadModel() {
  if (isCreated) return;
  isCreated = true;
  behavior = object().getInChildren<SegmentGeneratorEditorBehavior>();
  if (!behavior) return;
  Ref<SceneObject> holder = &behavior->object(), root = &object();
  if (auto old = root->find("model")) destroyNow(old);
  auto model = SceneObject::create("model", root);
  if (holder != root) {
    model->setLocalPosition(holder->localPosition());
    model->setLocalRotation(holder->localRotation());
    model->setLocalScale(holder->localScale());
  }
  if (!RoadModelConfig::CreateChunkFromSegmentGenerators(behavior->segmentGenerator, root, model))
    Log::error("building the road of '" + root->name + "' failed");
  // If the root itself holds the segment, only the component may go, because destroying its object
  // would take the new road with it.
  if (holder == root) {
    if (Program::isPlaying) destroyNow(behavior);
  } else if (Program::isPlaying) {
    destroyNow(holder);
  } else {
    holder->setActive(false);
  }
}

void RoadModelGenerator::DeleteRoadMode() {
  if (Program::isPlaying || !behavior) return;
  isCreated = false;
  if (auto layouts = get<Obstacles>()) {
    for (auto& layout : layouts->obstacle) destroyNow(layout);
    for (auto& layout : layouts->build) destroyNow(layout);
    destroyNow(layouts);
  }
  if (auto ground = get<Ground>()) {
    for (auto& end : ground->trackNode) destroyNow(end);
    destroyNow(ground->start);
    destroyNow(ground);
  }
  destroyNow(get<Spline>());
  destroyNow(object().find("model"));
  behavior->object().setActive(true);
}

}  // namespace game
