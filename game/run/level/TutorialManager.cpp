#include "game/run/level/TutorialManager.h"

#include "engine/data/Settings.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(TutorialManager)
REGISTER(TutorialShow)
REGISTER(TutorialEnd)

static constexpr const char* setting = "IsTutorial";  // 1 or missing if the tutorial hasn't been completed

Ref<TutorialManager> TutorialManager::Instance() { return sceneInstance<TutorialManager>(); }

bool TutorialManager::IsTutorialByStoredSetting() const {
  if (skipTotorial || Settings::getInt(setting, 1) != 1) return false;
  auto level = LevelModelManager::Instance();
  return level && level->levelID == 1;
}
void TutorialManager::IsTutorialByStoredSetting(bool isTutorial) { Settings::setInt(setting, isTutorial); }
void TutorialManager::Initialize() {
  IsTutorial = IsTutorialByStoredSetting();
  if (IsTutorial && UIManager::instance) UIManager::instance->ShowPanel(PanelNames::TutorialPanel());
  GameDataManager::setVal(G_DataType::Tutorial, int(IsTutorial));
}

static SwipeDir swipeForGesture(Gesture gesture) {
  switch (gesture) {
    case Gesture::Left: return SwipeDir::Left;
    case Gesture::Right: return SwipeDir::Right;
    case Gesture::Up: return SwipeDir::Up;
    case Gesture::Down: return SwipeDir::Down;
    default: return SwipeDir::None;
  }
}
void TutorialManager::HandelInput(SwipeDir& swipe) {
  SwipeDir expected = isEnableInput ? swipeForGesture(showGesture) : SwipeDir::None;
  if (expected == SwipeDir::None || swipe != expected)
    swipe = SwipeDir::None;
  else
    InputCorrect();
}
void TutorialManager::ShowTutorial(Gesture gesture, Ref<SceneObject> clickTarget) {
  if (!KVUIInterface::ShowGesture(gesture, clickTarget, 2)) return;
  const char* voices[] = {"教学左滑", "教学右滑", "教学上滑", "教学下滑"};
  if (gesture <= Gesture::Down) MusicManager::PlayOneShotUI(voices[int(gesture)], false, 0);
  showGesture = gesture;
  isShowUI = isEnableInput = true;
  promptTime_ = 0;
  RunKeeper::slowTime(this, timeScale_ = 1);
}
void TutorialManager::ShowTutorialTip(std::string text, float seconds) { KVUIInterface::ShowRunTip(text, seconds); }
bool TutorialManager::canPlayerRespond() const {
  if (Master::GameState == GameState::Die || RunKeeper::hasEnded()) return false;
  // Unlike a swipe, a tap has to hit a target, which not every player may manage.
  constexpr float longestTapPrompt = 8;
  if (showGesture == Gesture::Click && promptTime_ > longestTapPrompt) return false;
  auto player = PlayerControl::Instance();
  bool canSwipe = !player || (player->EnableInput && !player->isShootMode);
  return canSwipe || swipeForGesture(showGesture) == SwipeDir::None;
}
void TutorialManager::onFrame() {
  if (!isShowUI) return;
  if (!RunKeeper::isInterrupted()) promptTime_ += Time::unscaledDelta;
  if (!canPlayerRespond()) return InputCorrect();  // otherwise the slow motion would never end
  RunKeeper::slowTime(this, timeScale_ = clamp01(timeScale_ - Time::delta * slowTime));
}
void TutorialManager::InputCorrect() {
  isShowUI = false;
  KVUIInterface::HideGesture();
  isEnableInput = false;
  RunKeeper::slowTime(this, 1);
}
void TutorialManager::EndTutorial() {
  if (isShowUI) InputCorrect();
  isEnableInput = true;
  IsTutorial = false;
  IsTutorialByStoredSetting(false);
  GameDataManager::setVal(G_DataType::Tutorial, 0);
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::TutorialPanel(), false);
  auto game = GameControl::Instance();
  auto level = LevelModelManager::Instance();
  if (game && game->isLevelMode && level) level->StartLevelAfterTutorial();
  VelkarLog::Log("EndTutorial");
}

// ---- Triggers on the road ------------------------------------------------------------------------
void TutorialShow::onTriggerEnter(Ref<Collider>) {
  if (std::exchange(isTriggered, true)) return;
  if (auto tutorial = TutorialManager::Instance()) tutorial->ShowTutorial(gesture, clickTarget);
}
void TutorialEnd::onTriggerEnter(Ref<Collider>) {
  if (std::exchange(isTriggered, true)) return;
  if (auto tutorial = TutorialManager::Instance()) tutorial->EndTutorial();
}

}  // namespace game
