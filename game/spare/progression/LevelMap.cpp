/*
 * Turns the lines between map levels, shows the state of a level and fills grids with copies of a
 * template. A LevelSymbolItem receives its record through `bindMessage`, which needs a non-null
 * record because it displays it at once. A tap then passes the ID of that record to
 * ModelLevelManager.
 */
#include "game/spare/progression/LevelMap.h"

#include <numbers>

#include "game/progression/levels/ModelLevelManager.h"

namespace game {

REGISTER(ModelLevelPosition)
REGISTER(LevelSymbolItem)

// Returns the angle by which a picture that points to the left must be rotated to point along `way`. If `way` is
// vertical or points straight to the left, the angle is always -90.
static float lineAngle(Vec2 way) {
  if (way.x == 0 || (way.y == 0 && way.x < 0)) return -90;
  // The arctangent can't tell opposite directions apart, so the sign of x decides whether a half
  // turn is needed. For (1, 1) the slope is 45 and the result -135; for (-1, 1) the slope -45 is
  // already right.
  float slope = std::atan(way.y / way.x) * 180 / std::numbers::pi_v<float>;
  if (way.x < 0) return slope;
  return way.y >= 0 ? slope - 180 : slope + 180;
}
void ModelLevelPosition::refreshLine() {
  // The last level has no next one, hence the -1. With no levels the count is -1 and the loop
  // doesn't run.
  int count = std::min(lparent->childCount(), int(levelNodesPos.size())) - 1;
  for (int i = 0; i < count; ++i)
    if (auto line = lparent->child(i)->find("Sprite"))
      line->setLocalEulerAngles({0, 0, lineAngle(levelNodesPos[size_t(i) + 1] - levelNodesPos[size_t(i)])});
}

void LevelSymbolItem::bindMessage(std::shared_ptr<ModelLevelSimpleMessage> level) {
  message = std::move(level);
  refresh();
}
void LevelSymbolItem::refresh() {
  num->text = std::to_string(message->id);
  body->material = message->isOpen ? lightBody : darkBody;
  for (size_t i = 0; i < stars.size(); ++i) {
    // Without any stars, all the pictures are hidden. With 2 of 3, two are light and one is dark.
    stars[i]->setEnabled(message->starNumber > 0);
    stars[i]->sprite = int(i) < message->starNumber ? lightSprite : darkSprite;
  }
  // This is evaluated only on binding, so a new last level shows after the next `bindMessage`.
  guidParticle->setActive(message->id == ModelLevelManager::instance()->lastLevelIndex());
}
void LevelSymbolItem::OnClickButton() {
  if (message) ModelLevelManager::instance()->curLevelID = message->id;
}

int Extensions::ToInt(const std::string& s) { return ConfigAnalyse::ChangeStringToIntList(s).at(0); }
// Only the number of elements matters; their contents don't reach the copies.
static void addCopies(Ref<SceneObject> parent, Ref<SceneObject> source, size_t count, bool isZero, float distance) {
  for (size_t i = 0; i < count; ++i) {
    auto one = copy(source);
    one->setParent(parent);
    // The transform is set after the parent, so it is relative to `parent`. A distance of 50 gives
    // x = 0, 50, 100.
    one->setLocalPosition({float(i) * distance, 0, 0});
    one->setLocalEulerAngles({});
    one->setLocalScale(isZero ? Vec3() : Vec3::one);
  }
}
void Extensions::AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items, bool isZero) {
  addCopies(t, source, items.size(), isZero, 0);
}
void Extensions::AddItemToGridSetPosition(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items,
                                          bool isZero, float distance) {
  addCopies(t, source, items.size(), isZero, distance);
}
void Extensions::AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const std::vector<std::string>& texts) {
  addCopies(t, source, texts.size(), false, 0);
}

}  // namespace game
