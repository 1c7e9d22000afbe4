#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct CardItem {  // a row of "cardCfg"
  RECORD(CardItem, id, itemId, count, rate)
  int id = 0, itemId = 0, count = 0;
  float rate = 0;              // percent
  std::shared_ptr<Item> item;  // so many of it
  void Parse();
};

class CardManager {  // cards to be drawn
 public:
  RECORD(CardManager, Initilize)
  static constexpr const char* CFG_NAME = "cardCfg";
  static inline std::vector<CardItem> items;
  static void Initilize();
  static void LoadCfg();
  static void OnCfgUpgradeResult(const std::string& name);

  static const CardItem* GetRandomCard();  // by the rates; null beyond their sum
  static std::vector<CardItem> GetRandomCard(int nums, std::vector<int> excluded);  // each as likely, and once
  static void CreateDefaultCfg();                                                   // a sample, for authors
};

}  // namespace game
