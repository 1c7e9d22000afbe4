// Shows a hero that was just bought, and offers to raise him to the highest level at once.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
class SpriteLabel;
}  // namespace engine

namespace game {

class PriceItem;
class SimpleTweenAni;

class PushOneKeyPanel final : public IptvPanel {
 public:
  COMPONENT(PushOneKeyPanel, IptvPanel, RoleName, RolePos, WeaponPos, OneKeyPrice, OneKeyUpPrice, FightValueLbl,
            FightValueChangeSpeed, roleId, panelAnis, curFgValue, targetFgValue, initPage, OnBuyClick, OnClose,
            CloseDelay, countUp)
  static inline Ref<PushOneKeyPanel> instance;
  Ref<Label> RoleName;
  Ref<SceneObject> RolePos, WeaponPos;  // where the models stand
  Ref<PriceItem> OneKeyPrice, OneKeyUpPrice;
  Ref<SpriteLabel> FightValueLbl;
  int FightValueChangeSpeed = 1;  // a frame
  int roleId = 100;
  std::vector<Ref<SimpleTweenAni>> panelAnis;  // opens it, closes it
  int curFgValue = 0, targetFgValue = 0;
  void onCreate() override { instance = this; }

  static void Show(int roleId, int depth);
  static void Hide();
  void initPage();
  void OnBuyClick();
  void OnBuyResult(bool isBought);
  void OnClose();
  void CloseDelay() { Hide(); }

 private:
  void showModels();
  void showFightValue();
  Routine countUp();
};

}  // namespace game
