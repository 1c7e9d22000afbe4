#include "game/screens/gear/PetChooseUI.h"

#include "engine/core/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/CharacterWidgets.h"
#include "game/screens/gear/StarFlight.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/menu/DownloadPetPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/screens/showroom/PreviewPanel.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PetChooseUI)

constexpr int starsPerStage = 5;

static PetManager& pets() { return *PetManager::SharedPetManager(); }
static PetModelManager& models() { return *PetModelManager::SharedPetModelManager(); }
static void log(const char* button, const std::string& detail) { LogSender::Press("宠物界面", button, detail); }
static std::string petLogDetail(const std::string& pos, int pet) {
  return "位置：" + pos + " 宠物ID" + std::to_string(pet);
}
// Returns the index of a level within its evolution stage, from 0 to 4.
static int indexInStage(int level) { return std::max(level - 1, 0) % starsPerStage; }

// ---- Opening -------------------------------------------------------------------------------------
void PetChooseUI::onCreate() {
  instance = this;
  GearScreen::onCreate();
  GameEventDispatcher::addListener(PetUpgradeChangeEvent::Evt_Tag, {this, &PetChooseUI::OnPetUpCountChange});
  GameEventDispatcher::addListener(PetOnStageEvent::Tag, {this, &PetChooseUI::OnPetOnStage});
}
void PetChooseUI::Show(int petId, OpenUIFrom from, int depth, CallBack_Void callback) {
  auto screen = showScreen<PetChooseUI>(PanelNames::PetChoosePanel(), depth);
  if (!screen) return;
  screen->petId = petId;
  screen->enterFrom = from;
  screen->closeCallback = std::move(callback);
  screen->initPage();
}
void PetChooseUI::initPage() {
  prePetId = -1;
  isStarAni = isUpgrade = isFirstUpToMax = false;
  flight->Stop();
  setVisible(upgradeEffect, false);
  updateVisibleControls(false);
  showModel();
  RefreshPage();
  RefreshCurrency();
  requestInterstitial(5);
}
void PetChooseUI::showModel() {
  bool isLoaded = models().IsLoadPetModel(petId);
  if (auto& stage = DemoSceneManager::instance) stage->SetChoicePet(petId);
  setVisible(downloadPart, !isLoaded);
  if (!isLoaded) ImageUtil::SetSprite(petImage, PetManager::GetPetItem(petId)->spriteName);
}
void PetChooseUI::OnPetOnStage(Ref<Object>, const GameEvent& event) {
  petAnisCtrl = static_cast<const PetOnStageEvent&>(event).pet;
  if (petAnisCtrl) tempPlayTime = petAnisCtrl->LoopSelectInterval;
}
void PetChooseUI::onFrame() {
  if (!petAnisCtrl || (tempPlayTime -= Time::realDelta) > 0) return;
  tempPlayTime = petAnisCtrl->LoopSelectInterval;
  petAnisCtrl->PlayUISelect(petId, true);
}

// ---- The page ------------------------------------------------------------------------------------
GearScreen::Pages PetChooseUI::pages() const { return {PetManager::firstPetId, pets().GetPetCount()}; }
std::shared_ptr<PetAttribute> PetChooseUI::petAttribute() const {
  return pages().has(petId) ? pets().GetPetAttribute(petId) : nullptr;
}
int PetChooseUI::unlockPriceId() const { return petAttribute() ? petAttribute()->m_Config->payConfigId : 0; }
void PetChooseUI::showPage(int pet) {
  petId = pet;
  isStarAni = isUpgrade = false;  // any star still in flight belongs to the previous pet
  flight->Stop();
  for (auto& item : SkillItems) setVisible(item->UpEffect, false);
  showModel();
  RefreshPage();
}
void PetChooseUI::RefreshPage() {
  setVisible(giftIcon, !pets().IsAllPetGot());
  if (!petAttribute()) {
    if (petAnisCtrl) petAnisCtrl->HideUIEffect();
    return;
  }
  if (auto& music = MusicManager::instance) music->PlayPetSelect(petId - PetManager::firstPetId);
  chooseSkill();
  updateVisibleControls(prePetId != -1);
  RefreshPetInfo();
  updatePetPreview();
  RefreshSkillItem();
  RefreshNodels();
  setVisible(freeDiamondBtn, DataController::IsIos && !isOwned(petId));
}
// After an upgrade, selects the skill that the pet's current level improves. Otherwise selects the first skill.
void PetChooseUI::chooseSkill() {
  int improvedSkillIndex = indexInStage(petAttribute()->Level()) - 1;
  bool isImproved =
      std::exchange(isUpgrade, false) && improvedSkillIndex >= 0 && improvedSkillIndex < int(SkillItems.size());
  selectSkillIndex = isImproved ? improvedSkillIndex : 0;
  if (isImproved) SkillItems[improvedSkillIndex]->ShowUpEffect();
}
void PetChooseUI::updateVisibleControls(bool useAni) {
  bool has = isOwned(petId);
  if (std::exchange(isUpgradeShown, has) == has && useAni) return;
  slide(buyAni, has, useAni);
  slide(upgradeAni, has, useAni);
}

void PetChooseUI::RefreshPetInfo() {
  auto& row = *petAttribute()->m_Config;
  int stage = petAttribute()->m_EvoLevel;
  showInfo(petId, PetManager::GetPetItem(petId)->description, row.targetRoleId,
           isOwned(petId) ? qualitySprite(stage) : row.QualityImg);
  ImageUtil::SetSprite(curQuality, qualitySprite(stage));
  ImageUtil::SetSprite(nextQuality, nextQualitySprite(stage));
  setVisible(topIcon, stage == 3);
  setVisible(evolveHint, stage < 3);
  updateDeployedIcon();

  bool has = isOwned(petId), isMaxLevel = has && pets().IsPetMaxLevel(petId),
       canEvolve = has && !isMaxLevel && pets().IsPetEvolvable(petId), canUpgrade = has && !isMaxLevel && !canEvolve;
  setVisible(buyBtn, !has);
  setVisible(evolveBtn, canEvolve);
  setVisible(upgradeBtn, isMaxLevel || canUpgrade);
  setUpgradeCaption(upgradeBtn, isMaxLevel, "升 级");
  setVisible(upgradePrice, canUpgrade);
  setVisible(modelShow, !isMaxLevel);
  setVisible(topInfo, isMaxLevel);
  setVisible(topAttr, isMaxLevel && isFirstUpToMax);
  auto find = [screen = Ref(this)] { return screen->petAttribute(); };
  auto oneKeyPrice = priceFrom(find, &Growth::GetOneKeyEvoPrice);
  setSecondButtonVisible(upgradeBtn->get<Box>(), oneKeyEvoBtn, oneKeyPrice() > 0);
  hearts->UpdateHearts(canUpgrade ? petAttribute()->Level() % starsPerStage : starsPerStage);

  std::string word = DataController::AddButtonWord(false);
  if (oneKeyPrice() > 0) oneKeyEvoPrice->Refresh(oneKeyPrice, petId, word, ChargeType::ONEKEY_UPGRADE);
  if (!has) {
    buyBtn->caption = DataController::GetButtonWord(false);
    buyPrice->Refresh([screen = Ref(this)] { return screen->unlockPriceId(); }, petId, "");
  } else if (canEvolve) {
    evolvePrice->Refresh(priceFrom(find, &Growth::GetEvoPriceId), petId, word, ChargeType::UPGRADE);
  } else if (canUpgrade) {
    upgradePrice->Refresh([price = priceFrom(find, &Growth::stepPrice)] { return PayPrice::of(price()); }, word);
  }
}
void PetChooseUI::updateDeployedIcon() {
  ImageUtil::SetSprite(boatImage, petId == pets().GetSelectedPetId() ? "jl_yichuzhan" : "jl_chuzhan");
}

void PetChooseUI::updatePetPreview() {  // updates `quads`, `petImages` and the look of the pet in the showroom
  bool isLoaded = models().IsLoadPetModel(petId);
  for (auto& quad : quads) setVisible(quad, isLoaded);
  for (auto& image : petImages) {
    setVisible(image, !isLoaded);
    if (!isLoaded) ImageUtil::SetSprite(image, PetManager::GetPetItem(petId)->spriteName);
  }
  auto& stage = DemoSceneManager::instance;
  // A screen in front of this one may be using the PreviewBox.
  if (!stage || !stage->PrevBox || !isOnTop(*this)) return;
  auto& box = *stage->PrevBox;
  int evolution = petAttribute()->m_EvoLevel;
  bool isNew = std::exchange(prePetId, petId) != petId, isBest = std::exchange(isFirstUpToMax, false);
  if (!isLoaded) return box.Reset();
  if (isNew || isBest) box.CreatePet(petId, isBest, evolution);
  box.RefreshEvoState(isBest, evolution);
  if (petAnisCtrl) petAnisCtrl->ShowEvoPart(PetEvoQuality(std::clamp(evolution, 1, 3) - 1));
}

// ---- Skills --------------------------------------------------------------------------------------
// Returns the skill level to show. This is the pet's evolution stage, plus 1 if the skill has already been improved in
// this stage.
static int skillLevel(const PetAttribute& pet, int skill) {
  return pet.m_EvoLevel + (skill < indexInStage(pet.Level()) ? 1 : 0);
}
static std::string skillDescription(const PetSkill& skill, int index, int level) {
  float effect = skill.EffectAt(level);
  bool isPercentage = index == PetAttribute::Buff || index == PetAttribute::PropTime;
  std::string value = isPercentage ? std::to_string(int(effect * 100 + 0.001f)) + "%" : formatNumber(effect);
  return skill.m_Description + " <color=#FFFF00>" + value + "</color> " + skill.m_DescriptionAdd;
}
void PetChooseUI::RefreshSkillItem() {
  if (!petAttribute()) return;
  constexpr int coloured = 2;  // skills from this index onwards have their own colours
  for (int i = 0; i < int(SkillItems.size()); ++i) {
    auto& item = *SkillItems[i];
    item.RefreshSelect(item.DisplayId == selectSkillIndex);
    auto skill = petAttribute()->GetSkill(i);
    if (!skill) continue;
    i < coloured ? item.RefreshIcon(skill->skillSpriteName)
                 : item.RefreshIcon(skill->skillSpriteName, skill->skillColor);
  }
  auto chosen = petAttribute()->GetSkill(selectSkillIndex);
  if (!chosen) return;
  skillTypeText->text = selectSkillIndex == 0 ? "【主动】" : "【被动】";
  skillNameText->text = chosen->m_Name;
  skillDesText->text = skillDescription(*chosen, selectSkillIndex, petAttribute()->Level());
  skillLevelText->text = "等级" + std::to_string(skillLevel(*petAttribute(), selectSkillIndex));
}
void PetChooseUI::OnClickSkill(int displayId) {
  playClickSound();
  log("技能按钮", "宠物ID" + std::to_string(petId));
  selectSkillIndex = displayId;
  RefreshSkillItem();
  PreviewPanel::Show(petId, PreviewType::预览宠物, 800, enterFrom, closeCallback);
}

// ---- Buying and upgrading. Results arrive as events, also for purchases in other screens ---------
void PetChooseUI::OnBuyPetClick(std::string pos) {
  playClickSound();
  log("购买按钮", petLogDetail(pos, petId));
  if (petAttribute()) PayTools::BuyItem(petId, unlockPriceId(), 1, PayPos::宠物界面, nullptr);
}
void PetChooseUI::OnUpgradeClick() {
  playClickSound();
  log("升级按钮", "宠物ID" + std::to_string(petId));
  if (isStarAni || !petAttribute() || !isOwned(petId) || pets().IsPetMaxLevel(petId)) return;
  int level = petAttribute()->Level();
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, petId, level + 1, level, PayPos::宠物界面);
  petAttribute()->OnBuyUpgradeCount();
}
void PetChooseUI::OnEvoPet() {
  playClickSound();
  if (!isStarAni && petAttribute() && isOwned(petId)) petAttribute()->AddEvoLevel(PayPos::宠物界面);
}
void PetChooseUI::OneKeyUpgrade(std::string pos) {
  if (!isOwned(petId)) return isStarAni ? void() : OnBuyPetClick(pos);
  playClickSound();
  log("一键满级按钮", petLogDetail(pos, petId));
  if (isStarAni || !petAttribute()) return;
  DataController::SaveUpgradeItemId(DealReason::OnKeyEvolution, petId);
  if (pets().IsPetMaxLevel(petId)) return;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, petId, petAttribute()->Level(),
                               petAttribute()->GetEvoTargetLevel(petAttribute()->m_EvoLevel), PayPos::宠物界面);
  petAttribute()->OneKeyUpgradePet(PayPos::宠物界面);
}

void PetChooseUI::OnItemCountChange(int itemId) {
  GearScreen::OnItemCountChange(itemId);
  auto item = ItemManager::instance->GetItem(itemId);
  if (item->tag != "pet") return;
  // While this screen is hidden, the pet is announced elsewhere, for example by the lucky wheel when it stops.
  if (!object().isActive()) return;
  bool has = item->Count() > 0;                // false if the server has taken the pet back
  if (has && itemId == petId) selectForRun();  // select the pet even if it was granted by another screen
  if (has) showSingleTip("恭喜你获得" + item->name);
  RefreshPage();
}
// Updates the page if the upgrade was a gift. If it was bought, OnPetUpCountChange cancels this update and shows the
// new level instead.
void PetChooseUI::OnItemUpgrade(int itemId) {
  if (itemId == petId && object().isActive()) callLater("showRaised", 0);
}
void PetChooseUI::showRaised() {
  if (!petAttribute() || isStarAni) return;
  RefreshPetInfo();
  RefreshSkillItem();
}
void PetChooseUI::OnPetUpCountChange(Ref<Object>, const GameEvent& event) {
  int pet = static_cast<const PetUpgradeChangeEvent&>(event).petId;
  if (!object().isActive() || pet != petId || !petAttribute()) return;
  cancelCalls("showRaised");
  isFirstUpToMax = pets().IsPetMaxLevel(pet);
  isUpgrade = indexInStage(petAttribute()->Level()) > 0;
  replay(upgradeEffect);
  bool hasEvolved = !isUpgrade && petAttribute()->UpgradeCount() == 0;
  if (hasEvolved) return showEvolution();
  if (petAnisCtrl) play(&PetAnimsCtrl::PlayUpgrade);
  if (!isStarAni) isStarAni = flight->Play(petAttribute()->Level());
  // OnStarMoveEnd announces the upgrade. At the first level of a stage, no star flies.
  isStarAni ? Replies::markAnnounced() : OnStarMoveEnd();
}
void PetChooseUI::showEvolution() {
  if (!petAnisCtrl) return RefreshPage();
  play(&PetAnimsCtrl::PlayEvo);
  startRoutine(refreshAfterDelay());
}
Routine PetChooseUI::refreshAfterDelay() {
  co_await realSeconds(0.3);
  RefreshPage();
}
void PetChooseUI::play(void (PetAnimsCtrl::*animation)(int)) {
  if (!petAnisCtrl) return;
  petAnisCtrl->HideUIEffect();
  (petAnisCtrl.get()->*animation)(petId);
  tempPlayTime = petAnisCtrl->LoopSelectInterval;
}
void PetChooseUI::OnStarMoveEnd() {
  showTip("升级成功");
  isStarAni = false;
  RefreshPage();
}

// ---- Taking the pet along ------------------------------------------------------------------------
void PetChooseUI::selectForRun() {
  pets().SetSelectedPetId(petId);
  GameDataManager::setVal(G_DataType::Pet_ID, petId);
  VelkarLog::Log("PETID IS " + std::to_string(petId));
  updateDeployedIcon();
}
void PetChooseUI::OnBoatClick() {
  playClickSound();
  if (!petAttribute()) return;
  if (!isOwned(petId)) return offerPet();
  if (petId != pets().GetSelectedPetId()) {
    selectForRun();
    return play(&PetAnimsCtrl::PlayUpgrade);
  }
  pets().SetSelectedPetId(-1);
  VelkarLog::Log("PETID IS -1");
  updateDeployedIcon();
}
void PetChooseUI::offerPet() {
  auto buy = whileAlive(this, [this, pet = petId](bool isWanted) {
    if (isWanted && petId == pet) OnBuyPetClick("购买拦截框");
  });
  NoticeUI::Show(
      "是否立即购买" + PetManager::GetPetItem(petId)->name + "?", buy,
      [screen = Ref(this)] { return screen->unlockPriceId(); }, true, priorityAbove(500));
}

// ---- The pet's model -----------------------------------------------------------------------------
void PetChooseUI::OnDownloadPet() {
  playClickSound();
  if (models().IsLoadPetModel(petId)) return VelkarLog::Log("宠物已下载");
  if (!PaymentSDK::isHaveInternet()) return refuse("网络未连接", showSingleTip);
  models().startRoutine("LoadPetAsset", petId);
  DownloadPetPanel::Show(petId, priorityAbove(500), whileAlive(this, &PetChooseUI::DownloadEnd));
}
void PetChooseUI::DownloadEnd() {
  prePetId = -1;
  showModel();
  RefreshPage();
}
void PetChooseUI::OnRotateBtnDown(bool isRight) {
  auto& stage = DemoSceneManager::instance;
  if (stage && stage->canRotatePet()) stage->rotatePet(isRight);
}
void PetChooseUI::OnRotateBtnUp() {
  if (auto& stage = DemoSceneManager::instance) stage->isRotatePet = false;
}

// ---- Opening other screens -----------------------------------------------------------------------
void PetChooseUI::OnOpenGifts() {
  playClickSound();
  chongwulibao::Show(priorityAbove(1000));
}
void PetChooseUI::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  hidePanel(PanelNames::PetChoosePanel());
  auto& stage = DemoSceneManager::instance;
  if (stage) UI_TransformExtension::DeleteAllChild(stage->petPos);
  goBack(RolesPanel::instance ? RolesPanel::instance->roleId : 100);
}

}  // namespace game
