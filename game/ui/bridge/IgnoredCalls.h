#pragma once
#include "game/common/Common.h"

namespace game {

// Functions of KVUIInterface that have no effect. Some of them are called during a run.
class IgnoredCalls {
 public:
  void SetEnemyPosition(Vec3 /*place*/, int /*distance*/) {}
  void SetEnemyPosition(int /*distance*/) {}  // `distance` is how far ahead of the hero a rival (NPCControl) is
  Vec3 GetEnemyPosition() const { return {}; }
  void SetIsShowEnemy(bool /*isShow*/) {}
  void PlayBossAttact() {}
  void TapClickItem(int /*hand*/) {}
  void ShowBlankView(float /*time*/) {}
  void ShowWaterView(float /*time*/) {}
  void Showssss() {}
  void ShowTowerAlert(int /*wave*/, int /*monsters*/, int /*waves*/) {}
  void ShowTowerAlertTest(int /*wave*/, int /*monsters*/, int /*waves*/) {}
  void ShowTowerTutorial() {}
  void ChangeTowerUIModel() {}
  void ShowDriverButton() {}
  void CallAssitById(int /*callId*/) {}
  void ChangeTarget() {}
  void ShowBossModelTarget() {}
  void HideSkillBtn() {}
  void ShowBossGuidUI() {}
  void CloseBossGuidUI() {}
  void ShowSenvenDay() {}
  void showsenvenday() {}
  bool ShowTipUI(bool /*IsWin*/) { return false; }
};

}  // namespace game
