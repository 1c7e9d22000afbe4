// Tests the panels for pet downloads, fragments, gift codes and promoted games.
#include "engine/core/Program.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/levels/ModelLevelMessage.h"
#include "game/progression/pets/PetDownload.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/menu/DownloadPetPanel.h"
#include "game/screens/menu/FragGifPanel.h"
#include "game/screens/menu/KVAdButton.h"
#include "game/screens/menu/ServicePanels.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/NoticeUI.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

struct MenuPanels : Draws {
  static bool isShown(const std::string& name) {
    auto panel = UIManager::instance->GetPanel(name);
    return panel && panel->isActive();
  }
};

TEST_F(MenuPanels, ReportWhetherPetWasDownloaded) {
  auto models = make<PetModelManager>();
  int loaded = 0;
  // The download has to be in place before Show, because the panel follows the one held by the
  // model manager. It is returned so that the test can finish it by hand.
  auto show = [&](std::shared_ptr<PetDownload> download) {
    models->m_PetAssetFromWWW = download;
    DownloadPetPanel::Show(34, 500, [&] { ++loaded; });
    play(0.1);
    EXPECT_TRUE(isShown("DownloadPetPanel"));
    return download;
  };
  const std::vector<std::string> none;
  // there is no server at this address
  auto download = show(std::make_shared<PetDownload>("http://127.0.0.1:9/", "pet4", 1, none));
  // Frames advance only the simulated time, while the failing connection needs real time, hence
  // the sleep. The loop gives up after 500 rounds of 10 ms, about 5 s.
  for (int i = 0; i < 500 && !download->isReady(); ++i) play(0.02), usleep(10'000);
  // Opening a failed download closes the panel without running the callback, so the caller never
  // takes the pet for loaded.
  download->open();
  play(0.1);
  EXPECT_FALSE(isShown("DownloadPetPanel"));
  EXPECT_EQ(loaded, 0);

  download = show(std::make_shared<PetDownload>());
  // Closing asks for confirmation first. Refusal comes first in the loop, because it keeps the
  // panel open for the second round, whereas confirmation closes it.
  for (bool isConfirmed : {false, true}) {
    DownloadPetPanel::instance->OnClose();
    isConfirmed ? NoticeUI::instance->OnConfirm() : NoticeUI::instance->OnClose();
    play(0.5);
    EXPECT_EQ(isShown("DownloadPetPanel"), !isConfirmed);
  }
  download = show(std::make_shared<PetDownload>());
  EXPECT_EQ(DownloadPetPanel::instance->ProcessLbl->text, "100%");
  download->open();
  play(0.1);
  EXPECT_FALSE(isShown("DownloadPetPanel"));
  // Just one call in total: neither the failure nor the confirmed cancellation above has run the
  // callback.
  EXPECT_EQ(loaded, 1);
  // Show can also open nothing, as for pet 31, so callers can't rely on a visible panel
  // afterwards.
  DownloadPetPanel::Show(31, 500, nullptr);
  EXPECT_FALSE(isShown("DownloadPetPanel"));
}

TEST_F(MenuPanels, GiveFragmentsOfLevelOnce) {
  struct Run : TestUIInterface {
    int wins = 0;
    void DoLevelComplete() override { ++wins; }
  };
  auto run = std::make_shared<Run>();
  make<KVUIInterface>()->SetUIInterface(run);
  auto levels = make<ModelLevelManager>();
  levels->Initialize();
  levels->curLevelID = 3;
  auto gifts = levels->getModelLevelMessage(3)->GetFragArray();
  ASSERT_FALSE(gifts.empty());
  // Opens the panel anew for each button and returns how many pieces of the first gift the player
  // then owns. The count of children shows that icons from an earlier opening don't remain.
  auto press = [&](void (FragGifPanel::*button)()) {
    UIManager::instance->ShowPanel("FragGifPanel");
    auto panel = UIManager::instance->GetPanel("FragGifPanel")->get<FragGifPanel>();
    play(0.1);
    EXPECT_EQ(panel->rewardPos->childCount(), int(gifts.size()));
    ((*panel).*button)();
    EXPECT_FALSE(isShown("FragGifPanel"));
    return count(gifts[0]->itemId);
  };
  // Closing forgoes the gift without marking it as given, so the confirmation after it still pays.
  // The second confirmation on the same level adds nothing.
  EXPECT_EQ(press(&FragGifPanel::OnClose), 0);
  EXPECT_EQ(press(&FragGifPanel::OnConfirm), gifts[0]->Count());
  EXPECT_EQ(press(&FragGifPanel::OnConfirm), gifts[0]->Count());
  levels->curLevelID = 4;  // has the same gift
  // Quitting the program grants the gift as well. The record is kept per level, so level 4 pays
  // again and the total doubles.
  EXPECT_EQ(press(&FragGifPanel::onProgramQuit), 2 * gifts[0]->Count());
  // All four presses complete the level, even those that gave no gift.
  EXPECT_EQ(run->wins, 4);
}

TEST_F(MenuPanels, DontLogGiftCodes) {
  UIManager::instance->ShowPanel("InputCodePanel");
  auto panel = UIManager::instance->GetPanel("InputCodePanel")->get<InputCodePanel>();
  panel->OnSure();
  EXPECT_TRUE(isShown("InputCodePanel")) << "must stay open, because nothing was entered";
  panel->inputText->text = "GIFT-4711";
  panel->OnSure();
  EXPECT_FALSE(isShown("InputCodePanel"));
  EXPECT_FALSE(hasLogged("GIFT-4711"));
  UIManager::instance->ShowPanel("InputCodePanel");
  // The same panel object is shown again, so it has to clear its input itself.
  EXPECT_EQ(panel->inputText->text, "");
}

TEST_F(MenuPanels, PromoteGameAfterPictureIsLoaded) {
  // Both flags are static and are put back at the end, because later tests would inherit them.
  DataController::IsIos = true;
  Program::isPlaying = false;  // simulates the editor, where the button advertises a sample game
  give(ItemID::GameLevel, 1);
  auto button = spawn("UI/Parts/Menu/AdIcon")->get<KVAdButton>();
  EXPECT_FALSE(button->btnObj->isActive());
  // A null picture stands for a failed load, and the button must stay hidden instead of showing an
  // empty frame.
  button->TextureComplete("", nullptr);
  EXPECT_FALSE(button->btnObj->isActive());
  auto picture = Texture::create(1, 1, {{}});
  button->TextureComplete("", picture);
  EXPECT_TRUE(button->btnObj->isActive());
  EXPECT_EQ(button->txt->text, "测试的应用");
  int place = 0;
  // Records the place reported by a click. The icon and the detail panel share this data object,
  // so the one handler serves both and only the place tells them apart.
  button->data->clickEvt = [&](int at) { place = at; };
  button->btnObj->get<Button>()->click();
  EXPECT_EQ(place, int(KVAdPos::选人界面));

  // Cleared so that the value from the first click can't satisfy the last check.
  place = 0;
  KVAdDetilUI::Show(KVAdPos::战斗准备界面, button->data);
  KVAdDetilUI::instance->TextureComplete("", picture);
  EXPECT_EQ(KVAdDetilUI::instance->textDescribe->text, "测试的应用");
  KVAdDetilUI::instance->OnClickAdButton();
  EXPECT_EQ(place, int(KVAdPos::战斗准备界面));
  Program::isPlaying = true;
  DataController::IsIos = false;
}

}  // namespace game
