#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class PriceItem;

class GameRessurectPanel final : public IptvPanel {  // the hero has died: does he go on?
 public:
  COMPONENT(GameRessurectPanel, IptvPanel, (rolePos, "needed"), (currency, "needed"), (btnText, "needed"), fingerObj,
            freeRessurectByPlayAds, AndroidFreereliveBtn, vipRessurect, vipBuyBtn, BlackMask, UpLevelBtn, FuHuoBtn,
            OnResurrection, AndroidRessuect, OnResurrectionByPlayAdVideo, OnUpgradeRole, OnVipResClick, OnClose,
            ClosePanelLogic, ResetMaskAndFinger)
  static inline Ref<GameRessurectPanel> instance;
  Ref<SceneObject> rolePos;
  Ref<PriceItem> currency;
  Ref<Label> btnText;
  Ref<SceneObject> fingerObj, BlackMask;                          // they point new players to the upgrade
  Ref<SceneObject> freeRessurectByPlayAds, AndroidFreereliveBtn;  // for a film
  Ref<SceneObject> vipRessurect, vipBuyBtn, UpLevelBtn, FuHuoBtn;
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onFrame() override;
  bool OnPressedConfirm() override;  // rejects quick presses that began before the whole page was shown

  void OnResurrection();
  void AndroidRessuect();
  void OnResurrectionByPlayAdVideo();
  static void reviveForFilm();  // who has given up by its end keeps the revival for the next time
  void OnUpgradeRole();
  void OnVipResClick();
  void OnClose();
  void ClosePanelLogic();     // he gives up
  void ResetMaskAndFinger();  // after an upgrade: now they point to the revive

 private:
  void refresh();
  void pointToUpgrade();
  void putFinger(SceneObject& button, Vec3 beside);
  Routine WaitShowFree();
  void onOwnedChange(int itemId) override;
};

}  // namespace game
