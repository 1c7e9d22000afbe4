// What a challenge brings. Once it is won, the main reward comes first, unless he has it, and what comes besides on a
// second page; closing a page gives what it shows. Whoever leaves between the two finds them again at the challenge.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/SpecialLevelConfig.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class Item;

ENUM(ChallengeRewardType, 预览, 获得主奖励, 获得额外奖励)

class ChallengeRewardPanel final : public IptvPanel {
 public:
  COMPONENT(ChallengeRewardPanel, IptvPanel, PrevObj, ModelObj, ItemsObj, ModelNamePv, ModelNameMd, RolePosPv, PetPosPv,
            WeaponPosPV, DevicePosPv, RolePosMd, PetPosMd, WeaponPosMd, DevicePosMd, ExtraRewardsPv, ExtraRewardsIm,
            RewardsPrefab, chType, OnClose)
  static inline Ref<ChallengeRewardPanel> instance;
  static void Show(const SpecialLevelConfig& cfg, ChallengeRewardType ctype,
                   int depth = 0);  // at 600, whatever is asked
  static void Hide();
  void onCreate() override { instance = this; }
  void OnClose();

  Ref<SceneObject> PrevObj, ModelObj, ItemsObj;  // the pages, in the order of their types
  Ref<Label> ModelNamePv, ModelNameMd;
  Ref<SceneObject> RolePosPv, PetPosPv, WeaponPosPV, DevicePosPv;  // on the preview
  Ref<SceneObject> RolePosMd, PetPosMd, WeaponPosMd, DevicePosMd;  // on the main reward's page
  Ref<SceneObject> ExtraRewardsPv, ExtraRewardsIm, RewardsPrefab;
  SpecialLevelConfig slevelCfg;
  ChallengeRewardType chType{};

 private:
  void initPage();
  void giveMain();
  void giveExtra();
};

class ChItemPref final : public Component {  // a thing that comes besides
 public:
  COMPONENT(ChItemPref, Component, Icon, CountLbl)
  Ref<Image> Icon;
  Ref<Label> CountLbl;
  void Show(const Item& item, bool showCount);

  static void fill(Ref<SceneObject> place, Ref<SceneObject> prefab, const ItemList& items, bool showCount);
};

}  // namespace game
