// Stores the state of the beast minigame in the settings: the current beast, its health, whether its chest has been
// claimed, and when the wait for the next beast began. The wait gets longer with every chest, up to a maximum.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class Item;
using ItemList = std::vector<std::shared_ptr<Item>>;

struct KillBeastConfig {  // a row of the table "KillBeastConfig"
  RECORD(KillBeastConfig, BeastId, BeastName, BeastIcon, BeastHurtIcon, BeastHealth, BeastQuality, KillReward)
  int BeastId = 0;  // position in the sequence of beasts, counted from 1
  std::string BeastName, BeastIcon, BeastHurtIcon;
  int BeastHealth = 0;       // number of hits needed to kill the beast
  std::string BeastQuality;  // "B", "A" or "S"
  std::string KillReward;    // contents of its chest as item IDs and counts: "2_200,1_5"

  ItemList rewardsList;  // parsed from `KillReward`; not used
  void ParseData();
  ItemList GetBeastRewards() const;  // returns the contents of the chest
};

class BeastInterface {  // lets KillBeastManager show text on the minigame's screen
 public:
  virtual ~BeastInterface() = default;
  // Shows text such as "+5" that rises from the local position `fromPos`.
  virtual void ShowCoinNumTips(int num, Vec3 fromPos) = 0;
};

class KillBeastManager final : public Component {
 public:
  COMPONENT(KillBeastManager, Component, RefreshTimeHour, beastConfigs, GetRefreshCycleTime, IsFirstEnterBeastToday,
            CurBeastIndex, SetCurBeastIndex, CurBeastHealth, SetCurBeastHealth, HasGotCurReward, SetHasGotCurReward,
            CycleTimeIndex, SetCycleTimeIndex, StartRefreshTimeCount, SetStartRefreshTimeCount, BeastTutorialEnd,
            EndBeastTutorial)
  static inline Ref<KillBeastManager> instance;
  // How many hours the player waits for the next beast after the first chest, the second one, and so on. The last value
  // also applies to all later chests.
  std::vector<float> RefreshTimeHour;
  std::vector<KillBeastConfig> beastConfigs;  // in table order
  void onCreate() override;
  void SetBeastInf(std::shared_ptr<BeastInterface> inf) { beastInf = std::move(inf); }
  void ShowCoinNumTips(int num, Vec3 fromPos);

  // Returns null if the table has no row for the current beast.
  const KillBeastConfig* GetBeastConfig() const { return find(CurBeastIndex() + 1); }
  const KillBeastConfig* GetNextBeastConfig() const;  // after the last beast, returns the first one
  int GetRefreshCycleTime() const;                    // waiting time for the next beast in milliseconds
  bool IsFirstEnterBeastToday() const;

  // ---- Values in the settings ----
  int CurBeastIndex() const;   // counted from 0
  void SetCurBeastIndex(int);  // selects the first beast if the index is too high
  int CurBeastHealth() const;
  void SetCurBeastHealth(int);
  bool HasGotCurReward() const;  // true if the current chest has been claimed
  void SetHasGotCurReward(bool);
  // Returns the time when the current wait for a beast began or, if the player isn't waiting, when the current beast
  // appeared. Returns the current time if there hasn't been a wait yet.
  DateTime LastRecoverTime() const;
  void SetLastRecoverTime(DateTime);
  int CycleTimeIndex() const;  // index of the most recent wait in `RefreshTimeHour`; -1 before the first one
  void SetCycleTimeIndex(int);
  bool StartRefreshTimeCount() const;  // true while the player waits for the next beast
  void SetStartRefreshTimeCount(bool);
  DateTime LastEnterBeastGame() const;  // the day the player last opened the beast game
  void SetLastEnterBeastGame(DateTime);
  bool BeastTutorialEnd() const;
  void EndBeastTutorial();
  bool ShowEnterTips() const;  // true until `EndEnterTips` is called
  void EndEnterTips();

  static constexpr const char* table = "KillBeastConfig";
  static void CreateCfg();  // developer tool: writes a sample table

 private:
  const KillBeastConfig* find(int beastId) const;
  int validIndex(int index) const;
  void LoadConfig();
  void OnCfgUpdate(const std::string& table);
  std::shared_ptr<BeastInterface> beastInf;
};

}  // namespace game
