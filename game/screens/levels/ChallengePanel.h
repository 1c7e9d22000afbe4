// Shows a challenge: a level that the player has to win a certain number of times. The number of wins per day is
// limited, but not the number of attempts. After the last win, the rewards can be claimed here.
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
  // `pos` says where the panel is opened from: 0 for the map, 1 for the result of a run.
  static void Show(const SpecialLevelConfig& scfg, int pos, int depth);
  static void Hide();
  void onCreate() override { instance = this; }
  void onFrame() override;

  void StartChallenge();
  void GetRewards();
  void OnPrevRewards();
  void OnClose();

  // ---- Widgets ----
  Ref<Label> PercentLbl;
  Ref<Slider> PercentSlider;
  Ref<Label> ChCountLbl;                                   // how many more wins are allowed today
  Ref<SceneObject> RolePos, WeaponPos, PetPos, DevicePos;  // parents of the main reward's model, one for each kind
  Ref<Label> ModelName;
  Ref<Image> ModelQuality;
  Ref<SceneObject> ExtraRewards;   // container for the extra rewards
  Ref<SceneObject> RewardsPrefab;  // template for a reward, with a ChItemPref
  Ref<SceneObject> BtnChal, BtnGet;

  SpecialLevelConfig sLevelCfg;
  float targetPercent = 0;  // wins as a fraction of the wins required; the progress bar moves towards it
  int openPos = 0;

 private:
  void initPage();
  void updateChallengeButton();
  void onInventoryChange(int itemId) override;
};

}  // namespace game
