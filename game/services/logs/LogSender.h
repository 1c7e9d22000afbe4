// Sends analytics records about runs, spending, payments and button presses.
//
//   LogSender::Press("武器界面", "升级按钮", "武器ID850");  // weapon screen, upgrade button, weapon 850
//
// Before a purchase, the screen saves the player's intent: what they are about to pay for. Everything that is spent or
// paid after that is attributed to this intent, until the next one is saved:
//
//   LogSender::SaveIntentPayInfo(PayReason::Buy, itemId, -1, -1, PayPos::商店界面);  // in the shop
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/services/logs/ILog.h"

namespace game {

class Item;

ENUM(PayReason, Buy = 1, Unlock_Level = 2, Upgrade_Weapon = 3, Upgrade_Role = 4)

// Where in the game the player pays. Some screens use numbers that have no name here, such as PayPos(36).
ENUM(PayPos, UnDefine = -2, None = -1, AD = 1, 选人界面, 武器界面, 宠物界面, 坐骑界面, 换肤界面, 选关界面, 关前推送界面,
     结算推送界面, 升级界面, 游戏中升级界面, 商店界面, 十连抽界面, 大转盘界面, VIP界面, 运行界面, 死亡复活界面,
     提升能力界面, 账号升级界面, 掉落礼包, 大礼包界面, 关卡结算界面, 翻牌界面, 结束重新开始游戏界面,
     游戏自定义开始 = 30)

struct PayLogInfo {  // an intent: what the player is about to pay for
  RECORD(PayLogInfo, type, itemId, level, pos, extra, time, path)
  int type = 0;               // a PayReason
  int itemId = 0, level = 0;  // -1 if not specified
  int pos = 0;                // an additional number, whose meaning depends on the screen
  std::string extra;
  int time = 0;  // when `SaveIntentPayInfo` was called, in whole seconds of `Time::realNow`
  int path = 0;  // a PayPos
  PayLogInfo copy() const { return *this; }
  friend bool operator==(const PayLogInfo&, const PayLogInfo&) = default;
};

class LogSender final : public Component {
 public:
  COMPONENT(LogSender, Component, curPayLog, (sendPlayLog, overload<void(int)>), SendStartGameLog, sendConsumeLog,
            sendPaymentLog, SendPageLog, SaveIntentPayInfo, ParseHeroId, getExtraData, CurLevel, MaxLevel)
  void Initialize();  // called after the game centre has started
  void onDestroy() override;

  void sendPlayLog(bool isSuccess) { sendPlayLog(isSuccess ? 1 : 0); }  // called when a run is won or lost
  void sendPlayLog(int code);
  void SendStartGameLog() { sendPlayLog(-100); }
  void sendConsumeLog(int cost, int costItemId, int itemId);  // uses `curPayLog.itemId` if `itemId` isn't positive
  void sendPaymentLog(int chargeId);
  void sendPaymentFailLog(int /*chargeId*/) {}
  void sendCurrencyCostLog(int /*itemID*/, float /*distance*/) {}
  // Reports items that the player has received. `type` says where they came from. Not used by the game.
  void SendCollectInfo(const std::vector<std::shared_ptr<Item>>& items, int type);
  void SendCollectInfo(const std::shared_ptr<Item>& item, int type) { SendCollectInfo(std::vector{item}, type); }
  // Reports a button press. Does nothing if there is no LogSender.
  static void Press(const std::string& page, const std::string& button, const std::string& detail = "");
  // Reports a page change if `isPage` is true, otherwise a button press.
  void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);
  void OnPageChangeEvent(const std::string& from, const std::string& to, const std::string& mark) {
    SendPageLog(true, from, to, mark);
  }

  // ---- The current intent ----
  static void SaveIntentPayInfo(PayReason reason, int itemId, int itemLevel, int param2, PayPos path,
                                const std::string& extra = "");
  static inline PayLogInfo curPayLog;
  PayLogInfo& LastPayInfo() { return curPayLog; }
  // Returns a string with most fields of `curPayLog`, the game mode and the level. Not used by the game.
  std::string getExtraData();

  // Returns the IDs and levels of the hero, pet, weapon and mount, or values from `curPayLog` if `isGaming` is false.
  std::string ParseHeroId(bool isGaming);
  void InitLog(LogType);
  void SendLog(LogType);
  bool IsHaveInternet();
  static int CurLevel();  // campaign level of the current run, or -9999 if there is none
  static int MaxLevel();  // number of `GameLevel` items owned, plus 1; 0 until the first level is played
  void WriteToScreen(const std::string&) {}

 private:
  void OnPayResult(int requestCode, int resultCode, int chargeId, bool alreadyAddToUserData);
  void OnItemCountListener(Ref<Object> sender, const GameEvent& evt);
  void OnStartGameListener(Ref<Object>, const GameEvent&) {}
  int payResultSubscription = 0;
  float lastTime = 0;
  std::optional<PayLogInfo> lastPayInfo;
};

}  // namespace game
