#pragma once
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class PriceItem;

class GameRessurectPanel final : public IptvPanel {  // offers to revive the hero or the ally he defends
 public:
  COMPONENT(GameRessurectPanel, IptvPanel, (rolePos, "needed"), (currency, "needed"), (btnText, "needed"), fingerObj,
            freeRessurectByPlayAds, AndroidFreereliveBtn, vipRessurect, vipBuyBtn, BlackMask, UpLevelBtn, FuHuoBtn,
            OnResurrection, AndroidRessuect, OnResurrectionByPlayAdVideo, OnUpgradeRole, OnVipResClick, OnClose,
            ClosePanelLogic, ResetMaskAndFinger, GainFocus)
  static inline Ref<GameRessurectPanel> instance;
  Ref<SceneObject> rolePos;
  Ref<PriceItem> currency;
  Ref<Label> btnText;
  Ref<SceneObject> fingerObj, BlackMask;  // point new players to a button
  // `AndroidFreereliveBtn` revives the hero after a video advert. The other button isn't used by the game.
  Ref<SceneObject> freeRessurectByPlayAds, AndroidFreereliveBtn;
  Ref<SceneObject> vipRessurect, vipBuyBtn, UpLevelBtn, FuHuoBtn;
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onFrame() override;
  // On a TV, selects the default button when the player returns from another screen. Pressing confirm again and again
  // must lead back to the run without buying anything.
  void GainFocus() { selectDefaultButton(); }

  // These ignore presses that were still meant for the fight. The arrow keys are checked too, because they could select
  // a button that gives up or costs something, and the confirm key would then press it.
  bool OnPressedConfirm() override { return AccidentalTaps::reject(); }
  bool OnPressedLeft() override { return rejectsArrowKey(); }
  bool OnPressedRight() override { return rejectsArrowKey(); }
  bool OnPressedUp() override { return rejectsArrowKey(); }
  bool OnPressedDown() override { return rejectsArrowKey(); }

  void OnResurrection();
  void AndroidRessuect();
  void OnResurrectionByPlayAdVideo();
  // Revives the hero after the player has watched a video advert. If the panel was closed in the meantime, the player
  // gets a revival item instead.
  static void reviveAfterAdvert();
  void OnUpgradeRole();
  void OnVipResClick();
  void OnClose();
  void ClosePanelLogic();     // gives up and shows the run's result
  void ResetMaskAndFinger();  // hides the hint to upgrade the hero, and may show one for the revive button instead

 private:
  // Rejects arrow keys that were still meant for the fight. After a moment, the player has noticed the panel and can
  // select a button at any pace.
  bool rejectsArrowKey() const;
  void refresh();
  void pointAtUpgradeButton();
  void pointFingerAt(SceneObject& button, Vec3 beside);
  Routine WaitShowFree();
  void onInventoryChange(int itemId) override;
  double shownAt_ = 0;  // see `Input::now`
};

}  // namespace game
