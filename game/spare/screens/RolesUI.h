// The older screen for choosing a hero. The heroes stand in the start scene behind it (StartSceneCtrl).
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Image;
class InputField;
class Label;
}  // namespace engine

namespace game {

class Item;
class StartSceneCtrl;
struct RoleAttr;

struct RolesTopArea {
  RECORD(RolesTopArea, rlContent, labTitle, labCoin, labDiamond, lifes, hurts)
  Ref<SceneObject> rlContent;
  Ref<Label> labTitle, labCoin, labDiamond;
  std::vector<Ref<Image>> lifes, hurts;
};
struct RolesBottomArea {
  RECORD(RolesBottomArea, rlContent, labSkill, labDesc, buttonStart, labLevel, qualitySprite, nodes, equipSprite,
         equipPrefab, equipBtn)
  Ref<SceneObject> rlContent;
  Ref<Label> labSkill, labDesc;
  Ref<SceneObject> buttonStart;
  Ref<Label> labLevel;
  Ref<Image> qualitySprite;
  std::vector<Ref<Image>> nodes;  // one dot per hero
  Ref<Image> equipSprite;
  Ref<SceneObject> equipPrefab, equipBtn;
};
struct RolesButtonArea {
  RECORD(RolesButtonArea, rlContent, buttonBuy, buttonUpgrade, rlNums, labNums, buttonRide, buttonPet)
  Ref<SceneObject> rlContent, buttonBuy, buttonUpgrade;
  Ref<SceneObject> rlNums;  // contains `labNums`
  Ref<Label> labNums;       // number of upgrades left to buy
  Ref<SceneObject> buttonRide, buttonPet;
};
struct RolesUIPayArea {
  RECORD(RolesUIPayArea, rlContent, rlFragment, labPrice, labPriceInFragment, spCurrency, spFragment, rlCurrency,
         labFragment)
  Ref<SceneObject> rlContent, rlFragment;
  Ref<Label> labPrice, labPriceInFragment;
  Ref<Image> spCurrency, spFragment;
  Ref<SceneObject> rlCurrency;
  Ref<Label> labFragment;
};

class RolesUI final : public Component {
 public:
  COMPONENT(RolesUI, Component, Show, mTopArea, mBottomArea, mButtonArea, mRolesUIPayArea, RolesNum, roles, sceneCtrl,
            curRoleId, lastRoleId, roleGif, equipGif, input, angleValue, length, isClick, isSetRole, PreBtnClick,
            NextBtnClick, allowClick, OnBuy, OnClose, OnStartGameClick, EnterActivity, BuyGoodsInStore, OnRide,
            BackFromeRide, LookOnPet, BackFromPet, ShowLuck, OnUpgrade, ShowRoleFamily, ShowEquipgif, ShowTask,
            OpenEquipmentUI, OpenWeaponUI, SetInnerGameInfo)
  static constexpr const char* Name = "RolesPanel";
  static inline Ref<RolesUI> instance;
  static void Show(int roleId, int depth);  // if `roleId` is -1, this function chooses the hero
  static void Hide(bool destroy);
  void onCreate() override;
  void onFrame() override;

  // ---- The chosen hero ----
  int RolesNum = 0;
  int curRoleId = 0;
  int lastRoleId = 0;  // the hero shown in the start scene
  std::shared_ptr<Item> mRole;
  std::shared_ptr<RoleAttr> roleAttr;
  Ref<StartSceneCtrl> sceneCtrl;
  bool isClick = false;  // true for a second after the hero has changed; prevents further changes
  void PreBtnClick() { step(false); }
  void NextBtnClick() { step(true); }

  // ---- Buttons ----
  void OnBuy();
  // The game mode is the number after the first ten characters of the object's name, as in "ButtonMode1".
  void OnStartGameClick(Ref<SceneObject> ob);
  void StartGame();
  void EnterActivity();
  void OnClose();
  void BuyGoodsInStore();
  void OnRide();
  void BackFromeRide();
  void LookOnPet();  // turns the camera to the pet or, if the pet is already in view, back to the hero
  void BackFromPet();

  // ---- Parts of the screen ----
  RolesTopArea mTopArea;
  RolesBottomArea mBottomArea;
  RolesButtonArea mButtonArea;
  RolesUIPayArea mRolesUIPayArea;
  Ref<SceneObject> roleGif, equipGif;  // buttons that advertise gift packs and open the shop
  std::vector<Ref<SceneObject>> roles;
  Ref<InputField> input;
  void ShowLuck(bool reslt);  // hides the price if `reslt` is true; not used by the game

  // ---- Swipes ----
  Vec2 mouse, mouseUp{0, 1};
  float angleValue = 0.6f, length = 20;
  bool _active = true, startTouch = false, lockPos = false;
  bool isSetRole = true;

  // ---- Empty functions that templates may refer to ----
  void OnUpgrade() {}
  void ShowRoleFamily() {}
  void ShowEquipgif() {}
  void ShowTask() {}
  void OpenEquipmentUI() {}
  void OpenWeaponUI() {}
  void SetInnerGameInfo() {}
  void Flush() {}
  void ResetTween() {}
  void UpdateEquipSprite() {}
  void UpdateRoleModelArray() {}
  void OnUITaskChange() {}

 private:
  bool isLookingAtPet_ = false;
  void ShowPage(int roleId);
  static void SelectRandomRole();
  void SetChoiceRole(int roleId);
  void showModel();
  void step(bool isNext);
  void allowClick() { isClick = false; }
  void processSwipe();
  void UpdateRoleAttr();
  void UpdatePayInfo();
  void showCurrency();
  void showGifts();
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnItemCountChange(Ref<Object>, const GameEvent&);
  void onTablesChanged(Ref<Object>, const GameEvent&);
};

class RideChooseUI final : public Component {  // the screen for choosing the hero's scooter; has no content yet
 public:
  COMPONENT(RideChooseUI, Component, OnClose)
  void OnClose();
};

}  // namespace game
