#include "game/screens/menu/KVAdButton.h"

#include "engine/core/Program.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/log/VelkarLog.h"
#include "game/screens/common/Screens.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(KVAdButton)
REGISTER(KVAdDetilUI)

// Shows the picture and the title of the advertised game, and reports that they were shown.
static void show(Ref<Image> image, Ref<Label> label, Ref<Texture> picture, KVAdPos place, const GameShowData& data) {
  image->texture = picture;
  image->alpha = 1;
  if (label) label->text = data.title;
  QBZSDK::SendGamePromotionLog(int(place), data.id);
}
static void openAdvertisedGame(const std::shared_ptr<GameShowData>& data, KVAdPos place) {
  VelkarLog::Log("KVAD OnClick");
  if (data && data->clickEvt) data->clickEvt(int(place));
}

// ---- The button ----------------------------------------------------------------------------------
void KVAdButton::onCreate() {
  btnObj = object().childCount() > 0 ? object().child(0) : nullptr;
  if (!btnObj) return object().setActive(false);
  btnObj->setActive(false);
  img = btnObj->get<Image>();
  txt = btnObj->childCount() > 0 ? btnObj->child(0)->get<Label>() : nullptr;
}
void KVAdButton::onEnable() {
  if (!btnObj) return;
  btnObj->setActive(false);
  if (!DataController::IsPromotion()) return;
  auto show = whileAlive(this, [this](auto& games) {
    if (isLive()) GetDataCallback(games);
  });
  QBZSDK::GetGamePromotionData(true, int(adPos), show);
}
void KVAdButton::GetDataCallback(const std::vector<GameShowData>& games) {
  VelkarLog::Log("KVAD GetDataCallback", int(games.size()));
  bool isDirect = adType == KVADButtonType::按钮跳转;
  if (isDirect && !Program::isPlaying) {
    data = std::make_shared<GameShowData>();
    data->icon = icon;
    data->title = title;
  } else if (!games.empty()) {
    data = std::make_shared<GameShowData>(games[0]);
  } else {
    return;
  }
  if (!isDirect)
    btnObj->setActive(true);
  else if (!data->icon.empty())
    TextureTool::DownTexture(data->icon, Ref(this));
}
void KVAdButton::TextureComplete(const std::string&, Ref<Texture> picture) {
  if (!picture) return;
  show(img, txt, picture, adPos, *data);
  btnObj->setActive(true);
}
void KVAdButton::OnClick() {
  if (adType == KVADButtonType::按钮跳转) return openAdvertisedGame(data, adPos);
  if (PaymentSDK::isHaveInternet() && data)
    KVAdDetilUI::Show(adPos, data);
  else
    refuse("请检查网络连接！");
}

// ---- The picture ---------------------------------------------------------------------------------
void KVAdDetilUI::Show(KVAdPos adPos, std::shared_ptr<GameShowData> data) {
  auto screen = showScreen<KVAdDetilUI>(PanelNames::KVAdDetilUI(), priorityAbove(500));
  if (!screen) return;
  screen->m_GameShowData = std::move(data);
  screen->adPos = adPos;
  screen->Refresh();
}
void KVAdDetilUI::Refresh() {
  if (m_GameShowData) TextureTool::DownTexture(m_GameShowData->img, Ref(this));
}
void KVAdDetilUI::TextureComplete(const std::string&, Ref<Texture> picture) {
  if (picture) show(imgBG, textDescribe, picture, adPos, *m_GameShowData);
}
void KVAdDetilUI::OnClickAdButton() { openAdvertisedGame(m_GameShowData, adPos); }
void KVAdDetilUI::OnClose() { hidePanel(PanelNames::KVAdDetilUI(), true); }

}  // namespace game
