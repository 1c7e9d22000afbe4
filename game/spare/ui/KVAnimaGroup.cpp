/*
 * Passes start, stop and reset calls on to a list of animations and listens to their callbacks.
 * Each member's callback leads to a recount of the members' states, from which the group's own
 * status and its event are derived. The subscriptions are made on creation and share their indices
 * with the list, so the list must keep its order until they are released.
 */
#include "game/spare/ui/KVAnimaGroup.h"

namespace game {

REGISTER(KVAnimaGroup)
REGISTER(AnimaItem)

void KVAnimaGroup::onCreate() {
  for (auto& member : animations) {
    // Null members get a placeholder too, which keeps both lists aligned.
    subscriptions_.push_back(0);
    if (!member) continue;
    subscriptions_.back() = member->callback.subscribe(whileAlive(this, [this](auto&&...) { onAnima(); }));
    if (!startBaseOnGroup) continue;
    member->startOnEnable = member->startOnDisable = false;
    // An enabled member repeats its final callback every fixed step, and each one would trigger a
    // recount.
    member->disableAfterOutro = true;
  }
}
void KVAnimaGroup::Destroy() {
  for (size_t i = 0; i < subscriptions_.size() && i < animations.size(); ++i)
    if (animations[i]) animations[i]->callback.unsubscribe(subscriptions_[i]);
  subscriptions_.clear();
}
template <class F> void KVAnimaGroup::each(F call) {
  for (size_t i = 0; i < animations.size(); ++i)
    if (auto member = animations[i]) call(*member);
}

void KVAnimaGroup::startIntro(bool force) {
  KVAnimation::startIntro(false);
  // This must precede the members' start, because their callbacks report `intentToShow` to the
  // listeners.
  intentToShow = true;
  each([force](auto& member) { member.startIntro(force); });
}
void KVAnimaGroup::startOutro() {
  KVAnimation::startOutro();
  intentToShow = false;
  each([](auto& member) { member.startOutro(); });
}
void KVAnimaGroup::stop() {
  KVAnimation::stop();
  each([](auto& member) { member.stop(); });
}
void KVAnimaGroup::reset() {
  KVAnimation::reset();
  each([](auto& member) { member.reset(); });
}

void KVAnimaGroup::onAnima() {
  if (!onGroupEvent) return;
  int counts[4] = {};
  each([&counts](auto& member) { ++counts[int(member.mStatus)]; });
  auto count = [&counts](AnimaStatus s) { return counts[int(s)]; };
  mStatus = AnimaStatus::HIDE;
  // The last state present wins, so INTRO beats OUTRO, which beats SHOW. Two members in SHOW and
  // one in OUTRO give OUTRO.
  for (auto s : {AnimaStatus::SHOW, AnimaStatus::OUTRO, AnimaStatus::INTRO})
    if (count(s)) mStatus = s;
  onGroupEvent.notify(this, intentToShow, count(AnimaStatus::INTRO), count(AnimaStatus::OUTRO),
                      count(AnimaStatus::SHOW), count(AnimaStatus::HIDE));
}

}  // namespace game
