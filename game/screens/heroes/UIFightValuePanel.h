// How strong a hero is with all that he has: between the heroes and the map of levels. What makes him stronger can be
// bought here at once, or looked at on its own screen.
#pragma once
#include <memory>

#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class SpriteLabel;
}  // namespace engine

namespace game {

class PetAnimsCtrl;
class PriceItem;
class SimpleTweenAni;
class UIWeaponModelController;
struct FightValueConfig;

class UIFightValuePanel final : public IptvPanel {
 public:
  COMPONENT(UIFightValuePanel, IptvPanel, Show, roleId, curFightValue, targetFightValue, targetPercentValue, AniSpeed,
            BtnAppearDelay, Is_CanClick, petAniCtr, weaponAniCtr, CirclePercent, PercentLbl, FightValueLbl, MoveTrans,
            PetPos, WeaponPos, DevicePos, PetImg, PetLock, PetRemark, LackPet, LackWeapon, LackDevice, BtnOneKeyMax,
            BtnOneKeyEvoPet, BtnOneKeyEvoWeapon, BtnOneKeyMaxDevice, MaxPrice, EvoPetPrice, EvoWeaponPrice,
            MaxDevicePrice, MaxIconPet, MaxIconWeapon, MaxIconDevice, QIconPet, QIconWeapon, DiamondCount, CoinCount,
            BtnGift, MidBtns, BtnRotate, BtnAnis, objIosPromotion, StartGame, OnClose, ShowPetUI, ShowWeaponUI,
            ShowDeviceUI, OnMaxUpgrade, OnEvoPet, OnEvoWeapon, OnMaxDevice, OpenStore, OpenGift, setPointAngle)
  static inline Ref<UIFightValuePanel> instance;
  static void Show(int roleId, bool showStartUI);  // for the current hero, who stands on the showroom's stage
  static void Hide();
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onStart() override;
  void onDisable() override;
  void onFrame() override;

  int roleId = 0;
  std::shared_ptr<FightValueConfig> FConfig;

  // ---- Ways on ----
  bool Is_CanClick = true;  // what he has opens once the page stands
  void StartGame();
  void OnClose();
  void ShowPetUI();
  void ShowWeaponUI();
  void ShowDeviceUI();
  void OpenStore();
  void OpenGift();  // any that still has something to give

  // ---- All steps in one payment ----
  void OnMaxUpgrade();
  void OnEvoPet();
  void OnEvoWeapon();
  void OnMaxDevice();

  // ---- The value counts up ----
  float curFightValue = 0, targetFightValue = 0;
  float targetPercentValue = 0;  // of the most there is
  float AniSpeed = 2;
  void setPointAngle(float fillAmount);

  // ---- Its parts ----
  Ref<Image> CirclePercent;
  Ref<Label> PercentLbl;
  Ref<SpriteLabel> FightValueLbl;
  Ref<SceneObject> MoveTrans;                                 // turns; its first child stays upright
  Ref<SceneObject> PetPos, WeaponPos, DevicePos;              // of their models
  Ref<Image> PetImg;                                          // in place of a model that isn't there yet
  Ref<SceneObject> LackPet, LackWeapon, LackDevice;           // it is missing
  Ref<SceneObject> PetLock;                                   // within `LackPet`, unless one only rests
  Ref<Label> PetRemark;                                       // there, which of both it is
  Ref<SceneObject> MaxIconPet, MaxIconWeapon, MaxIconDevice;  // it is at its best
  Ref<SceneObject> BtnOneKeyMax, BtnOneKeyEvoPet, BtnOneKeyEvoWeapon, BtnOneKeyMaxDevice;
  Ref<PriceItem> MaxPrice, EvoPetPrice, EvoWeaponPrice, MaxDevicePrice;
  Ref<Image> QIconPet, QIconWeapon;
  Ref<Label> DiamondCount, CoinCount;
  Ref<SceneObject> BtnGift, MidBtns, BtnRotate;
  std::vector<Ref<SimpleTweenAni>> BtnAnis;  // bring the parts in
  float BtnAppearDelay = 0.5f;
  Ref<SceneObject> objIosPromotion;
  Ref<PetAnimsCtrl> petAniCtr;
  Ref<UIWeaponModelController> weaponAniCtr;

 private:
  void initPage();
  Routine bringButtons();
  void RefreshPage();
  float refreshPet();  // what each adds
  float refreshWeapon();
  float refreshDevice();
  void refreshHero();
  void showCount();
  using OpenPack = void (*)(int depth);
  static std::vector<OpenPack> packs();  // those that still have something to give

  int weaponId() const;
  int deviceId() const;

  void onOwnedChange(int itemId) override;
  void onTables(Ref<Object>, const GameEvent&) { RefreshPage(); }
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnPetUpgrade(Ref<Object>, const GameEvent&);
  void OnEquipUpgrade(Ref<Object>, const GameEvent&);
  int shownPet_ = 0, shownWeapon_ = 0, shownDevice_ = 0;  // whose models stand there
};

}  // namespace game
