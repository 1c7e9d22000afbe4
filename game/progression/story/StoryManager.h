// Short dialogues around the levels: each is shown once, before the highest open level or as a level starts.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct StoryConfig {  // a row of the table of that name, with an entry a line in each of its texts
  RECORD(StoryConfig, levelID, storyPosition, storyContent, modelIds, RoleName, offset, sounds)
  int levelID = 0, storyPosition = 0;
  std::string storyContent;  // lines parted by '_', a line's pages by '#'
  std::string modelIds, RoleName, offset, sounds;
};

struct TalkContent {  // what somebody says
  RECORD(TalkContent, content, contentArr, modelId, RoleName, offset, soundId, soundArry)
  std::string content;
  std::vector<std::string> contentArr;  // its pages
  int modelId = 0;
  std::string RoleName;
  float offset = 0;  // of the model, upwards
  int soundId = 0;
  std::vector<std::string> soundArry;
};

struct StoryClass {
  RECORD(StoryClass, levelId, storyPosition, contentArry)
  StoryClass() = default;
  explicit StoryClass(const StoryConfig&);  // without lines if the row's texts don't agree
  int levelId = 0;
  int storyPosition = 0;  // 1: on the list of levels; 2: as the level starts
  std::vector<TalkContent> contentArry;
};

class StoryManager final : public Component {
 public:
  COMPONENT(StoryManager, Component, Initialize, GetStory, ShowStoryPanel, DoCallBack, TestStoryContent)
  static inline Ref<StoryManager> instance;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& name);

  std::shared_ptr<StoryClass> GetStory(int levelId, int position) const;  // or none
  void ShowStoryPanel();                                 // the highest open level's, unless it was shown
  bool IsShowStoryPanelBegin(CallBack_Void onFinished);  // the current level's; false: it has none, or it was shown
  void DoCallBack();                                     // the story on the screen has ended

  // The highest level whose story was shown.
  int LastStoryFrontLevel() const;
  void SetLastStoryFrontLevel(int);
  int LastStoryBeginLevel() const;
  void SetLastStoryBeginLevel(int);
  int LastStorySpecialLevel() const;
  void SetLastStorySpecialLevel(int);
  void TestStoryContent();  // all from the start

 private:
  std::vector<std::shared_ptr<StoryClass>> storys;
  CallBack_Void OnStoryFinished;
};

}  // namespace game
