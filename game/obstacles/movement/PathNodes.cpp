/*
 * Turns recorded positions and rotations into child objects and reads them back. Both directions
 * use local coordinates, so a stored path keeps its shape wherever its owner stands. Nodes are
 * found by name, so building again under the same owner moves the existing objects first and
 * creates only what is lacking.
 */
#include "game/obstacles/movement/PathNodes.h"

#include "game/common/log/VelkarLog.h"

namespace game {

// Pads to two digits: 9 gives pivot09, 10 gives pivot10.
static std::string nodeName(size_t number) { return (number < 10 ? "pivot0" : "pivot") + std::to_string(number); }

Ref<SceneObject> getOrCreateChild(SceneObject& owner, const std::string& name) {
  if (auto there = owner.find(name)) return there;
  return SceneObject::create(name, &owner);
}

PathNodes buildNodes(SceneObject& owner, const std::vector<Vec3>& positions, const std::vector<Quat>& rotations) {
  PathNodes nodes;
  for (size_t i = 0; i < positions.size(); ++i) {
    auto node = nodes.emplace_back(getOrCreateChild(owner, nodeName(i + 1)));
    node->setLocalPosition(positions[i]);
    node->setLocalRotation(i < rotations.size() ? rotations[i] : Quat());
  }
  // Stops at the first number without a child. After building three nodes over five old ones, this
  // destroys pivot04 and pivot05.
  for (size_t n = nodes.size() + 1; auto left = owner.find(nodeName(n)); ++n) destroyNow(left);
  return nodes;
}

bool storeNodes(const PathNodes& nodes, std::vector<Vec3>& positions, std::vector<Quat>& rotations) {
  // The output vectors keep their old contents in this case.
  if (nodes.empty()) {
    VelkarLog::Log("移动障碍没有设置引导点");
    return false;
  }
  positions.clear();
  rotations.clear();
  for (auto& node : nodes) {
    positions.push_back(node->localPosition());
    rotations.push_back(node->localRotation());
  }
  return true;
}

void renameNodes(PathNodes& nodes) {
  for (size_t i = 0; i < nodes.size(); ++i) nodes[i]->name = nodeName(i + 1);
}
void sortNodes(PathNodes& nodes) {
  constexpr size_t prefix = std::string_view("ScenePoint__").size();
  auto number = [](const Ref<SceneObject>& node) {
    return node->name.size() > prefix ? std::atoi(node->name.c_str() + prefix) : 0;
  };
  // The prefix is skipped by length, not compared. Names without a number after it count as 0, and
  // equal numbers keep their order.
  std::stable_sort(nodes.begin(), nodes.end(), [&](auto& a, auto& b) { return number(a) < number(b); });
  for (size_t i = 0; i < nodes.size(); ++i) VelkarLog::Log("id:", int(i));
}

}  // namespace game
