#pragma once
#include "game/screens/gear/UpgradeScreen.h"

namespace game {

struct WingsConfig;

class WingsPanel final : public UpgradeScreen {  // sells and upgrades wings, and shows them on the hero
 public:
  COMPONENT(WingsPanel, UpgradeScreen, roleId, wingsId, upgradeEffect, OnRotateBtnDown, OnRotateBtnUp, Show)
  static inline Ref<WingsPanel> instance;
  static void Show(int roleId, int depth);
  static void Hide();
  void onCreate() override;

  int roleId = 0, wingsId = 0;
  Ref<SceneObject> upgradeEffect;
  void OnRotateBtnDown(bool isRight);
  void OnRotateBtnUp();
  void OnClose() override;

 private:
  Pages pages() const override;
  int page() const override { return roleId; }
  void showPage(int role) override;
  bool ownsItemOnPage(int role) const override;
  Offer currentOffer() const override;
  const char* tag() const override { return "wings"; }
  void playUpgradeEffect() override;
  int storeDepth() const override { return 100; }

  static void ShowWingsGift();
  void RefreshPage() override;
};

}  // namespace game
