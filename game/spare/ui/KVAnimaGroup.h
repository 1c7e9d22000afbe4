#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Starts and stops several animations together and reports their progress.
class KVAnimaGroup final : public KVAnimation {
 public:
  COMPONENT(KVAnimaGroup, KVAnimation, animations, startBaseOnGroup, intentToShow, Destroy)
  std::vector<Ref<KVAnimation>> animations;
  bool startBaseOnGroup = false;  // whether the animations are started only by the group
  bool intentToShow = false;      // whether the intro was started more recently than the outro

  void onCreate() override;
  void startIntro(bool force) override;
  void startOutro() override;
  void stop() override;
  void reset() override;
  void Destroy();  // unsubscribes from the events of the animations

  // Called before an animation in the group starts and after it has finished, with the number of animations in each
  // state. The group's own `mStatus` follows the animations only if there is a listener.
  Listeners<void(Ref<KVAnimation>, bool intentToShow, int intros, int outros, int show, int hide)> onGroupEvent;

 private:
  void onUpdate(float) override {}
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnima();
  template <class F> void each(F call);
  std::vector<int> subscriptions_;  // one per animation
};

struct AnimaItem {
  RECORD(AnimaItem, anima, timerToShow, timerToEnd, useGroupStatus)
  Ref<KVAnimation> anima;
  float timerToShow = 0, timerToEnd = 0;
  bool useGroupStatus = false;
};

}  // namespace game
