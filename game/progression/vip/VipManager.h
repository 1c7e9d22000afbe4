// A VIP gets a reward a day, free revives and more from each run, for as many days as the table says.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class GameEvent;
class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;

ENUM(VipBuff, Coin_Add, Classic_Model_Score_Add, Prop_Time_Add)

struct VipLevelMessage {  // a row of the table of that name
  RECORD(VipLevelMessage, level, name, price, time, Daily_Props_Str, Act_Attributes_Str, Show_Attributes_Str, IconName,
         vipNameSpriteName, adPriceSpriteName, rewardPackageModelId, dailyResurrectCount)
  int level = 0;
  std::string name;
  int price = 0;                    // its price's number
  int time = 0;                     // days; 0: for ever
  std::string Daily_Props_Str;      // "1_15,2_500"
  std::string Act_Attributes_Str;   // what a run brings on top, each after its VipBuff: "0_30%,1_20%"
  std::string Show_Attributes_Str;  // lines that tell it, parted by '*'
  std::string IconName, vipNameSpriteName, adPriceSpriteName;
  int rewardPackageModelId = 0;  // the role or weapon that comes with it
  int dailyResurrectCount = 0;   // free ones

  void analyzeData();  // reads the texts, for the following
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

struct VIPPanelShowMessage {  // a row as the VIP screen shows it
  VIPPanelShowMessage() = default;
  explicit VIPPanelShowMessage(const VipLevelMessage&);
  int levelID = 0;
  int modelId = -1;  // the role or weapon that comes with it
  std::string levelName;
  ItemList dailyRewards;
  std::vector<std::string> showMessages;
  std::string time;  // "30天"
  std::string iconName, vipNameSpriteName, adPriceSpriteName;
};

class VipInterface {  // what the shop's screens do for it
 public:
  virtual ~VipInterface() = default;
  virtual void PlayUISelect(Ref<SceneObject> player) = 0;  // the model is chosen
  virtual Ref<SceneObject> GetModelById(int id) = 0;       // a new one, of a role; else none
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
  void CreateVipConfig();  // for authors: writes the table, with one hero after the other as the levels' gifts

  // ---- Levels: 0 without VIP, and the table's rows from 1 ----
  int getVipLevel() const;
  bool hasNextLevel() const { return getVipLevel() != getVIPLevelNumber(); }
  int GetRemainLevel() const { return getVIPLevelNumber() - getVipLevel(); }
  int getVIPLevelNumber() const { return int(vipLevelMessages.size()); }
  std::string getVIPNameByLevel(int level) const;
  std::string getLevelIconName(int levelID) const;
  VIPPanelShowMessage getVIPShowMessage(int level) const;  // of the first for 0
  int GetVipUpgradePrice() const;                          // its price's number

  // ---- Becoming one: as soon as the item comes, by a payment, an offer or a gift ----
  void OnUpgradeVip();  // with money
  bool levelUp();       // from today on, with its role or weapon
  void UnlockRole();
  void ShowGetVipMessage();
  int getVipRemainTime() const { return daysLeft(getVipLevel()); }
  void modifyVipLevel();  // begins it with its item, and ends it after its last day
  void Save();
  void Load();

  // ---- Each day ----
  bool isTodayCanGetDailyReward() const;
  ItemList getDailyReward();                  // adds it; nothing the second time, or without VIP
  int GetVipRessurectCount(int level) const;  // free revives a day; -1: of the present level
  bool CanVipResurrectToday() const { return TodayFreeResurrectCount() < GetVipRessurectCount(-1); }
  int TodayFreeResurrectCount() const;  // how many were used
  DateTime LastFreeResurrectTime() const;
  void UseFreeResurrect();

  // ---- What a run brings on top: "30%"; "0" without VIP ----
  std::string getBuffCoinAdd() const { return bonus(&VipLevelMessage::getCoinAdd); }
  std::string getBuffScoreAdd() const { return bonus(&VipLevelMessage::getScoreAdd); }
  std::string getBuffPropTimeAdd() const { return bonus(&VipLevelMessage::getPropTimeAdd); }

  // ---- The screens' ----
  void PlayUISelect(Ref<SceneObject> player);
  Ref<SceneObject> GetModelById(int id);  // a new one, of a role or weapon; else none
  void OnVIPLevelUp();

 private:
  const VipLevelMessage* row(int level) const;  // null if there is none
  int daysLeft(int level) const;                // since it last began
  std::string bonus(const std::string& (VipLevelMessage::*get)() const) const;
  void OnCfgUpdate(const std::string& table);
  void onItemCount(Ref<Object>, const GameEvent&);
  std::vector<VipLevelMessage> vipLevelMessages;  // by level
  DateTime create_vip = DateUtil::earliest;       // its first day
  std::shared_ptr<VipInterface> vipInf;
};

}  // namespace game
