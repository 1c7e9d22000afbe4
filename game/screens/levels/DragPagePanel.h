// A row of pages. The player switches between them by dragging or with buttons. The object's Box must be as wide as all
// pages together.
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
  Binding pageEvent;  // called with the new page, like `pageChangeEvent`
  float dragSpeed = 1;
  bool isHorizontal = true, isVertical = true;
  int maxPage = 3;
  float dragEffectDis = 100;  // shorter drags don't change the page
  float bounceSpeed = 1;      // how fast the pages move into place after a drag or a page change
  float outDragDis = 50;      // how far the player can drag beyond the first and the last page
  Vec3 startPosition, endPosition, targetPosition;
  bool isDrag = false;
  int pageId = 1;
  float dragWidth = 0;         // width of all pages together
  Ref<SceneObject> moveTrans;  // the object that contains the pages

  void OnNextPage() { turnTo(pageId + 1); }
  void OnPrePage() { turnTo(pageId - 1); }
  void SetPageId(int page);
  float pageWidth() const { return dragWidth / float(std::max(maxPage, 1)); }
  // Also moves the pages so that the same part of the same page stays in view, even during a drag.
  void setPageWidth(float);

  void onCreate() override;
  void onDisable() override;
  void onFrame() override;
  bool acceptsDrag(Vec2) const override { return true; }
  void startDrag(const Pointer&) override;
  void drag(const Pointer&) override;
  void endDrag(const Pointer&) override;

 private:
  void turnTo(int page);
};

}  // namespace game
