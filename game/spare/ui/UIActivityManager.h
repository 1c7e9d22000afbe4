// The arena: who stands where, whom the player may challenge, and an opponent made up for a rank that nobody holds.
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
  int attack = 0, score = 0;  // attack: the fight value
  int rank = 0;               // 1 is the best
  int avatarId = 0;
};
using ActivityRankItemPtr = std::shared_ptr<ActivityRankItem>;

struct ActivityRankData {
  std::vector<ActivityRankItemPtr> rankItems;   // the player's own the last
  std::map<int, ActivityRankItemPtr> rankMaps;  // by user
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
  void ParseData(const std::string& answer);  // of the arena's service; tells the callback whether it could be read
  void GetActivityRankData(CallBack_Void_B callback) { OnGotActivityRankDataCallback = std::move(callback); }
  const ActivityRankData& GetActivityRankData() const { return mRankData; }
  const ActivityRankData& GetVirsualRankData() const { return mRankData; }
  bool HaveData() const { return !mRankData.rankItems.empty(); }
  ActivityRankItemPtr GetSelfRankData() const { return mRankData.selfRank; }
  ActivityRankItemPtr GetRankData(int userId) const;  // none: he isn't in it
  ActivityRankItemPtr GetRandomData() const;
  bool isActivityOpen = true, isRankListDataDirty = true;
  int selfUserId = 0;

  // ---- Opponents ----
  std::vector<ActivityRankItemPtr> GetChanllenges(CallBack_Void_B callback);  // none yet: the callback tells when
  ActivityRankItemPtr FindPerfectRank(int rank, const ActivityRankData&) const;
  void IgnoreRanks();
  void CatchNPC(int /*npcId*/) {}

  // ---- The player ----
  static constexpr StoredCount Avatarid{"user_avatar_id____", 1};
  static constexpr StoredFlag HasUpdateUserInfo{"has_update_user_info"};
  static int HasCompetitionTimes();  // today
  static void SetHasCompetitionTimes(int);

  // ---- What the server says ----
  static std::shared_ptr<Item> ChanllengePrice();
  static bool IsNeedUpdateUserInfo();
  static int GetVSUnLockRolrRate();
  static int CanCompetitionTimeTotal();
  static std::string GetRankReward();

 private:
  ActivityRankItemPtr ParseRankItem(const Json&) const;  // throws if something is missing
  ActivityRankItemPtr parseOwn(const Json&) const;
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
