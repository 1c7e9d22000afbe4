#pragma once
#include "game/spare/ui/KVAnimation.h"

namespace game {

// Starts and stops several at once, and tells how far all of them are. Groups may hold groups.
class KVAnimaGroup final : public KVAnimation {
 public:
  COMPONENT(KVAnimaGroup, KVAnimation, animations, startBaseOnGroup, intentToShow, Destroy)
  std::vector<Ref<KVAnimation>> animations;
  bool startBaseOnGroup = false;  // the members start through the group alone
  bool intentToShow = false;      // its intro was asked for last

  void onCreate() override;
  void startIntro(bool force) override;
  void startOutro() override;
  void stop() override;
  void reset() override;
  void Destroy();  // hears its members no more

  // Whenever a member reports: how many of them are in each phase. The group has their status only if somebody listens.
  Listeners<void(Ref<KVAnimation>, bool intentToShow, int intros, int outros, int show, int hide)> onGroupEvent;

 private:
  void onUpdate(float) override {}
  AnimaType getAnimaType() const override { return AnimaType::POSITION; }
  void onAnima();
  template <class F> void each(F call);
  std::vector<int> subscriptions_;  // one a member
};

struct AnimaItem {
  RECORD(AnimaItem, anima, timerToShow, timerToEnd, useGroupStatus)
  Ref<KVAnimation> anima;
  float timerToShow = 0, timerToEnd = 0;
  bool useGroupStatus = false;
};

}  // namespace game
