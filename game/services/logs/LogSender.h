// What the game tells its analytics: presses, spends, payments and runs.
#pragma once
#include "game/common/Common.h"

namespace game {

ENUM(PayReason, Buy = 1, Unlock_Level, Upgrade_Weapon, Upgrade_Role)  // what a spend is for
// The place from which a spend starts.
ENUM(PayPos, UnDefine = -2, None = -1, AD = 1, 选人界面, 武器界面, 宠物界面, 坐骑界面, 换肤界面, 选关界面, 关前推送界面,
     结算推送界面, 升级界面, 游戏中升级界面, 商店界面, 十连抽界面, 大转盘界面, VIP界面, 运行界面, 死亡复活界面,
     提升能力界面, 账号升级界面, 掉落礼包, 大礼包界面, 关卡结算界面, 翻牌界面, 结束重新开始游戏界面,
     游戏自定义开始 = 30)

class LogSender final : public Component {
 public:
  COMPONENT(LogSender, Component)
  void Initialize() {}
  // Screens report every button that matters: the page, the button and a detail. Silent while there is no sender.
  static void Press(const std::string& page, const std::string& button, const std::string& detail = "");
  void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);

  // What the next spend is for; the logs that follow carry it until the next call. -1: none.
  static void SaveIntentPayInfo(PayReason, int itemId, int itemLevel, int param, PayPos, const std::string& extra = "");
};

}  // namespace game
