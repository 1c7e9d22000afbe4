/*
 * Holds one pointer for each platform service, empty until a getter hands it to `choose`, which
 * fills it on first use.
 */
#include "game/services/centre/ServerLibControl.h"

#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/Pravi_Editor.h"

namespace game {

std::shared_ptr<ServerLib_PAY::IPay> ServerLibControl::mPayImpl;
std::shared_ptr<ServerLib_Competition::ICompetition> ServerLibControl::mCompetitionImpl;
std::shared_ptr<IServerData> ServerLibControl::mServerDataImpl;
std::shared_ptr<ServerLib_LOG::ILog> ServerLibControl::mLogImpl;
std::shared_ptr<ServerLib_PRAVI::IPravi> ServerLibControl::mPraviImpl;

ServerLib_PRAVI::IPravi& ServerLibControl::getPravi() {
  return choose<ServerLib_PRAVI::Pravi_Editor, ServerLib_PRAVI::Pravi_CN>(mPraviImpl);
}

// The getters return plain references, which don't keep an implementation alive, so don't hold one
// across this call.
void ServerLibControl::reset() {
  mPayImpl.reset();
  mCompetitionImpl.reset();
  mServerDataImpl.reset();
  mLogImpl.reset();
  mPraviImpl.reset();
}

}  // namespace game
