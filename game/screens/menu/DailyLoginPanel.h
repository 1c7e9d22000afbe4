// Gives the player one gift per day until all seven have been claimed. The days needn't be consecutive.
#pragma once
#include "game/common/settings/StoredValues.h"
#include "game/common/utility/DateUtil.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

struct UILoginRewardConfig {
  RECORD(UILoginRewardConfig, itemId, count, Name, SpriteName)
  int itemId = 0, count = 0;
  std::string Name;  // translated before it is shown
  std::string SpriteName;
};

class UILoginRewardItem final : public Component {  // one of the daily gifts
 public:
  COMPONENT(UILoginRewardItem, Component, HasGetObj, Icon, rewardName, RolePos, PetPos, WeaponPos, aniObj, CreateModel,
            ShowGetRewardAni, endFlight)
  enum State { Closed, Due, Taken };                   // not available yet, available now, already claimed
  void Init(const UILoginRewardConfig&, int getAttr);  // `getAttr` is a `State`
  void CreateModel(int itemid);        // shows a model instead of the icon if the item is a hero, pet or weapon
  void ShowGetRewardAni(Vec3 target);  // shows a copy of the icon flying to `target`; not used by the game

  Ref<SceneObject> HasGetObj;
  Ref<Image> Icon;
  Ref<Label> rewardName;
  Ref<SceneObject> RolePos, PetPos, WeaponPos;
  Ref<SceneObject> aniObj;  // the flying copy of the icon

 private:
  void showHero(Ref<SceneObject> place, int role, int pose, bool isForWeapon);
  void endFlight();
};

class DailyLoginPanel final : public IptvPanel {
 public:
  COMPONENT(DailyLoginPanel, IptvPanel, rewardConfigs, rewardItems, TipsLbl, TipsText, BtnName, CanGetRewardToday,
            OnGetRewardClick, OnClose, InitSDK)
  static constexpr StoredCount DailyRewardIndex{"UIDailyRewardIndex"};  // number of gifts claimed so far
  static DateTime LastDailyRewardTime();
  static bool hasClaimedAllRewards() { return DailyRewardIndex >= days; }
  static bool CanGetRewardToday();

  void onEnable() override;
  void OnGetRewardClick();
  void OnClose();

  static constexpr int days = 7;
  std::vector<UILoginRewardConfig> rewardConfigs{days};
  std::vector<Ref<UILoginRewardItem>> rewardItems;
  Ref<Label> TipsLbl;
  // Two texts for each day. The first describes today's gift. The second describes the next one, and is shown once
  // today's gift has been claimed.
  std::vector<std::string> TipsText;
  Ref<Label> BtnName;

 private:
  void RefreshPage();
  void InitSDK();
};

}  // namespace game
