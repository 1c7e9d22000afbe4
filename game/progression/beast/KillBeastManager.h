// The beast game's state: which beast it is, its health, its chest, and the wait for the next one, which grows with every
// chest. All of it is stored at once.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;

struct KillBeastConfig {  // a row of the table of that name
  RECORD(KillBeastConfig, BeastId, BeastName, BeastIcon, BeastHurtIcon, BeastHealth, BeastQuality, KillReward)
  int BeastId = 0;  // its place in the chain, from 1
  std::string BeastName, BeastIcon, BeastHurtIcon;
  int BeastHealth = 0;       // taps
  std::string BeastQuality;  // "B", "A" or "S"
  std::string KillReward;    // what its chest holds: "2_200,1_5"

  ItemList rewardsList;  // read from it
  void ParseData();
  ItemList GetBeastRewards() const;  // new ones
};

class BeastInterface {  // what the beast's screen does for it
 public:
  virtual ~BeastInterface() = default;
  virtual void ShowCoinNumTips(int num, Vec3 fromPos) = 0;  // "+5" from there, a local place
};

class KillBeastManager final : public Component {
 public:
  COMPONENT(KillBeastManager, Component, RefreshTimeHour, beastConfigs, GetRefreshCycleTime, IsFirstEnterBeastToday,
            CurBeastIndex, SetCurBeastIndex, CurBeastHealth, SetCurBeastHealth, HasGotCurReward, SetHasGotCurReward,
            CycleTimeIndex, SetCycleTimeIndex, StartRefreshTimeCount, SetStartRefreshTimeCount, BeastTutorialEnd,
            EndBeastTutorial)
  static inline Ref<KillBeastManager> instance;
  std::vector<float> RefreshTimeHour;         // the waits after the first, second, … chest; the last one lasts
  std::vector<KillBeastConfig> beastConfigs;  // in the table's order
  void onCreate() override;
  void SetBeastInf(std::shared_ptr<BeastInterface> inf) { beastInf = std::move(inf); }
  void ShowCoinNumTips(int num, Vec3 fromPos);

  const KillBeastConfig* GetBeastConfig() const { return find(CurBeastIndex() + 1); }  // null if there is none
  const KillBeastConfig* GetNextBeastConfig() const;                                   // the first again after the last
  int GetRefreshCycleTime() const;  // the wait for the next beast, in milliseconds
  bool IsFirstEnterBeastToday() const;

  // ---- Stored ----
  int CurBeastIndex() const;   // from 0
  void SetCurBeastIndex(int);  // beyond the last: the first again
  int CurBeastHealth() const;
  void SetCurBeastHealth(int);
  bool HasGotCurReward() const;  // the chest is claimed
  void SetHasGotCurReward(bool);
  DateTime LastRecoverTime() const;  // when the wait for the next beast began
  void SetLastRecoverTime(DateTime);
  int CycleTimeIndex() const;  // of the wait in `RefreshTimeHour`; -1 before the first chest
  void SetCycleTimeIndex(int);
  bool StartRefreshTimeCount() const;  // the wait is on
  void SetStartRefreshTimeCount(bool);
  DateTime LastEnterBeastGame() const;  // a day
  void SetLastEnterBeastGame(DateTime);
  bool BeastTutorialEnd() const;
  void EndBeastTutorial();
  bool ShowEnterTips() const;  // it is still to be shown
  void EndEnterTips();

  static constexpr const char* table = "KillBeastConfig";
  static void CreateCfg();

 private:
  const KillBeastConfig* find(int beastId) const;
  int inChain(int index) const;
  void LoadConfig();
  void OnCfgUpdate(const std::string& table);
  std::shared_ptr<BeastInterface> beastInf;
};

}  // namespace game
