// Shows how strong a hero is with his pet, weapon and gadget. This panel opens after RolesPanel and before the level
// map. The player can buy several upgrades of an item at once, or open the item's own screen.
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
  static void Show(int roleId, bool showStartUI);  // `roleId` must be the current hero; `showStartUI` is ignored
  static void Hide();
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onStart() override;
  void onDisable() override;
  void onFrame() override;

  int roleId = 0;
  std::shared_ptr<FightValueConfig> FConfig;

  // ---- Buttons ----
  bool Is_CanClick = true;  // whether the items' screens can be opened; false until the buttons appear
  void StartGame();
  void OnClose();
  void ShowPetUI();
  void ShowWeaponUI();
  void ShowDeviceUI();
  void OpenStore();
  void OpenGift();  // offers a random gift pack that still contains something new

  // ---- Buying several upgrades at once. Pets and weapons only get as far as the next evolution stage ----
  void OnMaxUpgrade();
  void OnEvoPet();
  void OnEvoWeapon();
  void OnMaxDevice();

  // ---- The animated fight value ----
  float curFightValue = 0, targetFightValue = 0;
  float targetPercentValue = 0;  // `targetFightValue` as a fraction of the maximum
  float AniSpeed = 2;
  void setPointAngle(float fillAmount);

  // ---- Parts of the screen ----
  Ref<Image> CirclePercent;
  Ref<Label> PercentLbl;
  Ref<SpriteLabel> FightValueLbl;
  Ref<SceneObject> MoveTrans;                        // rotates with the fight value; its first child stays upright
  Ref<SceneObject> PetPos, WeaponPos, DevicePos;     // parents of the models
  Ref<Image> PetImg;                                 // shown until the pet's model has been downloaded
  Ref<SceneObject> LackPet, LackWeapon, LackDevice;  // shown if the hero has no such item
  Ref<SceneObject> PetLock;                          // part of `LackPet`, shown if the player owns no pet
  Ref<Label> PetRemark;                              // says whether the player owns no pet or hasn't chosen one
  Ref<SceneObject> MaxIconPet, MaxIconWeapon;        // shown at the last evolution stage
  Ref<SceneObject> MaxIconDevice;                    // shown at the gadget's highest level
  Ref<SceneObject> BtnOneKeyMax, BtnOneKeyEvoPet, BtnOneKeyEvoWeapon, BtnOneKeyMaxDevice;
  Ref<PriceItem> MaxPrice, EvoPetPrice, EvoWeaponPrice, MaxDevicePrice;
  Ref<Image> QIconPet, QIconWeapon;
  Ref<Label> DiamondCount, CoinCount;
  Ref<SceneObject> BtnGift, MidBtns, BtnRotate;
  std::vector<Ref<SimpleTweenAni>> BtnAnis;  // slide the parts of the screen into view
  float BtnAppearDelay = 0.5f;
  Ref<SceneObject> objIosPromotion;
  Ref<PetAnimsCtrl> petAniCtr;
  Ref<UIWeaponModelController> weaponAniCtr;

 private:
  void initPage();
  Routine showButtonsLater();
  void RefreshPage();
  // `refreshPet`, `refreshWeapon` and `refreshDevice` show an item and return how much it adds to the fight value.
  float refreshPet();
  float refreshWeapon();
  float refreshDevice();
  void refreshHero();
  void showCount();
  using OpenPack = void (*)(int depth);
  static std::vector<OpenPack> packs();  // the gift packs that still contain something new

  int weaponId() const;
  int deviceId() const;

  void onInventoryChange(int itemId) override;
  void onTablesChanged(Ref<Object>, const GameEvent&);
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnPetUpgrade(Ref<Object>, const GameEvent&);
  void OnEquipUpgrade(Ref<Object>, const GameEvent&);
  int shownPet_ = 0, shownWeapon_ = 0, shownDevice_ = 0;  // the items whose models are shown
};

}  // namespace game
