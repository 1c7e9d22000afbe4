#include "game/screens/heroes/LightVRNPanel.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/data/Settings.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/menu/FragGifPanel.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(LightVRNPanel)

constexpr const char* panelName = "LightVRNPanel";
constexpr int firstHero = 101, secondHero = 106, pieces = 9, advertPosition = -7;

static std::string nameOf(int hero) { return ItemManager::instance->GetItem(hero)->name; }
static std::string unlockText(int hero) { return "恭喜获得:" + nameOf(hero); }
// Returns the hero being unlocked, or -1 if none is left.
static int heroToUnlock() { return DataController::instance->GetIOSVideoCurrentRoleID(); }
static int advertsNeeded() { return DataController::instance->GetIOSVideoCurrentRoleCount(); }

// ---- Progress ------------------------------------------------------------------------------------
static std::string keyOf(int hero, int piece) {
  return (hero == secondHero ? LightVRNPanel::peyroVRN : LightVRNPanel::haldenVRN) + std::to_string(piece);
}
static std::vector<int> unlitPieces(int hero) {
  std::vector<int> dark;
  for (int i = 0; i < pieces; ++i)
    if (Settings::getInt(keyOf(hero, i)) != 1) dark.push_back(i);
  return dark;
}
LightVRNPanel::Count::operator int() const {
  // The stored number of watched adverts may be for the other hero. Each advert lights one piece, so this hero's number
  // can't be above the number of lit pieces.
  int lit = pieces - int(unlitPieces(heroToUnlock()).size());
  return std::min(Settings::getInt(currentUnlockRoleCount), lit);
}
const LightVRNPanel::Count& LightVRNPanel::Count::operator=(int count) const {
  Settings::setInt(currentUnlockRoleCount, count);
  return *this;
}
static int lightRandomPiece(int hero) {  // returns the piece's number, or -1 if all pieces were already lit
  auto dark = unlitPieces(hero);
  if (dark.empty()) return -1;
  int piece = dark[size_t(Random::range(0, int(dark.size())))];
  Settings::setInt(keyOf(hero, piece), 1);
  return piece;
}

// ---- The page ------------------------------------------------------------------------------------
void LightVRNPanel::Show() {
  if (auto screen = showScreen<LightVRNPanel>(panelName, 1000)) screen->RefreshPage();
}
void LightVRNPanel::onEnable() {
  IptvPanel::onEnable();
  if (isOwned(secondHero)) setVisible(nextButton, false);
}
void LightVRNPanel::onDisable() {
  IptvPanel::onDisable();
  announceHero();
}
void LightVRNPanel::onInventoryChange(int itemId) {
  bool isOfferedHero = itemId == firstHero || itemId == secondHero;
  if (isOfferedHero && !unlockRoleID) RefreshPage();  // if `unlockRoleID` is set, the screen is presenting that hero
}
void LightVRNPanel::RefreshPage() {
  int hero = heroToUnlock();
  if (hero == -1) return OnClose();
  setAdvertButtonsVisible(true);
  nameText->text = nameOf(hero);
  descText->text = "还有   次，获得";
  countText->text = std::to_string(advertsNeeded() - CurrentUnlockRoleCount);
  for (auto& part : {confirmButton, freeGetButton, lightEffect}) setVisible(part, false);
  setVisible(getRoleName, false);
  for (auto& part : countDesc) setVisible(part, true);
  ShowVRN(hero != secondHero);
  setVisible(nextButton, hero == firstHero && !isOwned(secondHero));
}
static void showPieces(const Ref<SceneObject>& parent, int hero) {
  for (auto& piece : parent->getAllInChildren<FragnentInNineGrid>(true))
    piece->object().setActive(Settings::getInt(keyOf(hero, piece->index)) == 1);
}
void LightVRNPanel::ShowVRN(bool isFirst) {
  setVisible(haldenVRNobj, isFirst);
  setVisible(peyroVRNobj, !isFirst);
  NextRoleName->text = isFirst ? NextRoleString101 : NextRoleString106;
  isFirst ? showPieces(haldenVRNParent, firstHero) : showPieces(peyroVRNParent, secondHero);
}
void LightVRNPanel::setAdvertButtonsVisible(bool isShown) {
  setVisible(videoADButton, isShown && DataController::IsIos);
  setVisible(androidvideoADButton, isShown && !DataController::IsIos);
  setGrey(androidvideoADButton, !QBZSDKAssist::isAdsOpen(advertPosition));  // the daily limit may have been reached
}
void LightVRNPanel::setAdvertButtonsEnabled(bool isReady) {
  for (auto& button : {videoADButton, androidvideoADButton}) button->isInteractable = isReady;
}

// ---- Video adverts -------------------------------------------------------------------------------
void LightVRNPanel::playAdvert() {
  playClickSound();
  QBZSDKAssist::AndroidPlayVideo(advertPosition, 0, 0, [](bool wasWatched) {
    if (wasWatched) onAdvertWatched();
  });
}
void LightVRNPanel::onAdvertWatched() {
  int hero = heroToUnlock();
  if (hero == -1) return;
  int count = CurrentUnlockRoleCount + 1;
  bool isUnlocked = count >= advertsNeeded();
  int piece = lightRandomPiece(hero);
  CurrentUnlockRoleCount = isUnlocked ? 0 : count;
  bool isVisible = instance && instance->object().isActive();
  if (isVisible && isUnlocked) instance->unlockRoleID = instance->unannouncedHero_ = hero;
  if (isUnlocked) ItemManager::instance->AddItem(hero, 1 - ItemManager::instance->GetItem(hero)->Count());
  if (auto& heroes = RolesPanel::instance; heroes && isUnlocked) heroes->CheckIsShowRoleGift();
  if (!isVisible) return isUnlocked ? congratulate(unlockText(hero)) : void();
  instance->countText->text = std::to_string(pieces - count);
  instance->setAdvertButtonsEnabled(false);
  if (piece >= 0) instance->startRoutine(instance->light(hero, piece));
  instance->startRoutine(isUnlocked ? instance->ShowModel() : instance->refreshAfterDelay());
}
Routine LightVRNPanel::light(int hero, int piece) {
  auto parts = (hero == secondHero ? peyroVRNParent : haldenVRNParent)->getAllInChildren<FragnentInNineGrid>(true);
  auto found = std::ranges::find(parts, piece, [](auto& part) { return part->index; });
  if (found == parts.end()) co_return;
  Ref<SceneObject> part = &(*found)->object();
  part->setActive(true);
  if (auto tween = part->get<SimpleTweenAni>()) tween->PlayForward();
  if (!lightEffect) co_return;
  lightEffect->setPosition(part->position());
  replay(lightEffect);
  co_await realSeconds(ligntEffectTime);
  setVisible(lightEffect, false);
}
Routine LightVRNPanel::refreshAfterDelay() {
  co_await realSeconds(1.2);
  setAdvertButtonsEnabled(true);
  RefreshPage();
}

// ---- The unlocked hero ---------------------------------------------------------------------------
Routine LightVRNPanel::ShowModel() {
  co_await realSeconds(0.3);
  nextButton->isInteractable = false;
  setVisible(haldenVRNobj, false);
  setVisible(peyroVRNobj, false);
  createModel();
  co_await realSeconds(1.1);
  announceHero();
  getRoleName->text = nameOf(unlockRoleID);
  setVisible(getRoleName, true);
  setVisible(nextButton, false);
  for (auto& part : countDesc) setVisible(part, false);
  setVisible(confirmButton, true);
  setAdvertButtonsVisible(false);
  setVisible(freeGetButton, false);
}
void LightVRNPanel::announceHero() {
  if (int hero = std::exchange(unannouncedHero_, 0)) congratulate(unlockText(hero));
}
void LightVRNPanel::createModel() {
  auto model = RoleManager::instance().GetRoleModelWithWeapon(unlockRoleID);
  if (!model) return;
  auto hero = UI_TransformExtension::AddChild(transModelFather, model, 100);
  UI_TransformExtension::SetRecursivelyLayer(hero, Layer::UI);
  hero->setLocalEulerAngles({0, 180, 0});
  hero->setLocalPosition({0, 105, -1000});
  setVisible(objModelContent, true);
  if (auto moves = hero->get<UIAnimatorControl>()) moves->PlaySelect(unlockRoleID - 100, true, true, true);
}

// ---- Looking at the second hero while the first one is locked ------------------------------------
void LightVRNPanel::OnClickNextRoleBtn() {
  playClickSound();
  bool isFirst = !haldenVRNobj->isSelfActive();  // whether to show the first hero next
  ShowVRN(isFirst);
  setAdvertButtonsVisible(isFirst);
  setVisible(freeGetButton, !isFirst);
  setVisible(confirmButton, false);
  for (auto& part : countDesc) setVisible(part, isFirst);
  getRoleName->text = nameOf(secondHero);
  setVisible(getRoleName, !isFirst);
}
void LightVRNPanel::OnClickfreeGetButton() {
  playClickSound();
  refuse("请先解锁HaldenVortan！");
}
void LightVRNPanel::OnClose() { hidePanel(panelName, true); }

}  // namespace game
