// Lets the pet classes call the screens without depending on them: the screens implement this interface. Currently,
// only `SetShowSpecialUserBuyItem` is called.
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
  virtual void AddCoin() = 0;  // opens the shop, so that the player can get coins
  virtual void AddDiamond() = 0;
  // `callBack` is called only if the payment succeeds.
  virtual void StartPay(PetPayReason, int itemId, int num, CallBack_Void callBack) = 0;
  virtual void ShowNoticeUI(const std::string& message, int itemId, int depth) = 0;
  virtual std::string GetSkillName(int petId) = 0;
  virtual float GetSkillCDTime(int petid, int evoLevel) = 0;
  virtual void PlayTenChouStart() = 0;
  virtual void PlayDanChouEnd() = 0;
  virtual void PlaySelectPet(int petId) = 0;
  // Call this before selling coins or diamonds to the player. The extra confirmation dialog (see
  // PaymentSDK::IsSpecialUser) will then say which item the player needs them for.
  virtual void SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) = 0;
};

class DefaultPetInfImpl : public PetInf {  // used if `PetManager::Initialize` is passed null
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
