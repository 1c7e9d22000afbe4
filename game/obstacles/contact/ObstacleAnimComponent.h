// Plays an obstacle's clips: it appears, idles, answers what activates it, and goes on in another way.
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
  using Clips = std::vector<ObstacleAnimClip>;  // one of them is drawn
  void onTriggerEnter(Ref<Collider>) override;

  // ---- The obstacle's calls ----
  void Reset();
  void UpdateAnimation();
  void GetTrigger();  // a runner touched it
  void Deserialize(const ObstacleComponentFieldInfo&);
  void Serialized(ObstacleComponentFieldInfo&) const;

  ActiveType activeType{};
  Ref<ClipPlayer> anim;
  AnimState animState = AnimState::Idle;
  Clips showAnimClips, idleAnimClips, activeAnimClips, activedAnimClips;
  // Below 0: once the hero has passed it by so much.
  float showAnimDis = 0, activeAnimDis = 0;

 private:
  enum class Near { No, NotYet, Yes };  // No: he is on the wrong side
  Near nearness(float distance) const;
  void activate(ActiveType by);
  void AfterShow();
  bool ResetIdleAnim();
  bool ResetActiveAnim();
  void beginActive();
  Routine PlayActiveAnim();
  void PlayActivedAnim();
  void CheckShow();
  void CheckActive();
  void loop(const std::string& clip);                      // from anywhere in it
  std::string showAnimName, animClipName, activeAnimName;  // those drawn; empty: none
};

}  // namespace game
