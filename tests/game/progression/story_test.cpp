#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/screens/levels/LevelModelInterface.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Stories : Progression {
  struct Screens final : LevelModelInterface {
    std::vector<int> shown;
    void ShowStoryPanel(const StoryClass& story) override { shown.push_back(story.levelId); }
  };
  std::shared_ptr<Screens> screens = std::make_shared<Screens>();
  Ref<ModelLevelManager> levels;
  Ref<StoryManager> stories;

  void SetUp() override {
    Progression::SetUp();
    levels = make<ModelLevelManager>();
    levels->Initialize();
    stories = make<StoryManager>();
    stories->Initialize();
    ModelLevelUIController::ModelLevelImpl = screens;
  }
  void TearDown() override {
    ModelLevelUIController::ModelLevelImpl = nullptr;
    Progression::TearDown();
  }
  static std::string row(int level, int position, const std::string& lines, const std::string& models) {
    return "<StoryConfig><levelID>" + std::to_string(level) + "</levelID><storyPosition>" + std::to_string(position) +
           "</storyPosition><storyContent>" + lines + "</storyContent><modelIds>" + models +
           "</modelIds><RoleName>A,B</RoleName><offset>0_0.5</offset><sounds>0_7</sounds></StoryConfig>";
  }
};

TEST_F(Stories, AreShownOnceForHighestUnlockedLevel) {
  update("StoryConfig", row(3, 1, "a_b", "1,2") + row(5, 1, "a_b", "1,2") + row(4, 2, "a_b", "1,2"));
  give(ItemID::GameLevel, 5);
  stories->ShowStoryPanel();
  stories->ShowStoryPanel();
  EXPECT_EQ(screens->shown, std::vector{5});

  int ends = 0;
  auto end = [&] { ++ends; };
  levels->curLevelID = 4;
  EXPECT_TRUE(stories->IsShowStoryPanelBegin(end));
  EXPECT_EQ(ends, 0);
  stories->DoCallBack();
  stories->DoCallBack();
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(stories->IsShowStoryPanelBegin(end));
  stories->DoCallBack();
  EXPECT_EQ(ends, 1) << "the callback must not be called if there is no story";
  EXPECT_EQ(screens->shown, (std::vector{5, 4}));
}

TEST_F(Stories, AreParsedLineByLine) {
  update("StoryConfig", row(1, 1, "a#b_c", "1,-2") + row(2, 1, "a", "1,2") + row(3, 1, "a_b", "1,x"));
  auto first = stories->GetStory(1, 1);
  ASSERT_EQ(first->contentArry.size(), 2u);
  EXPECT_EQ(first->contentArry[0].contentArr, (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(first->contentArry[1].modelId, -2);
  EXPECT_EQ(first->contentArry[1].offset, 0.5f);
  EXPECT_EQ(first->contentArry[1].soundId, 7);
  EXPECT_TRUE(stories->GetStory(2, 1)->contentArry.empty());
  EXPECT_TRUE(hasLogged("剧情配置表 内容数量错了 是第2关位置1的数据 内容和模型ID"));
  EXPECT_TRUE(stories->GetStory(3, 1)->contentArry.empty());
  EXPECT_FALSE(stories->GetStory(1, 2));
}

}  // namespace game
