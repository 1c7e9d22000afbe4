// Shows a short dialogue. Two speakers take turns, and the player taps to continue. If a run is in progress, it is
// paused. At the end, the panel calls `StoryManager::DoCallBack`.
//
//   showScreen<StoryPanel>(PanelNames::StoryPanel(), 300)->Refresh(story);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/story/StoryManager.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SimpleTweenAni;
class UIAnimatorControl;

class StoryItem final : public Component {  // the speaker on one side of the panel
 public:
  COMPONENT(StoryItem, Component, RolePos, NameLbl, talk, Bg, posAni, bgAni, delayTime, curModel, PlayBack)
  Ref<SceneObject> RolePos;  // contains the speaker's model; slides in
  Ref<SceneObject> Bg;       // the speech bubble
  Ref<Label> NameLbl;
  TalkContent talk;  // not used by the game
  Ref<SimpleTweenAni> posAni, bgAni;
  float delayTime = 0;  // seconds until the speaker has slid in
  Ref<SceneObject> curModel;

  void Init(const TalkContent&);
  void PlayBack();  // removes the speaker

 private:
  void showModel(int modelId);
  void showHero(int role);
  Routine playIdle(Ref<UIAnimatorControl> hero, int role);
};

class StoryPanel final : public IptvPanel {
 public:
  COMPONENT(StoryPanel, IptvPanel, thisStory, leftItem, rightItem, waitTime, canTouch, labelWaitTime, talkLabel,
            talkLabel2, endIcon, endIcon2, talkString, name1, name2, isPause, isBreak, talkIndex, conIndex, OnClose)
  static inline Ref<StoryPanel> instance;
  StoryClass thisStory;
  Ref<StoryItem> leftItem, rightItem;
  float waitTime = 0.1f;       // seconds between letters
  bool canTouch = true;        // if true, a tap starts the next sentence; if false, it completes the current one
  float labelWaitTime = 0.1f;  // seconds before the first letter
  Ref<Label> talkLabel, talkLabel2;
  Ref<SceneObject> endIcon, endIcon2;  // shown when the sentence is complete
  std::string talkString;
  Ref<SceneObject> name1, name2;
  bool isPause = false;  // true if this panel has paused the run
  bool isBreak = false;  // set this to show the rest of the sentence at once
  int talkIndex = 0;     // index of the current speaker's turn in `thisStory.contentArry`
  int conIndex = 0;      // number of sentences started in this turn

  void onCreate() override { instance = this; }
  void onFrame() override;
  bool OnPressedConfirm() override;
  void Refresh(const StoryClass& sc);
  void OnClose();  // skips the rest of the dialogue

 private:
  void tap();
  void RefreshNextTalk();
  void ShowNextRole();
  Routine ShowTalkLabel(std::string sentence, int voice);
  int recordingNumber(const TalkContent&) const;  // number of the current sentence's recording; 0 if there is none
  bool isLeft() const { return talkIndex % 2 == 0; }
  Routine leave();
  void end();
};

}  // namespace game
