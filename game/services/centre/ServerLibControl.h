// Provides the implementation of each platform service: the device's service or, on the desktop, a substitute. The
// first call chooses the implementation, which is then kept until the program ends.
#pragma once
#include <memory>

#include "engine/core/Program.h"
#include "game/common/Common.h"

namespace game {

namespace ServerLib_PAY {
class IPay;
}
namespace ServerLib_LOG {
class ILog;
}
namespace ServerLib_Competition {
class ICompetition;
}
namespace ServerLib_PRAVI {
class IPravi;
}
class IServerData;

class ServerLibControl {
 public:
  // These functions are usually defined next to the two implementations, for example:
  //   ServerLib_PAY::IPay& ServerLibControl::getPay() { return choose<PAY_Editor, PAY_CN>(mPayImpl); }
  static ServerLib_PAY::IPay& getPay();
  static ServerLib_Competition::ICompetition& getCompetition();
  static IServerData& getServerData();
  static ServerLib_LOG::ILog& getLog();
  static ServerLib_PRAVI::IPravi& getPravi();
  static void reset();  // clears the cached implementations; for tests that change the platform

  // Returns `service`. If it is null, creates it first: an `Editor` on the desktop, otherwise a `Device`. Services that
  // aren't listed here can use this function too.
  template <class Editor, class Device, class Service> static Service& choose(std::shared_ptr<Service>& service) {
    if (!service && Program::platform == Platform::Desktop) service = std::make_shared<Editor>();
    if (!service) service = std::make_shared<Device>();
    return *service;
  }

 private:
  static std::shared_ptr<ServerLib_PAY::IPay> mPayImpl;
  static std::shared_ptr<ServerLib_Competition::ICompetition> mCompetitionImpl;
  static std::shared_ptr<IServerData> mServerDataImpl;
  static std::shared_ptr<ServerLib_LOG::ILog> mLogImpl;
  static std::shared_ptr<ServerLib_PRAVI::IPravi> mPraviImpl;
};

}  // namespace game
