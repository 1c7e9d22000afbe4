#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Starts and stops several animations together and reports their progress. Groups can be nested.
class KVAnimaGroup final : public KVAnimation {
 public:
  COMPONENT(KVAnimaGroup, KVAnimation, animations, startBaseOnGroup, intentToShow, Destroy)
  std::vector<Ref<KVAnimation>> animations;
  bool startBaseOnGroup = false;  // whether the members are started only by the group
  bool intentToShow = false;      // true if the intro was started last, false if it was the outro

  void onCreate() override;
  void startIntro(bool force) override;
  void startOutro() override;
  void stop() override;
  void reset() override;
  void Destroy();  // stops listening to the members

  // Called when a member starts or finishes, with the number of members in each phase. The group's own `mStatus`
  // follows the members only if there is a listener.
  Listeners<void(Ref<KVAnimation>, bool intentToShow, int intros, int outros, int show, int hide)> onGroupEvent;

 private:
  void onUpdate(float) override {}
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnima();
  template <class F> void each(F call);
  std::vector<int> subscriptions_;  // one per member
};

struct AnimaItem {
  RECORD(AnimaItem, anima, timerToShow, timerToEnd, useGroupStatus)
  Ref<KVAnimation> anima;
  float timerToShow = 0, timerToEnd = 0;
  bool useGroupStatus = false;
};

}  // namespace game
