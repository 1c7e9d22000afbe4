/*
 * Calculates regained points on demand, without a timer. changeThePhysicalMessage turns the time
 * since Last_Change_Time into points and keeps the seconds still to wait in remainTime. Reading,
 * spending and adding points all go through it, while the points themselves are held by
 * ItemManager. With permanent stamina it does nothing, and costs are accepted without taking
 * points.
 */
#include "game/progression/stamina/PhysicalSystem.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

static int owned() { return ItemManager::instance ? ItemManager::instance->GetItem(ItemID::Physical)->Count() : 0; }

PhysicalSystem& PhysicalSystem::instance() {
  static PhysicalSystem system = [] {
    // Load into a local object, because a call to instance() before this initialization ends would
    // enter it again.
    PhysicalSystem read;
    read.Read();
    return read;
  }();
  return system;
}

// ---- Points --------------------------------------------------------------------------------------
int PhysicalSystem::getPhysicalPoint() {
  changeThePhysicalMessage();
  return owned();
}
int PhysicalSystem::getPhysicalRecoverRemainTime() {
  changeThePhysicalMessage();
  return remainTime;
}
bool PhysicalSystem::costPhysicalPoint(int value) {
  if (isPermanentPhysical) return true;
  // Update before spending. After an hour at 100 points, that hour would otherwise count as
  // recovery time for the points spent now.
  changeThePhysicalMessage();
  if (!ItemManager::instance || !ItemManager::instance->UseItem(ItemID::Physical, value)) return false;
  Save();
  return true;
}
void PhysicalSystem::returnPhysicalForFailed(int value) {
  if (!isPermanentPhysical) addPhysicalNumber(value);
}
bool PhysicalSystem::buyPhysicalByPoint(int value) {
  if (isPermanentPhysical) return false;
  addPhysicalNumber(value);
  return true;
}
void PhysicalSystem::addPhysicalNumber(int value) {
  // Add first, then update, because the update applies the limit: 98 + 5 = 103 is cut back to 100.
  if (ItemManager::instance) ItemManager::instance->AddItem(ItemID::Physical, value);
  changeThePhysicalMessage();
}
bool PhysicalSystem::buyPermanent() {
  if (isPermanentPhysical) return false;
  isPermanentPhysical = true;
  physicalFull();
  Save();
  return true;
}

// ---- Recovery ------------------------------------------------------------------------------------
void PhysicalSystem::setPoints(int points) {
  int missing = points - owned();
  if (missing != 0 && ItemManager::instance) ItemManager::instance->AddItem(ItemID::Physical, missing);
}
void PhysicalSystem::physicalFull() {
  remainTime = Recover_Interval;
  Last_Change_Time = DateUtil::Now();
  setPoints(Physical_Limit);
}
void PhysicalSystem::changeThePhysicalMessage() {
  if (isPermanentPhysical) return;
  DateTime now = DateUtil::Now();
  // This is negative if the device's clock has been set back.
  int64_t passed = (now - std::exchange(Last_Change_Time, now)).count();
  int points = owned();
  if (points >= Physical_Limit) remainTime = Recover_Interval;
  bool hasRecovered = passed >= remainTime;
  if (hasRecovered) {
    // With 10 points, a remainTime of 100 and 750 seconds passed, 650 seconds lie beyond the next
    // point. This adds 650 / 300 + 1 = 3 points, giving 13, and the 50 seconds left over reduce
    // the new remainTime to 250.
    int64_t beyond = passed - remainTime;
    points = int(std::min<int64_t>(points + beyond / Recover_Interval + 1, Physical_Limit));
    remainTime = Recover_Interval - (points < Physical_Limit ? int(beyond % Recover_Interval) : 0);
  } else if (passed > 0) {
    remainTime -= int(passed);
  }
  setPoints(std::min(points, Physical_Limit));
  if (hasRecovered) Save();  // save now, or the player would get the same points again if the program were killed
}

// ---- Storing -------------------------------------------------------------------------------------
void PhysicalSystem::Save() const {
  PlayerUtils::Save(Save_Remain, remainTime);
  PlayerUtils::Save(Save_LastChange, std::to_string(DateUtil::ToTicks(Last_Change_Time)));
  PlayerUtils::Save(Permanent_Physical, int(isPermanentPhysical));
}
void PhysicalSystem::Read() {
  isPermanentPhysical = PlayerUtils::GetInt(Permanent_Physical, 0) == 1;
  if (isPermanentPhysical) return;
  Last_Change_Time = DateUtil::FromTicks(PlayerUtils::GetString(Save_LastChange, ""));
  if (Last_Change_Time != DateUtil::earliest) {
    // The minimum is 1 because with 0, the next update would add a point even if no time had
    // passed.
    remainTime = clamp(PlayerUtils::GetInt(Save_Remain, 0), 1, Recover_Interval);
  } else {
    physicalFull();
    Save();
  }
  // Add the points gained while the game was closed.
  changeThePhysicalMessage();
}

}  // namespace game
