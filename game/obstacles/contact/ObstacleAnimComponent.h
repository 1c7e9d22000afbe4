// Plays an obstacle's animation clips: one when it appears, one while it is idle, one when it is activated, and a
// looping one afterwards.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace engine {
class ClipPlayer;
}

namespace game {

enum class ActiveType : int;

ENUM(AnimState, Hide, Show, Idle, Active, Actived)

class ObstacleAnimComponent final : public Component {
 public:
  COMPONENT(ObstacleAnimComponent, Component, activeType, anim, animState, showAnimClips, showAnimDis, idleAnimClips,
            activeAnimClips, activedAnimClips, activeAnimDis, GetTrigger)
  using Clips = std::vector<ObstacleAnimClip>;  // alternatives; usually, one is picked at random
  void onTriggerEnter(Ref<Collider>) override;

  // ---- Called by ObstacleComponent ----
  void Reset();
  void UpdateAnimation();
  // Called when a runner touches the obstacle or, if `TriggerResultData::triggerAnimClip` is set, when a tap knocks it
  // away.
  void GetTrigger();
  void Deserialize(const ObstacleComponentFieldInfo&);
  void Serialized(ObstacleComponentFieldInfo&) const;

  ActiveType activeType{};
  Ref<ClipPlayer> anim;
  AnimState animState = AnimState::Idle;
  Clips showAnimClips, idleAnimClips, activeAnimClips, activedAnimClips;
  // Distances to the hero at which the obstacle appears and is activated. If a distance is positive, the hero must come
  // closer than that. If it is negative, he must be at least that far past the obstacle. On a reversed road, the signs
  // have the opposite meaning. `showAnimDis` is only used if there are `showAnimClips`, and `activeAnimDis` only if
  // `activeType` is 主角距离 (the hero's distance).
  float showAnimDis = 0, activeAnimDis = 0;

 private:
  // No: there is no hero, or he is on the wrong side of the obstacle.
  // NotYet: he is on the right side, but not at the right distance.
  enum class Near { No, NotYet, Yes };
  Near checkDistance(float distance) const;
  void activate(ActiveType by);
  void AfterShow();
  bool ResetIdleAnim();
  bool ResetActiveAnim();
  void startActiveAnimation();
  Routine PlayActiveAnim();
  void PlayActivedAnim();
  void CheckShow();
  void CheckActive();
  void loop(const std::string& clip);                      // plays the clip in a loop, starting at a random time
  std::string showAnimName, animClipName, activeAnimName;  // the clips that were picked; empty if there are none
};

}  // namespace game
