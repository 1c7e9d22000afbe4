// A box with the level's gift. It flies in while the hero celebrates and waits for a tap or, on a TV, for the confirm
// key.
#pragma once
#include "engine/core/Names.h"
#include "engine/motion/Tween.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class LevelModelManager;

class LevelRewardBoxControl final : public Component {
 public:
  ENUM_INSIDE(State, 移动, 等待点击, 打开中, 结束, 新手引导)
  COMPONENT(LevelRewardBoxControl, Component, selfanim, openAni, timeLeftAnim, targetPos, MoveTime, leftTime, ease,
            state, curAnimClipName, StartToWait)
  void onCreate() override;
  void onFrame() override;
  void onProgramPause(bool) override { DoUnClick(); }  // the result is shown when the player returns
  void Init(Ref<LevelModelManager> level);
  void StartToWait();
  void DoUnClick();  // removes the box; called if the player doesn't tap it in time

  Ref<ClipPlayer> selfanim;
  Ref<Clip> openAni;
  Ref<ClipPlayer> timeLeftAnim;  // shows the countdown; its clip determines how long the box waits
  Ref<LevelModelManager> levelModelMgr;
  Vec3 targetPos{0, 0, 7};  // relative to the parent
  float MoveTime = 5, leftTime = 10;
  uint32_t itemLayer = 0;  // layer mask
  Ease ease = Ease::OutQuint;
  State state = State::移动;
  std::string curAnimClipName;

 private:
  void updateCountdown(bool isRunning);  // pauses the countdown while `isRunning` is false
  void checkForTap();
  bool isTapped() const;
  void open();
  void finish();
};

}  // namespace game
