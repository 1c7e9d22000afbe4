#pragma once
#include "game/progression/pets/PetInf.h"

namespace game {

class PetInfImpl final : public PetInf {  // gives the pet classes access to the screens (see PetInf.h)
 public:
  void AddCoin() override;
  void AddDiamond() override { AddCoin(); }
  void StartPay(PetPayReason, int itemId, int num, CallBack_Void callBack) override;
  void ShowNoticeUI(const std::string&, int, int) override {}
  std::string GetSkillName(int skillId) override;
  float GetSkillCDTime(int petid, int evoLevel) override;
  void PlayTenChouStart() override {}
  void PlayDanChouEnd() override {}
  void PlaySelectPet(int) override {}
  void SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) override;
};

}  // namespace game
