#include "game/ui/bridge/TestUIInterface.h"

#include <stdexcept>

#include "game/common/gamedata/DynamicData.h"
#include "game/common/log/VelkarLog.h"

namespace game {

[[noreturn]] static void fail(const char* operation) {
  throw std::logic_error(std::string(operation) + " is not implemented without a run");
}

int TestUIInterface::getDistance() { return int(DynamicData::RunDistance()); }
int TestUIInterface::getPlayerScore() { return int(DynamicData::RunScore()); }
void TestUIInterface::overCg() {
  if (auto control = world.find("Control")) control->send("OverCG", Need::None);
}
void TestUIInterface::PlayChoiceAnima(int) { VelkarLog::Log(" call local PlayChoiceAnima"); }
void TestUIInterface::PlayRoleChoiceAnima(int) { VelkarLog::Log(" call local PlayRoleChoiceAnima"); }
void TestUIInterface::CallWeapon() { fail("CallWeapon"); }
void TestUIInterface::UseSuperShield() { fail("UseSuperShield"); }
void TestUIInterface::UseMissile(Vec3) { fail("UseMissile"); }
void TestUIInterface::UseSuperBomp() { fail("UseSuperBomp"); }

}  // namespace game
