// Tries out single operations by hand: `spawn` an object with one of these, and `call` it from the console.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"

namespace game {

class Testing final : public Component {
 public:
  COMPONENT(Testing, Component, itemId, value1, value2, filePath, data, SetGameData, GetGameData, ShowItemData, AddItem,
            TestPickUpPet, Discount, CreateDefaultAcitivityRewardCfg, CreateDefaultPayConfig,
            CreateDefaultRoleAttrConfig, CreateDefaultRoleLevelAttrsConfig, Write, Read, Read2, Read3)
  ItemID itemId{};
  int value1 = 0, value2 = 0;
  std::string filePath = "test.txt", data;

  void SetGameData();  // slot value1 becomes value2
  void GetGameData();
  void ShowItemData();
  void AddItem();
  void TestPickUpPet();
  void Discount();

  // ---- Samples of tables ----
  void CreateDefaultAcitivityRewardCfg();
  void CreateDefaultPayConfig();
  void CreateDefaultRoleAttrConfig();
  void CreateDefaultRoleLevelAttrsConfig();

  // ---- Files, scrambled or not ----
  void Write();
  void Write2() {}
  void Read();
  void Read2();  // as a table of heroes
  void Read3();  // its raw bytes
};

class ErrorTest final : public Component {  // sends a picture of a fault to a server on the developers' network
 public:
  COMPONENT(ErrorTest, Component, HOST, currentTime, uploadBug, getcurrentTime)
  static inline std::string HOST;  // its address; empty: nothing is sent
  static inline std::string currentTime;
  Routine uploadBug(std::string butMsg);
  static std::string getcurrentTime();
  static void OnLog(const std::string& message, const std::string& stackTrace, const std::string& type);
};

class ErrorUnload final : public Component {  // there in all scenes
 public:
  COMPONENT(ErrorUnload, Component)
  void onCreate() override;
};

}  // namespace game
