// What the hero, the pet on board and the VIP level add to a run, as shares: 0.3 is 30 % on top.
#pragma once
#include <string>

namespace game {

class AdditionManager {
 public:
  static AdditionManager& instance();
  float GetCoinPercentAddition() const { return 0; }
  float GetScorePercentAddition() const;
  float GetPetBuffAdd(int buffId) const;  // 0 if the pet on board has another buff
  float GetShieldTimeAddition() const;
  float GetMagnetTimeAddition() const;
  float ItemDropAddition() const;

  // What the pets' screen and the membership promise beside the above, for all that is used or picked up for a while.
  float GetPropTimeAddition() const;

  // The VIP's text is either a percentage or a plain number: the other kind than was asked for adds nothing.
  void AddVipCoinAddition(float& additioner, bool isPercent) const;
  void AddVipScoreAddition(float& additioner, bool isPercent) const;
};

}  // namespace game
