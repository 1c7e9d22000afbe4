// Pages side by side, turned by a finger or one by one. Its box is as wide as all of them.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace game {

class DragPagePanel final : public Control {
 public:
  COMPONENT(DragPagePanel, Control, pageEvent, dragSpeed, isHorizontal, isVertical, maxPage, dragEffectDis, bounceSpeed,
            outDragDis, startPosition, endPosition, targetPosition, isDrag, pageId, dragWidth, moveTrans, OnNextPage,
            OnPrePage, SetPageId)
  std::function<void(int page)> pageChangeEvent;
  Binding pageEvent;  // is given the page, too
  float dragSpeed = 1;
  bool isHorizontal = true, isVertical = true;
  int maxPage = 3;
  float dragEffectDis = 100;  // a finger that goes less far doesn't turn the page
  float bounceSpeed = 1;      // the share of the way that is left, a second
  float outDragDis = 50;      // how far beyond the first and last page
  Vec3 startPosition, endPosition, targetPosition;
  bool isDrag = false;
  int pageId = 1;
  float dragWidth = 0;         // of all pages
  Ref<SceneObject> moveTrans;  // what moves

  void OnNextPage() { turnTo(pageId + 1); }
  void OnPrePage() { turnTo(pageId - 1); }
  void SetPageId(int page);

  void onCreate() override;
  void onDisable() override;
  void onFrame() override;
  bool takesDrag(Vec2) const override { return true; }
  void startDrag(const Pointer&) override;
  void drag(const Pointer&) override;
  void endDrag(const Pointer&) override;

 private:
  void turnTo(int page);
  float pageWidth() const { return dragWidth / float(std::max(maxPage, 1)); }
};

}  // namespace game
