// The map of the campaign. It has three pages of levels, with challenges between the levels and bosses that walk across
// the map. If a new level has been unlocked since the last visit, `Show` animates the path to it.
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
            ShowBossAni, showStory, ShowOpenNewLevelEffect, OnClose, OnNextPage, OnPrePage, OpenStore, ShowVip,
            ShowRoleUpPanel, ShowPushPetPanel, ShowLotteryPanel, EnterKillBeast, OpenRobotGift, OnGetFreeVideoAward,
            ShowStovePanel)
  static inline Ref<GameLevelsPanel> instance;
  static void Show();
  static void Hide();
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;
  void onContentCheck() override;

  void RefershNewLevelPage(bool firstIn);  // `firstIn` is false if the map was already open
  bool ShowBossAni();                      // returns false if there are no bosses or the map isn't on top
  Ref<LevelItem> GetLvelItem(int levelId) const;
  void ShowOpenNewLevelEffect(int levelID);

  // ---- Buttons ----
  void OnClose();
  void OnNextPage();
  void OnPrePage();
  void OpenStore();
  void ShowVip();
  void ShowRoleUpPanel();   // opens the hero's upgrade screen, or sometimes offers a gift pack instead
  void ShowPushPetPanel();  // previews a pet; may offer a gift pack instead if `isFirstIn` is true
  void ShowLotteryPanel();
  void EnterKillBeast();
  void OpenRobotGift();
  void OnGetFreeVideoAward();
  void ShowStovePanel();
  void ShowPkPanel() {}

  // ---- Widgets ----
  std::vector<Ref<LevelItem>> newLevels;  // in level order; if empty, all the panel's LevelItems are used
  std::vector<Ref<SpecialLevelItem>> specialLevels;
  Ref<SceneObject> bossAvatar;  // template for a boss, with a UIBossAvatarItem
  Ref<SceneObject> bossTrans;   // container for the bosses
  Ref<DragPagePanel> pagePanel;
  // For each level, the y position to which the pages scroll to show it. Empty if the map doesn't scroll vertically.
  std::vector<float> posY;
  Ref<SceneObject> RobotGiftIcon, firstPlayerObj, getFreeVideoAwardBtn, previousBtn, nextBtn;
  Ref<Label> nameText, coinText, diamondText;

  int lastLevel = -1;  // the highest level that the map shows as unlocked
  int curPageIndex = 0;
  bool isFirstIn = false;      // set when the map is opened or refreshed; reset when the pet button is pressed
  bool isShowCurLevel = true;  // if true, the map scrolls vertically to `lastLevel` (see `posY`); any touch stops it
  float showCurLevelSpeed = 3;
  int randomTemp = 1;  // 1 if the next press on the hero button may offer a gift pack, otherwise 0

 private:
  void TrueRefresh();
  void RefreshLevelButton(int highest);
  void showUnlockedLevels();
  void showNewLevels();
  void showStory();
  void fitPagesToScreen();
  void refreshPaths();
  int pageForLevel(int level) const;
  void selectVisibleLevel();
  void SetCurPage(int pageIndex);
  void onInventoryChange(int itemId) override;
  void refreshGifts();
  void openRandomPack();
  void ShowPet();
  Ref<ModelLevelManager> levelManager;
};

}  // namespace game
