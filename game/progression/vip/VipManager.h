#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct VipLevelMessage {  // a row of the table of that name
  RECORD(VipLevelMessage, level, name, Act_Attributes_Str, dailyResurrectCount)
  int level = 0;
  std::string name;
  std::string Act_Attributes_Str;  // what a run brings on top: "0_30%" for coins, 1 for the score
  int dailyResurrectCount = 0;     // free ones
};

class VipManager final : public Component {  // is the player a VIP?
 public:
  COMPONENT(VipManager, Component, getVipLevel, hasNextLevel, getVIPNameByLevel)
  static inline Ref<VipManager> instance;
  void onCreate() override { instance = this; }
  void Initialize();

  int getVipLevel() const;  // 0 or 1
  bool hasNextLevel() const { return getVipLevel() != int(vipLevelMessages.size()); }
  std::string getVIPNameByLevel(int level) const;            // from 1
  std::string getBuffCoinAdd() const { return bonus('0'); }  // on top of a run's coins: "30%"; "0" without VIP
  std::string getBuffScoreAdd() const { return bonus('1'); }

  // ---- Free revives, so many a day ----
  int GetVipRessurectCount() const;
  bool CanVipResurrectToday() const { return TodayFreeResurrectCount() < GetVipRessurectCount(); }
  int TodayFreeResurrectCount() const;
  void UseFreeResurrect();

 private:
  std::string bonus(char kind) const;
  const VipLevelMessage* present() const;         // none for who isn't one
  std::vector<VipLevelMessage> vipLevelMessages;  // by level
};

}  // namespace game
