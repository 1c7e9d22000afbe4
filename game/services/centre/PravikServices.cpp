// The parts of PravikSDK for rankings, names, web pages, sharing, logins and the banner for the current promotion.
#include <ctime>
#include <filesystem>

#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/interface/Image.h"
#include "game/common/config/PathConfig.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/IPravi.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/ranks/RankManager.h"

namespace game {

static ServerLib_PRAVI::IPravi& bridge() { return ServerLibControl::getPravi(); }

// Needs `PaymentManager` and its `paymentSdk` to exist already.
bool PravikSDK::IsHaveInternet() { return PaymentManager::instance->paymentSdk->isHaveInternet(); }
bool PravikSDK::notifyIfOffline(NOTE_FROM wanted) {
  if (IsHaveInternet()) return false;
  // Without a user interface no panel appears, but the result is still true, so the caller stops
  // either way.
  if (auto manager = PravikManager::Instance(); manager && manager->mUIInf)
    manager->mUIInf->showNotePanel(wanted, NOTE_REASON::NO_NET, "");
  return true;
}

// ---- Ranks ---------------------------------------------------------------------------------------
static std::string localTime() {
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  // The format gives 19 characters, which fit in the buffer. `strftime` returns that length, and
  // the string is built from it.
  char text[32];
  return std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &local));
}
// A score reached while offline is dropped; it isn't kept for a later upload.
void PravikSDK::addRankData(int score) {
  if (!IsHaveInternet()) return;
  // Stays "0" if `Game_Status` is 0, so the upload has a `startTime` in either case.
  std::string start = "0";
  if (GameDataManager::getVali(G_DataType::Game_Status) != 0) {
    start = GameDataManager::getValstr(G_DataType::Game_Time_Start, true);
    Log::d("game start at : " + start);
  }
  Json upload = Json::object();
  // The field `distance` carries the current local time as text, not a length.
  upload.set("score", score).set("startTime", start).set("nickname", getNickName()).set("distance", localTime());
  Log::d("uploadScore:" + upload.write());
  bridge().addRankData(upload.write());
}
void PravikSDK::getGameRank(OnGetServiceData callBack) {
  // When offline, the new callback is neither stored nor called; the panel is the only response.
  if (notifyIfOffline(NOTE_FROM::GET_RANK_DATA)) return;
  // Kept as well as passed on, because an answer can also arrive as the message `onGotRankInfo`,
  // which has no callback of its own.
  getRankDataCallBack = callBack;
  bridge().getGameRank(std::move(callBack));
}
void PravikSDK::onGotRankInfo(std::string data) {
  // Calls a copy, so the callback may request the ranks again and replace the member while it is
  // running.
  if (auto callback = getRankDataCallBack) callback(data);
}
void PravikSDK::getBeatRat(int score) { bridge().getBeatRat(score, whileAlive(this, &PravikSDK::onGotBeatRat)); }
void PravikSDK::onGotBeatRat(std::string data) {
  Log::d("onGotBeatRat:" + data);
  if (!data.empty() && RankManager::instance) RankManager::instance->onGotBeatOver(data);
}

// ---- Names and subscriptions ---------------------------------------------------------------------
bool PravikSDK::UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_B callback) {
  // Returns false without storing or calling the new callback, so the caller has to handle this
  // result itself.
  if (!IsHaveInternet()) return PravikManager::ShowAlertTip(getLangugae()->getNetErrorTip()), false;
  mUpdateNicknameCallback = std::move(callback);
  return bridge().UpdateNickName(nickName, phoneNum, whileAlive(this, &PravikSDK::IsNameOK));
}
void PravikSDK::IsNameOK(std::string res) {
  Log::d("IsNameOK___" + res);
  auto callback = mUpdateNicknameCallback;
  if (!callback) return;
  // Status 1 reports success. Status 0 shows the tip about sensitive words and reports failure. A
  // status that isn't a number reports failure without a tip. Any other number, such as 2, is
  // ignored and the callback keeps waiting.
  auto status = SDKUtils::parseInt(SDKUtils::toText(Json::parse(res)["status"]));
  if (status && *status != 0 && *status != 1) return;
  if (status && *status == 0) PravikManager::ShowAlertTip(getLangugae()->getSensitivewordTip());
  callback(status && *status == 1);
}
void PravikSDK::OnGotValidateVIPStatusData(std::string data) {
  Log::e("OnGotValidateVIPStatusData:" + data);
  constexpr int hasEnded = 2;
  // An answer without a status counts as 0, so the stored subscription is left alone unless the
  // service explicitly reports its end.
  if (SDKUtils::GetVal(Json::parse(data), "status", 0) != hasEnded) return;
  MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(-1);
  MonthGiftManager::SetVIPStatusFromServer(hasEnded);
  // Must come after both changes above, because screens that refresh on this event read the new
  // state.
  TablesEvent::publish();  // makes open screens offer the monthly gift again
}

// ---- Pages of the service ------------------------------------------------------------------------
static int unlockedLevelCount() {
  // Counts the item only, so it can be lower than the number of levels that are open, and it is 0
  // before `ItemManager` exists.
  return ItemManager::instance ? ItemManager::instance->GetItem(ItemID::GameLevel)->Count() : 0;
}
static std::string ownedItems() { return ItemManager::instance ? ItemManager::instance->GetItemDataString() : ""; }

// Hands the player's current progress to the service. The functions that open a page call this
// first, so that the page doesn't work with old values. Managers that don't exist yet count as 0.
// The charge totals lose their fraction: 12.5 is passed as 12.
void PravikSDK::SetParamJson() {
  auto ranks = RankManager::instance;
  auto payment = PaymentManager::instance;
  bridge().SetParamJson(ranks ? ranks->highestScore : 0, payment ? int(payment->getChargePriceCountForToday()) : 0,
                        payment ? int(payment->getChargeCount()) : 0, unlockedLevelCount(), ownedItems());
}
// Packs similar values into JSON for `openOldRank`. Unlike `SetParamJson`, it adds the highest
// distance and the link type, and doesn't cut the charge totals to whole numbers. Distance, score
// and charges are written as text, but `level` is a number.
std::string PravikSDK::getParamJson(const std::string& linkType) {
  auto ranks = RankManager::instance;
  auto payment = PaymentManager::instance;
  Json all = Json::object();
  all.set("distance", std::to_string(ranks ? ranks->highestDistance : 0))
      .set("score", std::to_string(ranks ? ranks->highestScore : 0))
      .set("dropCount", ownedItems())
      .set("dayCharge", toString(payment ? payment->getChargePriceCountForToday() : 0.f))
      .set("totalPrice", toString(payment ? payment->getChargeCount() : 0.f))
      .set("level", unlockedLevelCount())
      .set("linkType", linkType);
  Log::d("openOldRank:" + all.write());
  return all.write();
}
void PravikSDK::openKefu() { bridge().openKefu(); }
void PravikSDK::showInitAd() {
  SetParamJson();
  bridge().showInitAd();
}
// The argument isn't used; the same dialog opens for every link type.
void PravikSDK::showMailDialogT(std::string) {
  SetParamJson();
  bridge().showMailDialogT();
}
bool PravikSDK::showActivityPage(bool autoAlertTip) {
  SetParamJson();
  bool isShown = bridge().showActivityPage();
  // The tip tells the two causes apart: with a connection, the promotion hasn't opened yet;
  // without one, the player should check the network. The result is the same with or without a
  // tip.
  if (!isShown && autoAlertTip)
    PravikManager::ShowAlertTip(IsHaveInternet() ? "活动暂未开启，敬请期待" : "数据异常，请检查你的网络");
  return isShown;
}
void PravikSDK::ShowLotteryPage() { bridge().ShowLotteryPage(); }
void PravikSDK::openOldRank(const std::string& data, const std::string& linkType) {
  // Checked first, so that nothing is sent and no page opens while the device is offline.
  if (notifyIfOffline(NOTE_FROM::OPEN_RANK)) return;
  SetParamJson();
  bridge().openOldRank(data, linkType, getParamJson(linkType));
}
int PravikSDK::getUnReadMailNum() { return bridge().getUnReadMailNum(); }
void PravikSDK::GetNeverReadMailNum() {
  // One event object is reused for every dispatch, so a listener that needs the count later should
  // copy it.
  mMailCountEvent.curCount = getUnReadMailNum();
  GameEventDispatcher::dispatcherEvent(this, mMailCountEvent);
}
void PravikSDK::jumpUserprivacyPage() { bridge().jumpUserprivacyPage(); }
void PravikSDK::jumpUserServerPage() { bridge().jumpUserServerPage(); }
void PravikSDK::initLogFlag(OnGetServiceData callback) { bridge().initLogFlag(std::move(callback)); }

// ---- Panels opened by the server -----------------------------------------------------------------
// Returns true for a name without folders, apart from an optional prefix "IPTV/" (the folder for the TV-box edition).
static bool isValidPanelName(std::string_view name) {
  constexpr std::string_view iptvPrefix = "IPTV/";
  // The prefix is removed only once. "IPTV/Shop" is checked as "Shop", while "IPTV/a/b" leaves
  // "a/b", which still contains a folder.
  if (name.starts_with(iptvPrefix)) name.remove_prefix(iptvPrefix.size());
  return Files::isSafeName(name);
}
// Calls the function named `operation` on each component of the panel that has one. Functions that don't take exactly
// one parameter of type PageParams are ignored.
static void callPanelMethod(const SceneObject& panel, const std::string& operation, const PageParams& params) {
  for (auto& part : panel.getAll<Component>()) {
    if (!part) continue;
    Type& type = *part->classType();
    type.link();
    auto* method = type.method(operation);
    // The method name comes from the service and could match an unrelated function. The call below
    // passes exactly one PageParams, so the signature must fit.
    if (!method || method->parameters.size() != 1 || method->parameters[0] != typeOf<PageParams>()) continue;
    // Has to outlive the call, which receives a pointer to the argument inside it.
    ArgumentHolder carried(params);
    callMethod(&*part, type, *method, {&carried.argument, 1});
  }
}
// Checks the whole message before touching the interface, then opens the panel once the menu is
// loaded. For example, {"pageName":"Shop","depth":2,"method":"Open","param":{"id":"3"}} shows
// `Shop` at depth 2 and calls `Open` with the key "id" and the value "3".
void PravikSDK::JumpIntoGameType(std::string data) {
  Log::d("listen data is" + data);
  auto refuse = [](const std::string& why) { Log::e("JumpIntoGameType::--" + why); };
  Json page = Json::parse(data);
  if (!page.has("pageName")) return;
  std::string name = SDKUtils::toText(page["pageName"]), method = SDKUtils::toText(page["method"]);
  if (!isValidPanelName(name)) return refuse("invalid panel name '" + name + "'");
  // The field may be missing, but a value such as "abc" refuses the entire message.
  if (page.has("vector") && !SDKUtils::parseInt(SDKUtils::toText(page["vector"])))
    return refuse("'vector' is not a whole number");
  PageParams params;
  // `keys` and `values` run in parallel: the value at an index belongs to the key at the same
  // index. An empty key is skipped in both, which keeps them aligned.
  for (auto& key : page["param"].keys()) {
    if (key.empty()) continue;
    Log::e("key : " + key);
    params.keys.push_back(key);
    params.values.push_back(SDKUtils::toText(page["param"][key]));
  }
  auto interface = PravikManager::Instance() ? PravikManager::Instance()->mUIInf : nullptr;
  if (!interface) return;
  // Captures by value, because the menu may finish loading after this function has returned and
  // its local variables are gone.
  interface->whenMenuIsLoaded([=] {
    interface->ShowPanel(name, SDKUtils::GetVal(page, "depth", 0));
    auto panel = interface->getPanel(name);
    // The panel stays open even if no method is called. A method is called only when there is at
    // least one parameter to give it.
    if (params.keys.empty() || method.empty() || !panel) return;
    Log::d("method " + method + "  " + page["param"].write());
    callPanelMethod(*panel, method, params);
  });
}

// ---- Sharing and logins --------------------------------------------------------------------------
void PravikSDK::shareWeiXin(int, CallBack_Void_B OnShareResult) { mOnShareResult = std::move(OnShareResult); }
void PravikSDK::ShareoWXCallback(std::string data) {
  // Only the number 1 is a success. Text that isn't a number gives an empty result, which never
  // equals 1, so it reports failure.
  if (auto callback = mOnShareResult) callback(SDKUtils::parseInt(data) == 1);
}
void PravikSDK::ShareToWechat(bool isShareFriend, const std::string& title, const std::string& desc,
                              const std::string& iconUrl, const std::string& shareUrl, CallBack_Void successBack,
                              CallBack_Void failBack) {
  bridge().ShareToWechat(isShareFriend, title, desc, iconUrl, shareUrl, std::move(successBack), std::move(failBack));
}
bool PravikSDK::IsCanShareWX() { return bridge().IsCanShareWX(); }
// This message carries a status, and only 1 counts as success. The two messages below have none,
// so their arrival alone means success.
void PravikSDK::LeShiLoginStatus(std::string status) { OnChannelLoginResult(SDKUtils::parseInt(status) == 1); }
void PravikSDK::LoginQHSuccess() { OnChannelLoginResult(true); }
void PravikSDK::LoginAZSuccess() { OnChannelLoginResult(true); }
void PravikSDK::OnChannelLoginResult(bool isLoginSuccess) { OnChannelLoginListener.notify(isLoginSuccess); }

// ---- Banner for the current promotion ------------------------------------------------------------
// Returns the path of a downloaded image, or an empty string if the file isn't in the download folder. The path comes
// from outside the game, and `loadActivityLogo` deletes files that aren't images, so it must not touch other folders.
static std::string downloadedImagePath(const std::string& path) {
  namespace fs = std::filesystem;
  // With an error code, a missing folder or file leads to an empty result instead of an exception.
  std::error_code bad;
  auto folder = fs::canonical(PathConfig::getDirPath(ConfigType::IMAGE), bad);
  if (bad) return "";  // the folder doesn't exist, so nothing has been downloaded yet
  // Resolves ".." and symbolic links, so the comparison below uses the file's real location.
  auto file = fs::canonical(path, bad);
  if (bad || !fs::is_regular_file(file, bad)) return "";
  // With the folder /data/image, the file /data/image/a.png becomes "a.png" and is accepted, while
  // /data/other/b.png becomes "../other/b.png" and is refused.
  return *file.lexically_relative(folder).begin() == ".." ? "" : file.string();
}
static Ref<Texture> decodePicture(const std::string& bytes) {
  constexpr int side = 4;  // a file of exactly 64 bytes contains 4 × 4 raw pixels, not an encoded image
  if (bytes.size() != side * side * sizeof(Colour8)) return Texture::decode(bytes);
  std::vector<Colour8> pixels(side * side);
  // The size check above guarantees that the bytes fill the pixels exactly.
  std::memcpy(pixels.data(), bytes.data(), bytes.size());
  return Texture::create(side, side, std::move(pixels));
}

// The image and the picture can arrive in either order. If the picture is already loaded, it is
// shown and reported at once; otherwise `loadActivityLogo` does both later. A new registration
// replaces the previous image and callback.
void PravikSDK::RegisterActLogo(Ref<Image> where, bool autoFit, CallBack_Void_B onLoadResult) {
  texActLogo = where;
  isAutoFitActLogo = autoFit;
  OnActLogoLoadResult = std::move(onLoadResult);
  if (!mTexLogoRes) return;
  showActivityLogo();
  if (auto callback = OnActLogoLoadResult) callback(true);
}
void PravikSDK::showActivityLogo() {
  if (!texActLogo || !mTexLogoRes) return;
  texActLogo->texture = mTexLogoRes;
  // Comes after the texture is assigned, because the native size is that of the texture.
  if (isAutoFitActLogo) texActLogo->setNativeSize();
}
void PravikSDK::activityIconPath(std::string imgPath) { startRoutine(loadActivityLogo(std::move(imgPath))); }
Routine PravikSDK::loadActivityLogo(std::string path) {
  // Lets `activityIconPath` return to the service before any file is read.
  co_await nextFrame();
  path = downloadedImagePath(path);
  // A refused path leaves the current picture in place, and the callback isn't called.
  if (path.empty()) co_return;
  auto old = mTexLogoRes;
  // A file that can't be read is treated as empty, so it goes through the same failure path as a
  // broken image.
  mTexLogoRes = decodePicture(Files::read(path).value_or(""));
  // Deleting is acceptable only because `downloadedImagePath` has confirmed that the file is
  // inside the download folder. Keep that check before this line.
  if (!mTexLogoRes) Files::remove(path);
  showActivityLogo();
  // A new picture has already replaced the old one on the image by now, so the old texture isn't
  // destroyed while its successor is still waiting to be shown.
  if (old) destroy(old);
  // Reports false if decoding failed. The callback stays registered, so it is called again for
  // each later picture that gets this far.
  if (auto callback = OnActLogoLoadResult) callback(bool(mTexLogoRes));
}

}  // namespace game
