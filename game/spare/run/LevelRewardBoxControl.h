// A reward chest that flies in at the end of a level and waits to be tapped.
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
  void Init(Ref<LevelModelManager> level);
  void StartToWait();
  void DoUnClick();  // called if the player doesn't tap the chest in time

  Ref<ClipPlayer> selfanim;
  Ref<Clip> openAni;
  Ref<ClipPlayer> timeLeftAnim;  // shows the countdown; its clip determines how long the chest waits
  Ref<LevelModelManager> levelModelMgr;
  Vec3 targetPos{0, 0, 7};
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
