// Seven gifts, one a day. Days may be missed; after the seventh there are no more.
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
  std::string Name, SpriteName;  // the former as a text of the player's language
};

class UILoginRewardItem final : public Component {  // a day's gift
 public:
  COMPONENT(UILoginRewardItem, Component, HasGetObj, Icon, rewardName, RolePos, PetPos, WeaponPos, aniObj, CreateModel,
            ShowGetRewardAni, endFlight)
  enum State { Closed, Due, Taken };
  void Init(const UILoginRewardConfig&, int getAttr);  // a `State`
  void CreateModel(int itemid);                        // of a hero, pet or weapon, in place of the icon
  void ShowGetRewardAni(Vec3 target);                  // a copy of the icon flies there, a place beside the gift

  Ref<SceneObject> HasGetObj;
  Ref<Image> Icon;
  Ref<Label> rewardName;
  Ref<SceneObject> RolePos, PetPos, WeaponPos;
  Ref<SceneObject> aniObj;  // the copy

 private:
  void showHero(Ref<SceneObject> place, int role, int pose, bool isForWeapon);
  void endFlight();
};

class DailyLoginPanel final : public IptvPanel {
 public:
  COMPONENT(DailyLoginPanel, IptvPanel, rewardConfigs, rewardItems, TipsLbl, TipsText, BtnName, CanGetRewardToday,
            OnGetRewardClick, OnClose, InitSDK)
  static constexpr StoredCount DailyRewardIndex{"UIDailyRewardIndex"};  // gifts taken
  static DateTime LastDailyRewardTime();
  static bool hasAll() { return DailyRewardIndex >= days; }
  static bool CanGetRewardToday();

  void onEnable() override;
  void OnGetRewardClick();
  void OnClose();

  static constexpr int days = 7;
  std::vector<UILoginRewardConfig> rewardConfigs{days};
  std::vector<Ref<UILoginRewardItem>> rewardItems;
  Ref<Label> TipsLbl;
  std::vector<std::string> TipsText;  // for each day: what can be taken, and once it was, what comes next
  Ref<Label> BtnName;

 private:
  void RefreshPage();
  void InitSDK();
};

}  // namespace game
