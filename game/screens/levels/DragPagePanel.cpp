#include "game/screens/levels/DragPagePanel.h"

#include "engine/interface/Box.h"

namespace game {

REGISTER(DragPagePanel)

void DragPagePanel::onCreate() {
  if (auto box = object().get<Box>()) dragWidth = box->extent().x;
}
void DragPagePanel::onDisable() {
  isDrag = false;
  Control::onDisable();
}
void DragPagePanel::SetPageId(int page) {
  pageId = page;
  Vec3 now = moveTrans->localPosition();
  targetPosition = {pageWidth() * (1.5f - float(pageId)), now.y, now.z};
  if (pageChangeEvent) pageChangeEvent(pageId);
  pageEvent.call(pageId);
}
void DragPagePanel::setPageWidth(float width) {
  float factor = width / pageWidth();
  dragWidth = width * float(maxPage);
  if (auto box = object().get<Box>()) box->setExtent({dragWidth, box->extent().y});
  Vec3 now = moveTrans->localPosition();
  moveTrans->setLocalPosition({now.x * factor, now.y, now.z});
  for (Vec3* place : {&startPosition, &endPosition, &targetPosition}) place->x *= factor;
}
void DragPagePanel::turnTo(int page) {
  if (page >= 1 && page <= maxPage) SetPageId(page);
}

void DragPagePanel::onFrame() {
  if (isDrag) return;
  Vec3 now = moveTrans->localPosition();
  if (now == targetPosition) return;
  constexpr float near = 0.5f;
  Vec3 next = lerp(now, targetPosition, std::min(bounceSpeed * float(Time::delta), 1.f));
  moveTrans->setLocalPosition(distance(next, targetPosition) < near ? targetPosition : next);
}

// ---- Dragging ------------------------------------------------------------------------------------
void DragPagePanel::startDrag(const Pointer&) {
  startPosition = moveTrans->localPosition();
  isDrag = true;
}
void DragPagePanel::drag(const Pointer& finger) {
  if (!isDrag) return;
  Vec3 next = moveTrans->localPosition();
  if (isHorizontal) next.x += finger.delta.x * dragSpeed;
  if (isVertical) next.y += finger.delta.y * dragSpeed;
  float width = pageWidth(), most = 0.5f * width + outDragDis, least = (1.5f - float(maxPage)) * width - outDragDis;
  if (next.x <= most && next.x > least) moveTrans->setLocalPosition(next);
}
void DragPagePanel::endDrag(const Pointer&) {
  if (!isDrag) return;
  isDrag = false;
  endPosition = moveTrans->localPosition();
  float way = endPosition.x - startPosition.x;
  if (std::abs(way) >= dragEffectDis) turnTo(way < 0 ? pageId + 1 : pageId - 1);
}

}  // namespace game
