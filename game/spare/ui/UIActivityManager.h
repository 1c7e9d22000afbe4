// Manages the arena ranking and the opponents that the player can challenge.
#pragma once
#include <map>
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/settings/StoredValues.h"

namespace engine {
class Json;
}

namespace game {

class Item;

struct ActivityRankItem {
  RECORD(ActivityRankItem, userId, isMine, nickName, attack, score, rank, avatarId)
  int userId = 0;
  bool isMine = false;
  std::string nickName;
  int attack = 0;  // the player's fight value (overall strength)
  int score = 0;
  int rank = 0;  // 1 is the best
  int avatarId = 0;
};
using ActivityRankItemPtr = std::shared_ptr<ActivityRankItem>;

struct ActivityRankData {
  std::vector<ActivityRankItemPtr> rankItems;   // the player's own entry comes last
  std::map<int, ActivityRankItemPtr> rankMaps;  // by user ID
  ActivityRankItemPtr selfRank;
  int chanllengeTimesTotal = 0, chanllengeTimesRemain = 0;
  int64_t TimeRemain = 0;
};

class UIActivityManager {
 public:
  RECORD(UIActivityManager, isActivityOpen, selfUserId, ParseData, HaveData)
  static UIActivityManager& Instance();
  void Initialize();

  // ---- The ranking ----
  // Reads a response from the arena service. Then calls the callback with true, or with false if the response is
  // empty. If the response is invalid, the callback isn't called.
  void ParseData(const std::string& answer);
  void GetActivityRankData(CallBack_Void_B callback) { OnGotActivityRankDataCallback = std::move(callback); }
  const ActivityRankData& GetActivityRankData() const { return mRankData; }
  const ActivityRankData& GetVirsualRankData() const { return mRankData; }
  bool HaveData() const { return !mRankData.rankItems.empty(); }
  ActivityRankItemPtr GetSelfRankData() const { return mRankData.selfRank; }
  ActivityRankItemPtr GetRankData(int userId) const;  // null if the user isn't in the ranking
  ActivityRankItemPtr GetRandomData() const;
  bool isActivityOpen = true, isRankListDataDirty = true;
  int selfUserId = 0;

  // ---- Opponents ----
  // If the device is online but no data has arrived yet, returns an empty list and calls the callback later.
  std::vector<ActivityRankItemPtr> GetChanllenges(CallBack_Void_B callback);
  ActivityRankItemPtr FindPerfectRank(int rank, const ActivityRankData&) const;  // invents an opponent for this rank
  void IgnoreRanks();
  void CatchNPC(int /*npcId*/) {}

  // ---- The player ----
  static constexpr StoredCount Avatarid{"user_avatar_id____", 1};
  static constexpr StoredFlag HasUpdateUserInfo{"has_update_user_info"};
  static int HasCompetitionTimes();  // how many times the player has competed today
  static void SetHasCompetitionTimes(int);

  // ---- Server parameters ----
  static std::shared_ptr<Item> ChanllengePrice();
  static bool IsNeedUpdateUserInfo();
  static int GetVSUnLockRolrRate();
  static int CanCompetitionTimeTotal();
  static std::string GetRankReward();

 private:
  ActivityRankItemPtr ParseRankItem(const Json&) const;  // throws if a number is missing
  ActivityRankItemPtr parseOwnRankItem(const Json&) const;
  void add(ActivityRankItemPtr);
  ActivityRankData mRankData;
  CallBack_Void_B OnGotActivityRankDataCallback;
};

class UIActivityListPanel final : public Component {
 public:
  COMPONENT(UIActivityListPanel, Component, OnClose, OnEnterLottery, OnEnterModel1)
  static constexpr const char* Name = "ActivityListPanel";
  void OnClose();
  void OnEnterLottery();
  void OnEnterModel1() {}
};

}  // namespace game
