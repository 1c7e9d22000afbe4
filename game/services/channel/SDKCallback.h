// The events that the channel SDK reports to the game.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(GRewardType, 添加物品, 升级物品, 解锁到指定关卡, 解锁后面关卡, 开启全关卡, 消耗物品, 类型未知)

struct GRewardItem {
  RECORD(GRewardItem, itemId, count, typeId, type)
  int itemId = 0, count = 0;
  int typeId = 0;  // the server's number for the type; 0 if items are taken away
  GRewardType type = GRewardType::添加物品;
};

class SDKCallback {
 public:
  virtual ~SDKCallback() = default;
  virtual void OnMailCountChanged(int count) = 0;
  virtual void UseUIMode(int modeId) = 0;
  virtual void OnGotServerData(const std::string& data, const std::vector<GRewardItem>& items) = 0;
  virtual void JumpPage(const std::string& data) = 0;
  virtual void ShowTips(const std::string& tip) = 0;
};

class DefaultSDKCallback final : public SDKCallback {  // only writes to the log
 public:
  void OnMailCountChanged(int count) override;
  void UseUIMode(int modeId) override;
  void OnGotServerData(const std::string& data, const std::vector<GRewardItem>& items) override;
  void JumpPage(const std::string& data) override;
  void ShowTips(const std::string& tip) override;
};

}  // namespace game
