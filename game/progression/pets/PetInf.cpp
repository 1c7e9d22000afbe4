#include "game/progression/pets/PetInf.h"

#include "engine/core/Log.h"

namespace game {

void DefaultPetInfImpl::AddCoin() { engine::Log::warning("默认实现添加金币"); }
void DefaultPetInfImpl::AddDiamond() { engine::Log::warning("默认实现添加钻石"); }
void DefaultPetInfImpl::StartPay(PetPayReason, int, int, CallBack_Void) { engine::Log::warning("默认实现计费"); }
std::string DefaultPetInfImpl::GetSkillName(int) {
  engine::Log::warning("默认实现");
  return {};
}
float DefaultPetInfImpl::GetSkillCDTime(int, int) {
  engine::Log::warning("默认实现");
  return 0;
}

}  // namespace game
