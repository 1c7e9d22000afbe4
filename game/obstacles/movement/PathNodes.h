// The nodes of a path: child objects named pivot01, pivot02, …
#pragma once
#include "game/common/Common.h"

namespace game {

using PathNodes = std::vector<Ref<SceneObject>>;

// Returns a child of `owner` for each position. Nodes of an earlier path are reused or destroyed, so that they don't
// pile up on pooled objects.
PathNodes buildNodes(SceneObject& owner, const std::vector<Vec3>& positions, const std::vector<Quat>& rotations);
// Returns the child of `owner` with this name, creating it if necessary.
Ref<SceneObject> getOrCreateChild(SceneObject& owner, const std::string& name);
// Stores the local positions and rotations of the nodes. If there are none, logs a message and returns false.
bool storeNodes(const PathNodes& nodes, std::vector<Vec3>& positions, std::vector<Quat>& rotations);

// ---- For the level editor ----
void renameNodes(PathNodes& nodes);
void sortNodes(PathNodes& nodes);  // sorts them by the number after "ScenePoint__" in their names

}  // namespace game
