// The levels of weapons and pets. Each level takes one or more upgrade steps, which the player pays for. The levels are
// grouped into stages. At the last level of a stage, the player pays for an evolution, which leads to the first level
// of the next stage. From any level, the player can also skip straight to the next stage by paying a single price.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;
enum class PayPos : int;

struct GrowthLevel {  // a row of the table "EquipLevel" or "PetLevelConfig"
  RECORD(GrowthLevel, levelId, upgradeCount, upgradePriceId, cdBuff)
  int levelId = 0;
  int upgradeCount = 0;        // number of upgrade steps to the next level
  std::string upgradePriceId;  // price of a step as item ID and count: "2_100"
  float cdBuff = 0;            // seconds by which the skill's cooldown is shortened at this level
  void InitData();             // throws if the price is invalid
};

struct GrowthStages {       // the levels and evolution stages of one weapon or pet
  std::vector<int> levels;  // ID of the table row for each level
  // These lists have an entry for each stage except the final one.
  std::vector<int> lastLevels;       // last level of the stage
  std::vector<int> evolutionPrices;  // price ID of the evolution to the next stage
  std::vector<int> oneKeyPrices;     // price ID for skipping straight to the next stage
  // Returns the final stage, or 0 if there are no evolutions.
  int finalStage() const { return lastLevels.empty() ? 0 : int(lastLevels.size()) + 1; }
  // Parses the lists of a table row. Throws if an entry isn't a number. From `stages` ("5_1,10_2"), only the levels (5
  // and 10) are used.
  static GrowthStages read(const std::string& levelIds, const std::string& stages, const std::string& evolutionPrices,
                           const std::string& oneKeyPrices);
};

// The player's progress with a weapon or pet. The level is stored in the inventory item. The evolution stage
// and the upgrade steps are stored separately.
class Growth : public std::enable_shared_from_this<Growth> {
 public:
  RECORD(Growth, m_EvoLevel, Level, UpgradeCount, GetMaxLevel, GetMaxEvoLevel, GetEvoTargetLevel, GetEvoPriceId,
         GetOneKeyEvoPrice, OnBuyUpgradeCount, AddUpgradeCount, AddEvoLevel)
  virtual ~Growth() = default;
  int m_EvoLevel = 1;  // evolution stage, counted from 1

  int Level() const;
  void SetLevel(int);
  int UpgradeCount() const;  // number of upgrade steps paid for towards the next level
  void SetUpgradeCount(int) const;
  int GetMaxLevel() const { return int(stages().levels.size()); }
  int GetMaxEvoLevel() const { return stages().finalStage(); }
  int GetEvoTargetLevel(int stage) const;  // last level of a stage; 0 for the final stage
  bool IsEvolvable() const;                // true if the next upgrade has to be an evolution
  bool IsMaxLevel() const { return Level() >= GetMaxLevel(); }

  // ---- Prices ----
  int GetEvoPriceId() const;                // price ID of the next evolution; 0 at the final stage
  int GetOneKeyEvoPrice() const;            // price ID for skipping straight to the next stage; 0 at the final stage
  std::shared_ptr<Item> stepPrice() const;  // price of an upgrade step at the current level; may be null

  // ---- Purchases ----
  // Nothing changes until the purchase has been paid for. Every change sends an event.
  void OnBuyUpgradeCount();  // buys an upgrade step; does nothing at the last level of a stage
  void AddUpgradeCount();    // adds an upgrade step that has been paid for
  void AddEvoLevel(PayPos);  // buys the next evolution; does nothing if `IsEvolvable` returns false
  void OnUpgradeResult(bool isPaid);
  // Call this whenever the level has changed. Some changes, such as gifts, raise only the level. If the level is now
  // beyond the current evolution stage, this function raises the stage at the end of the frame.
  void updateStageLater();

 protected:
  void buyRestOfStage(PayPos);  // buys all remaining steps of the current stage and the evolution to the next one
  void updateStage();
  CallBack_Void_B evolutionCallback();
  int rowIdForLevel(int level) const;  // row ID of a level; 0 if there is no such level

  virtual int itemId() const = 0;
  virtual const char* stepsKey() const = 0;
  virtual const GrowthStages& stages() const = 0;
  virtual std::shared_ptr<GrowthLevel> rowForLevel(int level) const = 0;
  // Returns the object that currently represents this weapon or pet, or null. If the tables have been updated, for
  // example during a payment, this is a new object.
  virtual std::shared_ptr<Growth> current() const = 0;
  // Makes the extra confirmation dialog for coins and diamonds mention this item (see PayTools.h).
  virtual void showInCurrencyDialog() const = 0;
  virtual void saveAndNotify() = 0;  // saves the progress and sends an event
};

}  // namespace game
