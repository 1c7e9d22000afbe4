#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(RandomMissionType, None, Pemmo, TresureBox, CoinBag, PropItem, PlayerRank)

class RandomMissionManager final : public Component {  // a distance to be run; the first one brings the pet Pemmo
 public:
  COMPONENT(RandomMissionManager, Component, curMissionType, targetDistance, pemmoDistance, Initialize,
            GetRandomMission, UpdateDistance, CompleteMission, IsCompletedPemmo)
  static inline Ref<RandomMissionManager> instance;
  RandomMissionType curMissionType = RandomMissionType::None;
  int targetDistance = 0;
  int pemmoDistance = 3000;
  void onCreate() override { instance = this; }

  void Initialize();        // for a new run
  void GetRandomMission();  // another one, if none or only a rank is asked for
  void UpdateDistance(float distance);
  void CompleteMission() { curMissionType = RandomMissionType::None; }
  bool IsCompletedPemmo() const;  // he is owned

 private:
  void start(RandomMissionType, int distance);
};

}  // namespace game
