#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

class Hearts;
class PetAnimsCtrl;
class PetAttribute;
class SkillDisplayItem;
class StarFlight;

// Sells, upgrades and evolves pets, and lets the player choose which one to take on a run.
class PetChooseUI final : public GearScreen {
 public:
  COMPONENT(PetChooseUI, GearScreen, petId, selectSkillIndex, petAnisCtrl, tempPlayTime, isStarAni, SkillItems,
            (skillNameText, "needed"), (skillTypeText, "needed"), (skillLevelText, "needed"), (skillDesText, "needed"),
            buyAni, upgradeAni, (hearts, "needed"), (curQuality, "needed"), (nextQuality, "needed"), modelShow, topAttr,
            topIcon, evolveHint, topInfo, quads, petImages, (upgradeBtn, "needed"), (upgradePrice, "needed"), evolveBtn,
            (evolvePrice, "needed"), (oneKeyEvoBtn, "needed"), (oneKeyEvoPrice, "needed"), (flight, "needed"),
            upgradeEffect, (boatImage, "needed"), giftIcon, downloadPart, (petImage, "needed"), OnBuyPetClick,
            OnUpgradeClick, OnEvoPet, OneKeyUpgrade, OnBoatClick, OnClickSkill, OnDownloadPet, OnOpenGifts,
            OnRotateBtnDown, OnRotateBtnUp, setCurSkillIndex, getCurSkillIndex, RefreshSkillItem, OnStarMoveEnd,
            showRaised, (Show, overload<void(int, OpenUIFrom, int)>))
  static inline Ref<PetChooseUI> instance;
  // If the screen was opened from a run, `callback` is called when it closes.
  static void Show(int petId, OpenUIFrom from, int depth, CallBack_Void callback);
  static void Show(int petId, OpenUIFrom from, int depth) { Show(petId, from, depth, {}); }
  void onCreate() override;
  void onFrame() override;

  int petId = 0;
  int selectSkillIndex = 0;
  Ref<PetAnimsCtrl> petAnisCtrl;  // controls the model on the showroom's stage; null if there is none
  float tempPlayTime = 3;         // seconds until the model repeats its selection animation

  // ---- Buttons. `pos` identifies the button in the logs ----
  void OnBuyPetClick(std::string pos);
  void OnUpgradeClick();
  void OnEvoPet();
  void OneKeyUpgrade(std::string pos);
  void OnBoatClick();  // selects or deselects the pet for the next run, or offers it for sale if it isn't owned
  void OnClickSkill(int displayId);
  void OnDownloadPet();
  void OnOpenGifts();
  void OnRotateBtnDown(bool isRight);
  void OnRotateBtnUp();
  void OnClose() override;
  void setCurSkillIndex(int index) { selectSkillIndex = index; }
  int getCurSkillIndex() const { return selectSkillIndex; }
  void RefreshSkillItem();
  void OnStarMoveEnd();

  // ---- Parts of the screen ----
  std::vector<Ref<SkillDisplayItem>> SkillItems;
  Ref<Label> skillNameText, skillTypeText, skillLevelText, skillDesText;
  Ref<SimpleTweenAni> buyAni, upgradeAni;
  Ref<Hearts> hearts;
  Ref<Image> curQuality, nextQuality;
  Ref<SceneObject> modelShow, topAttr;
  Ref<SceneObject> topIcon;     // shown at the last evolution stage
  Ref<SceneObject> evolveHint;  // shown at earlier evolution stages
  Ref<SceneObject> topInfo;     // replaces `modelShow` at the highest level
  // Each list shows the pet as it is now, after its next evolution, and at its highest level.
  std::vector<Ref<Image>> quads;      // pictures of the pet's models
  std::vector<Ref<Image>> petImages;  // replace `quads` until the models have been downloaded
  Ref<Button> upgradeBtn, evolveBtn, oneKeyEvoBtn;
  Ref<PriceItem> upgradePrice, evolvePrice, oneKeyEvoPrice;
  Ref<StarFlight> flight;
  Ref<SceneObject> upgradeEffect;
  Ref<Image> boatImage;
  Ref<SceneObject> giftIcon, downloadPart;
  Ref<Image> petImage;

 private:
  Pages pages() const override;
  int page() const override { return petId; }
  void showPage(int pet) override;
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showRaised();

  std::shared_ptr<PetAttribute> petAttribute() const;  // null if `petId` isn't a pet's ID
  int unlockPriceId() const;                           // price ID of the pet
  void initPage();
  void showModel();
  void RefreshPage();
  void chooseSkill();
  void updateVisibleControls(bool useAni);
  void RefreshPetInfo();
  void updateDeployedIcon();
  void updatePetPreview();
  void showEvolution();
  Routine refreshAfterDelay();
  void play(void (PetAnimsCtrl::*)(int));
  void selectForRun();
  void offerPet();
  void DownloadEnd();
  void OnPetOnStage(Ref<Object>, const GameEvent&);
  void OnPetUpCountChange(Ref<Object>, const GameEvent&);

  int prePetId = 0;             // the pet whose pictures are shown
  bool isUpgradeShown = false;  // true if the upgrade controls are shown instead of the purchase controls
  bool isStarAni = false;       // true while a star is flying; the pet can't be upgraded until it lands
  bool isUpgrade = false;       // true after an upgrade that isn't an evolution, until `chooseSkill` is called
  bool isFirstUpToMax = false;  // set when the highest level is reached, so that `topAttr` is shown once
};

}  // namespace game
