#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(RandomMissionType, None, Pemmo, TresureBox, CoinBag, PropItem, PlayerRank)

// Missions in which the player has to run a certain distance. The reward of the mission `Pemmo` is the pet Pemmo. The
// other missions have no reward. The game doesn't start any missions at present.
class RandomMissionManager final : public Component {
 public:
  COMPONENT(RandomMissionManager, Component, curMissionType, targetDistance, pemmoDistance, Initialize,
            GetRandomMission, UpdateDistance, CompleteMission, IsCompletedPemmo)
  static inline Ref<RandomMissionManager> instance;
  RandomMissionType curMissionType = RandomMissionType::None;
  int targetDistance = 0;
  int pemmoDistance = 3000;
  void onCreate() override { instance = this; }

  void Initialize();        // starts the mission for Pemmo if the player doesn't own it
  void GetRandomMission();  // starts a new mission, unless a mission other than `PlayerRank` is in progress
  void UpdateDistance(float distance);
  void CompleteMission() { curMissionType = RandomMissionType::None; }
  bool IsCompletedPemmo() const;  // whether the player owns Pemmo

 private:
  void start(RandomMissionType, int distance);
};

}  // namespace game
