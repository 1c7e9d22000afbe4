#include "game/screens/menu/DownloadPetPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/pets/PetDownload.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(DownloadPetPanel)

void DownloadPetPanel::Show(int itemId, int depth, CallBack_Void onLoaded) {
  if (itemId == PetManager::firstPetId) {
    if (instance) Hide();
    return;
  }
  auto panel = showScreen<DownloadPetPanel>(PanelNames::DownloadPetPanel(), depth);
  if (!panel) return;
  petId = itemId;
  panel->loadEndCallback = std::move(onLoaded);
  if (auto music = MusicManager::instance) music->PlayDownloadPet();
  ImageUtil::SetSprite(panel->PetIcon, ItemManager::instance->GetItem(itemId)->spriteName);
}
void DownloadPetPanel::Hide() { hidePanel(PanelNames::DownloadPetPanel()); }

void DownloadPetPanel::onFrame() {
  auto models = PetModelManager::SharedPetModelManager();
  petAssetWWW = models ? models->m_PetAssetFromWWW : nullptr;
  if (!petAssetWWW) return;
  LoadingProgress->value = petAssetWWW->progress();
  ProcessLbl->text = std::to_string(int(petAssetWWW->progress() * 100)) + "%";
  if (petAssetWWW->isDone()) finish();
}
void DownloadPetPanel::finish() {
  auto callback = std::exchange(loadEndCallback, nullptr);
  Hide();
  if (!petAssetWWW->error().empty()) return refuse("下载失败，请检查网络后再试！");
  if (callback) callback();
}

void DownloadPetPanel::OnClose() {
  constexpr int minDepth = 1010;
  NoticeUI::Show(
      "是否停止下载宠物",
      [](bool isConfirmed) {
        if (isConfirmed) stop();
      },
      nullptr, false, std::max(minDepth, priorityAbove(10)));
}
void DownloadPetPanel::stop() {
  auto models = PetModelManager::SharedPetModelManager();
  if (!models || models->IsLoadPetModel(petId)) return;  // the download finished before the player chose to cancel it
  models->CancelDownLoadPetAsset();
  Hide();
}

}  // namespace game
