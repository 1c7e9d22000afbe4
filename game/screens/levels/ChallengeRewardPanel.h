// Shows the rewards of a challenge, and grants them when the challenge has been won.
//
// The main reward comes first, and the extra rewards follow on a second page. Closing either of these pages grants its
// rewards, but the main reward only if the player doesn't own it yet. If the player quits the game between the two
// pages, the extra rewards can still be claimed in ChallengePanel.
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

ENUM(ChallengeRewardType, 预览, 获得主奖励, 获得额外奖励)  // preview, main reward, extra rewards

class ChallengeRewardPanel final : public IptvPanel {
 public:
  COMPONENT(ChallengeRewardPanel, IptvPanel, PrevObj, ModelObj, ItemsObj, ModelNamePv, ModelNameMd, RolePosPv, PetPosPv,
            WeaponPosPV, DevicePosPv, RolePosMd, PetPosMd, WeaponPosMd, DevicePosMd, ExtraRewardsPv, ExtraRewardsIm,
            RewardsPrefab, chType, OnClose)
  static inline Ref<ChallengeRewardPanel> instance;
  // `depth` is ignored.
  static void Show(const SpecialLevelConfig& cfg, ChallengeRewardType ctype, int depth = 0);
  static void Hide();
  void onCreate() override { instance = this; }
  void OnClose();

  Ref<SceneObject> PrevObj, ModelObj, ItemsObj;  // the pages, in the order of ChallengeRewardType
  Ref<Label> ModelNamePv, ModelNameMd;
  Ref<SceneObject> RolePosPv, PetPosPv, WeaponPosPV, DevicePosPv;  // on the preview page
  Ref<SceneObject> RolePosMd, PetPosMd, WeaponPosMd, DevicePosMd;  // on the main reward's page
  Ref<SceneObject> ExtraRewardsPv, ExtraRewardsIm, RewardsPrefab;
  SpecialLevelConfig slevelCfg;
  ChallengeRewardType chType{};

 private:
  void initPage();
  void giveMainReward();
  void giveExtraRewards();
};

class ChItemPref final : public Component {  // a reward with its icon and count
 public:
  COMPONENT(ChItemPref, Component, Icon, CountLbl)
  Ref<Image> Icon;
  Ref<Label> CountLbl;
  void Show(const Item& item, bool showCount);

  // Replaces everything in `place` with a copy of `prefab` for each item.
  static void fill(Ref<SceneObject> place, Ref<SceneObject> prefab, const ItemList& items, bool showCount);
};

}  // namespace game
