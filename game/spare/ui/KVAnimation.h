// Base class for animations of interface elements. The intro brings an element into view, and the outro removes it.
//
// Animations are updated in fixed steps, so they look the same at any frame rate. They pause while game time is
// stopped.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

// SHOW: the intro is finished. HIDE: the outro is finished, or nothing has been played yet.
ENUM(AnimaStatus, SHOW, INTRO, HIDE, OUTRO)
ENUM(AnimaType, ALPHA, SCALE, POSITION, SLIDEBOUNCE, SCALEBOUND)
ENUM(CURVE, LINE, LN, CONIC, COS)

class KVAnimation : public Component {
 public:
  COMPONENT(KVAnimation, Component, target, removeAnimaAfterFinished, mStatus, mCurve, timerToEnd, timeToShow,
            disableAfterOutro, Tag, startOnEnable, startOnDisable, hideAfterFinish, hideAfterIntro, disableAfterIntro,
            startIntro, startOutro, stop, reset, bindTarget)
  Ref<SceneObject> target;  // the animated object; can be changed only after `onCreate`, which sets it to this object
  // Whether to remove this component when the intro or outro has ended, unless the other one starts immediately.
  bool removeAnimaAfterFinished = false;
  AnimaType mType = AnimaType::ALPHA;
  AnimaStatus mStatus = AnimaStatus::HIDE;
  CURVE mCurve = CURVE::LINE;
  float timerToEnd = 0;           // seconds between the intro and an automatic outro; 0 disables it
  float timeToShow = 0;           // delay in seconds before the first animation after creation or `reset`
  bool disableAfterOutro = true;  // disables this component when the animation has ended, even if it was the intro
  Ref<SceneObject> Tag;
  bool startOnEnable = false, startOnDisable = false;
  bool hideAfterFinish = false, hideAfterIntro = false, disableAfterIntro = false;

  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFixedStep() override;

  virtual void startIntro(bool force);  // `force` has no effect
  virtual void startOutro();
  virtual void stop();   // ends the intro or outro
  virtual void reset();  // restarts the delays `timeToShow` and `timerToEnd`
  void bindTarget(Ref<SceneObject> o) { target = o; }

  // Called when the intro or outro starts, with `finish` = false, and after it has ended, with `finish` = true. The
  // second call is repeated every fixed step until another animation starts or the component is disabled. Before an
  // automatic outro, it happens only once, when `timerToEnd` has elapsed.
  Listeners<void(Ref<KVAnimation>, bool intro, bool finish)> callback;
  // Called with true when the delay before the start is over, and with false when the delay before the outro is over.
  Listeners<void(Ref<KVAnimation>, bool show)> onTimeReach;

 protected:
  virtual void onAwake() {}
  virtual void onUpdate(float deltaTime) = 0;  // advances the animation by one fixed step
  virtual AnimaType getAnimaType() const = 0;
  virtual void onAnimaStart() { autoEnabled = false; }  // overrides must call the base version
  virtual void onAnimationEnd() {}
  bool isIntro() const { return mStatus == AnimaStatus::INTRO; }
  bool isRunning() const { return isIntro() || mStatus == AnimaStatus::OUTRO; }
  void armEndTimer();

  bool autoEnabled = true;  // whether enabling or disabling the component may start an animation

 private:
  void ensureTarget();
  void finish();
  // Seconds left of `timerToEnd` and `timeToShow`; -1 after `onTimeReach` has been called.
  float mEndTime = 0, mStartTime = 0;
  bool stopAtEnd = false;
};

}  // namespace game
