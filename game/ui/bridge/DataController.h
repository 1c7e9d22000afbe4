// Starts the game up (game/common/utility/StartUp.h), and then answers the screens: which edition this is, how purchases
// are worded, and which heroes films unlock.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(DealReason, QuickUpgrade = 1, OnKeyEvolution)  // what a purchase made better: see SaveUpgradeItemId

class DataController final : public Component {
 public:
  COMPONENT(DataController, Component, IsIPTV, IsIos, Is_TestGift, Is_Standard, s_Is_LoginSuccess, Is_ShowCommentView,
            iosLightVRN, GetChinesePrice, SaveUpgradeItemId, GetUpgradeItemId, OnLogin, UseValidateUI, IsSmallBtnUI,
            GetButtonWord, AddButtonWord, IsOperator)
  static constexpr int CurVerCode = 2;  // of what is stored
  static inline Ref<DataController> instance;
  void onCreate() override;
  void onStart() override;
  void onFrame() override;

  // ---- The edition ----
  static inline bool IsIPTV = false,
                     IsIos = false;  // the TV-box edition; an iPhone or iPad, or taken for one (TestIOS)
  static bool IsPromotion();
  static inline bool Is_ShowCommentView = true;  // the result may ask for a comment, once a start
  static void ShowCommentView() {}

  // ---- Purchases; those of gifts may be worded otherwise ----
  // The desktop has no operator who chooses the layouts: then these do. With the standard one, offers are only told of.
  bool Is_TestGift = false, Is_Standard = true;
  static bool UseValidateUI(bool isGift);  // do prices say that they are paid?
  static bool OperatorParamBool(bool isGift) { return UseValidateUI(isGift); }
  static bool IsOperator();  // is the channel a phone company's?
  static bool IsTelecom();   // China Telecom's card or channel, whose players pay for two revives at once
  static bool IsSmallBtnUI();
  static std::string GetButtonWord(bool isGift);    // "购 买" or "获 取"
  static std::string AddButtonWord(bool isGift);    // "购买", or nothing
  static std::string GetChinesePrice(float price);  // "十五元"
  static std::string GetChineseByNumber(int num);   // 1 to 9

  // ---- Gifts ----
  static constexpr int SuperPrivilegeGiftId = 16;  // its charge
  static bool IsShowPushInResult();
  static bool IsShowGameGifts();
  static bool IsShowSuperPrivilegeGift();
  static bool IsSuperPrivilegeBought();
  static bool IsBoughtZhuanshuGift();

  // ---- Heroes that films unlock: "hero's item_name_films" each; -1 if none is left ----
  std::vector<std::string> iosLightVRN{"101_Halden·Vortan_9", "106_Peyro·Vortan_9"};
  int GetIOSVideoCurrentRoleID() const;
  int GetIOSVideoCurrentRoleCount() const;
  bool IsIOSVideoGetRole() const { return GetIOSVideoCurrentRoleID() != -1; }
  int IOSNexunlockRole() const;  // the first one owned behind the first of the list

  // ---- What was made better lately: stored lists of items, the latest last ----
  static void SaveUpgradeItemId(DealReason, int itemId);
  static std::vector<int> GetUpgradeItemId(const std::string& key,
                                           int count);  // the latest first, if not at their best

  static void SaveGameData(int roleId);  // the next run's hero

  // ---- What the platform's services ask ----
  static inline bool s_Is_LoginSuccess = false;  // at the channel
  static void OnLogin(bool isSuccess);
};

// For trying out what only an iPhone shows.
class TestIOS final : public Component {
 public:
  COMPONENT(TestIOS, Component, isTestIOS)
  static inline Ref<TestIOS> instance;
  bool isTestIOS = false;
  void onCreate() override;
};

}  // namespace game
