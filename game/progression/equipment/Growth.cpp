/*
 * Turns paid upgrade steps into levels and paid evolutions into stages, for any item whose
 * subclass supplies its ID, tables and storage. A purchase passes a callback to `PayTools`, and
 * the callback applies the result to the object returned by `current`, since a table reload may
 * have replaced the one that started it. Level changes from elsewhere are handled by
 * `updateStageLater`, which raises the stage after the frame. Both routes clear the step count,
 * then save and notify.
 */
#include "game/progression/equipment/Growth.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/core/World.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/purchase/PayTools.h"

namespace game {

REGISTER(GrowthLevel)
REGISTER(Growth)

// ---- Tables --------------------------------------------------------------------------------------
void GrowthLevel::InitData() { parsePrice(upgradePriceId); }

GrowthStages GrowthStages::read(const std::string& levelIds, const std::string& stages,
                                const std::string& evolutionPrices, const std::string& oneKeyPrices) {
  GrowthStages all;
  ConfigAnalyse::StrToIntArry(levelIds, all.levels);
  // An empty text means that there are no evolutions. `lastLevels` then stays empty and the final
  // stage is 0.
  if (!stages.empty())
    for (auto& entry : splitText(stages, ','))
      all.lastLevels.push_back(ConfigAnalyse::ChangeStringToIntList(entry.substr(0, entry.find('_'))).at(0));
  ConfigAnalyse::StrToIntArry(evolutionPrices, all.evolutionPrices);
  ConfigAnalyse::StrToIntArry(oneKeyPrices, all.oneKeyPrices);
  return all;
}

// ---- Level and stage -----------------------------------------------------------------------------
int Growth::Level() const { return ownedLevel(itemId()); }
void Growth::SetLevel(int level) { ItemManager::instance->UpgradeItemTo(itemId(), level); }
// The item's ID is part of the key, so each item has its own count, such as
// "UIEquipUpgradeCount850".
int Growth::UpgradeCount() const { return PlayerUtils::GetInt(stepsKey() + std::to_string(itemId()), 0); }
void Growth::SetUpgradeCount(int steps) const { PlayerUtils::Save(stepsKey() + std::to_string(itemId()), steps); }

int Growth::rowIdForLevel(int level) const { return atLevelOrZero(stages().levels, level); }
int Growth::GetEvoTargetLevel(int stage) const { return atLevelOrZero(stages().lastLevels, stage); }
int Growth::GetEvoPriceId() const { return atLevelOrZero(stages().evolutionPrices, m_EvoLevel); }
int Growth::GetOneKeyEvoPrice() const { return atLevelOrZero(stages().oneKeyPrices, m_EvoLevel); }
// If stage 1 ends at level 5, this becomes true at level 5 and stays true above it until the stage
// is raised.
bool Growth::IsEvolvable() const { return m_EvoLevel < GetMaxEvoLevel() && Level() >= GetEvoTargetLevel(m_EvoLevel); }
std::shared_ptr<Item> Growth::stepPrice() const {
  auto row = rowForLevel(Level());
  return row ? parsePrice(row->upgradePriceId) : nullptr;
}

// ---- Upgrade steps -------------------------------------------------------------------------------
void Growth::OnBuyUpgradeCount() {
  auto price = stepPrice();
  // At the end of a stage, steps aren't sold, because the next level has to come from an
  // evolution.
  if (!price || IsEvolvable() || IsMaxLevel()) return;
  // The purchase continues even if the player can't afford it, so the dialog must know the item
  // before `Sell` is called.
  if (ownedCount(price->itemId) < price->Count()) showInCurrencyDialog();
  auto give = [self = shared_from_this()] {
    if (auto now = self->current()) now->AddUpgradeCount();
  };
  // Level and steps are read when the message is built, so it can show the state after the step
  // was granted.
  auto news = [self = shared_from_this()] {
    auto row = self->rowForLevel(self->Level());
    return upgradeStepMessage(self->itemId(), self->Level(), self->UpgradeCount(), row ? row->upgradeCount : 0);
  };
  PayTools::Sell(
      {.type = ChargeType::NONE, .itemId = itemId(), .price = PayPrice(*price), .grant = give, .successTip = news});
}
void Growth::AddUpgradeCount() {
  auto row = rowForLevel(Level());
  if (!row) return;
  // A row that asks for 0 steps is treated as asking for 1. With 3 wanted and 2 saved, this step
  // completes the level and leaves 0. If a new table lowers the number below what is saved, the
  // surplus carries over.
  int steps = UpgradeCount() + 1, wanted = std::max(row->upgradeCount, 1);
  SetUpgradeCount(steps >= wanted ? steps - wanted : steps);
  if (steps >= wanted) SetLevel(Level() + 1);
  saveAndNotify();
}

// ---- Stages --------------------------------------------------------------------------------------
void Growth::AddEvoLevel(PayPos pos) {
  if (IsEvolvable()) PayTools::UpgradeItem(itemId(), GetEvoPriceId(), Level() + 1, pos, evolutionCallback());
}
void Growth::buyRestOfStage(PayPos pos) {
  if (m_EvoLevel >= GetMaxEvoLevel()) return;
  // A gift may just have raised the level beyond the current stage (see `updateStageLater`).
  int level = std::max(GetEvoTargetLevel(m_EvoLevel), Level()) + 1;
  // At level 3 of a stage that ends at 5, the target is level 6. If a gift has already raised the
  // level to 7, the target is 8, so the player still gains a level.
  PayTools::UpgradeMaxLevel(itemId(), level, GetOneKeyEvoPrice(), pos, evolutionCallback());
}
CallBack_Void_B Growth::evolutionCallback() {
  return [self = shared_from_this()](bool isPaid) {
    if (auto now = self->current()) now->OnUpgradeResult(isPaid);
  };
}
void Growth::OnUpgradeResult(bool isPaid) {
  if (!isPaid) return;
  if (m_EvoLevel != GetMaxEvoLevel()) ++m_EvoLevel;  // a gift may have raised it to the final stage during the payment
  // Steps paid towards a level of the old stage must not count towards the new level.
  SetUpgradeCount(0);
  saveAndNotify();
}
void Growth::updateStageLater() {
  // Wait until the end of the frame. If the player has bought an evolution, the purchase raises the stage before then.
  world.afterFrame([self = shared_from_this()] {
    // If this ran at once, a bought evolution from level 5 to 6 could raise the stage here and
    // again in `OnUpgradeResult`.
    if (auto now = self->current()) now->updateStage();
  });
}
void Growth::updateStage() {
  // Counts the stages that the level has passed. With last levels 5 and 10, level 5 is still in
  // stage 1, level 6 is in stage 2 and level 11 in stage 3.
  int stage = 1 + int(std::ranges::count_if(stages().lastLevels, [now = Level()](int last) { return last < now; }));
  // The stage is never lowered, and if it doesn't change, the steps are kept and no event is sent.
  if (stage <= m_EvoLevel) return;
  m_EvoLevel = stage;
  SetUpgradeCount(0);
  saveAndNotify();
}

}  // namespace game
