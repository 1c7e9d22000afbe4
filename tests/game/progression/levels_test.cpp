#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/levels/ModelLevelCompleteManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/vip/VipManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Levels : Progression {
  Ref<ModelLevelManager> levels;
  ModelLevelCompleteManager& progress = ModelLevelCompleteManager::instance();

  void SetUp() override {
    Progression::SetUp();
    begin();
  }
  void begin() {
    make<VipManager>()->Initialize();
    levels = make<ModelLevelManager>();
    levels->Initialize();
  }
  void restart() {
    start();
    begin();
  }
  GameOverMessage finish(int level, int result) {
    levels->curLevelID = level;
    return levels->gameOverAndGetReward(result);
  }
  static std::string stored() { return PlayerUtils::GetString("complete_message", ""); }
  void store(const std::string& text) {
    PlayerUtils::Save("complete_message", text);
    restart();
  }
  // Replaces the table with `number` levels. Each has three stars, which require results of 100, 200 and 300 and
  // grant 1, 10 and 100 coins.
  static void writeLevels(int number, const std::string& type = "5", const std::string& more = "") {
    std::string rows;
    for (int id = 1; id <= number; ++id)
      rows += "<ModelLevelMessage><levelID>" + std::to_string(id) + "</levelID><levelType>" + type +
              "</levelType><Star_Condition_Str>100#200#300</Star_Condition_Str>"
              "<Star_Reward_Str>2_1#2_10#2_100</Star_Reward_Str><targetDescription>X of X</targetDescription>" +
              more + "</ModelLevelMessage>";
    update("ModelLevelData", rows);
  }
};

TEST_F(Levels, AreLoadedFromTable) {
  int last = levels->getLevelNumber();
  EXPECT_GE(last, 30);
  for (int id : levels->getLevelIds()) {
    auto level = levels->getModelLevelMessage(id);
    EXPECT_EQ(level->getFinishGameNumber(), level->isTimeLimit() ? level->minNumber : level->getStarCondition().back());
    EXPECT_EQ(level->getStarReward().size(), level->getStarCondition().size()) << id;
    EXPECT_FALSE(level->getLevelReward().empty()) << id;
  }
  EXPECT_FALSE(levels->getModelLevelMessage(last + 1));
  EXPECT_FALSE(levels->getModelLevelGameMessage(false)) << "no level has been chosen yet";
  EXPECT_EQ(levels->GetSpecialMessage(2)->GetExtraRewards().size(), 2u);
  EXPECT_FALSE(levels->GetSpecialMessage(6));
  writeLevels(30);
  EXPECT_EQ(levels->GetBigLevelCount(), 7);
  EXPECT_EQ(levels->GetChapterLevelNumber(7), 0);
  EXPECT_EQ(levels->GetLastLevelInChapter(2), 10);
}

TEST_F(Levels, KeepOldTableIfUpdateIsDamaged) {
  int number = levels->getLevelNumber();
  for (auto damage :
       {"<level_reward_items_Str>2_10,,1_1</level_reward_items_Str>", "<callIds>1,x</callIds>",
        "<frag_Reward_Str>1041</frag_Reward_Str>", "<level_reward_items_Str>2_10</level_reward_items_Str>"}) {
    writeLevels(12, "5", damage);
    EXPECT_EQ(levels->getLevelNumber(), number) << damage;
    restart();
    EXPECT_EQ(levels->getLevelNumber(), number) << damage;
  }
  writeLevels(12);
  EXPECT_EQ(levels->getLevelNumber(), 12);
}

TEST_F(Levels, CanBeFinishedAfterUpdateRemovedThem) {
  for (int level = 1; level < 5; ++level) finish(level, 30);
  levels->curLevelID = 5;
  writeLevels(3);
  EXPECT_EQ(finish(5, 30).starNumber, 3);
  int stars = levels->getAllStarNumbers();
  restart();
  EXPECT_EQ(levels->getLevelNumber(), 3);
  EXPECT_EQ(levels->getNextChanllegeLevel(), 3);
  EXPECT_EQ(levels->curLevelID, 0);
  levels->curLevelID = 4;
  EXPECT_EQ(levels->enterGame(), EnterGameResult::Last_Level_Not_Complete);
  EXPECT_EQ(levels->getAllStarNumbers(), stars) << "the stars must be kept in case the levels return";
}

TEST_F(Levels, AreUnlockedOneAfterAnother) {
  levels->curLevelID = 2;
  EXPECT_EQ(levels->enterGame(), EnterGameResult::Last_Level_Not_Complete);
  EXPECT_NE(GameDataManager::getVali(G_DataType::Game_Level), 2);
  finish(1, 30);
  levels->curLevelID = 2;
  EXPECT_EQ(levels->enterGame(), EnterGameResult::Success);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Game_Level), 2);
  levels->curLevelID = 201;
  EXPECT_EQ(levels->enterGame(), EnterGameResult::Success);

  auto list = levels->getAllLevelMessage();
  ASSERT_EQ(list.size(), 5u);
  EXPECT_TRUE(list[1].isOpen);
  EXPECT_FALSE(list[2].isOpen);
  EXPECT_EQ(list[0].starNumber, 3);
  levels->ShowAllLevel();
  EXPECT_EQ(int(levels->getAllLevelMessage().size()), levels->getLevelNumber());
}

TEST_F(Levels, RewardEachStarOnce) {
  writeLevels(3);
  struct Case {
    int result, stars, coins;
  };
  for (auto& c : std::vector<Case>{{99, 0, 0}, {-1, 0, 0}, {100, 1, 1}, {120, 1, 0}, {300, 3, 110}, {250, 2, 0}}) {
    int before = count(ItemID::Coin);
    EXPECT_EQ(finish(1, c.result).starNumber, c.stars) << c.result;
    EXPECT_EQ(count(ItemID::Coin) - before, c.coins) << c.result;
    EXPECT_EQ(levels->lastLevelIndex(), count(ItemID::Coin) ? 2 : 1) << c.result;
  }
  EXPECT_EQ(levels->getLevelStarNumer(1), 3);
  EXPECT_EQ(stored(), "1,1,3,300#2,1,0,0#3,0,0,0");
  EXPECT_EQ(levels->challengeFailed(120).remainNeedToComplete, 80);
  EXPECT_EQ(levels->challengeFailed(400).remainNeedToComplete, 0);
  EXPECT_EQ(levels->getModelLevelMessage(1)->getTargetDescription(5), "300 of 300");
  EXPECT_EQ(levels->getModelLevelMessage(1)->getTargetDescription(-2), "100 of 100");
}

TEST_F(Levels, WithFightsGiveAllStarsOrNone) {
  for (std::string type : {"1", "4"}) {
    store("1,1,0,0");
    writeLevels(2, type);
    int before = count(ItemID::Coin);
    EXPECT_EQ(finish(1, -1).starNumber, 0);
    EXPECT_EQ(count(ItemID::Coin), before);
    EXPECT_EQ(finish(1, 0).starNumber, 3);
    EXPECT_EQ(count(ItemID::Coin), before + 111);
  }
}

// Requests the result again as soon as a reward is granted, as a screen may do when it refreshes.
struct RepeatedRequest {
  static inline int asked = 0;
  static void hear(Ref<Object>, const GameEvent&) {
    if (asked++ == 0) ModelLevelManager::instance()->gameOverAndGetReward(300);
  }
};
TEST_F(Levels, RewardStarsOnceIfResultIsRequestedAgain) {
  writeLevels(2);
  RepeatedRequest::asked = 0;
  GameEventDispatcher::addListener("ItemCountChangeEvent", &RepeatedRequest::hear);
  finish(1, 300);
  GameEventDispatcher::removeListener("ItemCountChangeEvent", &RepeatedRequest::hear);
  EXPECT_EQ(count(ItemID::Coin), 111);
}

TEST_F(Levels, WithTimeLimitKeepLowestResult) {
  writeLevels(2, "5", "<UILevelType>3</UILevelType><minNumber>7</minNumber>");
  EXPECT_EQ(levels->getModelLevelMessage(1)->getFinishGameNumber(), 7);
  for (auto [result, best] :
       std::vector<std::pair<int, std::string>>{{-1, "0"}, {120, "120"}, {-1, "120"}, {130, "120"}, {110, "110"}}) {
    finish(1, result);
    EXPECT_TRUE(stored().substr(0, stored().find('#')).ends_with("," + best)) << stored();
  }
}

TEST_F(Levels, StayUnlockedAfterRestart) {
  finish(1, 30);
  finish(2, 5);
  std::string before = stored();
  restart();
  EXPECT_EQ(levels->lastLevelIndex(), 3);
  EXPECT_EQ(levels->getAllStarNumbers(), 6);
  progress.Save();
  EXPECT_EQ(stored(), before);
}

TEST_F(Levels, HandleDamagedAndOutdatedRecords) {
  writeLevels(5);
  struct Case {
    std::string text;
    int open, stars;
    std::string after;
  };
  for (auto& c : std::vector<Case>{
           // the saved text has fewer levels than the table, and its last level has been won
           {"1,1,3,9#2,1,2,8", 3, 5, "1,1,3,9#2,1,2,8#3,1,0,0#4,0,0,0#5,0,0,0"},
           // an update added level 3 after level 2 had been won
           {"1,1,3,9#2,1,2,8#3,0,0,0#4,0,0,0#5,0,0,0", 3, 5, "1,1,3,9#2,1,2,8#3,1,0,0#4,0,0,0#5,0,0,0"},
           {"1,1,3,9#2,x,2#3,1,1,5#4,1,0,0#5,0,0,0", 4, 4, "1,1,3,9#2,1,0,0#3,1,1,5#4,1,0,0#5,0,0,0"},
           {"1,1,3,9#?#3,0,0,0#4,0,0,0#5,0,0,0", 2, 3, "1,1,3,9#2,1,0,0#3,0,0,0#4,0,0,0#5,0,0,0"},
           {"1,1,-5,-9#2,1,99,8#3,0,0,0#4,0,0,0#5,0,0,0", 2, 0, "1,1,0,0#2,1,0,8#3,0,0,0#4,0,0,0#5,0,0,0"},
           {"#", 1, 0, "1,1,0,0#2,0,0,0#3,0,0,0#4,0,0,0#5,0,0,0"},
           {"1,1,0,0#2,0,0,0#3,1,0,0#4,0,0,0#5,0,0,0", 1, 0, "1,1,0,0#2,0,0,0#3,1,0,0#4,0,0,0#5,0,0,0"},
           {"1,1,1,1#2,1,1,1#3,1,1,1#4,1,1,1#5,1,1,1#6,1,1,1", 6, 6,
            "1,1,1,1#2,1,1,1#3,1,1,1#4,1,1,1#5,1,1,1#6,1,1,1"}}) {
    store(c.text);
    EXPECT_EQ(levels->lastLevelIndex(), c.open) << c.text;
    EXPECT_EQ(levels->getAllStarNumbers(), c.stars) << c.text;
    progress.Save();
    EXPECT_EQ(stored(), c.after);
  }
}

TEST_F(Levels, CanBeUnlockedByItem) {
  writeLevels(40);
  give(ItemID::GameLevel, 5);
  EXPECT_EQ(levels->lastLevelIndex(), 5);
  levels->UnLockAllLevel();
  EXPECT_EQ(levels->lastLevelIndex(), 30);
  give(ItemID::GameLevel, 30 - count(ItemID::GameLevel));
  finish(30, 100);
  EXPECT_EQ(levels->lastLevelIndex(), 31);
  EXPECT_EQ(count(ItemID::GameLevel), 30);
  finish(40, 300);  // there is no next level to unlock
  EXPECT_EQ(levels->lastLevelIndex(), 31);
}

TEST_F(Levels, AllowOneChallengePerDay) {
  EXPECT_EQ(levels->SpecialLvChCount(), 1);
  levels->SetSpecialLvChCount(0);
  EXPECT_EQ(levels->SpecialLvChCount(), 0);
  DateUtil::standsAt += 86400;
  EXPECT_EQ(levels->SpecialLvChCount(), 1);
  levels->SetIsFirstEnterGameLevelPanel(true);
  EXPECT_FALSE(levels->IsFirstEnterGameLevelPanel());
}

}  // namespace game
