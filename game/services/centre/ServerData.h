// The parameters that the server sends, by key. If a parameter is missing, the functions return the default. On the
// desktop, they always return the default.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

class ServerData {
 public:
  RECORD(ServerData, GetBoolParam, GetIntParam, GetFloatParam, GetStringParam, showResurrectGiftType,
         showResurrectGiftRate, isShowResurrectCloseBtn, lotteryProperties, initAddPages, autoPayPropLevelIds)
  static bool GetBoolParam(const std::string& key, bool defaultVal);
  static int GetIntParam(const std::string& key, int deaultVal);
  static float GetFloatParam(const std::string& key, float deaultVal);
  static std::string GetStringParam(const std::string& key, const std::string& defaultVal);
  static inline std::map<std::string, std::string> Dynamicparams;

  // ---- Treasure boxes; not used by the game ----
  using Rows = std::vector<std::vector<int>>;
  static inline std::vector<std::shared_ptr<Item>> TresureBoxItemTable;  // null where the server sent an empty string
  static inline Rows TresureBoxDropTable1, TresureBoxDropTable2, TresureBoxDropTable3;
  static inline std::vector<int> TresureBoxNumTable;

  static inline std::vector<float> lotteryProperties;
  static inline int showResurrectGiftType = 0;  // the gift to offer with a revival; not used by the game
  static inline int showResurrectGiftRate = 0;  // probability that this gift is offered, in percent
  static inline bool isShowResurrectCloseBtn = false;
  static inline std::vector<std::string> initAddPages;  // pages to open in the menu; only the first one is used
  static inline std::vector<int> autoPayPropLevelIds;   // not used by the game
  static inline int xmlConfigVerCode = 0, dropPetDistance = 0, dropCardDistanceMin = 0, dropCardDistanceMax = 0,
                    randomCardNum = 0;
  static inline bool isPaymentConfirm = false;
};

class IServerData {
 public:
  virtual ~IServerData() = default;
  virtual bool GetBoolParam(const std::string& key, bool defaultVal) = 0;
  virtual int GetIntParam(const std::string& key, int deaultVal) = 0;
  virtual float GetFloatParam(const std::string& key, float deaultVal) = 0;
  virtual std::string GetStringParam(const std::string& key, const std::string& defaultVal) = 0;
};

}  // namespace game
