#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

// A row of the table "cardCfg".
struct CardItem {
  RECORD(CardItem, id, itemId, count, rate)
  int id = 0, itemId = 0, count = 0;
  float rate = 0;              // percent
  std::shared_ptr<Item> item;  // created by `Parse` from `itemId` and `count`
  void Parse();
};

// Chooses cards at random.
class CardManager {
 public:
  RECORD(CardManager, Initilize)
  static constexpr const char* CFG_NAME = "cardCfg";
  static inline std::vector<CardItem> items;
  static void Initilize();
  static void LoadCfg();
  static void OnCfgUpgradeResult(const std::string& name);

  static const CardItem* GetRandomCard();  // picks one card, with `rate` as each card's chance; may return null
  // Chooses up to `nums` different cards, all with the same chance. Cards whose IDs are in `excluded` aren't chosen.
  static std::vector<CardItem> GetRandomCard(int nums, std::vector<int> excluded);
  static void CreateDefaultCfg();  // developer tool: writes a sample table
};

}  // namespace game
