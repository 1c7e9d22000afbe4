/*
 * Loads the egg tables into one OpenEggData and reports a hatched pet once its models are there or
 * their download has ended. Initialize reads the tables and parses their item strings, and an
 * EggCursor remembers in the settings which pack comes next. OpenEgg doesn't use the tables: it
 * works with PetManager and PetModelManager and either calls back at once or leaves that to
 * downloadModels.
 */
#include "game/progression/pets/PetRewardManager.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/rewards/OpenEggManager.h"

namespace game {

REGISTER(OpenEggConfig)
REGISTER(EggRewardPack)
REGISTER(PetRewardManager)

// ---- Packs ---------------------------------------------------------------------------------------
void EggRewardPack::Parse() {
  OpenEggItem row;  // use its parser, because its `content` has the same format
  row.content = content;
  row.Parse();
  items = std::move(row.items);
}
std::vector<std::shared_ptr<Item>>& EggRewardPack::getItems() {
  // Ten random swaps reorder the pack's own list, so callers share the result. The loop's check
  // for an empty list keeps `any` from picking an index where there is none.
  auto any = [&] { return size_t(Random::range(0, int(items.size()))); };
  for (int i = 0; i < 10 && !items.empty(); ++i) std::swap(items[any()], items[any()]);
  return items;
}

EggCursor::operator int() const {
  // With offset 22 and nothing stored, this gives 22 - 22 = 0 and stores 23, so the next read
  // gives 1. Each read advances the cursor, so keep the result in a variable. The index isn't
  // limited to the length of a list.
  int next = PlayerUtils::GetInt(key_, offset_) - offset_;
  *this = next;
  return next;
}
const EggCursor& EggCursor::operator=(int v) const {
  PlayerUtils::Save(key_, v + offset_ + 1);
  return *this;
}

// ---- Tables --------------------------------------------------------------------------------------
OpenEggInfo PetRewardManager::ParseOpenEggInfo(const std::string& price, const std::string& items) {
  OpenEggInfo info;
  auto prices = splitText(price, ',');
  // Ensures that both entries exist, even if the text has fewer prices.
  prices.resize(2);
  readText(info.configNormalId, prices[0]);
  readText(info.configSuperId, prices[1]);
  EggRewardPack pack;
  pack.content = items;
  pack.Parse();
  // The parser stores the third number as the level, but in these strings it is the chance.
  // "101_1_25" therefore adds 25 to `EggRate`, at the same index as its item, and the level is
  // cleared.
  for (auto& item : pack.items) {
    info.EggRate.push_back(item->Level());
    item->SetLevel(0);
  }
  info.EggItems = std::move(pack.items);
  return info;
}
static std::vector<EggRewardPack> packs(const char* table) {
  std::vector<EggRewardPack> all;
  FileUtil::loadConfig(table, all);
  for (auto& pack : all) pack.Parse();
  return all;
}
void PetRewardManager::Initialize() {
  OpenEggConfig config;
  FileUtil::loadConfig("openEggConfig", config);
  // The values are matched to the members of OpenEggData by position, so the two orders must stay
  // the same.
  m_OpenEggData = {packs("petEggRewardPackConfig"),
                   packs("roleEggRewardPackConfig"),
                   packs("evolveEggRewardPackConfig"),
                   ParseOpenEggInfo(config.normalEggPrice, config.normalEggItems),
                   ParseOpenEggInfo(config.superEggPrice, config.superEggItems),
                   ParseOpenEggInfo(config.evolveEggPrice, config.evolveEggItems)};
}

// ---- Hatching ------------------------------------------------------------------------------------
bool PetRewardManager::OpenEgg(int petIndex, OpenEggCallback callback) {
  auto pets = PetManager::SharedPetManager();
  // This comes before the check of the models, so the age is updated even if the download fails
  // later.
  if (auto pet = pets ? pets->GetPetAttribute(petIndex) : nullptr) pets->UpdatePetAge(*pet);
  auto models = PetModelManager::SharedPetModelManager();
  if (models && !models->IsLoadPetModel(PetManager::GetPetItemId(petIndex))) {
    startRoutine(downloadModels(petIndex, std::move(callback)));
    return false;
  }
  if (callback) callback();
  return true;
}
Routine PetRewardManager::downloadModels(int petIndex, OpenEggCallback callback) {
  auto download = PetModelManager::SharedPetModelManager()->startRoutine("LoadPetAsset", petIndex);
  // This also resumes after a failed or cancelled download, so the callback can't assume that the
  // models are loaded.
  co_await download;
  if (callback) callback();
}

}  // namespace game
