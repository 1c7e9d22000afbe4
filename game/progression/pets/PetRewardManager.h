// Hatches pets from eggs, and loads the tables that define what eggs contain. Currently, the game neither hatches pets
// nor uses these tables.
#pragma once
#include "game/common/Common.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/pets/PetRecords.h"

namespace game {

class Item;

// The table "openEggConfig". The item strings contain item IDs, counts and chances in percent. Each price string must
// contain two price IDs, such as "68,69". The default prices are invalid.
struct OpenEggConfig {
  RECORD(OpenEggConfig, normalEggPrice, normalEggItems, superEggPrice, superEggItems, evolveEggPrice, evolveEggItems)
  std::string normalEggPrice = "20_2000,21_10", normalEggItems = "20_100_25,101_1_25,102_1_25,103_1_25",
              superEggPrice = "20_2000,21_10", superEggItems = "21_10_25,101_1_25,102_1_25,103_1_25",
              evolveEggPrice = "20_2000,21_10", evolveEggItems = "21_10_25,101_1_25,102_1_25,103_1_25";
};

struct EggRewardPack {  // a pack of rewards; a row of a table such as "petEggRewardPackConfig"
  RECORD(EggRewardPack, id, itemId, content)
  int id = 0, itemId = 0;
  std::string content;  // item IDs, counts and levels: "51_15_1,2_1000_1"
  std::vector<std::shared_ptr<Item>> items;
  void Parse();
  std::vector<std::shared_ptr<Item>>& getItems();  // shuffles the items and returns them
};

struct OpenEggInfo {
  int configNormalId = 0, configSuperId = 0;  // price IDs; 0 if missing or invalid
  std::vector<std::shared_ptr<Item>> EggItems;
  std::vector<int> EggRate;
};

struct OpenEggData {
  std::vector<EggRewardPack> m_eggRewardPacks, m_roleEggRewardPacks, m_evolveEggRewardPacks;
  OpenEggInfo mRole, mPet, mEvolveInfo;
};

// The position of the next EggRewardPack in a list. It is stored in the settings.
class EggCursor {
 public:
  constexpr EggCursor(const char* key, int offset) : key_(key), offset_(offset) {}
  operator int() const;                     // returns the index of the next pack and advances by one
  const EggCursor& operator=(int v) const;  // the next read returns `v` + 1

 private:
  const char* key_;
  int offset_;  // difference between the stored number and the index
};

class PetRewardManager final : public Component {
 public:
  using OpenEggCallback = CallBack_Void;
  COMPONENT(PetRewardManager, Component)
  static Ref<PetRewardManager> SharedPetRewardManager() { return m_Instance; }
  void onCreate() override { m_Instance = this; }
  void Initialize();

  const OpenEggData& GetOpenEggData() const { return m_OpenEggData; }
  std::shared_ptr<Item> GetMostRecentRewardItem() const { return m_MostRecentRewardItem; }
  static constexpr EggCursor CurrentEggRewardPackIndex{"c_egg_reward_pack_id", 22},
      CurrentRoleEggRewardPackIndex{"c_role_egg_reward_pack_id", 22},
      CurrentEvolveEggRewardPackIndex{"c_evolve_egg_reward_pack_id", 25};

  // Hatches a pet. If its models are loaded, calls the callback and returns true. Otherwise starts downloading them and
  // returns false. The callback is then called at the end of the download, even if it has failed.
  bool OpenEgg(int petIndex, OpenEggCallback);
  static OpenEggInfo ParseOpenEggInfo(const std::string& price, const std::string& items);
  static void CreateDefaultEggRewardPack();  // developer tool: writes sample tables

 private:
  Routine downloadModels(int petIndex, OpenEggCallback);
  static inline Ref<PetRewardManager> m_Instance;
  OpenEggData m_OpenEggData;
  std::shared_ptr<Item> m_MostRecentRewardItem;
};

}  // namespace game
