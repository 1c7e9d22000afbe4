// Shows a hero that the player has just bought, and offers to upgrade him straight to the highest level.
#pragma once
#include "game/ui/framework/AccidentalTaps.h"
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
  Ref<SceneObject> RolePos, WeaponPos;  // parents of the models
  Ref<PriceItem> OneKeyPrice, OneKeyUpPrice;
  Ref<SpriteLabel> FightValueLbl;
  int FightValueChangeSpeed = 1;  // how much the displayed fight value grows each frame
  int roleId = 100;
  std::vector<Ref<SimpleTweenAni>> panelAnis;  // the first one opens the panel, the second one closes it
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
  LongWait wait_;  // the player didn't ask for this offer, and its button is where they have just pressed "buy"
  void showModels();
  void showFightValue();
  Routine countUp();
};

}  // namespace game
