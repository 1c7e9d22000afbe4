// Shows the progress while a pet's model is being downloaded. The caller starts the download and is called back if it
// succeeds.
//
//   DownloadPetPanel::Show(petId, priorityAbove(500), whileAlive(this, &PetChooseUI::DownloadEnd));
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace game {

class PetDownload;

class DownloadPetPanel final : public IptvPanel {
 public:
  COMPONENT(DownloadPetPanel, IptvPanel, LoadingProgress, ProcessLbl, PetIcon, petId, OnClose)
  static inline Ref<DownloadPetPanel> instance;
  static inline int petId = 0;  // the pet's item ID
  // Shows nothing for the first pet, because its model comes with the game.
  static void Show(int itemId, int depth, CallBack_Void onLoaded);
  static void Hide();
  void onCreate() override { instance = this; }
  void onFrame() override;
  void OnClose();  // asks whether to cancel the download

  Ref<Slider> LoadingProgress;
  Ref<Label> ProcessLbl;
  Ref<Image> PetIcon;
  std::shared_ptr<PetDownload> petAssetWWW;

 private:
  void finish();
  static void stop();
  CallBack_Void loadEndCallback;
};

}  // namespace game
