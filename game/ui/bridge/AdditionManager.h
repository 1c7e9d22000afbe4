// Calculates the bonuses that the hero, the pet and the VIP level give in a run. All values are fractions: 0.3 is a
// bonus of 30%.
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

  // How much the pet and the VIP level extend the duration of all props. The shield's and the magnet's own bonuses are
  // added to this.
  float GetPropTimeAddition() const;

  // A VIP level's bonus is written with or without a percent sign: "30%" and "30" both mean 0.3. It is only added to
  // `additioner` if it has the sign and `isPercent` is true, or if it has no sign and `isPercent` is false.
  void AddVipCoinAddition(float& additioner, bool isPercent) const;
  void AddVipScoreAddition(float& additioner, bool isPercent) const;
};

}  // namespace game
