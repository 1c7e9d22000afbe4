// A short dialogue before a level: two speakers take turns, and a tap goes on. A run stands meanwhile.
//
//   showScreen<StoryPanel>(PanelNames::StoryPanel(), 300)->Refresh(story);  // at its end it calls StoryManager::DoCallBack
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

class StoryItem final : public Component {  // a speaker, on his side
 public:
  COMPONENT(StoryItem, Component, RolePos, NameLbl, talk, Bg, posAni, bgAni, delayTime, curModel, PlayBack)
  Ref<SceneObject> RolePos, Bg;  // where he stands, and what he speaks on; both slide in
  Ref<Label> NameLbl;
  TalkContent talk;  // a sample, for authors
  Ref<SimpleTweenAni> posAni, bgAni;
  float delayTime = 0;  // until he stands
  Ref<SceneObject> curModel;

  void Init(const TalkContent&);
  void PlayBack();  // he goes

 private:
  void showModel(int modelId);
  void showHero(int role);
  Routine rest(Ref<UIAnimatorControl> hero, int role);
};

class StoryPanel final : public IptvPanel {
 public:
  COMPONENT(StoryPanel, IptvPanel, thisStory, leftItem, rightItem, waitTime, canTouch, labelWaitTime, talkLabel,
            talkLabel2, endIcon, endIcon2, talkString, name1, name2, isPause, isBreak, talkIndex, conIndex, OnClose)
  static inline Ref<StoryPanel> instance;
  StoryClass thisStory;
  Ref<StoryItem> leftItem, rightItem;
  float waitTime = 0.1f;       // from letter to letter
  bool canTouch = true;        // a tap goes on; else it brings the rest of the sentence
  float labelWaitTime = 0.1f;  // before the first letter
  Ref<Label> talkLabel, talkLabel2;
  Ref<SceneObject> endIcon, endIcon2;  // the sentence is complete
  std::string talkString;
  Ref<SceneObject> name1, name2;
  bool isPause = false;             // the run stands for it
  bool isBreak = false;             // the rest of the sentence was asked for
  int talkIndex = 0, conIndex = 0;  // who speaks; how many of his sentences have begun

  void onCreate() override { instance = this; }
  void onFrame() override;
  bool OnPressedConfirm() override;
  void Refresh(const StoryClass& sc);
  void OnClose();  // leaves out the rest

 private:
  void tap();
  void RefreshNextTalk();
  void ShowNextRole();
  Routine ShowTalkLabel(std::string sentence, int voice);
  int voiceOf(const TalkContent&) const;  // of the sentence that has begun; 0: none
  bool isLeft() const { return talkIndex % 2 == 0; }
  void end();
};

}  // namespace game
