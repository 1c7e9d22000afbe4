// Helper functions for objects and images of the user interface.
#pragma once
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

struct UI_TransformExtension {
  // Adds a copy of `source` as the last child of `t`, at the same position as `t`.
  static Ref<SceneObject> AddChild(Ref<SceneObject> t, Ref<SceneObject> source, float scale = 1);
  static void DeleteAllChild(Ref<SceneObject> t);  // the children are destroyed at the end of the frame
  static void SetParentAndInit(Ref<SceneObject> t, Ref<SceneObject> pare);
  static void ResetTransform(Ref<SceneObject> t, float scale = 1);
  static void SetRecursivelyLayer(Ref<SceneObject> go, int layer);
  static void UIResetActive(Ref<SceneObject> g, bool objectActive) { g->setActive(objectActive); }
  static void setLocalX(Ref<SceneObject> t, float x);
  static void setLocalY(Ref<SceneObject> t, float y);
  static void setLocalZ(Ref<SceneObject> t, float z);
};

struct UI_ImageExtension {
  static void SetSizeByScale(Ref<Image> im, float size);  // sets the longer side to `size` and keeps the aspect ratio
};

}  // namespace game
