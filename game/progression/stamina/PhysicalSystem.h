// The player's stamina. It increases by one point every five minutes, up to 100 points. With the permanent pass, it is
// unlimited. The points themselves are stored as an item in the inventory. This class also stores when they were last
// updated.
//
// Currently, campaign levels cost no stamina, and no screen shows it.
#pragma once
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class PhysicalSystem {
 public:
  static constexpr int Recover_Interval = 300;  // seconds per point
  static constexpr int Physical_Limit = 100;
  static constexpr const char *Save_Remain = "Physical_RemainTime", *Save_LastChange = "Physical_LastChangeTime",
                              *Permanent_Physical = "Physucal_isPermanent";
  static PhysicalSystem& instance();  // loads the stored values on the first call

  int getPhysicalPoint();
  int getPhysicalLimit() const { return Physical_Limit; }
  int getPhysicalLimitUpdate() const { return 0; }
  int getPhysicalRecoverRemainTime();  // seconds until the next point; meaningless if the stamina is full

  bool costPhysicalPoint(int value);  // returns false and takes nothing if there are too few points
  void returnPhysicalForFailed(int value);
  bool buyPhysicalByPoint(int value);  // points above the limit are lost
  void addPhysicalNumber(int value);
  bool buyPermanent();
  bool isPermanent() const { return isPermanentPhysical; }

  void physicalFull();
  void changeThePhysicalMessage();  // adds the points gained since the last update
  void Save() const;
  void Read();

 private:
  void setPoints(int points);
  int remainTime = Recover_Interval;
  DateTime Last_Change_Time;
  bool isPermanentPhysical = false;
};

}  // namespace game
