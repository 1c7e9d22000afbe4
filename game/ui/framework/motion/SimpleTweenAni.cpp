/*
 * Builds a tween from the settings and runs it. StartAni ends the previous tween, lets makeTween
 * choose the property and set its start value, and then applies loops, delay, easing and
 * direction. Each finished cycle leads to OnAniOver. Subclasses can override makeTween, and if it
 * returns null, nothing is played.
 */
#include "game/ui/framework/motion/SimpleTweenAni.h"

#include "engine/interface/Image.h"

namespace game {

REGISTER(SimpleTweenAni)

void SimpleTweenAni::onDisable() {
  bool isEndless = loopTime < 0;
  if (isEndless && !object().isActive()) StopAni();  // the object is invisible; the animation restarts when it is shown
}
void SimpleTweenAni::PlayForward() {
  isForward = true;
  StartAni();
}
void SimpleTweenAni::PlayReverse() {
  isForward = false;
  StartAni();
}
void SimpleTweenAni::StopAni() {
  if (tween) tween->kill();
}
void SimpleTweenAni::OnAniOver() {
  auto calls = finalEvent;  // a copy, because the calls may change the list
  for (auto& call : calls) call.call();
}

void SimpleTweenAni::StartAni() {
  // Has to come before makeTween, which writes the start value; the old tween could otherwise
  // overwrite it.
  StopAni();
  tween = makeTween();
  if (!tween) return;
  tween->setLoops(loopTime, loopType)->setDelay(delay)->setUnscaled();
  tween->onCycle(whileAlive(this, &SimpleTweenAni::OnAniOver));
  if (isUseCurve)
    tween->setEase(aniCurve);
  else
    tween->setEase(path);
  if (!isForward) tween->from();
}
Ref<Tweening> SimpleTweenAni::makeTween() {
  SceneObject& o = object();
  switch (aniType) {
    case StaType::位置: return move();
    case StaType::旋转:
      if (setFrom) o.setLocalEulerAngles(from);
      return tween::localRotation(&o, to, duration, rotateModel);
    case StaType::缩放:
      if (setFrom) o.setLocalScale(from);
      return tween::scale(&o, to, duration);
    case StaType::颜色:
    case StaType::透明: return recolour();
  }
  return nullptr;
}
Ref<Tweening> SimpleTweenAni::move() {
  auto box = get<Box>();
  // Only a Box with a parent is moved by its anchored position, and then the z of `from` and `to`
  // is ignored.
  if (!box || !object().parent()) {
    if (setFrom) object().setLocalPosition(from);
    return tween::localPosition(&object(), to, duration);
  }
  // Moves the control relative to its anchor, because the anchor's local position may not be known yet.
  if (setFrom) box->setPosition({from.x, from.y});
  auto read = [box] { return Vec4{box->position().x, box->position().y}; };
  auto write = [box](Vec4 v) { box.get()->setPosition({v.x, v.y}); };
  return Tweening::start(box, {read, write}, {to.x, to.y}, duration);
}
Ref<Tweening> SimpleTweenAni::recolour() {
  auto image = get<Image>();
  if (!image) return nullptr;
  // Replaces either the colour or the opacity and keeps the other from the image. For the opacity,
  // a `v` of (0.5, 0, 0) changes only the alpha, to 0.5.
  auto changed = [&](Vec3 v) {
    Colour c = image->colour;
    return aniType == StaType::颜色 ? Colour{v.x, v.y, v.z, c.a} : Colour{c.r, c.g, c.b, v.x};
  };
  if (setFrom) image->colour = changed(from);
  return tween::colour(image, &Image::colour, changed(to), duration);
}

}  // namespace game
