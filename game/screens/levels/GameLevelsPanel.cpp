#include "game/screens/levels/GameLevelsPanel.h"

#include <algorithm>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/interface/Box.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetAttribute.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/screens/beast/KillBeastPanel.h"
#include "game/screens/common/Screens.h"
#include "game/screens/draws/StovePanel.h"
#include "game/screens/heroes/RoleUpgradePanel.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/levels/DragPagePanel.h"
#include "game/screens/levels/LevelItem.h"
#include "game/screens/levels/UIBossActionManager.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/shop/SuitGift.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewPanel.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadingGameUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(GameLevelsPanel)

static constexpr const char* page = "关卡列表界面";
static constexpr int depthAboveMap = 300, mech = 21, levelsPerPage = 10;

// ---- Opening -------------------------------------------------------------------------------------
void GameLevelsPanel::onCreate() {
  levelManager = ModelLevelManager::instance();
  instance = this;
  if (newLevels.empty()) newLevels = object().getAllInChildren<LevelItem>(true);
  if (pagePanel) pagePanel->pageChangeEvent = [this](int number) { SetCurPage(number); };
}
void GameLevelsPanel::onContentCheck() {
  std::set<int> shown;
  for (auto& level : object().getAllInChildren<LevelItem>(true))
    if (!shown.insert(level->levelId).second)
      engine::Log::error("UI/Parts/Menu/Levels.xml: '" + level->object().name + "' is another button for level " +
                         std::to_string(level->levelId));
}
void GameLevelsPanel::onEnable() {
  int chosen = levelManager->curLevelID;
  int highest = levelManager->lastLevelIndex();  // the map moves to this level's page
  bool isSeen = chosen != 0 && pageForLevel(chosen) == pageForLevel(highest);
  defaultButtonIndex = isSeen ? chosen : highest;
  IptvPanel::onEnable();
  constexpr int pushes = 7;
  if (!LoadingGameUI::Is_Preload) GiftsPushManager::onPageShown(pushes);
}
void GameLevelsPanel::Show() {
  auto map = showScreen<GameLevelsPanel>(PanelNames::GameLevelsPanel(), 0);
  if (!map) return;
  map->RefershNewLevelPage(true);
  showBalance(map->coinText, map->diamondText);
  map->isShowCurLevel = true;
  if (!map->posY.empty()) UI_TransformExtension::setLocalY(&map->pagePanel->object(), map->posY[0]);
}
void GameLevelsPanel::Hide() { hidePanel(PanelNames::GameLevelsPanel()); }

void GameLevelsPanel::onFrame() {
  fitPagesToScreen();  // the player may have resized the window
  if (Input::wasPointerPressed()) isShowCurLevel = false;
  if (!isShowCurLevel || lastLevel < 1 || lastLevel > int(posY.size())) return;
  auto& pages = pagePanel->object();
  float y = pages.localPosition().y, target = posY[size_t(lastLevel) - 1];
  if (y != target) UI_TransformExtension::setLocalY(&pages, lerp(y, target, showCurLevelSpeed * float(Time::delta)));
}
void GameLevelsPanel::onInventoryChange(int itemId) {
  refreshGifts();
  if (itemId == int(ItemID::GameLevel) && lastLevel != levelManager->lastLevelIndex()) showNewLevels();
  if (itemId == int(ItemID::Diamond) || itemId == int(ItemID::Coin)) showBalance(coinText, diamondText);
}
void GameLevelsPanel::refreshGifts() {
  setVisible(firstPlayerObj, !KVUIInterface::IsFirstPlayerGif);
  setVisible(RobotGiftIcon, !isOwned(mech));
}

// ---- Levels --------------------------------------------------------------------------------------
void GameLevelsPanel::RefershNewLevelPage(bool firstIn) {
  isFirstIn = true;
  refreshGifts();
  lastLevel = levelManager->uiShowLevelId;
  fitPagesToScreen();
  int pageBefore = pagePanel->pageId;
  pagePanel->SetPageId(pageForLevel(lastLevel));
  TrueRefresh();
  setVisible(getFreeVideoAwardBtn, DataController::IsIos);
  if (firstIn || pagePanel->pageId == pageBefore) return;
  selectVisibleLevel();
  selectDefaultButton();
}
void GameLevelsPanel::TrueRefresh() {
  for (auto& challenge : specialLevels) {
    int id = challenge->ChId;
    setVisible(challenge, levelManager->GetSpecialMessage(id) && !levelManager->GetSpeLvState(id));
  }
  int highest = levelManager->lastLevelIndex();
  auto shown = lastLevel > 0 && lastLevel != highest ? GetLvelItem(lastLevel) : nullptr;
  if (shown) {
    VelkarLog::Error("执行到了新开启关卡的动画逻辑");
    RefreshLevelButton(lastLevel);  // if the map has just been created, its levels aren't initialized yet
    shown->PlayNextLevelTween(whileAlive(this, [this, page = pageForLevel(lastLevel)] {
      showUnlockedLevels();
      bool isStillThere = pagePanel->pageId == page;
      if (isStillThere) pagePanel->SetPageId(pageForLevel(lastLevel));
    }));
    lastLevel = levelManager->uiShowLevelId = highest;
  } else {
    showUnlockedLevels();
  }
  showStory();
}
void GameLevelsPanel::showUnlockedLevels() {
  lastLevel = levelManager->uiShowLevelId = levelManager->lastLevelIndex();
  RefreshLevelButton(lastLevel);
}
// Called when a reward has unlocked levels while the map is open.
void GameLevelsPanel::showNewLevels() {
  showUnlockedLevels();
  pagePanel->SetPageId(pageForLevel(lastLevel));
  selectVisibleLevel();
  showStory();
  ShowBossAni();
}
// Shows the story of the highest unlocked level, unless the player has already seen it. Waits until the map is on top,
// because another screen may be showing the reward that has unlocked the level.
void GameLevelsPanel::showStory() {
  cancelCalls("showStory");
  if (!StoryManager::instance || !object().isActive()) return;
  isOnTop(*this) ? StoryManager::instance->ShowStoryPanel() : callLater("showStory", 0.2);
}
void GameLevelsPanel::RefreshLevelButton(int highest) {
  for (size_t i = 0; i < newLevels.size(); ++i) {
    bool hasLevel = levelManager->getModelLevelMessage(newLevels[i]->levelId) != nullptr;
    newLevels[i]->object().setActive(hasLevel);
    if (hasLevel) newLevels[i]->RefreshLevel(highest);
  }
  refreshPaths();
}
void GameLevelsPanel::refreshPaths() {
  for (size_t i = 0; i + 1 < newLevels.size(); ++i)
    if (newLevels[i]->object().isSelfActive()) newLevels[i]->RefreshLine(*newLevels[i + 1]);
}
Ref<LevelItem> GameLevelsPanel::GetLvelItem(int levelId) const {
  auto found = std::ranges::find_if(newLevels, [&](auto& level) { return level->levelId == levelId; });
  return found == newLevels.end() ? nullptr : *found;
}
void GameLevelsPanel::ShowOpenNewLevelEffect(int levelID) {
  if (auto level = GetLvelItem(levelID)) level->ShowOpenNewEffect();
}

bool GameLevelsPanel::ShowBossAni() {
  cancelCalls("ShowBossAni");
  UI_TransformExtension::DeleteAllChild(bossTrans);
  auto& bosses = UIBossActionManager::instance;
  if (!bosses || !object().isActive()) return false;
  // Wait until the map is on top, because each boss's walk is shown only once.
  if (!isOnTop(*this)) return callLater("ShowBossAni", 0.2), false;
  auto stops = bosses->GetBossActions(levelManager->lastLevelIndex());
  for (auto& stop : stops) {
    bool walks = stop.acType == UIBossActionType::move;
    std::vector<Ref<SceneObject>> way;
    for (int id = stop.positionId; id <= (walks ? stop.targetId : stop.positionId); ++id)
      if (auto level = GetLvelItem(id)) way.push_back(&level->object());
    if (way.empty()) continue;  // the map doesn't show these levels
    auto boss = UI_TransformExtension::AddChild(bossTrans, bossAvatar);
    boss->setLocalPosition(way.front()->localPosition());
    boss->name = "boss" + std::to_string(stop.boosId);
    boss->get<UIBossAvatarItem>()->RefreshBossAni(stop, std::move(way));
  }
  return !stops.empty();
}

// ---- Pages ---------------------------------------------------------------------------------------
void GameLevelsPanel::fitPagesToScreen() {  // makes each page as wide as the screen
  auto screen = object().get<Box>();
  float before = pagePanel->pageWidth(), now = screen ? screen->extent().x : 0;
  if (before <= 0 || now <= 0 || std::abs(now - before) < 0.01f) return;
  // Moves an object so that its distance from the centre of its page stays the same. The second page begins at x = 0.
  auto move = [&](SceneObject& place) {
    float x = place.localPosition().x, page = std::floor(x / before) + 0.5f;
    UI_TransformExtension::setLocalX(&place, x + page * (now - before));
  };
  for (auto& level : newLevels) move(level->object());
  for (auto& challenge : specialLevels) move(challenge->object());
  for (int i = 0; i < bossTrans->childCount(); ++i) move(*bossTrans->child(i));
  pagePanel->setPageWidth(now);
  refreshPaths();
}
int GameLevelsPanel::pageForLevel(int level) const {
  return std::clamp((level - 1) / levelsPerPage + 1, 1, pagePanel->maxPage);
}
void GameLevelsPanel::SetCurPage(int pageIndex) {
  curPageIndex = pageIndex;
  nameText->text = "地图" + std::to_string(pageIndex);
  setGrey(previousBtn, pageIndex == 1);
  setGrey(nextBtn, pageIndex == pagePanel->maxPage);
}
// When the player returns to the map from another screen, the hand must point at a level on the visible page. Button 7
// is level 7.
void GameLevelsPanel::selectVisibleLevel() {
  int highest = levelManager->lastLevelIndex(), first = (pagePanel->pageId - 1) * levelsPerPage + 1;
  defaultButtonIndex = pageForLevel(highest) == pagePanel->pageId ? highest : first;
}
void GameLevelsPanel::OnNextPage() {
  playClickSound();
  pagePanel->OnNextPage();
  selectVisibleLevel();
}
void GameLevelsPanel::OnPrePage() {
  playClickSound();
  pagePanel->OnPrePage();
  selectVisibleLevel();
}

// ---- Other screens -------------------------------------------------------------------------------
void GameLevelsPanel::OnClose() {
  playClickSound();
  Hide();
  if (auto& stage = DemoSceneManager::instance) {
    stage->ShowScCamera();
    stage->ToggleCameraAni(false, false);
  }
  RolesPanel::Show(GameDataManager::getCurrentRoleId(), true);
  constexpr int pushes = 6;
  KVUIInterface::instance->UIOpenPageId(pushes);
}
void GameLevelsPanel::OpenStore() {
  playClickSound();
  StoreUI::Show(priorityAbove(200));
}
void GameLevelsPanel::ShowVip() {
  LogSender::Press(page, "打开VIP界面按钮");
  playClickSound();
  VipShowPanel::Show("关卡列表页面");
}
void GameLevelsPanel::ShowLotteryPanel() {
  LogSender::Press(page, "打开十连抽界面按钮");
  playClickSound();
  showPanel(PanelNames::LotteryPanel, 0);
}
void GameLevelsPanel::ShowStovePanel() {
  playClickSound();
  StovePanel::Show();
}
void GameLevelsPanel::EnterKillBeast() {
  LogSender::Press(page, "打怪兽按钮");
  KillBeastPanel::Show(depthAboveMap);
}
void GameLevelsPanel::OpenRobotGift() {
  LogSender::Press(page, "机甲礼包按钮");
  RobotGiftPanel::Show(nullptr, depthAboveMap);
}
void GameLevelsPanel::OnGetFreeVideoAward() {
  LogSender::Press("选人界面", "iOS视频按钮（30钻）");
  IosFreeVideoManager::PlayVideo(0, 0, 0, [](bool wasSeen) {
    if (!wasSeen) return;
    ItemManager::instance->AddItem(ItemID::Diamond, 5);
    ItemManager::instance->AddItem(ItemID::Coin, 800);
    congratulate("恭喜获得5个钻石");
    congratulate("恭喜获得800个金币");
  });
}

void GameLevelsPanel::ShowRoleUpPanel() {
  LogSender::Press(page, "角色按钮");
  playClickSound();
  KVUIInterface::IsFirstPlayerGif.setHappened();
  refreshGifts();
  auto showUpgrade = [] { RoleUpgradePanel::Show(GameDataManager::getCurrentRoleId()); };
  if (DataController::OperatorParamBool(false)) return showUpgrade();
  bool shouldOfferPack = std::exchange(randomTemp, (randomTemp + 1) % 2) == 1;
  shouldOfferPack ? openRandomPack() : showUpgrade();
}
void GameLevelsPanel::openRandomPack() {
  bool hasExclusivePack = DataController::IsBoughtZhuanshuGift();
  int above = priorityAbove(500);
  switch (Random::range(0, 3)) {
    case 2:
      if (KVUIInterface::UINewPlayerGifFirst && !DataController::IsIos) return LittleGiftPanel::Show(above);
      break;
    case 1:
      if (!hasExclusivePack) return zhuanshulibao::Show(above);
      if (!isOwned(mech)) return RobotGiftPanel::Show(nullptr, depthAboveMap);
      break;
    default:
      if (!isOwned(mech)) return RobotGiftPanel::Show(nullptr, depthAboveMap);
      if (!hasExclusivePack) return zhuanshulibao::Show(above);
  }
  RoleUpgradePanel::Show(GameDataManager::getCurrentRoleId());
}
void GameLevelsPanel::ShowPushPetPanel() {
  LogSender::Press(page, "宠物按钮");
  playClickSound();
  bool isFirst = std::exchange(isFirstIn, false);
  if (isFirst && !PetManager::SharedPetManager()->IsAllPetGot() && !DataController::OperatorParamBool(false))
    return chongwulibao::Show(priorityAbove(1000));
  ShowPet();
}
void GameLevelsPanel::ShowPet() {
  auto pets = PetManager::SharedPetManager();
  constexpr int first = 31;
  int count = pets->GetPetCount();
  auto findFirst = [&](auto&& matches) {
    for (int pet = first; pet < first + count; ++pet)
      if (matches(pet)) return pet;
    return first;
  };
  auto canEvolve = [&](int pet) {
    auto state = pets->GetPetAttribute(pet);
    return state && state->m_EvoLevel < state->GetMaxEvoLevel();
  };
  int pet = !pets->IsAllPetGot()         ? findFirst([](int id) { return !isOwned(id); })
            : pets->IsAllPetEvoleToMax() ? Random::range(first, first + count)
                                         : findFirst(canEvolve);
  PreviewPanel::Show(pet, PreviewType::预览宠物, depthAboveMap, OpenUIFrom::GameLevels);
}

}  // namespace game
