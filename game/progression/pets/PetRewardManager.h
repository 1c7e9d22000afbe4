// Eggs of pets: the tables of what they hold, and their opening.
#pragma once
#include "game/common/Common.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/pets/PetRecords.h"

namespace game {

class Item;

struct OpenEggConfig {  // the table "openEggConfig": two ids of prices; items, counts and chances in 100
  RECORD(OpenEggConfig, normalEggPrice, normalEggItems, superEggPrice, superEggItems, evolveEggPrice, evolveEggItems)
  std::string normalEggPrice = "20_2000,21_10", normalEggItems = "20_100_25,101_1_25,102_1_25,103_1_25",
              superEggPrice = "20_2000,21_10", superEggItems = "21_10_25,101_1_25,102_1_25,103_1_25",
              evolveEggPrice = "20_2000,21_10", evolveEggItems = "21_10_25,101_1_25,102_1_25,103_1_25";
};

struct EggRewardPack {  // a row of the tables of prepared packs
  RECORD(EggRewardPack, id, itemId, content)
  int id = 0, itemId = 0;
  std::string content;  // "51_15_1,2_1000_1": items, counts and levels
  std::vector<std::shared_ptr<Item>> items;
  void Parse();
  std::vector<std::shared_ptr<Item>>& getItems();  // in another order each time
};

struct OpenEggInfo {
  int configNormalId = 0, configSuperId = 0;  // prices; 0 if the table has none
  std::vector<std::shared_ptr<Item>> EggItems;
  std::vector<int> EggRate;
};

struct OpenEggData {
  std::vector<EggRewardPack> m_eggRewardPacks, m_roleEggRewardPacks, m_evolveEggRewardPacks;
  OpenEggInfo mRole, mPet, mEvolveInfo;
};

class EggCursor {  // through a list of packs; kept between starts
 public:
  constexpr EggCursor(const char* key, int base) : key_(key), base_(base) {}
  operator int() const;                     // the next pack: reading it goes on to the one behind it
  const EggCursor& operator=(int v) const;  // v + 1 is the next

 private:
  const char* key_;
  int base_;  // added to what is stored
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

  // The pet has hatched. True: its model is there, and it was called back; else that follows once it was fetched,
  // or couldn't be.
  bool OpenEgg(int petIndex, OpenEggCallback);
  static OpenEggInfo ParseOpenEggInfo(const std::string& price, const std::string& items);
  static void CreateDefaultEggRewardPack();  // for developers

 private:
  Routine openAfterDownload(int petIndex, OpenEggCallback);
  static inline Ref<PetRewardManager> m_Instance;
  OpenEggData m_OpenEggData;
  std::shared_ptr<Item> m_MostRecentRewardItem;
};

}  // namespace game
