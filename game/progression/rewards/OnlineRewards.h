// Gifts that open one after the other during a day: each so many minutes after the one before was taken.
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;

struct OnlineRewardData {  // a row of the table "Online_Reward_Config"
  RECORD(OnlineRewardData, index, time, priceID, rewards)
  int index = 0;
  int time = 0;         // minutes after the one before
  int priceID = 0;      // of the larger gift
  std::string rewards;  // groups parted by '#', as ConfigAnalyse reads them: the gift, and what the price makes of it

  std::vector<std::vector<std::string>> onlineRewards;  // the groups' entries
  void anaylseData();
  ItemList getRewards(int group) const;  // new ones; none if the table is damaged there
};

class Online_Reward_Mananger final : public Component {
 public:
  COMPONENT(Online_Reward_Mananger, Component, effect, GetDistanceTime, GetCanGetReward, GetTimeShow, GetReward,
            GertReardPrice, SetRewardState, OnGetReward)
  static constexpr const char *File_Name = "Online_Reward_Config", *Online_Prefix = "OnlineReward",
                              *Online_Get_Time = "Get_Time", *Online_Last_Get_Time = "Last_Get_Time";
  static inline Ref<Online_Reward_Mananger> instance;
  Ref<SceneObject> effect;  // shown while a gift waits
  std::vector<OnlineRewardData> rewardDatas;
  void onCreate() override;
  void onEnable() override { shownAt = {}; }
  void onFrame() override { RefreshTime(); }
  void LoadConfig();
  void OnCfgUpdateResult(const std::string& table);
  void RefreshTime();

  // ---- The next gift; the last one comes again and again. Without a table there is none ----
  int GetDistanceTime() const;  // in so many seconds; 0 or less: it waits
  bool GetCanGetReward() const { return GetDistanceTime() <= 0; }
  std::string GetTimeShow() const;  // "02:05"
  ItemList GetReward(int group) const;
  int GertReardPrice() const;  // its price's number
  void SetRewardState();       // it was taken
  void OnGetReward() {}

  // ---- Where today's are stored ----
  static std::string getToday();
  static std::string GetTime() { return Online_Prefix + getToday() + Online_Get_Time; }
  static std::string LastGetTime() { return Online_Prefix + getToday() + Online_Last_Get_Time; }

 private:
  const OnlineRewardData* next() const;
  static std::optional<DateTime> lastTake();  // today's
  static int taken();                         // how many today
  DateTime shownAt{};                         // the second for which `effect` is right
};

}  // namespace game
