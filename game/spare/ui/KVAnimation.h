// Elements that come into view and go away by themselves: the intro and the outro of a `KVAnimation`.
//
// Both move on in fixed steps, so they look alike at any frame rate, and rest while the game's time does.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

// SHOW: the intro is over. HIDE: the outro is, or nothing was played yet.
ENUM(AnimaStatus, SHOW, INTRO, HIDE, OUTRO)
ENUM(AnimaType, ALPHA, SCALE, POSITION, SLIDEBOUNCE, SCALEBOUND)
ENUM(CURVE, LINE, LN, CONIC, COS)

class KVAnimation : public Component {
 public:
  COMPONENT(KVAnimation, Component, target, removeAnimaAfterFinished, mStatus, mCurve, timerToEnd, timeToShow,
            disableAfterOutro, Tag, startOnEnable, startOnDisable, hideAfterFinish, hideAfterIntro, disableAfterIntro,
            startIntro, startOutro, stop, reset, bindTarget)
  Ref<SceneObject> target;                // what moves: the own object, unless `bindTarget` names another one
  bool removeAnimaAfterFinished = false;  // this component goes when a phase has stopped and none follows
  AnimaType mType = AnimaType::ALPHA;
  AnimaStatus mStatus = AnimaStatus::HIDE;
  CURVE mCurve = CURVE::LINE;
  float timerToEnd = 0;           // seconds after which the outro follows the intro; 0: not by itself
  float timeToShow = 0;           // seconds before the first start, and the first after `reset`, begins to move
  bool disableAfterOutro = true;  // after any finished phase
  Ref<SceneObject> Tag;
  bool startOnEnable = false, startOnDisable = false;
  bool hideAfterFinish = false, hideAfterIntro = false, disableAfterIntro = false;

  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFixedStep() override;

  virtual void startIntro(bool force);  // force: enabled even if it already is
  virtual void startOutro();
  virtual void stop();   // at the end of the motion
  virtual void reset();  // both waits begin anew
  void bindTarget(Ref<SceneObject> o) { target = o; }

  // A phase starts (intro or not, false), or its end was seen to (…, true).
  Listeners<void(Ref<KVAnimation>, bool intro, bool finish)> callback;
  // The wait before the start is over (true), or that before the outro.
  Listeners<void(Ref<KVAnimation>, bool show)> onTimeReach;

 protected:
  virtual void onAwake() {}
  virtual void onUpdate(float deltaTime) = 0;  // moves on by a step
  virtual AnimaType getAnimaType() const = 0;
  virtual void onAnimaStart() { autoEnabled = false; }  // those of all classes call it
  virtual void onAnimationEnd() {}
  bool isIntro() const { return mStatus == AnimaStatus::INTRO; }
  bool isRunning() const { return isIntro() || mStatus == AnimaStatus::OUTRO; }
  void armEndTimer();

  bool autoEnabled = true;  // being enabled or disabled may start a phase

 private:
  void fillTarget();
  void finish();
  float mEndTime = 0, mStartTime = 0;  // seconds left; -1: spent
  bool stopAtEnd = false;
};

}  // namespace game
