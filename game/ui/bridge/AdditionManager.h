// Calculates the bonuses that the hero, the pet and the VIP level give in a run. All values are fractions: 0.3 is a
// bonus of 30 %.
#pragma once
#include <string>

namespace game {

class AdditionManager {
 public:
  static AdditionManager& instance();
  float GetCoinPercentAddition() const { return 0; }
  float GetScorePercentAddition() const;
  float GetPetBuffAdd(int buffId) const;  // 0 if the pet has a different buff
  float GetShieldTimeAddition() const;
  float GetMagnetTimeAddition() const;
  float ItemDropAddition() const;

  // The bonus from the pet and the VIP level for the duration of all props. It is added to the bonuses for the shield
  // and the magnet.
  float GetPropTimeAddition() const;

  // The bonus of a VIP level is written with or without a percent sign: "30%" and "30" both mean 0.3. These functions
  // add it to `additioner` only if `isPercent` matches the text (true if there is a sign).
  void AddVipCoinAddition(float& additioner, bool isPercent) const;
  void AddVipScoreAddition(float& additioner, bool isPercent) const;
};

}  // namespace game
