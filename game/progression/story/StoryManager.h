// Manages the story: short dialogues on the level map, each of which is shown at most once. There can also be dialogues
// at the start of levels, but the game currently has none and doesn't look for them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct StoryConfig {  // a row of the table "StoryConfig"; each string contains one value per line of dialogue
  RECORD(StoryConfig, levelID, storyPosition, storyContent, modelIds, RoleName, offset, sounds)
  int levelID = 0, storyPosition = 0;
  std::string storyContent;  // '_' separates lines, and '#' separates parts of a line that are shown one after another
  std::string modelIds, RoleName, offset, sounds;
};

struct TalkContent {  // a line of dialogue
  RECORD(TalkContent, content, contentArr, modelId, RoleName, offset, soundId, soundArry)
  std::string content;
  std::vector<std::string> contentArr;  // the parts of the line of dialogue, shown one after another
  int modelId = 0;
  std::string RoleName;
  float offset = 0;  // vertical offset of the model; no screen uses it
  int soundId = 0;
  std::vector<std::string> soundArry;
};

struct StoryClass {
  RECORD(StoryClass, levelId, storyPosition, contentArry)
  StoryClass() = default;
  explicit StoryClass(const StoryConfig&);  // creates a story without lines if the row is invalid
  int levelId = 0;
  int storyPosition = 0;  // 1: on the level map; 2: at the start of the level
  std::vector<TalkContent> contentArry;
};

class StoryManager final : public Component {
 public:
  COMPONENT(StoryManager, Component, Initialize, GetStory, ShowStoryPanel, DoCallBack, TestStoryContent)
  static inline Ref<StoryManager> instance;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& name);

  std::shared_ptr<StoryClass> GetStory(int levelId, int position) const;  // null if there is none
  void ShowStoryPanel();  // shows the story of the highest unlocked level, unless it has already been shown
  // Shows the story at the start of the current level. Returns false if there is none or it has already been shown.
  bool IsShowStoryPanelBegin(CallBack_Void onFinished);
  void DoCallBack();  // call this when the story on the screen has ended

  // The highest level whose story has been shown on the level map (Front) or at the start of the level (Begin). The
  // value for special levels isn't used.
  int LastStoryFrontLevel() const;
  void SetLastStoryFrontLevel(int);
  int LastStoryBeginLevel() const;
  void SetLastStoryBeginLevel(int);
  int LastStorySpecialLevel() const;
  void SetLastStorySpecialLevel(int);
  void TestStoryContent();  // resets the three values above and shows the story on the level map

 private:
  std::vector<std::shared_ptr<StoryClass>> storys;
  CallBack_Void OnStoryFinished;
};

}  // namespace game
