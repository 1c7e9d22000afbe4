#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "game/combat/companions/PetModelController.h"
#include "game/combat/pickups/CoinWaterFall.h"
#include "game/combat/pickups/DropItems.h"
#include "game/combat/pickups/EnemyLostItemGroup.h"
#include "game/combat/pickups/MonsterDropItem.h"
#include "game/combat/pickups/MonsterDropSpawn.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/combat/pickups/PropSpawn.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/skills/SkillControl.h"
#include "game/spare/combat/BaseBuffProp.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct Pickups : Hero {
  Ref<SpawnManager> pools = spawn("Spawns/SpawnManager")->get<SpawnManager>();
  Pickups() {
    player->object().name = "Player";
    running->speed = player->currentSpeed = 0;  // the hero stands still
  }

  Ref<PickupSpawn> place(Vec3 from, int id = 1) {  // `from` is relative to the hero
    auto pickup = pools->GetSpawnObject(SpawnType::收集物, id);
    pickup->setParent(nullptr);
    pickup->setPosition(at() + from);
    pickup->setActive(true);
    pickup->get<PickupSpawn>()->Init();
    return pickup->get<PickupSpawn>();
  }
  static int coins() { return GameDataManager::getVali(G_DataType::Coin_Collection); }
};

TEST_F(Pickups, CoinsCountDoubleForLimitedTime) {
  auto take = [&] {
    int before = coins();
    place({0, 0, 24})->OnContackPlayer();
    return coins() - before;
  };
  EXPECT_EQ(take(), 1);
  SkillControl::instance->startDoubleCoins(1);
  RunKeeper::pause();
  play(2);
  RunKeeper::resume();
  EXPECT_EQ(take(), 2);
  play(1.1f);
  EXPECT_EQ(take(), 1);
}

TEST_F(Pickups, MagnetAttractsPickupsWithinRange) {
  auto near = place({0, 0, 24}), far = place({0, 0, 25.1f});
  play(0.5f);
  EXPECT_FALSE(near->startMagnet);
  character->isMagnet = true;
  play(0.05f);
  EXPECT_TRUE(near->startMagnet);
  EXPECT_FALSE(far->startMagnet);
  float left = near->distance;
  RunKeeper::pause();
  play(1);
  EXPECT_EQ(near->distance, left);
  RunKeeper::resume();
  character->isMagnet = false;  // the pickup keeps flying to the hero and counts only once
  play(1);
  EXPECT_EQ(coins(), 1);
  EXPECT_FALSE(near->object().isActive());
  near->OnContackPlayer();
  EXPECT_EQ(coins(), 1);
  EXPECT_EQ(pools->idleCount("Coin"), 1);

  auto again = place({0, 0, 24});  // the pickup is reused from the pool, in its initial state
  EXPECT_EQ(again, near);
  play(0.5f);
  EXPECT_FALSE(again->startMagnet);
  again->isAbsorb = true;  // the pickup is attracted even without a magnet
  play(1);
  EXPECT_EQ(coins(), 2);
  place({});
  play(0.1f);
  EXPECT_EQ(coins(), 3);
  character->isMagnet = true;
  place({0, 0, 24});
  play(1);
  EXPECT_EQ(coins(), 4);
}

TEST_F(Pickups, PetMagnetAttractsPickupsToPet) {
  auto pet = SceneObject::create("Pet")->add<PetModelController>();
  pet->object().setPosition(at() + Vec3{0, 0, 20});
  ships->petModelCtrl = pet;
  ships->isHavePet = true;
  character->skillCtrl->skillLauncher = SkillLauncher::PET;
  character->isMagnet = true;
  place({0, 0, 44});
  play(0.05f);
  EXPECT_EQ(coins(), 0);
  play(1);
  EXPECT_EQ(coins(), 1);
}

TEST_F(Pickups, PointPickupsDontAddToRunScoreInTutorials) {
  auto lessons = SceneObject::create("Lessons")->add<TutorialManager>();
  for (bool isLesson : {false, true}) {
    lessons->IsTutorial = isLesson;
    place({0, 0, 40}, 3)->OnContackPlayer();
  }
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Score_Game), 100);
  EXPECT_EQ(DynamicData::RunScore(), 50);
}

struct Rows : Pickups {
  Ref<PickupSpawnGroup> group = SceneObject::create("Row")->add<PickupSpawnGroup>();
  Rows() {
    group->object().setPosition({0, 1, 100});
    group->spawnID = 1;
    for (int i = 0; i < 5; ++i) group->position.push_back({0, 0, float(i)});
  }
  int shown() const { return group->object().childCount(); }
  void hide() {
    for (int i = 0; i < 5; ++i) group->HidePickup(i);
    group->isSpawned = false;
  }
};

TEST_F(Rows, AppearOneByOneAndReturnToPool) {
  group->ShowPickup();
  EXPECT_EQ(shown(), 1);
  world.frame(1 / 60.);
  EXPECT_EQ(shown(), 2);
  hide();  // while the pickups are still appearing
  play(0.5f);
  EXPECT_EQ(shown(), 0);
  EXPECT_EQ(pools->idleCount("Coin"), 2);

  group->spawnGroupShowType = SpawnGroupShowType::顺序出现;
  group->interval = 0.2f;
  group->ShowPickup();
  play(0.7f);
  EXPECT_EQ(shown(), 4);
  play(0.2f);
  EXPECT_EQ(shown(), 5);
  EXPECT_NEAR(group->object().child(2)->localEulerAngles().y, 40, 0.01f);
  group->pickupArr[1]->get<PickupSpawn>()->OnContackPlayer();
  hide();
  EXPECT_EQ(pools->idleCount("Coin"), 5);  // the coin that was picked up is pooled only once
}

TEST_F(Rows, TriggerShowsPickupsOnlyOnce) {
  group->spawnGroupTriggerType = SpawnGroupTriggerType::触发器激活;
  auto hero = player->object().get<Collider>();
  group->onTriggerEnter(hero);
  play(0.5f);
  group->onTriggerEnter(hero);
  play(0.5f);
  EXPECT_EQ(shown(), 5);
}

TEST_F(Rows, MarkedPickupIsWithinConfiguredRange) {
  group->minFruitIndex = 2;
  group->maxFruitIndex = 3;
  std::set<int> marked;
  for (int i = 0; i < 30; ++i) {
    group->fruitRate = i < 29 ? 100.f : 0.f;
    group->ShowPickup();
    if (i < 29) marked.insert(group->boxPosId);
    hide();
  }
  EXPECT_EQ(marked, (std::set{1, 2}));
  EXPECT_EQ(group->boxPosId, -1);
}

TEST_F(Pickups, FormationSpreadsOutWaitsAndFliesToHero) {
  auto pattern = SceneObject::create("Pattern")->add<EnemyLostItemGroup>();
  SceneObject::create("Place", &pattern->object())->setLocalPosition({2, 0, 0});
  pattern->delay = 0.5f;
  pattern->speed = 2;
  pattern->ModelSize = 3;
  Vec3 place = at() + Vec3{0, 0, 12};
  for (auto type : {DropType::道具, DropType::怪物}) pattern->CreateItems(place, {}, type, 1);
  EXPECT_EQ(world.findAll<PickupSpawn>().size(), 0u);
  for (auto way : {MoveType::匀速, MoveType::加速, MoveType::减速}) {
    pattern->moveType = way;
    pattern->totalTime = 0.5f;
    pattern->CreateItems(place, Quat::fromEuler({0, 90, 0}), DropType::收集物, 1);
    auto coin = world.findAll<PickupSpawn>().front();
    play(0.25f);
    float half = distance(coin->object().position(), place);
    EXPECT_NEAR(half, way == MoveType::匀速 ? 1 : way == MoveType::加速 ? 0.5f : 1.5f, 0.1f);
    play(0.35f);
    EXPECT_EQ(coin->object().position(), place + Vec3(0, 0, -2));
    play(2);
    EXPECT_FALSE(coin->object().isActive());
  }
  EXPECT_EQ(coins(), 3);
  EXPECT_EQ(pools->idleCount("Coin"), 1);  // the same coin is reused each time
  EXPECT_LT(this->place({0, 0, 50})->object().localScale().x, 1.1f);
}

TEST_F(Pickups, LootReachesFastHero) {
  auto monster = SceneObject::create("Monster")->add<DropItems>();
  monster->dropItemPrefab = loadTemplate("Spawns/Loot");
  running->speed = player->currentSpeed = 35;
  for (int round = 0; round < 5; ++round) {
    monster->DoDropItem(at() + Vec3{0, 1, 10});
    auto loot = world.findAll<DropItemFlyToPlayer>();
    EXPECT_GE(loot.size(), 3u);
    EXPECT_LE(loot.size(), 6u);
    EXPECT_FALSE(loot.front()->object().child(0)->isActive());
    play(5, 60, [] { return world.findAll<DropItemFlyToPlayer>().empty(); });
    EXPECT_TRUE(world.findAll<DropItemFlyToPlayer>().empty());
  }
  EXPECT_LE(pools->idleCount("Loot"), 6);
  EXPECT_EQ(coins(), 0);
}

struct BiscuitPanel final : Component {
  COMPONENT(BiscuitPanel, Component, PlayBingGanAni)
  std::string told;
  void PlayBingGanAni(std::string text) { told = text; }
};
REGISTER(BiscuitPanel)

TEST_F(Pickups, BiscuitRewardIsCreditedWithOrWithoutPanel) {
  auto drop = [&] {
    auto biscuit = SceneObject::create("Biscuit");
    biscuit->setActive(false);
    biscuit->setPosition(at() + Vec3{0, 0, 10});
    auto flight = biscuit->add<MonsterDropSpawn>();
    flight->spawnID = 3;
    flight->pickupDatas = {{PickUpType::金币, 5}, {PickUpType::钻石, 1}};
    flight->maxSpeed = 40;
    biscuit->setActive(true);
    play(3, 60, [&] { return flight->HasHit; });
    EXPECT_TRUE(flight->HasHit);
  };
  drop();
  EXPECT_EQ(coins(), 5);
  auto screens = SceneObject::create("UI")->add<UIManager>();
  screens->ShowPanel(PanelNames::GameRun());
  auto panel = screens->GetPanel(PanelNames::GameRun());
  drop();
  EXPECT_EQ(coins(), 10);  // this panel has no `PlayBingGanAni`, so the coins are credited directly
  auto shown = panel->add<BiscuitPanel>();
  drop();
  EXPECT_EQ(coins(), 10);  // a panel with `PlayBingGanAni` must credit the coins itself
  EXPECT_EQ(shown->told, "3_39_5");
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Diamond_Collectdion), 3);
}

TEST_F(Pickups, CoinRainDropsDisappearWithTheirRoadPiece) {
  auto next = addPiece({straight(400, 600)});
  auto rain = spawn("怪物/Krell/CoinRain")->get<CoinWaterFall>();
  rain->createSnapTime = 1;
  rain->Init();
  play(7);
  EXPECT_FALSE(rain);
  auto magnets = next->object().getAllInChildren<PropSpawn>();
  ASSERT_EQ(magnets.size(), 2u);
  EXPECT_GE(next->object().getAllInChildren<PickupSpawn>().size(), 5u);
  magnets[0]->GetProp(player);
  next->object().setActive(false);  // as if the road piece had been returned to its pool
  play(0.1f);
  EXPECT_EQ(next->object().getAllInChildren<PickupSpawn>(true).size(), 0u);
  EXPECT_EQ(pools->idleCount("MagnetProp"), 2);
}

TEST_F(Pickups, PurseIsPickedUpByTouchOrArrowKey) {
  SceneObject::create("Items")->add<ItemManager>();
  auto screens = SceneObject::create("Screens")->add<KVUIInterface>();
  auto eyes = SceneObject::create("Eyes");
  eyes->tag = "MainCamera";
  eyes->setPosition({0, 54, 0});
  auto camera = eyes->add<Camera>();
  auto owned = [] { return ItemManager::instance->GetItem(int(ItemID::Coin))->Count(); };
  auto touch = [&](Vec3 place) {
    Vec3 on = camera->worldToScreen(place);
    Input::touch(1, TouchPhase::Began, {on.x, on.y});
    play(0.1f);
    Input::touch(1, TouchPhase::Ended, {on.x, on.y});
    play(0.1f);
  };
  auto press = [&](Key key) {
    Input::key(key, true);
    play(0.1f);
    Input::key(key, false);
  };
  int before = owned();
  auto purse = spawn("Spawns/Purse", {0, 50, 20});
  touch({0, 51, 20});  // where the monster was
  press(Key::Left);
  Master::GameState = GameState::Pause;
  touch({0, 54, 20});
  Master::GameState = GameState::Running;
  EXPECT_EQ(owned(), before);
  touch({0, 54, 20});
  touch({0, 54, 20});
  EXPECT_EQ(owned(), before + 10);
  play(0.5f);
  EXPECT_FALSE(purse);
  DataController::IsIPTV = true;
  spawn("Spawns/Purse", {0, 50, -20});  // behind the camera
  spawn("Spawns/Purse", {0, 50, 20});
  press(Key::Left);
  EXPECT_EQ(owned(), before + 20);
  EXPECT_EQ(coins(), 20) << "the number on the screen must include them";
  screens->PayRunCoins(coins());
  EXPECT_EQ(owned(), before + 20);
}

// ---- Props ------------------------------------------------------------------------------------------
TEST_F(Pickups, PropTakesEffectOnlyOnce) {
  auto magnet = spawn("Spawns/MagnetProp")->get<PropSpawn>();
  magnet->object().name = "MagnetProp";
  magnet->GetProp(player);
  EXPECT_TRUE(character->isMagnet);
  EXPECT_FALSE(magnet->object().isActive());
  character->isMagnet = false;
  magnet->GetProp(player);
  EXPECT_FALSE(character->isMagnet);
  magnet->object().setActive(true);  // as layouts do when they reuse a prop
  magnet->GetProp(player);
  EXPECT_TRUE(character->isMagnet);
}

TEST_F(Pickups, BuffBoxGivesBuffAndReappears) {
  auto box = spawn("Spawns/BuffBox")->get<BaseBuffProp>();
  EXPECT_TRUE(box->rewardItem->isActive());
  box->onTriggerEnter(player->object().get<Collider>());
  EXPECT_TRUE(player->isBuffProp);
  EXPECT_TRUE(box->isTriggerd);
  play(1.9f);
  EXPECT_FALSE(box->needhideModel->isActive());
  play(0.2f);
  EXPECT_TRUE(box->needhideModel->isActive());
  EXPECT_FALSE(box->rewardItem->isActive());
  player->isBuffProp = true;
  box->onTriggerEnter(player->object().get<Collider>());  // the hero already has a buff
  EXPECT_FALSE(box->isTriggerd);
}

}  // namespace game
