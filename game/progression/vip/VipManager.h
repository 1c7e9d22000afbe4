// Manages the VIP membership, which gives the player a daily reward, free revives and bonuses in runs, usually for a
// limited number of days.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class GameEvent;
class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;

ENUM(VipBuff, Coin_Add, Classic_Model_Score_Add, Prop_Time_Add)

struct VipLevelMessage {  // a row of the table "VipLevelMessage"
  RECORD(VipLevelMessage, level, name, price, time, Daily_Props_Str, Act_Attributes_Str, Show_Attributes_Str, IconName,
         vipNameSpriteName, adPriceSpriteName, rewardPackageModelId, dailyResurrectCount)
  int level = 0;
  std::string name;
  int price = 0;                    // price ID
  int time = 0;                     // duration in days; 0 if it is unlimited
  std::string Daily_Props_Str;      // item IDs and counts of the daily reward: "1_15,2_500"
  std::string Act_Attributes_Str;   // bonuses in a run, each as a VipBuff and its value: "0_30%,1_20%"
  std::string Show_Attributes_Str;  // description of the benefits; lines are separated by '*'
  std::string IconName, vipNameSpriteName, adPriceSpriteName;
  int rewardPackageModelId = 0;  // ID of an item that comes with the membership, such as a hero
  int dailyResurrectCount = 0;   // free revives per day

  void analyzeData();  // parses the strings above for the functions below
  const ItemList& getVipProps() const { return _Vip_Props; }
  const std::vector<std::string>& getVipShowAttrs() const { return _Vip_Show_Attrs; }
  const std::string& getCoinAdd() const { return _Coin_Add; }
  const std::string& getScoreAdd() const { return _Score_Add; }
  const std::string& getPropTimeAdd() const { return _Prop_Time_Add; }
  int CompareTo(const VipLevelMessage& other) const { return level - other.level; }
  std::string showMessage() const;

 private:
  ItemList _Vip_Props;
  std::vector<std::string> _Vip_Show_Attrs;
  std::string _Coin_Add = "0", _Score_Add = "0", _Prop_Time_Add = "0";
};

struct VIPPanelShowMessage {  // information about a VIP level for the screens
  VIPPanelShowMessage() = default;
  explicit VIPPanelShowMessage(const VipLevelMessage&);
  int levelID = 0;
  int modelId = -1;  // ID of an item that comes with the membership, such as a hero
  std::string levelName;
  ItemList dailyRewards;
  std::vector<std::string> showMessages;
  std::string time;  // duration of the membership, such as "30天" ("30 days")
  std::string iconName, vipNameSpriteName, adPriceSpriteName;
};

// Functions that the screens provide to the VipManager.
class VipInterface {
 public:
  virtual ~VipInterface() = default;
  virtual void PlayUISelect(Ref<SceneObject> player) = 0;  // plays the idle animation of a hero's model
  virtual Ref<SceneObject> GetModelById(int id) = 0;       // creates the model of a hero; null for other items
  virtual void OnVIPLevelUp() = 0;
};

class VipManager final : public Component {
 public:
  COMPONENT(VipManager, Component, getVipLevel, hasNextLevel, GetRemainLevel, getVIPLevelNumber, getVIPNameByLevel,
            getLevelIconName, GetVipUpgradePrice, GetVipRessurectCount, CanVipResurrectToday, UseFreeResurrect,
            getBuffCoinAdd, getBuffScoreAdd, getBuffPropTimeAdd, OnUpgradeVip, levelUp, getVipRemainTime,
            isTodayCanGetDailyReward, getDailyReward, vipLevelMessages)
  static constexpr const char *VIP_MESSAGE_FILE_NAME = "VipLevelMessage", *CREATE_VIP_TIME = "Create_Vip_Time",
                              *VIP_MESSAGE_PREFIX = "VIP_Prefix";
  static inline Ref<VipManager> instance;
  void onCreate() override;
  void Initialize();
  void SetVipInf(std::shared_ptr<VipInterface> inf) { vipInf = std::move(inf); }
  void LoadConfig();
  // Developer tool: gives each VIP level a different hero and writes the table.
  void CreateVipConfig();

  // ---- Levels; 0 means no membership, and level 1 is the first row of the table ----
  int getVipLevel() const;
  bool hasNextLevel() const { return getVipLevel() != getVIPLevelNumber(); }
  int GetRemainLevel() const { return getVIPLevelNumber() - getVipLevel(); }
  int getVIPLevelNumber() const { return int(vipLevelMessages.size()); }
  std::string getVIPNameByLevel(int level) const;
  std::string getLevelIconName(int levelID) const;
  VIPPanelShowMessage getVIPShowMessage(int level) const;  // describes level 1 if `level` is 0
  int GetVipUpgradePrice() const;                          // price ID

  // ---- Start and end of the membership ----
  // A membership starts when the player receives the item "VIP". If they are already a member, it starts when the
  // current membership ends.
  void OnUpgradeVip();  // buys the membership or, for members, its next level
  bool levelUp();       // starts the membership today and grants the item that comes with it
  void UnlockRole();
  void ShowGetVipMessage();
  int getVipRemainTime() const { return daysLeft(getVipLevel()); }
  // Starts the membership if the player has the item, and ends it after its last day. A membership doesn't end while
  // the game is running, unless the table is updated.
  void modifyVipLevel();
  void Save();
  void Load();

  // ---- Daily benefits ----
  bool isTodayCanGetDailyReward() const;
  // Grants today's reward and returns it. Returns an empty list if the player has already claimed it or isn't a VIP.
  ItemList getDailyReward();
  int GetVipRessurectCount(int level) const;  // free revives per day; pass -1 for the current level
  bool CanVipResurrectToday() const { return TodayFreeResurrectCount() < GetVipRessurectCount(-1); }
  int TodayFreeResurrectCount() const;  // free revives used today
  DateTime LastFreeResurrectTime() const;
  void UseFreeResurrect();

  // ---- Bonuses in a run, such as "30%"; "0" without a membership ----
  std::string getBuffCoinAdd() const { return bonus(&VipLevelMessage::getCoinAdd); }
  std::string getBuffScoreAdd() const { return bonus(&VipLevelMessage::getScoreAdd); }
  std::string getBuffPropTimeAdd() const { return bonus(&VipLevelMessage::getPropTimeAdd); }

  // ---- Calls to the screens ----
  void PlayUISelect(Ref<SceneObject> player);
  Ref<SceneObject> GetModelById(int id);  // creates the model of a hero or weapon; null for other items
  void OnVIPLevelUp();

 private:
  // Resumes the last membership if it ended only because the device's clock was wrong.
  void resumeMembership();
  const VipLevelMessage* row(int level) const;  // null if there is no such level
  int daysLeft(int level) const;                // days left in the most recent membership; 0 if it is unlimited
  std::string bonus(const std::string& (VipLevelMessage::*get)() const) const;
  void OnCfgUpdate(const std::string& table);
  void onItemCountChanged(Ref<Object>, const GameEvent&);
  std::vector<VipLevelMessage> vipLevelMessages;  // sorted by level
  DateTime create_vip = DateUtil::earliest;       // first day of the most recent membership, if there was one
  std::shared_ptr<VipInterface> vipInf;
};

}  // namespace game
