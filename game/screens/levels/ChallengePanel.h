// A challenge: a level to be won several times, some tries a day. When all is won, the rewards can be taken here.
//
//   ChallengePanel::Show(*levels->GetSpecialMessage(id), 0, 300);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/SpecialLevelConfig.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ChallengePanel final : public IptvPanel {
 public:
  COMPONENT(ChallengePanel, IptvPanel, PercentLbl, PercentSlider, ChCountLbl, RolePos, WeaponPos, PetPos, DevicePos,
            ModelName, ModelQuality, ExtraRewards, RewardsPrefab, BtnChal, BtnGet, targetPercent, openPos,
            StartChallenge, GetRewards, OnPrevRewards, OnClose)
  static inline Ref<ChallengePanel> instance;
  static void Show(const SpecialLevelConfig& scfg, int pos, int depth);  // from the map: 0, from a run's result: 1
  static void Hide();
  void onCreate() override { instance = this; }
  void onFrame() override;

  void StartChallenge();
  void GetRewards();
  void OnPrevRewards();
  void OnClose();

  // ---- Its parts ----
  Ref<Label> PercentLbl;
  Ref<Slider> PercentSlider;
  Ref<Label> ChCountLbl;                                   // tries left today
  Ref<SceneObject> RolePos, WeaponPos, PetPos, DevicePos;  // where the main reward stands, by its kind
  Ref<Label> ModelName;
  Ref<Image> ModelQuality;
  Ref<SceneObject> ExtraRewards, RewardsPrefab;  // a template with a ChItemPref, and where its copies go
  Ref<SceneObject> BtnChal, BtnGet;

  SpecialLevelConfig sLevelCfg;
  float targetPercent = 0;  // the bar moves there
  int openPos = 0;

 private:
  void initPage();
  void showPrizeName();
  void showIsOpen();
  void onOwnedChange(int itemId) override;
};

}  // namespace game
