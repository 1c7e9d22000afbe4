// The map of the campaign: three pages of levels, the challenges between them, and the bosses who walk over it.
//
//   GameLevelsPanel::Show();  // a level that has opened since the last time is led to
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class DragPagePanel;
class LevelItem;
class ModelLevelManager;
class SpecialLevelItem;

class GameLevelsPanel final : public IptvPanel {
 public:
  COMPONENT(GameLevelsPanel, IptvPanel, lastLevel, newLevels, specialLevels, bossAvatar, pagePanel, bossTrans,
            RobotGiftIcon, posY, curPageIndex, nameText, previousBtn, nextBtn, firstPlayerObj, coinText, diamondText,
            isFirstIn, isShowCurLevel, showCurLevelSpeed, getFreeVideoAwardBtn, randomTemp, Show, RefershNewLevelPage,
            ShowBossAni, ShowOpenNewLevelEffect, OnClose, OnNextPage, OnPrePage, OpenStore, ShowVip, ShowRoleUpPanel,
            ShowPushPetPanel, ShowLotteryPanel, EnterKillBeast, OpenRobotGift, OnGetFreeVideoAward, ShowStovePanel)
  static inline Ref<GameLevelsPanel> instance;
  static void Show();
  static void Hide();
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  void RefershNewLevelPage(bool firstIn);
  bool ShowBossAni();  // false: no boss is to be seen
  Ref<LevelItem> GetLvelItem(int levelId) const;
  void ShowOpenNewLevelEffect(int levelID);

  // ---- Buttons ----
  void OnClose();
  void OnNextPage();
  void OnPrePage();
  void OpenStore();
  void ShowVip();
  void ShowRoleUpPanel();   // offers packs and upgrades by turns
  void ShowPushPetPanel();  // offers all pets once, and then shows one
  void ShowLotteryPanel();
  void EnterKillBeast();
  void OpenRobotGift();
  void OnGetFreeVideoAward();
  void ShowStovePanel();
  void ShowPkPanel() {}

  // ---- Its parts ----
  std::vector<Ref<LevelItem>> newLevels;  // as the levels follow each other; by itself all that it holds
  std::vector<Ref<SpecialLevelItem>> specialLevels;
  Ref<SceneObject> bossAvatar, bossTrans;  // a template, and where its copies go
  Ref<DragPagePanel> pagePanel;
  std::vector<float> posY;  // how high the pages stand when a level is in view; level 1 first
  Ref<SceneObject> RobotGiftIcon, firstPlayerObj, getFreeVideoAwardBtn, previousBtn, nextBtn;
  Ref<Label> nameText, coinText, diamondText;

  int lastLevel = -1;  // the highest open one as it is shown
  int curPageIndex = 0;
  bool isFirstIn = false;      // all pets may be offered
  bool isShowCurLevel = true;  // it is being scrolled to, until somebody touches the screen
  float showCurLevelSpeed = 3;
  int randomTemp = 1;  // 1: the next press on the hero's button offers a pack

 private:
  void TrueRefresh();
  void RefreshLevelButton(int highest);
  void showAllOpen();
  void spreadPages();
  int pageOf(int level) const;
  void SetCurPage(int pageIndex);
  void onOwnedChange(int itemId) override;
  void refreshGifts();
  void openRolePack();
  void ShowPet();
  Ref<ModelLevelManager> levelManager;
};

}  // namespace game
