// How weapons and pets grow. Their levels form stages: within one the player pays for steps, at its last level for an
// evolution, and at any for all that is left of the stage.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;
enum class PayPos : int;

struct GrowthLevel {  // a row of the tables of levels
  RECORD(GrowthLevel, levelId, upgradeCount, upgradePriceId, cdBuff)
  int levelId = 0;
  int upgradeCount = 0;        // steps to the next level
  std::string upgradePriceId;  // of a step: "2_100", item and count
  float cdBuff = 0;            // seconds that the skill comes back earlier
  void InitData();             // throws if the price is damaged
};

struct GrowthStages {           // what its own row tells of a thing
  std::vector<int> levels;      // the row of each level
  std::vector<int> lastLevels;  // of each stage but the last one, as the following
  std::vector<int> evolutionPrices, oneKeyPrices;
  int last() const { return lastLevels.empty() ? 0 : int(lastLevels.size()) + 1; }
  // From the row's texts; throws if one is damaged. Of the stages "5_1,10_2" only the levels count here.
  static GrowthStages read(const std::string& levelIds, const std::string& stages, const std::string& evolutionPrices,
                           const std::string& oneKeyPrices);
};

// What the player has made of one. Steps and stages are stored here, the level is its item's.
class Growth : public std::enable_shared_from_this<Growth> {
 public:
  RECORD(Growth, m_EvoLevel, Level, UpgradeCount, GetMaxLevel, GetMaxEvoLevel, GetEvoTargetLevel, GetEvoPriceId,
         GetOneKeyEvoPrice, OnBuyUpgradeCount, AddUpgradeCount, AddEvoLevel)
  virtual ~Growth() = default;
  int m_EvoLevel = 1;  // the stage

  int Level() const;
  void SetLevel(int);
  int UpgradeCount() const;  // steps paid at this level
  void SetUpgradeCount(int) const;
  int GetMaxLevel() const { return int(stages().levels.size()); }
  int GetMaxEvoLevel() const { return stages().last(); }
  int GetEvoTargetLevel(int stage) const;  // its last level; 0 for the last stage
  bool IsEvolvable() const;                // does it wait for its evolution?
  bool IsMaxLevel() const { return Level() >= GetMaxLevel(); }

  // ---- Prices: ids of PayConfig, 0 at the last stage ----
  int GetEvoPriceId() const;
  int GetOneKeyEvoPrice() const;
  std::shared_ptr<Item> stepPrice() const;  // none at a level without any

  // ---- Purchases: nothing changes unless they are paid, and each is told by an event ----
  void OnBuyUpgradeCount();  // a step, not over the end of a stage
  void AddUpgradeCount();    // one was paid
  void AddEvoLevel(PayPos);  // nothing before the stage's last level
  void OnUpgradeResult(bool isPaid);
  void followLevel();  // into its stage, once this frame is over: gifts and lost orders bring levels alone

 protected:
  void buyStage(PayPos);  // all that is left of it
  void enterStageOfLevel();
  CallBack_Void_B onEvolution();
  int levelRow(int level) const;  // the id of its row; 0 outside of the levels

  virtual int itemId() const = 0;
  virtual const char* stepsKey() const = 0;
  virtual const GrowthStages& stages() const = 0;
  virtual std::shared_ptr<GrowthLevel> rowOfLevel(int level) const = 0;
  // Payments may be answered after an update of the tables has replaced this object by another one; may be none.
  virtual std::shared_ptr<Growth> present() const = 0;
  virtual void nameForSpecialUsers() const = 0;  // the currency that is offered is for this one
  virtual void changed() = 0;                    // stores and tells it
};

}  // namespace game
