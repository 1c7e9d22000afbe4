/*
 * Defines the desktop and device variants of each channel SDK module and the getters that choose
 * between them. Each getter passes its own cached pointer to `ServerLibControl::choose`, so a
 * module is created on first use and then shared. The device variants reach the platform through
 * `JavaBridge`; where a module has nothing to call, its functions are empty or log that they
 * aren't implemented.
 */
#include "game/services/channel/QBZControl.h"

#include "engine/platform/JavaBridge.h"
#include "game/common/log/Log.h"
#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/channel/SDKCallbackInf.h"
#include "game/services/logs/ILog.h"

namespace game {

REGISTER(QBZControl)

std::shared_ptr<QBZSDKPUSH::IPush> QBZControl::mPush;
std::shared_ptr<QBZSDKUSER::IUser> QBZControl::mUser;
std::shared_ptr<IPayment> QBZControl::mPayment;
std::shared_ptr<QBZSDKLOG::ILog> QBZControl::mLog;
std::shared_ptr<QBZSDKANALY::IAnaly> QBZControl::mAnaly;

namespace {

// Both variants inherit the empty `initModule`, so initializing this module has no effect on
// either platform.
struct Push_Editor final : QBZSDKPUSH::IPush {};
struct Push_CN final : QBZSDKPUSH::IPush {};

struct Payment_Editor final : IPayment {
  void doInit() override {}
};
struct Payment_CN final : IPayment {
  void doInit() override { QBZControl::printNotImpl("doInit"); }
};

struct Log_Editor final : QBZSDKLOG::ILog {
  void Init() override {}
};
struct Log_CN final : QBZSDKLOG::ILog {
  void Init() override {
    constexpr auto java = ServerLib_LOG::javaClass;
    // Stays null if the class isn't part of the installed app, so a missing log library doesn't
    // cause an error here.
    mJavaClass = JavaBridge::hasClass(java) ? Json(java) : Json();
  }
  Json mJavaClass;
};

struct Analy_Editor final : QBZSDKANALY::IAnaly {
  void Init() override {}
};
struct Analy_Not final : QBZSDKANALY::IAnaly {
  void Init() override {}
};

struct User_Editor final : QBZSDKUSER::IUser {
  void doInit(Ref<SDKCallbackInf>) override {}
  // The desktop reports fixed values, one unread mail and the country "CN", so that callers have
  // something to work with.
  int getNeverReadMailNum() override { return 1; }
  std::string getCountry() override { return "CN"; }
};
struct User_CN final : QBZSDKUSER::IUser {
  void doInit(Ref<SDKCallbackInf>) override {
    constexpr auto sdk = ServerLib_PRAVI::Pravi_CN::javaClass;
    try {
      // The channel ID is only logged, but the call shares the `try` block with the rest: if it
      // throws, the two initialization calls below are skipped as well.
      auto channel = JavaBridge::callStatic("rav.izaza.da.dudu.zadedez.EVURO", "getChannelId");
      Log::d("cid=" + channel.toText());
      JavaBridge::callStatic(sdk, "initAPIT", {JavaBridge::activity(), QBZControl::appId, ""});
      JavaBridge::callStatic(sdk, "doInit", {1, ""});
    } catch (const std::exception& x) { Log::w(x.what()); }  // the game continues without an account
  }
  int getNeverReadMailNum() override {
    QBZControl::printNotImpl("getNeverReadMailNum");
    return 0;
  }
  std::string getCountry() override {
    try {
      // Follows the Android chain from the activity through its resources and configuration to the
      // locale. If a step throws, the result is an empty string, so callers must be able to handle
      // an unknown country.
      auto resources = JavaBridge::call(JavaBridge::activity(), "getResources");
      auto locale = JavaBridge::field(JavaBridge::call(resources, "getConfiguration"), "locale");
      return JavaBridge::call(locale, "getCountry").toText();
    } catch (const std::exception&) { return {}; }
  }
};

}  // namespace

// `choose` deduces the interface from the pointer, so both classes named in a getter must derive
// from that interface.
QBZSDKPUSH::IPush& QBZControl::getPushImpl() { return ServerLibControl::choose<Push_Editor, Push_CN>(mPush); }
QBZSDKUSER::IUser& QBZControl::getUserImpl() { return ServerLibControl::choose<User_Editor, User_CN>(mUser); }
IPayment& QBZControl::getPayImpl() { return ServerLibControl::choose<Payment_Editor, Payment_CN>(mPayment); }
QBZSDKLOG::ILog& QBZControl::getLogImpl() { return ServerLibControl::choose<Log_Editor, Log_CN>(mLog); }
QBZSDKANALY::IAnaly& QBZControl::getAnalyImpl() { return ServerLibControl::choose<Analy_Editor, Analy_Not>(mAnaly); }
// Releases the cached modules. References obtained from the getters earlier must not be used
// afterwards.
void QBZControl::reset() { mPush = {}, mUser = {}, mPayment = {}, mLog = {}, mAnaly = {}; }

void QBZControl::printNotImpl(std::string_view method) {
  // The platform name comes from the setting `mPlat` and isn't detected. With `mPlat` at CN,
  // "doInit" is logged as "doInit方法在平台(CN)没有实现".
  Log::e(std::string(method) + "方法在平台(" + std::string(typeOf<UPlatType>()->enumeratorName(int(mPlat))) +
         ")没有实现");
}

}  // namespace game
