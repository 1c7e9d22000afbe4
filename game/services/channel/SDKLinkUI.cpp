/*
 * Passes messages addressed to one named object on to the code that handles them. Reward messages
 * go to the account module's receiver, rank results to the callbacks set by the game, and orders
 * and permission refusals to QBZSDK.
 */
#include "game/services/channel/SDKLinkUI.h"

#include "game/common/log/Log.h"
#include "game/services/channel/QBZSDK.h"

namespace game {

REGISTER(SDKLinkUI)

void SDKLinkUI::onCreate() {
  // The SDK finds its receiver by this name, so messages would be lost under another one.
  object().name = objectName;
  object().keepOnLoad();
}

Ref<SDKCallbackInf> SDKLinkUI::inf() {
  // While no receiver is known, each call asks the account module again.
  if (!_inf && QBZSDK::user) _inf = QBZSDK::user->getInf();
  return _inf;
}
void SDKLinkUI::giveUserReward(std::string data) {
  if (auto receiver = inf()) receiver->giveUserReward(std::move(data));
}
void SDKLinkUI::reduceUserItems(std::string data) {
  if (auto receiver = inf()) receiver->reduceUserItems(std::move(data));
}
void SDKLinkUI::getNeverReadMailNum(std::string) {
  // The message is only a trigger; the count itself is read from the account module.
  if (QBZSDK::mInf && QBZSDK::user) QBZSDK::mInf->OnMailCountChanged(QBZSDK::user->getNeverReadMailNum());
}
void SDKLinkUI::OnUploadRankScoreResultReceiver(std::string data) {
  if (uploadRankCB) uploadRankCB(data);
}
void SDKLinkUI::OnGetRankDataResultReceiver(std::string data) {
  if (getRanksDataCB) getRanksDataCB(data);
}
void SDKLinkUI::QBZMissionOrders(std::string data) {
  Log::e("QBZMissionOrders>>>>" + data);
  if (!data.empty()) QBZSDK::MissOrder(data);
}
void SDKLinkUI::RefuseStoragePermission(std::string data) {
  Log::e("RefuseStoragePermission>>>>" + data);
  QBZSDK::RefuseStoragePermission();
}

}  // namespace game
