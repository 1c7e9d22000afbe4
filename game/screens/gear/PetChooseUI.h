#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

class Hearts;
class PetAnimsCtrl;
class PetAttribute;
class SkillDisplayItem;
class StarFlight;

// A pet: to buy, to raise star by star, to evolve, to take along.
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
  static void Show(int petId, OpenUIFrom from, int depth, CallBack_Void callback);  // told when it closes, to a run
  static void Show(int petId, OpenUIFrom from, int depth) { Show(petId, from, depth, {}); }
  void onCreate() override;
  void onFrame() override;

  int petId = 0;
  int selectSkillIndex = 0;
  Ref<PetAnimsCtrl> petAnisCtrl;  // of the model on the stage
  float tempPlayTime = 3;         // until it shows itself again

  // ---- Pressed. `pos` tells the logs which of the buttons it was ----
  void OnBuyPetClick(std::string pos);
  void OnUpgradeClick();
  void OnEvoPet();
  void OneKeyUpgrade(std::string pos);
  void OnBoatClick();  // take it along, or leave it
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

  // ---- Its parts ----
  std::vector<Ref<SkillDisplayItem>> SkillItems;
  Ref<Label> skillNameText, skillTypeText, skillLevelText, skillDesText;
  Ref<SimpleTweenAni> buyAni, upgradeAni;
  Ref<Hearts> hearts;
  Ref<Image> curQuality, nextQuality;
  Ref<SceneObject> modelShow, topAttr;
  Ref<SceneObject> topIcon, evolveHint;      // at the last stage, and before it
  Ref<SceneObject> topInfo;                  // at the highest level, in place of `modelShow`
  std::vector<Ref<Image>> quads, petImages;  // now, evolved, the best: its models, or its picture without them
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
  void turnTo(int pet) override;
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showRaised();

  void initPage();
  void showModel();
  void RefreshPage();
  void chooseSkill();
  void placeTopPart(bool useAni);
  void RefreshPetInfo();
  void showDeployed();
  void showLooks();
  void showEvolution();
  Routine refreshSoon();
  void play(void (PetAnimsCtrl::*)(int));
  void takeAlong();
  void offerPet();
  void DownloadEnd();
  void OnPetOnStage(Ref<Object>, const GameEvent&);
  void OnPetUpCountChange(Ref<Object>, const GameEvent&);

  std::shared_ptr<PetAttribute> petAttribute;
  int prePetId = 0;          // whose models stand there
  bool isShowRaise = false;  // what can be raised is shown, not what can be bought
  bool isStarAni = false;    // until it has arrived, nothing more can be raised
  bool isUpgrade = false;    // a level was reached: its skill is shown
  bool isFirstUpToMax = false;
};

}  // namespace game
