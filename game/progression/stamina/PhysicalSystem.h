// Stamina: an item that grows by a point every five minutes up to 100, or never ends for who has the permanent pass.
// The points lie in the inventory, the clock here.
#pragma once
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class PhysicalSystem {
 public:
  static constexpr int Recover_Interval = 300;  // seconds a point
  static constexpr int Physical_Limit = 100;
  static constexpr const char *Save_Remain = "Physical_RemainTime", *Save_LastChange = "Physical_LastChangeTime",
                              *Permanent_Physical = "Physucal_isPermanent";
  static PhysicalSystem& instance();  // reads what is stored when first asked for

  int getPhysicalPoint();
  int getPhysicalLimit() const { return Physical_Limit; }
  int getPhysicalLimitUpdate() const { return 0; }
  int getPhysicalRecoverRemainTime();  // seconds to the next point

  bool costPhysicalPoint(int value);  // false, and nothing happens, if there are fewer
  void returnPhysicalForFailed(int value);
  bool buyPhysicalByPoint(int value);  // what would exceed the limit is lost
  void addPhysicalNumber(int value);
  bool buyPermanent();
  bool isPermanent() const { return isPermanentPhysical; }

  void physicalFull();
  void changeThePhysicalMessage();  // lets the time grow that has passed
  void Save() const;
  void Read();

 private:
  void fillTo(int points);
  int remainTime = Recover_Interval;
  DateTime Last_Change_Time;
  bool isPermanentPhysical = false;
};

}  // namespace game
