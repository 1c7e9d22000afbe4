/*
 * Drives a showroom of heroes, weapons and pets through simulated frames and checks the objects,
 * animator values and texts that result. The fixtures build on each other: the basic one spawns
 * the showroom and keeps its stage and preview box, a second adds a separately spawned hero for
 * animation tests, and a third adds a canvas and UI manager for panel tests. Tests typically
 * select something, let a set time pass and compare child counts, angles or flags, so the waiting
 * times are part of what they check. The last test loads an older start scene instead and borrows
 * just the frame helper.
 */
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Label.h"
#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/gear/WingsPanel.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/screens/showroom/PreviewPanel.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/spare/screens/StartSceneCtrl.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/widgets/UIInputManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Showroom : Progression {
  Ref<DemoSceneManager> stage;
  Ref<PreviewBox> box;
  // The managers are made before the showroom is spawned, with a few frames in between. The stage
  // is looked up after the spawn, and the box is reached through the stage, so this order matters.
  void SetUp() override {
    Progression::SetUp();
    make<EquipManagerV2>();
    make<DeviceManager>();
    make<PetModelManager>()->isLoadLocal = true;
    make<PetManager>()->Initialize(nullptr);
    play(0.1f);
    spawn("Showroom/Showroom");
    stage = DemoSceneManager::instance;
    box = stage->PrevBox;
  }
  // Plays whole frames of equal length and rounds their number: 0.5 seconds at a rate of 10 gives
  // five frames of 0.1 s, while 0.02 seconds at 60 gives a single frame of 1/60 s.
  static void play(float seconds, float rate = 60) {
    for (int i = 0, n = int(std::lround(seconds * rate)); i < n; ++i) world.frame(1 / rate);
  }
  // Counts direct children only, which is enough to tell whether a place holds a model.
  static int standing(const Ref<SceneObject>& place) { return place->childCount(); }
  // Searches the whole tree below the given objects and counts exact matches, so "Mark" doesn't
  // match its copy "Mark(Clone)". Without a second argument it starts from the roots that exist at
  // the time of the call.
  static int find(const std::string& name, const std::vector<Ref<SceneObject>>& among = world.roots()) {
    int n = 0;
    for (auto& o : among) n += (o->name == name) + find(name, o->children());
    return n;
  }
  // The assertion ends only this helper when it fails; the calling test continues.
  void rest() {  // shows a hero and waits until he can be turned
    stage->SetChoiceRole(100, false);
    play(4);
    ASSERT_TRUE(stage->canRotateModel());
  }
  float yaw() const { return stage->playerPos->localEulerAngles().y; }
};

// ---- Turning -------------------------------------------------------------------------------------
TEST_F(Showroom, HeroesTurnInStepsOf36Degrees) {
  rest();
  // The hero starts at 180 degrees, so the first step gives 216, and the fifth goes from 324 to
  // 360, which is read back as 0.
  for (float angle : {216, 252, 288, 324, 0}) {
    stage->rotateModel(true);
    play(0.5f);
    EXPECT_FLOAT_EQ(yaw(), angle);
    EXPECT_FALSE(stage->isRotate);
  }
  // Turning back from 20 crosses zero: 20 - 36 = -16, which is read as 344.
  stage->playerPos->setLocalEulerAngles({0, 20, 0});
  stage->rotateModel(false);
  play(0.5f);
  EXPECT_FLOAT_EQ(yaw(), 344);
  // Four steps of 8 make 32, so the last step has to be cut to 4 degrees. Otherwise the hero would
  // pass the expected angle, 344 + 36 = 380, read as 20.
  stage->roleRotateSpeed = 8;  // 36 degrees isn't a multiple of this speed
  stage->rotateModel(true);
  play(0.5f);
  EXPECT_FLOAT_EQ(yaw(), 20);
}
TEST_F(Showroom, TurningSlowsDownAfterDrag) {
  rest();
  // The speed is in degrees per frame at first: one frame takes the hero from 180 to 186. The turn
  // must still be running after 15 more frames and be over 6 frames later.
  stage->rotateModelAuto(true, 6);
  world.frame(1 / 60.);
  EXPECT_NEAR(yaw(), 186, 0.01f);
  play(0.25f);
  EXPECT_TRUE(stage->isAutoRotate);
  play(0.1f);
  EXPECT_FALSE(stage->isAutoRotate);
  // Once the flag is cleared, the angle must not creep any further.
  float end = yaw();
  play(0.2f);
  EXPECT_EQ(yaw(), end);
}
TEST_F(Showroom, PetsTurnWhileButtonIsHeld) {
  stage->SetChoicePet(33);
  play(0.1f);
  EXPECT_FALSE(stage->canRotatePet());
  // The turn is requested while the pet still can't be turned, and it has to take effect once the
  // entrance is over, without a second request.
  stage->rotatePet(false);
  play(5);
  for (float rate : {10.f, 60.f, 144.f}) {  // the result must be the same at any frame rate
    // Each rate starts again from 180. Half a second must take off 60 degrees, that is 120 per
    // second: 12 degrees in each of 5 frames at a rate of 10, or 2 in each of 30 frames at 60.
    stage->petPos->setLocalEulerAngles({0, 180, 0});
    play(0.5f, rate);
    EXPECT_NEAR(stage->petPos->localEulerAngles().y, 120, 0.1f) << rate;
  }
  // Clearing the flag is all that releasing the button has to do here; the pet stays at the angle
  // it has reached.
  stage->isRotatePet = false;
  play(0.5f);
  EXPECT_NEAR(stage->petPos->localEulerAngles().y, 120, 0.1f);
}
TEST_F(Showroom, HeroCantBeTurnedDuringEntrance) {
  EXPECT_FALSE(stage->canRotateModel());
  rest();
  stage->rotateModel(true);
  play(0.1f);
  // The unfinished turn of hero 100 must not carry over, so the new hero has to stand at 180 from
  // the first check on.
  stage->SetChoiceRole(101, false);  // while the previous hero is still turning
  // Tries all three ways of turning every 0.1 s during the first second of the entrance.
  for (int i = 0; i < 10; ++i) {
    stage->rotateModel(true);
    stage->rotateModelAuto(true, 6);
    stage->rotateAlways(true);
    play(0.1f);
    EXPECT_FLOAT_EQ(yaw(), 180) << i;
  }
}

// ---- Models --------------------------------------------------------------------------------------
TEST_F(Showroom, OnlyOneHeroIsShownAtATime) {
  // Checks that the place holds one model, that the stage refers to this same model and that it
  // belongs to the role. Prefab numbers start at 1 for role 100, so role 103 needs
  // "PlayerPrefab4(Clone)".
  auto isAlone = [&](int role) {
    return standing(stage->playerPos) == 1 && stage->playerModel == stage->playerPos->child(0) &&
           stage->playerModel->isActive() &&
           stage->playerModel->name == "PlayerPrefab" + std::to_string(role - 99) + "(Clone)";
  };
  stage->SetChoiceRole(100, false);
  play(0.8f);
  stage->SetChoiceRole(103, false);
  play(1);
  EXPECT_TRUE(isAlone(103));
  // The pauses interrupt the change of heroes at different moments, including before any frame has
  // run. The hero chosen last must win, and the one before must not appear late beside him.
  for (float pause : {0.f, 0.1f, 0.3f, 0.5f}) {  // seconds until another hero is selected
    stage->SetChoiceRole(104, false);
    play(pause);
    stage->SetChoiceRole(102, false);
    play(1);
    EXPECT_TRUE(isAlone(102)) << pause;
  }
  // Emptying the place by hand must not confuse the next selection.
  stage->ClearPos();
  stage->SetChoiceRole(105, false);
  play(1);
  EXPECT_TRUE(isAlone(105));

  // Waits for short-lived objects to go before counting. Hero 105 stands here now and is selected
  // again after the loop, so both counts are taken with the same hero on stage.
  play(5);
  size_t before = world.objectCount();
  for (int i = 0; i < 100; ++i) {
    // Runs through heroes 100 to 106 and alternates the second argument. With 0.8 s per hero,
    // changes come quickly enough to show leftovers from entrances that were cut short.
    stage->SetChoiceRole(100 + i % 7, i % 2);
    play(0.8f, 20);
  }
  stage->SetChoiceRole(105, false);
  play(6);
  EXPECT_EQ(world.objectCount(), before);
}
TEST_F(Showroom, OnlySelectedModelIsVisible) {
  stage->SetChoiceRole(100, false);
  play(0.1f);
  // The hero's entrance is still pending, so selecting a weapon has to cancel it. One second later
  // his place must still be empty.
  stage->SetChoiceWeapon(851, 2);  // before the hero enters
  play(1);
  EXPECT_EQ(standing(stage->playerPos), 0);
  EXPECT_TRUE(stage->weaponModel->isActive());
  auto glows = [&] { return stage->wEffectCtr->weaponPars.at(0)->isActive(); };
  EXPECT_TRUE(glows());
  // Weapon 851, chosen with 2, has stopped glowing after 4 seconds in all, whereas 852, chosen
  // with 0, still glows after the same time.
  play(3);
  EXPECT_FALSE(glows());
  stage->SetChoiceWeapon(852, 0);
  play(4);
  EXPECT_TRUE(glows());
  EXPECT_EQ(standing(stage->weaponPos), 1);

  stage->SetChoicePet(33);
  // No frame runs between the selection and these checks, so the weapon must be hidden and the pet
  // placed within the call itself.
  EXPECT_FALSE(stage->weaponModel->isActive());
  EXPECT_EQ(standing(stage->petPos), 1);
  stage->LookRole();
  play(1);
  EXPECT_EQ(standing(stage->petPos), 0);
  EXPECT_TRUE(stage->playerModel->isActive());
  stage->LookDevice();
  EXPECT_FALSE(stage->playerModel->isActive());
}
TEST_F(Showroom, ViewCanChangeDuringCameraMove) {
  auto& way = *stage->CameraAnis.at(0);
  stage->ToggleCameraAni(true, true);
  play(0.2f);
  // This call arrives in the middle of the animated move. The running move has to be stopped, or
  // it would pull the camera away from its start position during the next second.
  stage->ToggleCameraAni(false, false);
  play(1);
  EXPECT_EQ(way.object().localPosition(), way.from);
  stage->ToggleCameraAni(true, false);
  // Without animation the camera must arrive at once, before any frame is played.
  EXPECT_EQ(way.object().localPosition(), way.to);
}

// ---- Hero animations -----------------------------------------------------------------------------
struct Hero : Showroom {
  Ref<UIAnimatorControl> hero;
  void SetUp() override {
    Showroom::SetUp();
    hero = spawn("Players/PlayerModel/PlayerPrefab2")->get<UIAnimatorControl>();
  }
};
TEST_F(Hero, WearsWingsWithoutAnimation) {
  hero->PlayWingSelect(1, false, false);
  EXPECT_EQ(hero->animator->getInt("UIModelType"), 2);
  EXPECT_FALSE(hero->animator->getBool("UI_IsPlaySelect"));
  EXPECT_FALSE(hero->WingPartis.at(0)->isActive());
  hero->PlayWingSelect(1, true, true);
  EXPECT_TRUE(hero->WingPartis.at(0)->isActive());
  EXPECT_TRUE(hero->animator->getBool("UI_IsPlaySelect"));
  // Ending the shader animation must leave the animator enabled even though the animation was
  // hidden just before.
  hero->HideAni();
  hero->ShaderAniOver();
  EXPECT_TRUE(hero->animator->isEnabled());
}
TEST_F(Hero, EffectsAreDelayedAndCanBeCancelled) {
  hero->PlaySelect(1, true, true, true);
  hero->EquipWeapon(true);
  play(1);
  EXPECT_TRUE(hero->rolePars.at(0)->isActive() && hero->weaponPars.at(0)->isActive());
  EXPECT_TRUE(hero->effect) << "the effect of the hero's landing is missing";
  // Starts the same effects again and cancels them before a frame has run. One call has to stop
  // the delayed hero particles as well as those of the weapon, or they would light up within the
  // next second.
  hero->HideWeaponParticle();
  hero->PlaySelect(1, true, true, true);
  hero->EquipWeapon(true);
  hero->HideWeaponParticle();
  play(1);
  EXPECT_FALSE(hero->rolePars.at(0)->isActive() || hero->weaponPars.at(0)->isActive());
}
TEST_F(Hero, MarksAppearOneByOneAndDisappearTogether) {
  // The long delay keeps the marks on screen while they are counted: they come 0.5 s apart, and
  // all of them must be gone shortly after 2 s.
  hero->DeviceSkillCreateDelay = 2;
  hero->biaojicfg.biaojiPrefab = SceneObject::create("Mark");
  hero->biaojicfg.biaojiDelay = 0.5f;
  hero->biaojicfg.PosFix = {{0, 1, 0}};
  for (float rate : {60, 20, 144}) {
    hero->PlayDeviceSkill(302, nullptr);
    // The animator's number is the device id minus 299: 302 gives 3, and 301 gives 2 in the test
    // of the preview box.
    EXPECT_EQ(hero->animator->getInt("RoleId"), 3);
    std::string seen;
    for (int i = 0; i < 5; ++i) {
      // The first wait is shorter, so each count falls 0.1 s before a multiple of 0.5 s. Marks due
      // at 0.5, 1.0 and 1.5 s give 0, 1, 2, 3 and again 3.
      play(i ? 0.5f : 0.4f, rate);  // at 0.4, 0.9, 1.4, 1.9, 2.4 s
      seen += std::to_string(find("Mark(Clone)"));
    }
    EXPECT_EQ(seen, "01233") << rate;
    // It is now 2.65 s, and the marks must disappear together. The next rate uses the same hero,
    // so a leftover mark would also spoil its counts.
    play(0.25f, rate);
    EXPECT_EQ(find("Mark(Clone)"), 0) << rate;
  }
}
TEST_F(Hero, LasersDestroyDummies) {
  hero->DeviceSkillCreateDelay = 0.9f;
  // The laser is itself a spawned object, so its copies carry the suffix twice. That is the name
  // the last check looks for.
  hero->biaojicfg.laserPrefab = spawn("Showroom/Laser");
  hero->biaojicfg.HitStartPos = &hero->object();
  // Showing a pet puts up the dummies that the lasers are to hit.
  box->ShowPet(33);
  hero->PlayDeviceSkill(302, nullptr);
  // Half a second is less than the delay of 0.9 s, so the first dummy must still stand.
  play(0.5f);
  EXPECT_EQ(standing(box->ObstaclePos[0]->child(0)), 1);
  play(2.5f);
  for (auto& place : box->ObstaclePos) EXPECT_EQ(standing(place->child(0)), 0);
  EXPECT_EQ(find("Laser(Clone)(Clone)"), 0);
}
TEST_F(Hero, ReportsEndOfWeaponSkill) {
  int ends = 0;
  auto show = [&](int shots) {
    hero->WeaponSkillCount = shots;
    hero->PlayPlayerWeaponSkillAni([&] { ++ends; });
  };
  hero->WeaponSkillCreateDelay = 0.5f;
  hero->WeaponSkillInterval = 1;
  // Without shots the end is due right after the delay of 0.5 s.
  show(0);
  play(0.6f);
  EXPECT_EQ(ends, 1);
  show(3);
  // Three shots end at 0.5 + 3 * 1 = 3.5 s. The checks at 3.4 and 3.6 s enclose this moment, and
  // the counter also shows that the callback runs once per skill.
  play(3.4f);
  EXPECT_EQ(ends, 1);
  play(0.2f);
  EXPECT_EQ(ends, 2);
}

// ---- The preview box -----------------------------------------------------------------------------
TEST_F(Showroom, SkillsAreRepeated) {
  auto heroes = [&] { return int(box->RolePos->getAllInChildren<UIAnimatorControl>(true).size()); };
  box->ShowDevice(301);
  auto first = box->RolePos->child(0);
  play(9);
  EXPECT_EQ(box->RolePos->child(0), first) << "the model must be kept";
  EXPECT_EQ(box->roleAniCtr->animator->getInt("RoleId"), 2);

  // The box has to remove the device's hero by itself, or two heroes would stand there.
  box->ShowWeapon(851);  // without calling `Reset` in between
  play(1);
  EXPECT_EQ(heroes(), 1);
  first = box->RolePos->child(0);
  play(9);
  // Unlike the device preview, the weapon preview replaces its hero when it repeats, so the
  // reference to the first one is empty by now.
  EXPECT_FALSE(first);
  EXPECT_EQ(heroes(), 1);

  size_t before = 0;
  for (int i = 0; i < 4; ++i) {
    play(8.f);
    // The baseline is taken after the second round, when the loop has settled, and compared after
    // the fourth. The tolerance allows for shots that happen to be in flight.
    if (i == 1) before = world.objectCount();
  }
  EXPECT_NEAR(double(world.objectCount()), double(before), 40) << "shots must not pile up";

  box->Reset();
  play(3);
  EXPECT_EQ(standing(box->RolePos) + standing(box->ObstaclePos[0]), 0);
  EXPECT_FALSE(box->CameraAniCtl->object().isActive());
  EXPECT_EQ(find("Cleaner(Clone)"), 0);
}
TEST_F(Showroom, PreviewsWorkDuringPausedRunAndLeaveNoObjects) {
  play(0.1f);
  // Previews have to run on although the scene is paused. Both baselines are taken afterwards and
  // hold for all four items, so whatever one preview leaves behind fails the test.
  world.setScenePaused(true);
  const size_t roots = world.roots().size(), objects = world.objectCount();
  using Show = void (PreviewBox::*)(int);
  const std::pair<Show, int> shows[] = {{&PreviewBox::ShowDevice, 300},
                                        {&PreviewBox::ShowDevice, 305},
                                        {&PreviewBox::ShowWeapon, 850},
                                        {&PreviewBox::ShowPet, 33}};
  for (auto [show, item] : shows) {
    (*box.*show)(item);
    stage->ShowDeviceUpgrade();
    // Waits at most 5 seconds for the first of the three dummies to fall. The number of roots is
    // checked in each step, since previews must keep their objects below existing ones.
    for (int i = 0; i < 50 && find("Target") == 3; ++i) {
      play(0.1f);
      ASSERT_EQ(world.roots().size(), roots) << item;
    }
    EXPECT_LT(find("Target"), 3) << item << " must destroy a dummy";
    box->Reset();
    play(2.1f);
    EXPECT_EQ(world.objectCount(), objects) << item;
  }
}
TEST_F(Showroom, HidingStageEndsPreview) {
  box->ShowWeapon(851);
  play(1);
  auto root = stage->object().root();
  // Hiding the root must end the repetition for good: showing it again must not resume the
  // preview.
  root->setActive(false);
  play(0.1f);
  root->setActive(true);
  play(0.1f);
  EXPECT_FALSE(box->loopAni || box->CameraAniCtl->object().isActive());
  EXPECT_EQ(standing(box->RolePos), 0);
}
TEST_F(Showroom, ShowsModelsBeforeAndAfterUpgrade) {
  struct Case {
    int pet;
    bool isMax;
    size_t slot;
  };
  for (auto [pet, isMax, slot] : {Case{34, false, 2}, Case{33, false, 1}, Case{35, true, 0}, Case{36, false, 0}}) {
    // The slot is the place, out of three per side, where this pet has to stand. At the highest
    // level there is nothing to upgrade to, so the left side stays empty and only the right one is
    // filled.
    box->CreatePet(pet, isMax, 1);
    play(0.1f);
    for (size_t i = 0; i < 3; ++i) {
      EXPECT_EQ(standing(box->UPetPosL[i]), i == slot && !isMax) << pet;
      EXPECT_EQ(standing(box->UPetPosR[i]), i == slot) << pet;
    }
    // The left pet may be missing, as with 35, so the pointer is tested first. Pet 36 comes last
    // because the checks below need a pet on both sides.
    EXPECT_EQ(box->petCtrL && box->petCtrL->petAnimator->isEnabled(), pet == 36);
  }
  auto wears = [](const Ref<PetAnimsCtrl>& pet) {
    // Looks for the highest form first; B means that neither of the other two is switched on.
    auto& dress = *pet->petUIEffect;
    return dress.EvoObjS->isSelfActive() ? 'S' : dress.EvoObjA->isSelfActive() ? 'A' : 'B';
  };
  std::string seen;
  for (int stage = 1; stage <= 3; ++stage) {
    box->RefreshEvoState(false, stage);
    seen += {wears(box->petCtrL), wears(box->petCtrR), ' '};
  }
  // The left pet wears the current form and the right one the next: B and A, then A and S. Nothing
  // follows S, so the third stage shows it twice.
  EXPECT_EQ(seen, "BA AS SS ");
  box->CreateWeapon(856, true, false);
  play(0.1f);
  // The tens digit counts the left place and the ones digit the right one: 11 means a weapon on
  // both sides, and 1 below means only the right.
  EXPECT_EQ(standing(box->UWeaponPos2L) * 10 + standing(box->UWeaponPos2R), 11);
  EXPECT_EQ(standing(box->UPetPosR[0]), 0);
  box->CreateWeapon(850, false, true);
  play(0.1f);
  EXPECT_EQ(standing(box->UWeaponPosL) * 10 + standing(box->UWeaponPosR), 1);
}

TEST_F(Showroom, HeroHoldsHisWeaponWhileItIsOwned) {
  constexpr int sword = 850;
  stage->SetChoiceRole(100, false);
  play(1);
  auto& hero = *stage->lastPlayerAni;
  for (bool has : {true, false}) {
    // Only the item count changes here; the hero isn't selected again, so he has to follow the
    // inventory by himself. The casts give both branches the same type.
    has ? void(ItemManager::instance->AddItem(sword, 1)) : void(ItemManager::instance->UseItem(sword, 1));
    play(1);
    EXPECT_EQ(hero.weaponObjs.at(0)->isActive(), has);
    EXPECT_EQ(hero.weaponPars.at(0)->isActive(), has);
    EXPECT_FALSE(hero.rolePars.at(0)->isActive()) << "these particles are only for heroes who enter without a weapon";
  }
}

// ---- The panel -----------------------------------------------------------------------------------
struct Preview : Showroom {
  void SetUp() override {
    Showroom::SetUp();
    make<Canvas>("Screens")->object().add<UIManager>();
  }
  // Returns the panel that is open after half a second. The reference must not be used once that
  // panel has closed.
  PreviewPanel& show(int item, PreviewType type, OpenUIFrom from = OpenUIFrom::GameLevels) {
    PreviewPanel::Show(item, type, 100, from, nullptr);
    play(0.5f);
    return *PreviewPanel::instance;
  }
};
TEST_F(Preview, SellsItemFirstThenUpgrades) {
  auto& device = show(301, PreviewType::预览耀晶杖, OpenUIFrom::UISelectRole);
  EXPECT_TRUE(device.PreWindow->isActive() && box->loopAni);
  EXPECT_EQ(device.BtnText->text, "立即购买");
  ItemManager::instance->AddItem(301, 1);
  // No frame is played after the purchase, so the button has to change within the call. The texts
  // mean "buy now", then "upgrade to the maximum at once" and finally "highest level reached".
  EXPECT_EQ(device.BtnText->text, "一键满级");
  ItemManager::instance->UpgradeItemTo(301, 5);
  EXPECT_EQ(device.BtnText->text, "已满级");
  EXPECT_FALSE(device.BuyPrice->object().isActive());
  ItemManager::instance->UseItem(301, 1);  // the server takes the item back
  EXPECT_EQ(device.BtnText->text, "立即购买");
  EXPECT_TRUE(device.BuyPrice->object().isActive());
  device.OnClose();
  // A second click can arrive before the panel is gone and must do no harm.
  device.OnClose();
  play(0.5f);
  EXPECT_FALSE(PreviewPanel::instance);
  EXPECT_FALSE(box->loopAni);

  auto& pet = show(33, PreviewType::预览宠物);
  EXPECT_EQ(pet.SkillName->text, "宠物");
  ItemManager::instance->AddItem(33, 1);
  EXPECT_EQ(pet.BtnText->text, "一键进化");
  ItemManager::instance->UpgradeItemTo(33, 11);
  play(0.1f);
  EXPECT_EQ(pet.BtnText->text, "已满阶") << "the pet screen still sells four levels";
  PreviewPanel::Hide();
  play(0.1f);

  show(852, PreviewType::预览武器);
  ItemManager::instance->AddItem(852, 1);
  play(0.5f);
  EXPECT_FALSE(PreviewPanel::instance)
      << "must close after the purchase, because weapons are upgraded on their own screen";
}
TEST_F(Preview, ReturnsPreviewBoxToPetScreen) {
  PetChooseUI::Show(33, OpenUIFrom::UISelectRole, 0);
  // Opening a skill from the pet screen lends the box to the preview panel, which switches the
  // left camera off. Closing the panel has to hand it back with the selected skill unchanged.
  PetChooseUI::instance->OnClickSkill(1);
  play(0.5f);
  EXPECT_FALSE(box->UIShowCameraL->isActive());
  PreviewPanel::instance->OnClose();
  play(0.5f);
  EXPECT_TRUE(box->UIShowCameraL->isActive()) << "the box must show the pet before and after its evolution again";
  EXPECT_EQ(PetChooseUI::instance->selectSkillIndex, 1);
}
TEST_F(Preview, DraggingPlatformRotatesHeroAndKeepsPage) {
  make<WingsManager>();
  UIManager::instance->object().add<UIInputManager>();
  WingsPanel::Show(100, 0);
  rest();
  auto canvas = UIManager::instance->get<Canvas>();
  auto platform = WingsPanel::instance->object().find("Platform")->position();
  // Moves a finger from 30 to -30 in steps of 6, one frame each. The pause before lifting it
  // decides whether it still counts as moving.
  auto drag = [&](float height, float pause) {  // 60 units to the left
    for (int i = 0; i <= 10; ++i) {
      Input::touch(1, i ? TouchPhase::Moved : TouchPhase::Began,
                   canvas->toScreen(platform + Vec3{30.f - 6 * i, height, 0}));
      play(0.02f);
    }
    play(pause);
    Input::touch(1, TouchPhase::Ended, canvas->toScreen(platform + Vec3{-30, height, 0}));
    play(1);
  };
  int page = WingsPanel::instance->wingsId;
  drag(0, 0.5f);
  // The finger rested for half a second, so the hero follows the drag but must not turn on
  // afterwards.
  float slow = yaw() - 180;
  EXPECT_GT(slow, 30);
  EXPECT_LE(slow, 60);
  drag(0, 0);
  // The angle has grown over two drags. A second drag without momentum would give about twice the
  // first result, so the extra 10 degrees can only come from turning on.
  EXPECT_GT(yaw() - 180, 2 * slow + 10) << "must keep rotating for a moment if the finger is still moving at the end";
  EXPECT_EQ(WingsPanel::instance->wingsId, page);
  drag(300, 0);
  EXPECT_NE(WingsPanel::instance->wingsId, page) << "swipes above the platform must still turn the page";
}
TEST_F(Preview, WorksWithoutShowroom) {
  // Removes the stage together with its box, so neither may be used from here on. The panel must
  // open and close without them.
  destroyNow(stage->object().root());
  auto& panel = show(851, PreviewType::预览武器);
  panel.OnClose();
  play(0.5f);
  EXPECT_FALSE(PreviewPanel::instance);
}

// ---- The older start scene -----------------------------------------------------------------------
TEST_F(Progression, OldStartSceneSwitchesHeroes) {
  Scenes::load("Start");
  world.frame(0.1);
  auto start = world.findFirst<StartSceneCtrl>();
  // Names the visible rows; "12" would mean that both are shown at once.
  auto rows = [&] {
    return std::string(start->PlayerArray1[0]->isSelfActive() ? "1" : "") +
           (start->PlayerArray2[0]->isSelfActive() ? "2" : "");
  };
  start->PlayPlayerChoice(4, true);
  EXPECT_EQ(rows(), "1") << "nothing must change while the camera stands still";
  start->isCameraMove = true;
  std::string seen;
  for (int role : {4, 0, 1}) start->PlayPlayerChoice(role, true), seen += rows();
  // Of the roles tried, only 4 belongs to the second row, in both directions: 4, 0, 1 give "211",
  // and 0, 4, 3, 2 give "1211".
  for (int role : {0, 4, 3, 2}) start->PlayPlayerChoice(role, false), seen += rows();
  EXPECT_EQ(seen, "2111211");

  start->SetMovePre();
  start->CreateRoles(104);
  // The new hero takes over only after a delay, so the index is still the old one directly after
  // the call.
  EXPECT_EQ(start->anima1->roleIndex, 0);
  Showroom::play(0.5f);
  EXPECT_EQ(start->anima1->roleIndex, 4);
  start->CreateRoles(103);  // before hero 104 has replaced the previous one
  Showroom::play(2);
  EXPECT_EQ(start->Boat->find("pos1")->childCount(), 1);
}

}  // namespace game
