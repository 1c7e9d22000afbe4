#include "engine/core/Program.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/draws/LotteryUI.h"
#include "game/screens/gear/ArmorScreens.h"
#include "game/screens/gear/CharacterWidgets.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/gear/PetInfImpl.h"
#include "game/screens/gear/StarFlight.h"
#include "game/screens/gear/WingsPanel.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/scripted/ScriptedPayment.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/UIInputManager.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Gear : Progression {
  void SetUp() override {
    Progression::SetUp();
    restart();
  }
  static void restart() {
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    make<PaymentManager>();
    make<EquipManagerV2>();
    make<UIArmorManager>();
    make<UISkillManager>();
    make<DeviceManager>();
    make<WingsManager>();
    make<PetModelManager>()->isLoadLocal = true;
    make<PetManager>()->Initialize(std::make_shared<PetInfImpl>());
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
    root->object().add<KVUIInterface>();
    play(0.1);
  }
  static void play(double seconds, double rate = 60) {
    for (int i = 0, n = int(seconds * rate + 0.5); i < n; ++i) world.frame(1 / rate);
  }
  static void rich() {
    give(ItemID::Coin, 1'000'000);
    give(ItemID::Diamond, 100'000);
  }
  static void own(int item, int level = 1) {
    give(ItemID(item), 1);
    ItemManager::instance->UpgradeItemTo(item, level);
  }
  static int level(int item) { return ItemManager::instance->GetItem(item)->Level(); }
  static bool owns(int item) { return count(ItemID(item)) > 0; }
  static int full(const Ref<Hearts>& hearts) {
    int n = 0;
    for (auto& pip : hearts->object().children()) n += pip->get<Image>()->sprite == hearts->ForeImgName;
    return n;
  }
  static void tapQuickly(const CallBack_Void& press) {
    for (int i = 0; i < 40; ++i) {
      tapScreen();
      press();
      play(0.25);
    }
  }
  static void swipe(bool isRight) { GameEventDispatcher::dispatcherEvent(nullptr, UISliderEvent(isRight)); }
  static bool isShown(const std::string& panel) {
    auto object = UIManager::instance->GetPanel(panel);
    return object && object->isActive();
  }
};

// ---- Weapons -------------------------------------------------------------------------------------
TEST_F(Gear, WeaponCanBeBoughtUpgradedAndEvolved) {
  rich();
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& screen = *DemoWeaponUI::instance;
  EXPECT_TRUE(screen.buyBtn->object().isActive());
  screen.OnBuyClick();
  EXPECT_TRUE(owns(850));
  EXPECT_FALSE(screen.buyBtn->object().isSelfActive());
  for (int to = 2; to <= 5; ++to) {
    while (level(850) < to) {
      EXPECT_EQ(full(screen.upgradeHearts), to - 1);
      screen.OnUpgradeClick();
      play(1);  // until the star animation has ended
    }
    EXPECT_EQ(full(screen.upgradeHearts), to);
  }
  EXPECT_TRUE(screen.evolveBtn->object().isSelfActive());
  EXPECT_FALSE(screen.upgradeBtn->object().isSelfActive());
  EXPECT_EQ(screen.curQuality->sprite, "jl_B");
  screen.OnEvoEquip();
  EXPECT_EQ(screen.curQuality->sprite, "jl_A");
  EXPECT_EQ(screen.nextQuality->sprite, "jl_S");
  EXPECT_EQ(full(screen.upgradeHearts), 1);

  restart();
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  EXPECT_EQ(level(850), 6);
  EXPECT_EQ(DemoWeaponUI::instance->curQuality->sprite, "jl_A");
}
TEST_F(Gear, NothingCanBeUpgradedWhileStarFlies) {
  rich();
  own(850, 2);
  own(851, 2);
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& screen = *DemoWeaponUI::instance;
  auto coins = [] { return count(ItemID::Coin); };
  screen.OnUpgradeClick();
  EXPECT_TRUE(screen.upgradeFlight->Star->isActive());
  int left = coins();
  screen.OnUpgradeClick();
  screen.OneKeyUpgrade("");
  screen.OneKeyImbue("");
  EXPECT_EQ(coins(), left);
  swipe(true);
  EXPECT_EQ(screen.weaponId, 851);
  EXPECT_FALSE(screen.upgradeFlight->Star->isActive()) << "the star belonged to the other weapon";
  screen.OnUpgradeClick();
  EXPECT_LT(coins(), left);

  UIManager::instance->HidePanel(PanelNames::DemoWeaponPanel());  // during the star animation
  play(0.1);
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  left = coins();
  screen.OnUpgradeClick();
  EXPECT_LT(coins(), left);
}
TEST_F(Gear, StarsFlyToPositionOfLevel) {
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& flight = *DemoWeaponUI::instance->upgradeFlight;
  EXPECT_FALSE(flight.Play(6)) << "the first level of a stage has no star";
  for (int place = 0; place < 4; ++place) {
    ASSERT_TRUE(flight.Play(7 + place));
    EXPECT_NEAR(flight.EndEffect->localPosition().x, -50 + 50 * place, 0.1);
    flight.Stop();
  }
}
TEST_F(Gear, ImbuingHasItsOwnView) {
  rich();
  own(850);
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& screen = *DemoWeaponUI::instance;
  screen.OnOpenImbueUI();
  screen.OnImbueClick();
  play(1);
  EXPECT_EQ(full(screen.imbueHearts), 2);
  screen.OneKeyImbue("");
  EXPECT_EQ(full(screen.imbueHearts), 5) << "must be full immediately, without a flying star";
  EXPECT_EQ(screen.imbueBtn->caption, "已满级");
  screen.OnClose();
  EXPECT_TRUE(isShown(PanelNames::DemoWeaponPanel())) << "must return to the upgrade view";
  screen.OnClose();
  EXPECT_FALSE(isShown(PanelNames::DemoWeaponPanel()));
}
TEST_F(Gear, PagesWrapAroundAndOtherIdsShowGift) {
  int last = 849 + EquipManagerV2::instance->GetEquipCount();
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& screen = *DemoWeaponUI::instance;
  swipe(false);
  EXPECT_EQ(screen.weaponId, last);
  EXPECT_EQ(screen.Nodes.back()->sprite, "xuanren_yuanquan3");
  swipe(true);
  EXPECT_EQ(screen.weaponId, 850);
  EXPECT_FALSE(screen.giftPart->isActive());
  UIManager::instance->ShowPanel(PanelNames::BuyItemPanel, 500);
  swipe(true);
  EXPECT_EQ(screen.weaponId, 850) << "must not react while another panel is open on top";
  UIManager::instance->HidePanel(PanelNames::BuyItemPanel);
  UIManager::dialog = SceneObject::create("Question");
  swipe(true);
  EXPECT_EQ(screen.weaponId, 850) << "must not react behind a dialog either";
  destroyNow(UIManager::dialog);

  own(852);
  for (int beside : {849, last + 1}) {
    DemoWeaponUI::Show(beside, OpenUIFrom::UIFight, 0);
    EXPECT_TRUE(screen.giftPart->isActive());
    EXPECT_FALSE(screen.buyBtn->object().isActive());
  }
  screen.OnBuyGift();
  for (int weapon = 850; weapon <= last; ++weapon) EXPECT_EQ(count(ItemID(weapon)), 1) << weapon;
  EXPECT_EQ(screen.weaponId, 850);
  EXPECT_FALSE(screen.giftPart->isActive());
}
TEST_F(Gear, CloseCallbackIsCalledOnce) {
  int told = 0;
  auto tell = [&] { ++told; };
  DemoWeaponUI::Show(850, OpenUIFrom::GameRun, 100, tell);
  DemoWeaponUI::instance->OnClose();
  DemoWeaponUI::instance->OnClose();  // a second tap in the same frame
  EXPECT_EQ(told, 1);
  DemoDevicePanel::Show(300, OpenUIFrom::GameRun, 100, tell);
  DemoDevicePanel::instance->OnClose();
  PetChooseUI::Show(31, OpenUIFrom::GameRun, 100, tell);
  PetChooseUI::instance->OnClose();
  EXPECT_EQ(told, 3);
}

// Simulates a phone, where payments take some time.
struct GearOnPhone : Gear {
  void SetUp() override {
    Gear::SetUp();
    ScriptedPeer::start();
    Program::platform = Platform::Android;
    ServerLibControl::reset();
    restart();
  }
};
TEST_F(GearOnPhone, PurchaseArrivesAfterScreenWasClosed) {
  DemoWeaponUI::Show(849, OpenUIFrom::GameRun, 0);
  auto& screen = *DemoWeaponUI::instance;
  ScriptedPayment::answers.text = "2";  // the payment fails
  screen.OnBuyGift();
  play(5);
  EXPECT_FALSE(owns(850));
  EXPECT_TRUE(screen.giftPart->isActive());

  ScriptedPayment::answers = {};
  screen.OnBuyGift();
  screen.OnClose();
  UIManager::instance->HidePanel(PanelNames::DemoWeaponPanel(), true);
  EXPECT_FALSE(owns(850));
  play(5);
  EXPECT_TRUE(owns(850));
  EXPECT_TRUE(owns(856));
  EXPECT_FALSE(isShown(PanelNames::DemoWeaponPanel())) << "the screen must not reopen";
}

// ---- Devices and wings ---------------------------------------------------------------------------
TEST_F(Gear, DevicesCanBeUpgradedByLevelOrAtOnce) {
  rich();
  DemoDevicePanel::Show(300, OpenUIFrom::UISelectRole, 0);
  auto& screen = *DemoDevicePanel::instance;
  auto row = DeviceManager::instance->GetDeviceConfig(300);
  auto waits = [&](int l) { return std::to_string(row->GetLevelCd(l)) + "秒"; };
  screen.OneKeyMax();
  EXPECT_FALSE(owns(300)) << "the device has to be bought first";
  screen.OnBottonBtnClick();
  EXPECT_TRUE(owns(300));
  screen.OnUpgradeClick();
  EXPECT_EQ(level(300), 2);
  EXPECT_EQ(screen.curValue->text, waits(2));
  EXPECT_EQ(screen.nextValue->text, waits(3));
  screen.OnBottonBtnClick();
  EXPECT_EQ(level(300), 5);
  EXPECT_TRUE(screen.topPart->isActive());
  EXPECT_EQ(screen.topValue->text, waits(5));
  int diamonds = count(ItemID::Diamond);
  screen.OnBottonBtnClick();
  screen.OnUpgradeClick();
  EXPECT_EQ(level(300), 5);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
}
TEST_F(Gear, WingsScreenWaitsForHero) {
  WingsPanel::Show(100, 0);
  auto& screen = *WingsPanel::instance;
  screen.OnNextClick();
  screen.OnClose();
  EXPECT_EQ(screen.roleId, 100);
  EXPECT_TRUE(isShown(PanelNames::WingsPanel()));
  play(1);
  screen.OnPreClick();
  EXPECT_EQ(screen.roleId, 106);
  EXPECT_EQ(screen.wingsId, 506);
  UIManager::instance->HidePanel(PanelNames::WingsPanel());  // while the screen is still waiting for the hero's model
  WingsPanel::Show(101, 0);
  play(1);
  screen.OnClose();
  EXPECT_FALSE(isShown(PanelNames::WingsPanel()));
}

// ---- Pets ----------------------------------------------------------------------------------------
TEST_F(Gear, PetLevelsUpgradeSkillsInTurn) {
  own(31);
  auto pet = PetManager::SharedPetManager()->GetPetAttribute(31);
  struct Case {
    int level, stage;
    std::array<int, 4> skills;
  };
  for (auto& c : {Case{1, 1, {1, 1, 1, 1}}, Case{6, 2, {2, 2, 2, 2}}, Case{8, 2, {3, 3, 2, 2}},
                  Case{10, 2, {3, 3, 3, 3}}, Case{11, 3, {3, 3, 3, 3}}}) {
    ItemManager::instance->UpgradeItemTo(31, c.level);
    pet->m_EvoLevel = c.stage;
    PetChooseUI::Show(31, OpenUIFrom::UISelectRole, 0);
    for (int skill = 0; skill < 4; ++skill) {
      PetChooseUI::instance->setCurSkillIndex(skill);
      PetChooseUI::instance->RefreshSkillItem();
      EXPECT_EQ(PetChooseUI::instance->skillLevelText->text, "等级" + std::to_string(c.skills[skill])) << c.level;
    }
  }
}
TEST_F(Gear, LastStageIsMarkedAndShowsNoNextStage) {
  own(31);
  own(850);
  for (auto [level, stage] : {std::pair(10, 2), std::pair(11, 3)}) {
    SCOPED_TRACE(level);
    auto expectMarks = [isLast = stage == 3](auto& screen) {
      EXPECT_EQ(screen->topIcon->isActive(), isLast);
      EXPECT_EQ(screen->evolveHint->isActive(), !isLast);
      screen->OnClose();
    };
    for (int thing : {31, 850}) ItemManager::instance->UpgradeItemTo(thing, level);
    PetManager::SharedPetManager()->GetPetAttribute(31)->m_EvoLevel = stage;
    EquipManagerV2::instance->GetEquipAttribute(850)->m_EvoLevel = stage;
    PetChooseUI::Show(31, OpenUIFrom::GameLevels, 0);
    expectMarks(PetChooseUI::instance);
    DemoWeaponUI::Show(850, OpenUIFrom::GameLevels, 0);
    expectMarks(DemoWeaponUI::instance);
  }
}
TEST_F(Gear, BoughtPetIsSelectedAndStaysSelected) {
  rich();
  auto& pets = *PetManager::SharedPetManager();
  PetChooseUI::Show(32, OpenUIFrom::UISelectRole, 0);
  auto& screen = *PetChooseUI::instance;
  screen.OnBuyPetClick("");
  EXPECT_EQ(pets.GetSelectedPetId(), 32);
  EXPECT_EQ(GameDataManager::getCurrentPetId(), 32);
  give(ItemID(32), 1);  // the player receives the pet again as a gift
  EXPECT_EQ(pets.GetSelectedPetId(), 32);
  UIManager::instance->HidePanel(PanelNames::PetChoosePanel());
  give(ItemID(32), 1);
  EXPECT_EQ(pets.GetSelectedPetId(), 32);
  PetChooseUI::Show(32, OpenUIFrom::UISelectRole, 0);
  own(33);
  PetChooseUI::Show(33, OpenUIFrom::UISelectRole, 0);
  screen.OnBoatClick();
  EXPECT_EQ(pets.GetSelectedPetId(), 33) << "must replace the other pet";
  screen.OnBoatClick();
  EXPECT_EQ(pets.GetSelectedPetId(), -1);
  EXPECT_EQ(GameDataManager::getCurrentPetId(), -1);
}
TEST_F(Gear, PetCanBeUpgradedAndEvolved) {
  rich();
  own(31, 4);
  PetChooseUI::Show(31, OpenUIFrom::UISelectRole, 0);
  auto& screen = *PetChooseUI::instance;
  while (level(31) < 5) {
    screen.OnUpgradeClick();
    play(1);
  }
  EXPECT_EQ(screen.selectSkillIndex, 3) << "must be the skill that level 5 has upgraded";
  EXPECT_TRUE(screen.evolveBtn->object().isSelfActive());
  screen.OnEvoPet();
  play(0.5);
  EXPECT_EQ(screen.curQuality->sprite, "jl_A");
  EXPECT_EQ(full(screen.hearts), 1);
  screen.OneKeyUpgrade("");
  play(0.5);
  EXPECT_EQ(level(31), 11);
  EXPECT_FALSE(screen.oneKeyEvoBtn->object().isSelfActive());
}

// ---- Armour --------------------------------------------------------------------------------------
TEST_F(Gear, ArmourIsUpgradedToEndOfStageAndEvolves) {
  rich();
  own(1100);
  ArmorUpgradePanel::Show(1100);
  auto& screen = *ArmorUpgradePanel::instance;
  auto& armour = *UIArmorManager::instance;
  for (int press = 0; press < 40 && screen.upgradeBtn->caption != "进化"; ++press) screen.BuyUpgradeCount();
  EXPECT_EQ(armour.GetArmorLevel(1100), 5);
  EXPECT_EQ(screen.upgradePrice->numString, "1000");
  screen.BuyUpgradeCount();
  EXPECT_EQ(level(1100), 2);
  EXPECT_EQ(screen.upgradeBtn->caption, "升级");
  for (int press = 0; press < 200 && screen.upgradeBtn->caption != "已满级"; ++press) screen.BuyUpgradeCount();
  EXPECT_EQ(armour.GetArmorLevel(1100), 15);
  EXPECT_TRUE(screen.topObj->isActive());
  int coins = count(ItemID::Coin);
  screen.BuyUpgradeCount();
  EXPECT_EQ(count(ItemID::Coin), coins);
}

// ---- All screens ---------------------------------------------------------------------------------
TEST_F(Gear, HeroScreenKeepsPrizeSecretUntilWheelStops) {
  RolesPanel::Show(100, true);
  auto& shown = RolesPanel::instance->diamondText->text;
  std::string before = shown;
  give(ItemID(LotteryUI::ticket), 1);
  LotteryUI::Show();
  LotteryUI::instance->OnClickStartBtn();
  LotteryUI::instance->IOSGetAward(11);  // 1000 diamonds, in addition to the random prize
  EXPECT_EQ(shown, before);
  UIManager::instance->HidePanel("LotteryUI_IOS");
  EXPECT_EQ(shown, std::to_string(count(ItemID::Diamond)));
  EXPECT_NE(shown, before);
}
TEST_F(Gear, ItemTakenByServerIsForSaleAgain) {
  auto& ui = *UIManager::instance;
  ui.AlertTip = loadTemplate("UI/AlertTip");
  ui.AlertTipPanel = SceneObject::create("Tips");
  struct Case {
    int item;
    void (*show)();
    Ref<Button> (*buyButton)();
  };
  const Case cases[] = {
      {31, [] { PetChooseUI::Show(31, OpenUIFrom::UISelectRole, 0); }, [] { return PetChooseUI::instance->buyBtn; }},
      {850, [] { DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0); },
       [] { return DemoWeaponUI::instance->buyBtn; }},
      {300, [] { DemoDevicePanel::Show(300, OpenUIFrom::UISelectRole, 0); },
       [] { return DemoDevicePanel::instance->buyBtn; }},
      {500, [] { WingsPanel::Show(100, 0); }, [] { return WingsPanel::instance->buyBtn; }},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.item);
    own(c.item);
    c.show();
    play(1);
    EXPECT_FALSE(c.buyButton()->object().isSelfActive());
    int tips = ui.AlertTipPanel->childCount();
    ItemManager::instance->UseItem(c.item, 1);
    EXPECT_TRUE(c.buyButton()->object().isSelfActive());
    EXPECT_EQ(ui.AlertTipPanel->childCount(), tips) << "the player must not be congratulated on the loss";
  }
}

// A swipe that starts and ends on the same button turns the page. The button would already buy the next page's item.
TEST_F(Gear, SwipeAcrossButtonBuysNothing) {
  UIManager::instance->object().add<UIInputManager>();
  rich();
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& weapon = *DemoWeaponUI::instance;
  play(1);
  auto canvas = UIManager::instance->get<Canvas>();
  Vec2 middle = canvas->toScreen(weapon.object().find("Bottom/Buy")->position());
  auto touch = [&](int finger, TouchPhase phase, float x) {
    Input::touch(finger, phase, middle + Vec2{x, 0});
    play(0.02);
  };
  touch(1, TouchPhase::Began, 30);
  touch(1, TouchPhase::Moved, -30);
  touch(1, TouchPhase::Ended, -30);
  play(0.5);
  EXPECT_EQ(weapon.weaponId, 851);
  EXPECT_FALSE(owns(850) || owns(851));

  // Two taps in quick succession aren't a swipe, even if there is no frame between them.
  touch(1, TouchPhase::Began, 60);
  Input::touch(1, TouchPhase::Ended, middle + Vec2{60, 0});
  touch(2, TouchPhase::Began, 0);
  touch(2, TouchPhase::Stationary, 0);
  EXPECT_EQ(weapon.weaponId, 851);
  touch(2, TouchPhase::Cancelled, 0);
}

// If a button replaces another one while the player is tapping quickly, the taps are meant for the first button.
TEST_F(Gear, QuickTapsDontPressReplacementButton) {
  own(850);
  give(ItemID::Coin, 70);
  DemoWeaponUI::Show(850, OpenUIFrom::UISelectRole, 0);
  auto& weapon = *DemoWeaponUI::instance;
  auto upgrade = [&] { weapon.evolveBtn->object().isSelfActive() ? weapon.OnEvoEquip() : weapon.OnUpgradeClick(); };
  play(0.6);
  tapScreen();
  upgrade();
  tapQuickly([] {});  // beside the button
  tapQuickly(upgrade);
  EXPECT_EQ(count(ItemID::Coin), 10) << "quick taps must not start a payment when the coins run out";

  rich();
  upgrade();
  weapon.OnOpenImbueUI();
  int coins = count(ItemID::Coin);
  tapQuickly([&] { weapon.OnImbueClick(); });
  EXPECT_EQ(count(ItemID::Coin), coins);
  play(0.6);
  weapon.OnImbueClick();
  EXPECT_LT(count(ItemID::Coin), coins);
  weapon.OnClose();
  play(0.6);
  tapQuickly(upgrade);
  EXPECT_EQ(level(850), 5);
  play(0.6);
  weapon.OnEvoEquip();
  EXPECT_EQ(level(850), 6);

  own(31);
  PetChooseUI::Show(31, OpenUIFrom::UISelectRole, 0);
  auto& pet = *PetChooseUI::instance;
  play(0.6);
  tapQuickly([&] { pet.evolveBtn->object().isSelfActive() ? pet.OnEvoPet() : pet.OnUpgradeClick(); });
  EXPECT_EQ(level(31), 5);

  DemoDevicePanel::Show(302, OpenUIFrom::UISelectRole, 0);
  auto& device = *DemoDevicePanel::instance;
  auto buyOrUpgrade = [&] { device.buyBtn->object().isSelfActive() ? device.OnBuyClick() : device.OneKeyMax(); };
  tapQuickly(buyOrUpgrade);
  EXPECT_FALSE(owns(302)) << "the taps were meant for the previous screen";
  play(0.6);
  tapQuickly(buyOrUpgrade);
  EXPECT_TRUE(owns(302));
  EXPECT_EQ(level(302), 1);
  play(0.6);
  device.OneKeyMax();
  EXPECT_EQ(level(302), 5);
}

}  // namespace game
