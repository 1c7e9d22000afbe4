/*
 * Collects independent experiments driven by frame, pointer and drawing callbacks. For bullets,
 * one component copies a template on a timer and hands its target to the copy, which steers
 * towards it and is destroyed when close. The two scrollers let a drag or touch set a goal or a
 * speed, which later frames carry out. The others log messages, change an object's scale or draw
 * lines in the scene view.
 */
#include "game/spare/developer/Trials.h"

#include "engine/input/Input.h"
#include "engine/picture/Immediate.h"
#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"

namespace game {

REGISTER(BulletMove)
REGISTER(ButtelCreater)
REGISTER(RotateTest)
REGISTER(MouseTest)
REGISTER(QuaterionTest)
REGISTER(ScrollObject)
REGISTER(UIScrollViewTest)
REGISTER(Test2)
REGISTER(UIRoleAniListener)
REGISTER(JumpTipGizmos)
REGISTER(InspectorVO)
REGISTER(InspectorVO1)
REGISTER(InspectorMain)

// ---- Bullets ----------------------------------------------------------------------------------------
void BulletMove::onFrame() {
  turnSpeed += turnacceleration * Time::delta;
  speed += acceleration * Time::delta;
  SceneObject& shot = object();
  if (_target) {
    // _skewing shifts the aim along the world's x axis, while the hit test below measures to the
    // target itself.
    Vec3 way = _target->position() + Vec3{_skewing, 0, 0} - shot.position();
    Quat yaw = Quat::fromEuler({0, Quat::looking(way).toEuler().y, 0});
    // With turnSpeed 0.5 and a frame of 0.02 s, 1% of the remaining angle is turned. The clamp
    // stops a long frame from turning too far.
    shot.setRotation(slerp(shot.rotation(), yaw, clamp01(Time::delta * turnSpeed)));
  }
  shot.translate({0, 0, speed * Time::delta});
  constexpr float near = 5;
  // Without a target the bullet flies on, and nothing here destroys it.
  if (_target && distance(shot.position(), _target->position()) < near) destroy(refTo(&shot));
}
void ButtelCreater::onFrame() {
  if (!bullet || Time::now - startTime <= delyTime) return;
  // The wait restarts from the current time, so a long frame delays the next shot instead of
  // causing several at once.
  startTime = Time::now;
  auto shot = world.copy(bullet, object().position(), object().rotation());
  if (auto move = shot->get<BulletMove>()) move->_target = target;
}

// ---- The pointer ------------------------------------------------------------------------------------
void MouseTest::press(const Pointer&) { VelkarLog::Log("Mouse is Down"); }
void MouseTest::enter(const Pointer&) {
  VelkarLog::Log("OnMouseEnter");
  object().setLocalScale({1.3f, 1.3f, 1.3f});
}
void MouseTest::leave(const Pointer&) {
  VelkarLog::Log("OnMouseExit");
  object().setLocalScale({1, 1, 1});
}

void ScrollObject::onFrame() {
  if (!moved_) return;
  Vec3 place = moved_->localPosition();
  // Covers a share of the remaining way, so the object slows as it arrives: moveSpeed 5 and a
  // frame of 0.02 s give a tenth.
  place = place + (target_ - place) * (moveSpeed * Time::delta);
  moved_->setLocalPosition(place);
  // The allowed range runs from maxHight, which is therefore zero or negative, up to 0. The
  // object's place is tested rather than its goal, so it can overshoot before it is pulled back.
  if (place.y > 0)
    target_.y = 0;
  else if (place.y < maxHight)
    target_.y = maxHight;
}
void ScrollObject::OnDrag(Vec2 alt) {
  target_.y += alt.y * dragSpeed;
  VelkarLog::Log("I AM DRAG  ", target_);
}

void UIScrollViewTest::onFrame() {
  if (Input::touchCount() > 0) {
    const Touch& touch = Input::touches().front();
    // moved_ keeps the latest movement, from which onTouchEnded works out the fling.
    if (touch.phase == TouchPhase::Moved) scrollY += moved_ = touch.delta.y;
    if (touch.phase == TouchPhase::Ended) onTouchEnded();
  } else if (fling_ != 0) {
    // The speed falls evenly to 0 over inertiaDuration; the lower bound prevents a division by
    // zero.
    float share = float(Time::now - flingStartTime_) / std::max(inertiaDuration, 0.001f);
    scrollY += lerp(fling_, 0, share) * Time::delta;
    if (share >= 1) fling_ = 0;
  }
}
void UIScrollViewTest::onTouchEnded() {
  constexpr float least = 20;
  VelkarLog::Log("End:", moved_, "|", Time::delta);
  flingStartTime_ = Time::now;
  if (std::abs(moved_) <= least || Time::delta <= 0) return;
  // Half the finger's speed in units per second: a last movement of 30 in 0.02 s gives 750.
  fling_ = std::trunc(moved_ * 0.5f / Time::delta);
  VelkarLog::Log(fling_);
}
void UIScrollViewTest::onImmediateDraw() {
  constexpr Rect view{100, 40, 600, 400};
  constexpr int count = 32;
  constexpr float height = 50;
  // 32 rows of 50 in a view of 400 let scrollY run from 0 to 1200.
  scrollY = std::clamp(scrollY, 0.f, count * height - view.height);
  for (int i = 0; i < count; ++i) {
    float y = float(i) * height - scrollY;
    // Rows that would stick out of the view are left out whole: at scrollY 25 the first one starts
    // at -25 and is skipped.
    if (y >= 0 && y + height <= view.height)
      Immediate::button({view.x, view.y + y, 400, height}, "Button" + std::to_string(i));
  }
  // A quarter of the list is visible, so the bar is 100 high and its top reaches 300 at the end of
  // the list.
  float shown = view.height / (count * height);
  Immediate::rectangle({view.x + view.width - 10, view.y + scrollY * shown, 10, view.height * shown}, Colour::grey);
}

// ---- Log messages and editor lines ----------------------------------------------------------------------
void QuaterionTest::onFrame() {
  if (!Target) return;
  // The turn is about the world's origin, not about Target, because the offset is added to the
  // position before rotating.
  Vec3 place = Target->position(), turned = Quat::fromEuler({0, 30, 0}) * (Vec3{10, 0, 0} + place);
  SceneView::Line(turned, place, Colour::red);
  VelkarLog::Log("newpos ", turned, " nowpos ", place, " distance ", distance(turned, place));
}
void Test2::onCreate() { VelkarLog::Log("OnAwake"); }
void UIRoleAniListener::DebugLos() { VelkarLog::Log("DEBUGLOS"); }
void InspectorMain::MethodLog() { VelkarLog::Print("MethodLog", "game.InspectorVO"); }

void JumpTipGizmos::OnDrawGizmos() {
  constexpr float step = 0.01f;
  const Vec3 start = object().position(), raised{0, 2.5f, 0};
  Vec3 last = start;
  for (float t = 0; t < MaxJumpTime;) {
    t += step;
    // With the default values the jump peaks 2.5 above the start after 0.5 s and is back at the
    // starting height after 1 s.
    Vec3 next = start + object().forward() * (t * speed_Move) + Vec3::up * (speedY * t - 0.5f * gravity * t * t);
    SceneView::Line(last, next, Colour::red);
    SceneView::Line(last + raised, next + raised, Colour{1, 1, 0, 1});
    last = next;
  }
}

}  // namespace game
