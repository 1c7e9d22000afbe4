// Upgrades a hero. Opens on top of other screens, such as the level map, the pause screen and the revive screen.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

class Hearts;
class PriceItem;
class UIAnimatorControl;

class RoleUpgradePanel final : public IptvPanel {
 public:
  COMPONENT(RoleUpgradePanel, IptvPanel, Show, roleID, roleModel, playerAni, NameText, CurHp, CurDmg, NextHp, NextDmg,
            rolePos, upgradePrice, oneKeyPeice, upgradeObj, maxObj, fingerObj, UpgradeEffect, OnUpgrade, OnMaxUpgrade,
            OnClose)
  static inline Ref<RoleUpgradePanel> instance;
  static void Show(int roleId);
  void onCreate() override;

  int roleID = 100;
  void OnUpgrade();
  void OnMaxUpgrade();
  void OnClose();

  // ---- Parts of the screen ----
  Ref<Label> NameText;
  Ref<Hearts> CurHp, CurDmg, NextHp, NextDmg;
  Ref<SceneObject> rolePos, roleModel;
  Ref<UIAnimatorControl> playerAni;
  Ref<PriceItem> upgradePrice, oneKeyPeice;
  Ref<SceneObject> upgradeObj;  // shown until the hero's highest level is reached
  Ref<SceneObject> maxObj;      // shown at the highest level
  Ref<SceneObject> fingerObj;   // points to the upgrade button while the upgrade is free; hidden on TVs
  Ref<SceneObject> UpgradeEffect;

 private:
  void initPage();
  void createModel();
  void RefrePage();
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
};

}  // namespace game
