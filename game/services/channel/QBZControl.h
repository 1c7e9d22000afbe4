// Provides the implementation of each module of the channel SDK (see QBZSDK.h): the device's module or, on the desktop,
// a substitute. The first call for a module chooses the implementation, and later calls return the same one.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SDKCallbackInf;

namespace QBZSDKPUSH {
struct IPush {
  virtual ~IPush() = default;
  virtual void initModule() {}
};
}  // namespace QBZSDKPUSH
namespace QBZSDKUSER {
struct IUser {
  virtual ~IUser() = default;
  virtual void doInit(Ref<SDKCallbackInf> inf) = 0;
  virtual int getNeverReadMailNum() = 0;
  virtual std::string getCountry() = 0;
};
}  // namespace QBZSDKUSER
struct IPayment {
  virtual ~IPayment() = default;
  virtual void doInit() = 0;
};
namespace QBZSDKLOG {
struct ILog {
  virtual ~ILog() = default;
  virtual void Init() = 0;
};
}  // namespace QBZSDKLOG
namespace QBZSDKANALY {
struct IAnaly {
  virtual ~IAnaly() = default;
  virtual void Init() = 0;
};
}  // namespace QBZSDKANALY

ENUM(UPlatType, QV, IOS, CN)

class QBZControl {
 public:
  RECORD(QBZControl, mPlat, appId)
  static inline UPlatType mPlat = UPlatType::CN;
  static inline int appId = 100107;  // ID of the game in the channel SDK; differs from `PravikSDK::appId`
  static QBZSDKPUSH::IPush& getPushImpl();
  static QBZSDKUSER::IUser& getUserImpl();
  static IPayment& getPayImpl();
  static QBZSDKLOG::ILog& getLogImpl();
  static QBZSDKANALY::IAnaly& getAnalyImpl();
  static void reset();  // clears the cached implementations; for tests that change the platform
  static void printNotImpl(std::string_view method);

 private:
  static std::shared_ptr<QBZSDKPUSH::IPush> mPush;
  static std::shared_ptr<QBZSDKUSER::IUser> mUser;
  static std::shared_ptr<IPayment> mPayment;
  static std::shared_ptr<QBZSDKLOG::ILog> mLog;
  static std::shared_ptr<QBZSDKANALY::IAnaly> mAnaly;
};

}  // namespace game
