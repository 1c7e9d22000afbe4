// The names of screens. A name is the path of a template in "UI/".
#pragma once
#include <string>

namespace game {

struct PanelNames {
  static std::string edition(const std::string& name);  // adds the prefix "IPTV/" in the TV-box edition

  // ---- Screens that may have a separate layout for the TV-box edition in "IPTV/" ----
  static std::string NoticeUI() { return edition("NoticeUI"); }
  static std::string MainPanel() { return edition("MainPanel"); }
  static std::string GameRun() { return edition("GameRunPanel"); }
  static std::string AboutPanel() { return edition("AboutPanel"); }
  static std::string HelpPanel() { return edition("HelpPanel"); }
  static std::string LoadGameScene() { return edition("LoadGameScenePanel"); }
  static std::string TutorialPanel() { return edition("TutorialPanel"); }
  static std::string PetChoosePanel() { return edition("PetChoosePanel"); }
  static std::string KefuPanel() { return edition("KefuPanel"); }
  static std::string GameLevelsPanel() { return edition("GameLevelsPanel"); }
  static std::string FreeDiamondGiftPanel() { return edition("FreeDiamondGiftPanel"); }
  static std::string StoryPanel() { return edition("StoryPanel"); }
  static std::string DialogUISpecial() { return edition("DialogUISpecial"); }
  static std::string BeastRewardPanel() { return edition("BeastRewardPanel"); }
  static std::string ChallengePanel() { return edition("ChallengePanel"); }
  static std::string ChallengeResultPanel() { return edition("ChallengeResultPanel"); }
  static std::string ChallengeRewardPanel() { return edition("ChallengeRewardPanel"); }
  static std::string CUUserPanel() { return edition("CUUserPanel"); }
  static std::string DemoDevicePanel() { return edition("DemoDevicePanel"); }
  static std::string DemoWeaponPanel() { return edition("DemoWeaponPanel1"); }
  static std::string DemoRolesPanel() { return edition("DemoRolesPanel1"); }
  static std::string DownloadPetPanel() { return edition("DownloadPetPanel"); }
  static std::string GameGiftsPanel() { return edition("GameGiftsPanel"); }
  static std::string GameResultPanel() { return edition("GameResultPanel"); }
  static std::string KillBeastPanel() { return edition("KillBeastPanel"); }
  static std::string DemoStartPanel() { return edition("DemoStartPanel"); }
  static std::string LoadGameScenePanel() { return edition("LoadGameScenePanel"); }
  static std::string GameResurrectPanel() { return edition("GameResurrectPanel"); }
  static std::string DailyLoginPanel() { return edition("DailyLoginPanel"); }
  static std::string InputCodePanel() { return edition("InputCodePanel"); }
  static std::string GamePausePanel() { return edition("GamePausePanel"); }
  static std::string PayConfirmDialog() { return edition("PayConfirmDialog"); }
  static std::string PetDowlandPanel() { return edition("PetDowlandPanel"); }
  static std::string PreviewPanel() { return edition("PreviewPanel"); }
  static std::string PushOneKeyPanel() { return edition("PushOneKeyPanel"); }
  static std::string RobotGiftPanel() { return edition("RobotGiftPanel"); }
  static std::string RoleUpgradePanel() { return edition("RoleUpgradePanel"); }
  static std::string SuperPrivilegeGift() { return edition("SuperPrivilegeGift"); }
  static std::string UIFightValuePanel() { return edition("UIFightValuePanel"); }
  static std::string UnlockItemPanel() { return edition("UnlockItemPanel"); }
  static std::string VipShowPanel() { return edition("VipShowPanel"); }
  static std::string userPrivacyPanel() { return edition("UIUserPrivacy"); }
  static std::string WingsPanel() { return edition("WingsPanel"); }
  static std::string wuqilibao() { return edition("wuqilibao"); }
  static std::string zhuanshulibao() { return edition("zhuanshulibao"); }

  // ---- Screens whose layout also depends on the platform, the app store or parameters from the server ----
  static std::string StorePanel();
  static std::string chongwulibao();
  static std::string jueselibao();
  static std::string LittleGiftPanel();

  // ---- Names without a prefix. In the TV-box edition, UIManager still prefers a layout in "IPTV/". ----
  static std::string KVAdDetilUI() { return "KVAdDetilUI"; }
  static std::string GiftCMPayMonthlyUI() { return "GiftCMPayMonthlyUI"; }
  static std::string GiftCMPayMonthlyInfoUI() { return "GiftCMPayMonthlyInfoUI"; }
  static std::string GiftCUPayMonthlyUI() { return "GiftCUPayMonthlyUI"; }
  static std::string GiftCUPayMonthlyInfoUI() { return "GiftCUPayMonthlyInfoUI"; }
  static std::string DialogUI_MonthGift() { return "DialogUI_MonthGift"; }
  static constexpr const char *ShopPanel = "ShopPanel", *UpgradeMaxPanel = "UpgradeMaxPanel",
                              *Resurrection = "ResurrectPanel", *GameOver = "GameOverPanel",
                              *UnlockRole = "UnlockRolePanel", *ChargePanel = "ChargePanel",
                              *ExitGame = "ExitGamePanel", *SevenDayReward = "SevenDayReward",
                              *BackMainPanel = "BackMainPanel", *UseGamePropsPanel = "UseGamePropsPanel",
                              *RankPanel = "RankPanel", *NoNetworkAlertView = "NoNetworkAlertView",
                              *ExchangePanel = "ExchangePanel", *ActivityPanel = "ActivityPanel",
                              *LotteryPanel = "LotteryPanel", *PopAdPanel = "PopAdPanel", *GifPanel = "GifPanel",
                              *SkipCGPanel = "SkipCGPanel", *UpdateNicknamePanel = "UpdateNicknamePanel",
                              *BuyDiamondTipOnResurrection6 = "BuyDiamondTipOnResurrection6Panel",
                              *BuyDiamondTipOnResurrection12 = "BuyDiamondTipOnResurrection12Panel",
                              *ToyExchangePanel = "ToyExchangePanel", *RideChoosePanel = "RideChoosePanel",
                              *LoadingAllPetAssetPanel = "LoadingAllPetAssetPanel",
                              *ElectricBuyPanel = "ElectricBuyPanel", *ArmorInfoPanel = "ArmorInfoPanel",
                              *ArmorUpgradePanel = "ArmorUpgradePanel", *BuyItemPanel = "BuyItemPanel",
                              *CallArmorPanel = "CallArmorPanel", *WeaponGiftPanel = "WeaponGiftPanel",
                              *ArmorGiftPanel = "ArmorGiftPanel", *FragGifPanel = "FragGifPanel",
                              *LotteryResultPanel = "LotteryResultPanel", *StovePanel = "StovePanel",
                              *WeaponUpgradePanel = "WeaponUpgradePanel";
};

}  // namespace game
