// How far a pet's model has come. The opener has started the download, and is called back when the model is there.
//
//   DownloadPetPanel::Show(petId, depthAbove(500), whileAlive(this, &PetChooseUI::DownloadEnd));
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
  static inline int petId = 0;                                      // its item
  static void Show(int itemId, int depth, CallBack_Void onLoaded);  // the first pet comes with the game: nothing
  static void Hide();
  void onCreate() override { instance = this; }
  void onFrame() override;
  void OnClose();  // asks whether to stop it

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
