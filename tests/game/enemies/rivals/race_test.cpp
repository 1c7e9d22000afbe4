#include "game/common/gamedata/DynamicData.h"
#include "game/enemies/rivals/NPCManager.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/movement/Master.h"
#include "tests/game/common/Fixture.h"

namespace game {

using Rival = Game;

TEST_F(Rival, LosesToBetterScore) {
  GameDataManager::setVal(G_DataType::参赛NPC, 102);
  GameDataManager::setVal(G_DataType::挑战分数, 500);
  auto activity = make<ActivityManager>();
  activity->gameModel = GameModel::活动;
  auto rival = make<NPCManager>();
  rival->Init();
  EXPECT_EQ(rival->npcID, 2);
  Master::GameState = GameState::Running;
  DynamicData::SetRunScore(500);
  rival->ActivityLogic();
  EXPECT_EQ(Master::GameState, GameState::Running);
  DynamicData::SetRunScore(501);
  rival->ActivityLogic();
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  Master::GameState = GameState::Start;
  Master::GameState = GameState::Running;
  rival->ActivityLogic();  // has no effect, because the rival can be beaten only once
  EXPECT_EQ(Master::GameState, GameState::Running);
  Master::GameState = GameState::None;
}

}  // namespace game
