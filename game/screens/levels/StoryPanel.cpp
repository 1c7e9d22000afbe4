/*
 * Plays a dialogue between a left and a right speaker, one sentence at a time. Refresh takes a
 * copy of the story and starts it; `talkIndex` selects the turn and `conIndex` the next sentence
 * in it. RefreshNextTalk moves these on, swaps the speakers when a turn begins and starts
 * ShowTalkLabel, which types the text and then allows taps again. After the last turn, leave and
 * end resume the game if this panel paused it, and run the story's callback.
 */
#include "game/screens/levels/StoryPanel.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/core/Time.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Label.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/HeroOnStage.h"
#include "game/screens/run/TypedText.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(StoryItem)
REGISTER(StoryPanel)

constexpr int player = 0, firstHeroId = 100;  // model IDs; `player` stands for the selected hero

// ---- A speaker -----------------------------------------------------------------------------------
void StoryItem::Init(const TalkContent& tc) {
  posAni = RolePos->get<SimpleTweenAni>();
  bgAni = Bg->get<SimpleTweenAni>();
  delayTime = posAni->duration;
  showModel(tc.modelId);
  NameLbl->object().setActive(true);
  // The name "0" stands for the selected hero, whose real name is looked up.
  bool isPlayer = tc.RoleName == "0";
  NameLbl->text = isPlayer ? ItemManager::instance->GetItem(GameDataManager::getCurrentRoleId())->name : tc.RoleName;
  for (auto& part : {posAni, bgAni}) {
    part->object().setActive(true);
    part->PlayForward();
  }
}
// Hides the speaker at once, without an animation, and deletes the model so that the next Init
// starts with an empty place.
void StoryItem::PlayBack() {
  RolePos->setActive(false);
  Bg->setActive(false);
  UI_TransformExtension::DeleteAllChild(RolePos);
}

void StoryItem::showModel(int modelId) {
  struct Other {
    int modelId;
    const char* path;
    float scale;
  };
  // Negative IDs are models that aren't heroes, each with its own scale.
  static constexpr Other others[] = {
      {-1, "ModelLevel/PET1", 2}, {-2, "ModelLevel/guaiwu-2", 1.5f}, {-3, "ModelLevel/guaiwu-1", 1.5f}};
  if (modelId == player) return showHero(GameDataManager::getCurrentRoleId());
  if (modelId >= firstHeroId && modelId < firstHeroId + RoleManager::instance().GetRoleCount())
    return showHero(modelId);
  for (auto& other : others)
    if (other.modelId == modelId) {
      auto source = loadTemplate(other.path);
      if (!source) return;
      curModel = UI_TransformExtension::AddChild(RolePos, source, other.scale);
      return UI_TransformExtension::SetRecursivelyLayer(curModel, Layer::UI);
    }
  VelkarLog::Error("没有modelId为" + std::to_string(modelId) + "的模型!");
}
void StoryItem::showHero(int role) {
  auto hero = addHero(RolePos, role);
  if (!hero) return;
  curModel = &hero->object();
  hero->HideOpenParticle();
  // Idling starts a frame later. By then PlayBack may have deleted the hero, which is why playIdle
  // checks it.
  startRoutine(playIdle(hero, role));
}
Routine StoryItem::playIdle(Ref<UIAnimatorControl> hero, int role) {
  co_await nextFrame();
  if (hero) hero->PlayIdle(role);
}

// ---- The dialogue --------------------------------------------------------------------------------
// If the player's hero would be talking to himself, replaces the other speaker with a different hero.
static void replaceDuplicateHero(StoryClass& story) {
  // Changes the story only if some turn uses the `player` ID. If hero 100 is selected, his fixed
  // turns go to 101; if 103 is selected, those of 103 go to 100. The name changes along with the
  // model.
  auto& turns = story.contentArry;
  int played = GameDataManager::getCurrentRoleId(), other = played == firstHeroId ? firstHeroId + 1 : firstHeroId;
  if (std::ranges::find(turns, player, &TalkContent::modelId) == turns.end()) return;
  for (auto& turn : turns) {
    if (turn.modelId != played) continue;
    turn.modelId = other;
    turn.RoleName = ItemManager::instance->GetItem(other)->name;
  }
}
void StoryPanel::Refresh(const StoryClass& sc) {
  // Works on a copy, so that replacing a hero doesn't alter the caller's story.
  thisStory = sc;
  replaceDuplicateHero(thisStory);
  talkIndex = conIndex = 0;
  // True only if a run exists and this call paused it, so that end doesn't resume a game which the
  // panel didn't pause.
  isPause = GameRunUI::instance && KVUIInterface::instance->PauseGame();
  RefreshNextTalk();
}
void StoryPanel::onFrame() {
  if (Input::wasPointerPressed() && isOnTop(*this)) tap();
}
bool StoryPanel::OnPressedConfirm() {
  tap();
  return true;
}
// While a sentence is still being shown, a tap only sets `isBreak`, which is handed to typeOut;
// afterwards it moves on to the next sentence.
void StoryPanel::tap() { canTouch ? RefreshNextTalk() : void(isBreak = true); }

void StoryPanel::RefreshNextTalk() {
  // Blocks further taps at once, so that two sentences can't be typed at the same time.
  // ShowTalkLabel lifts the block.
  canTouch = false;
  auto& turns = thisStory.contentArry;
  auto isTurnFinished = [&] { return conIndex >= int(turns[size_t(talkIndex)].contentArr.size()); };
  // A loop, because turns without sentences are skipped. With 2, 0 and 1 sentences, finishing turn
  // 0 leads straight to turn 2. The index is checked first, since isTurnFinished reads the turn.
  while (talkIndex < int(turns.size()) && isTurnFinished()) {
    ++talkIndex;
    conIndex = 0;
  }
  if (turns.empty()) return end();
  if (talkIndex >= int(turns.size())) return void(startRoutine(leave()));
  // Index 0 means that a turn is just beginning, so its speaker is brought in once and stays for
  // the remaining sentences.
  if (conIndex == 0) ShowNextRole();
  auto& turn = turns[size_t(talkIndex)];
  talkString = turn.contentArr[size_t(conIndex++)];
  startRoutine(ShowTalkLabel(talkString, recordingNumber(turn)));
}
void StoryPanel::ShowNextRole() {
  (isLeft() ? rightItem : leftItem)->PlayBack();
  (isLeft() ? leftItem : rightItem)->Init(thisStory.contentArry[size_t(talkIndex)]);
}
// `conIndex` has already been advanced, so it counts sentences from 1: for the third it is 3, and
// the recording is at index 2. If the list is too short, the result is 0 and the sentence stays
// silent.
int StoryPanel::recordingNumber(const TalkContent& turn) const {
  int voice = 0;
  if (int(turn.soundArry.size()) < conIndex)
    VelkarLog::Error("这个声音配少了");
  else
    readText(voice, turn.soundArry[size_t(conIndex) - 1]);
  return voice;
}

Routine StoryPanel::ShowTalkLabel(std::string sentence, int voice) {
  auto label = isLeft() ? talkLabel : talkLabel2;
  auto mark = isLeft() ? endIcon : endIcon2;
  for (auto& each : {endIcon, endIcon2}) each->setActive(false);
  for (auto& each : {talkLabel, talkLabel2}) each->text.clear();
  name1->setActive(isLeft());
  name2->setActive(!isLeft());
  // Counted in real time, as the game may be paused during a story.
  co_await realSeconds(labelWaitTime);
  // Recordings are numbered from 1 and 0 means none, so number 1 plays the sound at index 0.
  if (voice != 0) MusicManager::PlayOneShotUI("剧情配音", false, voice - 1);
  co_await typeOut(label, sentence, waitTime, isBreak);
  mark->setActive(true);
  constexpr float pause = 0.1f;  // seconds during which taps are ignored
  co_await realSeconds(pause);
  // Reset after the pause, so that a tap during it doesn't cut the next sentence short.
  isBreak = false;
  canTouch = true;
}

// Removes the speakers, but covers the screen a little longer. A player who taps quickly through the story would
// otherwise press something behind it.
Routine StoryPanel::leave() {
  for (auto& speaker : {leftItem, rightItem}) speaker->PlayBack();
  co_await realSeconds(0.4);
  end();
}
void StoryPanel::OnClose() {
  // An inactive panel has already ended, so the callback isn't run a second time.
  if (object().isActive()) end();
}
void StoryPanel::end() {
  auto& run = GameRunUI::instance;
  if (std::exchange(isPause, false) && run && run->object().isActive()) KVUIInterface::instance->ResumeGame();
  // Hidden before the callback, which may therefore open another screen or story.
  hidePanel(PanelNames::StoryPanel(), true);
  if (StoryManager::instance) StoryManager::instance->DoCallBack();
}

}  // namespace game
