// Functions and values of KVUIInterface for purchases and offers. No screen uses them.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
enum class ItemID : int;
enum class PayPos : int;
enum class PropType : int;

ENUM(UILuckType, BuyRole = 1, BuyEquip, BuyEquipGif, UpgradeWeapon, BuyVip)

class UnusedOffers {
 public:
  int upgradeRoleId = 0;
  void OnPayResult(int requestCode, int resultCode, int chargeId, bool alreadyAddToUserData);
  void PayBuyProp(PropType, PayPos);
  void PayBuyPropInStore(PropType, PayPos);
  static std::shared_ptr<Item> CalcResurrecCost();
  static void AddPlayerSingleRoundCurrency(ItemID, int num);  // has no effect
  static void OnPayEvent(bool isReq);                         // pauses the run when a payment is requested
  int AcquriedToyCardDistance = -1, DisCheck = 1;
  bool IsPre1000 = true, isWidthModel = false;

  static int GetNextCardDistance();
  void PlayerCancelSurrection();  // would end slow motion, but KVUIInterface never starts it
  static Ref<SceneObject> GetMaxRoleModel() { return nullptr; }
  static Ref<SceneObject> GetBoatModelByLevel(int /*level*/) { return nullptr; }

  // ---- For testing the inventory ----
  int itemid = 1150, addCount = 1;
  void TestAddItem() const;
  static void PrintId();

  // ---- Lucky offers, which last two minutes ----
  bool LuckyPrice = false, UIIsLastTimeLuckyOpen = false;
  std::vector<int> luckOpenTypes{1};
  bool IsLuckyPriceOpen() const { return LuckyPrice; }
  bool GetLuckIsOpen(UILuckType);
  bool GetLastTimeOpen(UILuckType) const { return UIIsLastTimeLuckyOpen; }
  void SetLastTimeOpen(UILuckType, bool isOpen) { UIIsLastTimeLuckyOpen = isOpen; }
  static int GetLuckTotalTime() { return 120; }
  static DateTime GetLuckBeginTime(UILuckType);
  static void SetLuckBeginTime(UILuckType, DateTime);
};

}  // namespace game
