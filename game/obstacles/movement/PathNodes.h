// The node objects of a path: children named pivot01, pivot02 …
#pragma once
#include "game/common/Common.h"

namespace game {

using PathNodes = std::vector<Ref<SceneObject>>;

// One below `owner` for each position. Those that an earlier path left there are used again, or go: a pooled object
// gathers none.
PathNodes buildNodes(SceneObject& owner, const std::vector<Vec3>& positions, const std::vector<Quat>& rotations);
// An object of that name below `owner`, made if there is none.
Ref<SceneObject> childNamed(SceneObject& owner, const std::string& name);
// Their places within their parents; false, with a log line, if there are none.
bool storeNodes(const PathNodes& nodes, std::vector<Vec3>& positions, std::vector<Quat>& rotations);

// ---- For the level editor ----
void renameNodes(PathNodes& nodes);
void sortNodes(PathNodes& nodes);  // by the number behind "ScenePoint__" in their names

}  // namespace game
