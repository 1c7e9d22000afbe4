// Components for testing individual functions by hand. To use one, add it to a template, `spawn` the template in the
// console and `call` the functions of the component.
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

  void SetGameData();  // writes `value2` to slot `value1` of GameDataManager
  void GetGameData();
  void ShowItemData();
  void AddItem();
  void TestPickUpPet();
  void Discount();

  // ---- Sample tables ----
  void CreateDefaultAcitivityRewardCfg();
  void CreateDefaultPayConfig();
  void CreateDefaultRoleAttrConfig();
  void CreateDefaultRoleLevelAttrsConfig();

  // ---- Plain and scrambled files ----
  void Write();
  void Write2() {}
  void Read();
  void Read2();  // reads the file as a table of heroes
  void Read3();  // logs the bytes of the file
};

// Sends a bug report with a screenshot to a server.
class ErrorTest final : public Component {
 public:
  COMPONENT(ErrorTest, Component, HOST, currentTime, uploadBug, getcurrentTime)
  static inline std::string HOST;  // address of the server; if it is empty, nothing is sent
  static inline std::string currentTime;
  Routine uploadBug(std::string butMsg);
  static std::string getcurrentTime();
  static void OnLog(const std::string& message, const std::string& stackTrace, const std::string& type);
};

// Keeps its object alive across scene changes.
class ErrorUnload final : public Component {
 public:
  COMPONENT(ErrorUnload, Component)
  void onCreate() override;
};

}  // namespace game
