#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct VipLevelMessage {  // a row of the table of that name
  RECORD(VipLevelMessage, level, name)
  int level = 0;
  std::string name;
};

class VipManager final : public Component {  // is the player a VIP?
 public:
  COMPONENT(VipManager, Component, getVipLevel, hasNextLevel, getVIPNameByLevel)
  static inline Ref<VipManager> instance;
  void onCreate() override { instance = this; }
  void Initialize();

  int getVipLevel() const;  // 0 or 1
  bool hasNextLevel() const { return getVipLevel() != int(vipLevelMessages.size()); }
  std::string getVIPNameByLevel(int level) const;  // from 1

 private:
  std::vector<VipLevelMessage> vipLevelMessages;  // by level
};

}  // namespace game
