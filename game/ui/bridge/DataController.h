// Runs the start-up steps (see StartUp.h). After that, it provides data that many screens need, for example which
// edition of the game this is and how purchases are worded.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(DealReason, QuickUpgrade = 1, OnKeyEvolution)  // kind of upgrade, see SaveUpgradeItemId

class DataController final : public Component {
 public:
  COMPONENT(DataController, Component, IsIPTV, IsIos, Is_TestGift, Is_Standard, s_Is_LoginSuccess, Is_ShowCommentView,
            iosLightVRN, GetChinesePrice, SaveUpgradeItemId, GetUpgradeItemId, OnLogin, UseValidateUI, IsSmallBtnUI,
            GetButtonWord, AddButtonWord, IsOperator)
  static constexpr int CurVerCode = 2;  // version of the stored data
  static inline Ref<DataController> instance;
  void onCreate() override;
  void onStart() override;
  void onFrame() override;

  // ---- The edition ----
  static inline bool IsIPTV = false;  // TV-box edition
  static inline bool IsIos = false;   // iPhone or iPad, or another device that pretends to be one for tests
  static bool IsPromotion();          // whether adverts for other games are shown
  // True until the result of a run has been shown on an iPhone. `ShowCommentView`, which should then ask the player for
  // a review, does nothing yet.
  static inline bool Is_ShowCommentView = true;
  static void ShowCommentView() {}

  // ---- Purchases. `isGift` is true for gift packs, which may be worded differently. ----
  // For tests on the desktop. The results of `UseValidateUI` and `IsSmallBtnUI` normally depend on the server. If
  // Is_TestGift is true, both functions return Is_Standard instead.
  bool Is_TestGift = false, Is_Standard = true;
  static bool UseValidateUI(bool isGift);  // whether buttons have to say clearly that the player is buying something
  static bool OperatorParamBool(bool isGift) { return UseValidateUI(isGift); }
  static bool IsOperator();  // whether the game is distributed by a mobile carrier
  // Whether the player uses a SIM card or an edition of the game from China Telecom.
  static bool IsTelecom();
  static bool IsSmallBtnUI();
  static std::string GetButtonWord(bool isGift);    // returns "购 买" (buy) or "获 取" (get)
  static std::string AddButtonWord(bool isGift);    // returns "购买" (buy) or an empty string
  static std::string GetChinesePrice(float price);  // returns the price in words, such as "十五元"
  static std::string GetChineseByNumber(int num);   // returns the Chinese numeral for 1 to 9

  // ---- Gifts ----
  static constexpr int SuperPrivilegeGiftId = 16;  // the payment service's ID for this gift pack
  static bool IsShowPushInResult();
  static bool IsShowGameGifts();
  static bool IsShowSuperPrivilegeGift();
  static bool IsSuperPrivilegeBought();
  static bool IsBoughtZhuanshuGift();

  // ---- Heroes that are unlocked by watching video adverts ----
  // Each entry has the form "item ID_name_number of videos".
  std::vector<std::string> iosLightVRN{"101_Halden·Vortan_9", "106_Peyro·Vortan_9"};
  // The next two functions return -1 if the player owns all of these heroes.
  int GetIOSVideoCurrentRoleID() const;     // item ID of the first hero that the player doesn't own
  int GetIOSVideoCurrentRoleCount() const;  // number of videos needed to unlock this hero
  bool IsIOSVideoGetRole() const { return GetIOSVideoCurrentRoleID() != -1; }
  int IOSNexunlockRole() const;  // not used

  // ---- Items that the player wanted to upgrade ----
  // Adds the item to the stored list for this kind of upgrade. If a payment is only confirmed after a restart, the list
  // shows which items it may have been for. Does nothing on iPhones.
  static void SaveUpgradeItemId(DealReason, int itemId);
  // Returns the IDs of up to `count` items from the list `key` that are below level 5, the most recent one first.
  static std::vector<int> GetUpgradeItemId(const std::string& key, int count);

  static void SaveGameData(int roleId);  // selects the hero for the next run

  // ---- Login to the app store or carrier that distributes the game ----
  static inline bool s_Is_LoginSuccess = false;
  static void OnLogin(bool isSuccess);
};

// Makes the game behave as it does on an iPhone, for tests on other devices.
class TestIOS final : public Component {
 public:
  COMPONENT(TestIOS, Component, isTestIOS)
  static inline Ref<TestIOS> instance;
  bool isTestIOS = false;
  void onCreate() override;
};

}  // namespace game
