#include "game/ui/framework/UIExtension.h"

#include "engine/interface/Image.h"

namespace game {

Ref<SceneObject> UI_TransformExtension::AddChild(Ref<SceneObject> t, Ref<SceneObject> source, float scale) {
  auto made = copy(source, t);
  ResetTransform(made, scale);
  return made;
}
void UI_TransformExtension::DeleteAllChild(Ref<SceneObject> t) {
  for (auto& child : t->children()) destroy(child);
}
void UI_TransformExtension::SetParentAndInit(Ref<SceneObject> t, Ref<SceneObject> pare) {
  t->setParent(pare);
  ResetTransform(t);
}
void UI_TransformExtension::ResetTransform(Ref<SceneObject> t, float scale) {
  t->setLocalPosition(Vec3::zero);
  t->setLocalRotation(Quat::identity);
  t->setLocalScale(Vec3::one * scale);
}
void UI_TransformExtension::SetRecursivelyLayer(Ref<SceneObject> go, int layer) {
  go->layer = layer;
  for (auto& child : go->children()) SetRecursivelyLayer(child, layer);
}
void UI_TransformExtension::setLocalX(Ref<SceneObject> t, float x) {
  Vec3 p = t->localPosition();
  t->setLocalPosition({x, p.y, p.z});
}
void UI_TransformExtension::setLocalY(Ref<SceneObject> t, float y) {
  Vec3 p = t->localPosition();
  t->setLocalPosition({p.x, y, p.z});
}
void UI_TransformExtension::setLocalZ(Ref<SceneObject> t, float z) {
  Vec3 p = t->localPosition();
  t->setLocalPosition({p.x, p.y, z});
}

void UI_ImageExtension::SetSizeByScale(Ref<Image> im, float size) {
  Vec2 picture = im->nativeSize();
  float longer = std::max(picture.x, picture.y);
  if (longer > 0) im->setExtent(picture * (size / longer));
}

}  // namespace game
