// Gifts that become available one after another during the day. The waiting time for a gift starts when the player
// takes the previous one. So far, no screen offers these gifts.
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
  int time = 0;         // minutes to wait after the previous gift
  int priceID = 0;      // price ID of the larger gift
  std::string rewards;  // the free gift, and the larger one that the player can buy instead: "2_100#2_300"

  std::vector<std::vector<std::string>> onlineRewards;  // the items of both gifts, such as "2_100"
  void anaylseData();
  // Creates the items of the free gift (`group` 0) or of the one that the player can buy (1). Returns an empty
  // list if any of them can't be parsed.
  ItemList getRewards(int group) const;
};

class Online_Reward_Mananger final : public Component {
 public:
  COMPONENT(Online_Reward_Mananger, Component, effect, GetDistanceTime, GetCanGetReward, GetTimeShow, GetReward,
            GertReardPrice, SetRewardState, OnGetReward)
  static constexpr const char *File_Name = "Online_Reward_Config", *Online_Prefix = "OnlineReward",
                              *Online_Get_Time = "Get_Time", *Online_Last_Get_Time = "Last_Get_Time";
  static inline Ref<Online_Reward_Mananger> instance;
  Ref<SceneObject> effect;  // shown while a gift is available
  std::vector<OnlineRewardData> rewardDatas;
  void onCreate() override;
  void onEnable() override { effectUpdateTime = {}; }
  void onFrame() override { RefreshTime(); }
  void LoadConfig();
  void OnCfgUpdateResult(const std::string& table);
  void RefreshTime();

  // ---- The next gift ----
  // Once all gifts have been taken, the last one is offered again.
  int GetDistanceTime() const;  // seconds until the gift is available; 0 or less if it already is
  bool GetCanGetReward() const { return GetDistanceTime() <= 0; }
  std::string GetTimeShow() const;  // "02:05", or "领取" ("claim") if the gift is available
  ItemList GetReward(int group) const;
  int GertReardPrice() const;  // price ID of the larger gift, which the player can buy
  void SetRewardState();       // call this when the player has taken the gift
  void OnGetReward() {}

  // ---- Keys in the settings; they contain the date ----
  static std::string getToday();
  static std::string GetTime() { return Online_Prefix + getToday() + Online_Get_Time; }
  static std::string LastGetTime() { return Online_Prefix + getToday() + Online_Last_Get_Time; }

 private:
  const OnlineRewardData* next() const;
  static std::optional<DateTime> lastGiftTime();  // when the player last took a gift today; nullopt if they haven't
  static int taken();                             // number of gifts taken today
  DateTime effectUpdateTime{};                    // when `effect` was last updated
};

}  // namespace game
