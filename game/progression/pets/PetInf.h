// How pets reach the screens, which they don't know: who shows them stands behind this interface.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class PayReason : int;
ENUM(PetPayReason, None, Buy_Food_1, Buy_Food_2, Buy_Pet_Net, Evolue_Pet, Evolue_Pet_Super, Buy_Egg_Normal,
     Buy_Egg_Super)

class PetInf {
 public:
  virtual ~PetInf() = default;
  virtual void AddCoin() = 0;  // the player wants more
  virtual void AddDiamond() = 0;
  virtual void StartPay(PetPayReason, int itemId, int num, CallBack_Void callBack) = 0;  // called once it is paid
  virtual void ShowNoticeUI(const std::string& message, int itemId, int depth) = 0;
  virtual std::string GetSkillName(int petId) = 0;
  virtual float GetSkillCDTime(int petid, int evoLevel) = 0;
  virtual void PlayTenChouStart() = 0;  // ten eggs are drawn
  virtual void PlayDanChouEnd() = 0;    // a single one was
  virtual void PlaySelectPet(int petId) = 0;
  virtual void SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) = 0;  // what the next purchase is for
};

class DefaultPetInfImpl : public PetInf {  // as long as there are no screens
 public:
  void AddCoin() override;
  void AddDiamond() override;
  void StartPay(PetPayReason, int itemId, int num, CallBack_Void callBack) override;
  void ShowNoticeUI(const std::string&, int, int) override {}
  std::string GetSkillName(int petId) override;
  float GetSkillCDTime(int petid, int evoLevel) override;
  void PlayTenChouStart() override {}
  void PlayDanChouEnd() override {}
  void PlaySelectPet(int) override {}
  void SetShowSpecialUserBuyItem(int, PayReason) override {}
};

}  // namespace game
