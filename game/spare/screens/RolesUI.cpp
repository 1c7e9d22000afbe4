#include "game/spare/screens/RolesUI.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/shop/StoreUI.h"
#include "game/services/payment/PayConfig.h"
#include "game/spare/screens/StartSceneCtrl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(RolesUI)
REGISTER(RolesTopArea)
REGISTER(RolesBottomArea)
REGISTER(RolesButtonArea)
REGISTER(RolesUIPayArea)
REGISTER(RideChooseUI)

constexpr int firstHeroId = 100;
static bool isPlainEdition() { return GameDataManager::getCurrentChannel() == GameChannel::纯净包; }
static void sendToScene(const char* message) {
  if (auto scene = world.find("Start")) scene->send(message, Need::None);
}

// ---- Opening -------------------------------------------------------------------------------------
void RolesUI::Show(int roleId, int depth) {
  if (auto screen = showScreen<RolesUI>(Name, depth)) screen->ShowPage(roleId);
}
void RolesUI::Hide(bool destroy) { hidePanel(Name, destroy); }
void RolesUI::onCreate() {
  instance = this;
  RolesNum = KVUIInterface::GetRolesNum();
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &RolesUI::OnItemUpgrade});
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &RolesUI::OnItemCountChange});
  TablesEvent::listen(this, &RolesUI::onTablesChanged);
}
void RolesUI::ShowPage(int roleId) {
  if (roleId < 0) {
    SelectRandomRole();
    roleId = KVUIInterface::instance->GetSelectedRoleId();
  }
  if (roleId < firstHeroId) roleId += firstHeroId;
  auto scene = sceneCtrl ? nullptr : world.find("Start");
  if (scene) sceneCtrl = scene->get<StartSceneCtrl>();
  if (sceneCtrl) sceneCtrl->isLeftClick = false;
  SetChoiceRole(roleId);
  if (sceneCtrl) sceneCtrl->PlayPlayerChoice(curRoleId - firstHeroId, true);
  showCurrency();
  showGifts();
}
void RolesUI::SelectRandomRole() {
  if (isPlainEdition() || Random::value() <= 0.2f) return;
  constexpr int best = 104;
  int role = isOwned(best) ? Random::range(firstHeroId, 106) : best;
  if (ModelLevelManager::instance()->lastLevelIndex() == 1) role = firstHeroId;
  KVUIInterface::instance->SelectRole(role);
}

// ---- Browsing ------------------------------------------------------------------------------------
void RolesUI::SetChoiceRole(int roleId) {
  curRoleId = roleId;
  mRole = ItemManager::instance->GetItem(roleId);
  roleAttr = RoleManager::instance().getRoleAttr(roleId);
  if (auto& music = MusicManager::instance) {
    music->StopUIMusic();
    music->PlayerRoleSound(roleId);
  }
  showModel();
  UpdateRoleAttr();
}
void RolesUI::showModel() {
  if (!sceneCtrl) return;
  if (curRoleId == lastRoleId) return sceneCtrl->PlaySingleSelect();
  lastRoleId = curRoleId;
  if (!sceneCtrl->isCameraMove) sceneCtrl->CreateRoles(curRoleId - firstHeroId);
}
void RolesUI::step(bool isNext) {
  if (isClick) return;
  isClick = true;
  callLater("allowClick", 1);
  if (sceneCtrl) sceneCtrl->isLeftClick = !isNext;
  int last = firstHeroId + RolesNum - 1;
  SetChoiceRole(isNext ? (curRoleId >= last ? firstHeroId : curRoleId + 1)
                       : (curRoleId <= firstHeroId ? last : curRoleId - 1));
  if (sceneCtrl) sceneCtrl->PlayPlayerChoice(curRoleId - firstHeroId, isNext);
}
void RolesUI::onFrame() {
  if (!isOnTop(*this)) {
    lockPos = true;  // ignores the current touch, which belongs to another panel
    return;
  }
  if (Input::wasPressed(Key::A)) PreBtnClick();
  if (Input::wasPressed(Key::D)) NextBtnClick();
  processSwipe();
}
void RolesUI::processSwipe() {
  if (Input::touchCount() == 0 || lockPos) {
    mouse = {};
    _active = true;
    startTouch = lockPos = false;
    return;
  }
  if (Input::touchCount() != 1 || !_active) return;
  auto& touch = Input::touches()[0];
  if (!startTouch) {
    startTouch = touch.phase == TouchPhase::Began;
    mouse = touch.position;
    return;
  }
  Vec2 movement = touch.position - mouse;
  bool isSideways = std::fabs(movement.x * mouseUp.x + movement.y * mouseUp.y) < angleValue * movement.length();
  if (!isSideways || std::fabs(movement.x) < length) return;
  _active = false;
  step(movement.x < 0);
}

// ---- The hero's details --------------------------------------------------------------------------
static void showPips(const std::vector<Ref<Image>>& pips, int level) {
  for (int i = 0; i < int(pips.size()); ++i) ImageUtil::SetSprite(pips[size_t(i)], i < level ? "pip" : "pip_empty");
}
static std::string levelDescription(const RoleAttr& role, int level) {
  const std::string* texts[] = {&role.attr1, &role.attr2, &role.attr3, &role.attr4, &role.attr5};
  return splitText(*texts[std::clamp(level, 1, HeroLevels::maxLevel) - 1], ',').front();
}
void RolesUI::UpdateRoleAttr() {
  if (!roleAttr) return;
  bool hasHero = mRole->Count() > 0;
  int level = HeroLevels{curRoleId}.level(), left = HeroLevels::maxLevel - level;
  setVisible(mButtonArea.buttonBuy, !hasHero);
  setVisible(mButtonArea.buttonUpgrade, hasHero);
  setVisible(mButtonArea.rlNums, left > 0 && !isPlainEdition());
  setVisible(mButtonArea.labNums, left > 0 && hasHero);
  mButtonArea.labNums->text = std::to_string(left);
  mTopArea.labTitle->text = mRole->name;
  mBottomArea.labSkill->text = roleAttr->skill;
  mBottomArea.labLevel->text = "LV." + std::to_string(level);
  if (!hasHero || level <= 1) mBottomArea.labDesc->text = mRole->description;
  if (auto text = levelDescription(*roleAttr, level); !text.empty()) mBottomArea.labDesc->text = text;
  ImageUtil::SetSprite(mBottomArea.qualitySprite, roleAttr->QualityImg);
  for (auto* pips : {&mTopArea.lifes, &mTopArea.hurts}) showPips(*pips, level);
  for (int i = 0; i < int(mBottomArea.nodes.size()); ++i) {
    auto& dot = mBottomArea.nodes[size_t(i)];
    setVisible(dot, i < RolesNum);
    ImageUtil::SetSprite(dot, i == curRoleId - firstHeroId ? "xuanren_yuanquan3"
                              : isOwned(firstHeroId + i)   ? "xuanren_yuanquan2"
                                                           : "xuanren_yuanquan1");
  }
  UpdatePayInfo();
}
void RolesUI::UpdatePayInfo() {
  auto& area = mRolesUIPayArea;
  bool hasHero = mRole->Count() > 0;
  setVisible(area.rlContent, !hasHero);
  if (hasHero || !roleAttr) return;
  auto* price = PayConfigManager::getPayConfig(roleAttr->unlockPayConfigId);
  if (!price) return VelkarLog::Error("获取等级价格配置出错");
  bool hasFragmentPrice = price->buyInFragmentId > 0;
  setVisible(area.rlFragment, hasFragmentPrice);
  if (hasFragmentPrice)
    area.labPriceInFragment->text = std::to_string(ItemManager::instance->GetItem(price->buyInFragmentId)->Count()) +
                                    "/" + std::to_string(price->priceInFragment);
  bool isInCurrency = price->priceInCoin > 0 || price->priceInDiamond > 0, isInMoney = price->priceInMoney > 0;
  bool hasOnlyFragmentPrice = hasFragmentPrice && !isInCurrency && !isInMoney;
  setVisible(area.rlCurrency, !hasOnlyFragmentPrice);
  setVisible(area.labFragment, hasFragmentPrice && !hasOnlyFragmentPrice);  // the word "or" between two prices
  setVisible(area.labPrice, !hasOnlyFragmentPrice);
  setVisible(area.spCurrency, isInCurrency);
  ImageUtil::SetSprite(area.spCurrency, price->priceInCoin > 0 ? "coin" : "diamond");
  area.labPrice->text = isInCurrency
                            ? std::to_string(price->priceInCoin > 0 ? price->priceInCoin : price->priceInDiamond)
                        : isInMoney ? toString(price->priceInMoney) + " 元"
                                    : "免费购买";
}
void RolesUI::ShowLuck(bool reslt) { setVisible(mRolesUIPayArea.rlContent, !reslt); }
void RolesUI::showCurrency() { showBalance(mTopArea.labCoin, mTopArea.labDiamond); }
void RolesUI::showGifts() {
  bool isAnyHeroLocked = !RoleManager::instance().IsAllRoleUnlock();
  setVisible(roleGif, isAnyHeroLocked);
  setVisible(equipGif, !isAnyHeroLocked && !EquipManagerV2::instance->IsAllWeaponGot());
}
void RolesUI::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  if (int(static_cast<const ItemUpgradeEvent&>(event).itemId) != curRoleId) return;
  UpdateRoleAttr();
  showModel();
}
void RolesUI::OnItemCountChange(Ref<Object>, const GameEvent& event) {
  int item = int(static_cast<const ItemCountChangeEvent&>(event).itemId);
  showGifts();
  if (!mRole) return;  // no hero has been shown yet
  if (item == curRoleId) {
    UpdateRoleAttr();
    showModel();
  } else if (item == int(ItemID::Coin) || item == int(ItemID::Diamond)) {
    showCurrency();
  } else if (ItemManager::instance->GetItem(item)->tag == "fragment") {
    UpdatePayInfo();
  }
}
void RolesUI::onTablesChanged(Ref<Object>, const GameEvent&) {
  if (mRole) UpdatePayInfo();
}

// ---- Buttons -------------------------------------------------------------------------------------
void RolesUI::OnBuy() {
  startTouch = false;
  PayTools::BuyItem(curRoleId, HeroLevels{curRoleId}.unlockPriceId(), 1, PayPos::选人界面, nullptr);
}
void RolesUI::OnStartGameClick(Ref<SceneObject> ob) {
  constexpr size_t prefixLength = 10;
  int mode = 0;
  if (ob->name.size() <= prefixLength || !readText(mode, ob->name.substr(prefixLength))) return;
  GameDataManager::setVal(G_DataType::Game_Mode, mode);
  KVUIInterface::instance->gameModel = GameModel(mode);
  StartGame();
}
void RolesUI::StartGame() {
  auto& bridge = *KVUIInterface::instance;
  int level = HeroLevels{curRoleId}.level();
  GameDataManager::setVal(G_DataType::Role_Id, curRoleId);
  GameDataManager::setVal(G_DataType::Pet_ID, PetManager::m_OnBoatPetId);
  GameDataManager::setVal(G_DataType::Health_Max, level);
  GameDataManager::setVal(G_DataType::Health, level);
  GameDataManager::setVal(G_DataType::游戏难度, bridge.UIGameDifficulty);
  bridge.SelectRole(curRoleId);
  bridge.isTestPet = false;
  GameLevelsPanel::Show();
}
void RolesUI::EnterActivity() {
  auto& bridge = *KVUIInterface::instance;
  GameDataManager::setVal(G_DataType::游戏难度, bridge.UIGameDifficulty);
  bridge.gameModel = GameModel::活动;
  if (bridge.HasChooseDifficult && isOwned(curRoleId)) lastRoleId = -1;  // so that the hero's entrance is repeated
}
void RolesUI::OnClose() {
  KVUIInterface::instance->SelectRole(curRoleId);
  if (auto& music = MusicManager::instance) {
    music->TurnVolumeOn();
    music->PauseBGM();
    music->PlayMenuBGM();
  }
  Hide(false);
  sendToScene("ZoomOut");
}
void RolesUI::BuyGoodsInStore() { StoreUI::Show(0); }
void RolesUI::OnRide() {
  sendToScene("LookRide");
  KVUIInterface::instance->SelectRole(curRoleId);
  Hide(false);
  showPanel(PanelNames::RideChoosePanel, 0);
}
void RolesUI::BackFromeRide() {
  sendToScene("LookTobinFromRide");
  hidePanel(PanelNames::RideChoosePanel);
  showPanel(Name, 0);
}
void RideChooseUI::OnClose() {
  if (auto& chooser = RolesUI::instance) chooser->BackFromeRide();
}
void RolesUI::LookOnPet() {
  if (isLookingAtPet_) return BackFromPet();
  isLookingAtPet_ = true;
  sendToScene("LookOnPet");
  KVUIInterface::instance->SelectRole(curRoleId);
}
void RolesUI::BackFromPet() {
  isLookingAtPet_ = false;
  sendToScene("LookTobinFromPet");
}

}  // namespace game
