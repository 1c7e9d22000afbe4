#include "game/run/level/LevelRewardBoxControl.h"

#include "engine/input/Input.h"
#include "engine/motion/Clip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/utility/Taps.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Master.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/IptvManager.h"

namespace game {

REGISTER(LevelRewardBoxControl)

void LevelRewardBoxControl::onCreate() {
  itemLayer = 1u << Layer::Item;
  state = State::移动;
}
void LevelRewardBoxControl::Init(Ref<LevelModelManager> level) {
  levelModelMgr = level;
  state = State::移动;
  tween::localPosition(&object(), targetPos, MoveTime)
      ->setEase(ease)
      ->onEnd(whileAlive(this, &LevelRewardBoxControl::StartToWait));
}
void LevelRewardBoxControl::StartToWait() {
  if (levelModelMgr && levelModelMgr->levelID == 1) {
    state = State::新手引导;
    return;
  }
  state = State::等待点击;
  if (!timeLeftAnim) return;
  timeLeftAnim->play();
  if (!timeLeftAnim->states().empty()) leftTime = timeLeftAnim->states()[0]->length();
}
void LevelRewardBoxControl::onFrame() {
  if (state == State::新手引导) return;
  bool isRunning = Master::IsGameRun() || RunKeeper::hasEnded();
  updateCountdown(isRunning);
  if (!isRunning) return;
  if (state == State::等待点击) checkForTap();
  if (state != State::打开中 || !selfanim || !openAni) return;
  auto opening = selfanim->state(openAni->name);
  if (!opening || opening->normalizedTime() > 0.95f) finish();
}
void LevelRewardBoxControl::updateCountdown(bool isRunning) {
  curAnimClipName.clear();
  if (!timeLeftAnim) return;
  for (auto& s : timeLeftAnim->states()) {
    if (!s || !timeLeftAnim->isPlaying(s->name)) continue;
    curAnimClipName = s->name;
    if (isRunning && s->speed < 0.01f) s->speed = 1;
    if (!isRunning && s->speed > 0.98f) s->speed = 0;
    return;
  }
}
void LevelRewardBoxControl::checkForTap() {
  if (leftTime <= 0) return DoUnClick();
  leftTime -= Time::delta;
  if (isTapped()) open();
}
bool LevelRewardBoxControl::isTapped() const {
  if (IptvManager::isConfirmDown()) return true;
  if (!Input::isPointerDown()) return false;
  auto hit = Taps::hitUnderPointer(Camera::main(), 200, itemLayer);
  return hit && &hit->object() == &object();
}
void LevelRewardBoxControl::open() {
  if (!selfanim || !openAni) return finish();
  selfanim->play(openAni->name);
  state = State::打开中;
}
void LevelRewardBoxControl::DoUnClick() {
  state = State::结束;
  if (levelModelMgr) levelModelMgr->GotoSucessResult();
  destroy(refTo(&object()));
}
void LevelRewardBoxControl::finish() {
  state = State::结束;
  if (KVUIInterface::instance) KVUIInterface::instance->ShowFragGifPanel();
  destroy(refTo(&object()));
}

}  // namespace game
