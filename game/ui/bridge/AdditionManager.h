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
  float GetPetBuffAdd(int buffId) const;  // 0 unless the pet has this buff
  float GetShieldTimeAddition() const;
  float GetMagnetTimeAddition() const;
  float ItemDropAddition() const;

  // The bonus from the pet and the VIP level for the duration of all props. It is added to the bonuses for the shield
  // and the magnet.
  float GetPropTimeAddition() const;

  // The bonus of a VIP level is written with or without a percent sign: "30%" and "30" both mean 0.3. If `isPercent` is
  // true, these functions add only a bonus with the sign to `additioner`. If it is false, they add only one without it.
  void AddVipCoinAddition(float& additioner, bool isPercent) const;
  void AddVipScoreAddition(float& additioner, bool isPercent) const;
};

}  // namespace game
