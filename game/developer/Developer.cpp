/*
 * Draws panels of buttons and reads keys with which a developer can end a level, change its
 * difficulty, and help, revive or level up the hero. `Developer::open` sets `isOn` before it
 * spawns the panels, because a `DeveloperPart` that is enabled while the flag is false switches
 * itself off. The panels look up the hero and the level anew in each frame and leave out what is
 * absent. `DebugLogClose` works apart from them and doesn't depend on the flag.
 */
#include "game/developer/Developer.h"

#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/picture/DebugScreen.h"
#include "engine/picture/Immediate.h"
#include "game/combat/weapons/FirePointUpdateEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(Developer)
REGISTER(DeveloperPart)
REGISTER(Test)
REGISTER(Test1)
REGISTER(DebugLogClose)

void Developer::open() {
  // `std::exchange` returns the old value, so a second call finds true and returns before it can
  // spawn another copy of the panels.
  if (std::exchange(isOn, true)) return;
  spawn("Level/Developer")->keepOnLoad();
}
void DeveloperPart::onEnable() {
  if (!Developer::isOn) setEnabled(false);
}

// A missing hero or character counts as not dead, so a caller that gets true can use the hero.
static bool isHeroDead() {
  auto hero = PlayerControl::Instance();
  return hero && hero->character && hero->character->isDead;
}

// ---- The level --------------------------------------------------------------------------------------
void Test::onImmediateDraw() {
  auto level = LevelModelManager::Instance();
  auto road = GroundManager::Instance();
  if (!level && !road) return;
  if (DebugScreen::begin("Level", {0, 0, 220, 170})) {
    if (level && DebugScreen::button("关卡失败")) level->OnLevelEnd(false);
    if (level && DebugScreen::button("关卡胜利")) {
      // Raises the shown count to the target first, so that the two already agree when
      // `OnLevelComplete` runs.
      level->showNum = level->targetNum;
      level->OnLevelComplete();
    }
    if (road && DebugScreen::button("简单")) road->SetDifficultyLevel(2);
    if (road && DebugScreen::button("困难")) road->SetDifficultyLevel(1);
  }
  // Stands outside the `if`, so that `begin` is matched by `end` even when the panel's content
  // isn't drawn.
  DebugScreen::end();
}

void Test::onFrame() {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  if (Input::wasPressed(Key::F))
    GameEventDispatcher::dispatcherEvent(this, CharacterGetPropEvent(hero, PropSpawnType::Flyer, 8));
  if (Input::wasPressed(Key::V)) playVictoryCutscene();
  if (Input::wasPressed(Key::Digit4) && KVUIInterface::instance) KVUIInterface::instance->mInf->UseSuperShield();
  // Polls the held key, so Escape also works if it was pressed before the hero died.
  if (Input::isDown(Key::Escape) && isHeroDead() && !UIManager::instance) {
    hero->Resurrection();
    VelkarLog::Log("复活!!");
  }
}
void Test::playVictoryCutscene() {
  auto role = size_t(GameDataManager::getCurrentRoleIndex());
  // The cast to `size_t` turns a negative index into a huge one, so a single comparison rejects
  // indices on both sides of the range. A rejected index or an empty slot gives null, and no
  // cutscene starts.
  auto made = role < FinishedCGPrefab.size() && FinishedCGPrefab[role] ? copy(FinishedCGPrefab[role]) : nullptr;
  auto scene = made ? made->get<LevelCGCtrl>() : nullptr;
  if (!scene) return;
  // The hold must be paired with the release in the callback below. It comes after the null check,
  // so a failed copy leaves nothing held.
  RunKeeper::hold(scene);
  scene->Play([scene] { RunKeeper::release(scene); });
}
void Test::TestT() { VelkarLog::Log(1); }

// ---- Helpers and the hero's level -------------------------------------------------------------------
static void spawnHelper(std::string_view helper) {
  if (auto made = spawn(helper, {0, 0, 5})) made->send("StartAutoAttack", 0, Need::None);
}

void Test1::onImmediateDraw() {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  if (DebugScreen::begin("Hero", {0, 180, 220, 320})) {
    if (DebugScreen::button("召唤机甲")) spawnHelper("Mechs/MechNpc_1");
    if (DebugScreen::button("召唤芬洛")) spawnHelper("Players/FenloNpc_1");
    if (DebugScreen::button("购买机甲") && ShipsControl::instance) ShipsControl::instance->CallMech();
    if (DebugScreen::button("全屏炸弹") && hero->attackCtrl) hero->attackCtrl->ClearAroundMonster(1000);
    if (DebugScreen::button("复活") && Master::GameState == GameState::Pause && isHeroDead()) hero->Resurrection();
    if (hero->playerModelCtrl && !hero->playerModelCtrl->BulletEmitters.empty()) drawLevelControls();
  }
  DebugScreen::end();
}

void Test1::drawLevelControls() {
  auto ships = ShipsControl::instance;
  bool isMech = ships && ships->playerObj && ships->playerObj->name.starts_with("Mech");
  // Items of heroes are numbered from 100 and those of mechs from 1100. Role 2 therefore gives
  // item 102, or 1102 while the player object is a mech, and is shown as number 3.
  int role = GameDataManager::getCurrentRoleIndex(), id = role + (isMech ? 1100 : 100);
  auto item = ItemManager::instance ? ItemManager::instance->GetItem(id) : nullptr;
  if (!item) return;
  int level = item->Level(), wanted = level;
  DebugScreen::text((isMech ? "当前机甲编号：" : "当前主角编号：") + std::to_string(role + 1));
  DebugScreen::text("当前等级：" + std::to_string(level));
  // Starting from a level between 1 and 10, the buttons keep it there: 9 can still rise to 10, and
  // 2 can still fall to 1. The button call comes first in each condition, so both buttons are
  // drawn at the limits too.
  if (DebugScreen::button("+") && level <= 9) ++wanted;
  if (DebugScreen::button("-") && level >= 2) --wanted;
  if (wanted == level) return;
  ItemManager::instance->UpgradeItemTo(id, wanted);
  // Sent after the upgrade, so that listeners who look up the item find its new level.
  GameEventDispatcher::dispatcherEvent(this, FirePointUpdateEvent());
}

// ---- The logs ---------------------------------------------------------------------------------------
void DebugLogClose::onEnable() {
  // The flags are read on enabling, so a later change to them takes effect when the component is
  // next enabled.
  showLog ? VelkarLog::Open() : VelkarLog::Close();
  Log::SetPrintLogTypes(ShowSDKLog ? PrintLogLevel::ALL : PrintLogLevel::NONE);
}

}  // namespace game
