#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/IptvPanel.h"

namespace game {

class GameEvent;
class PreviewBox;
class PriceItem;
class SimpleTweenAni;

ENUM(PreviewType, 预览武器, 预览宠物, 预览耀晶杖)

// Demonstrates the skill of a weapon, a pet or a gadget. A button buys the item or, if it is owned, upgrades it.
class PreviewPanel final : public IptvPanel {
 public:
  COMPONENT(PreviewPanel, IptvPanel, ItemName, SkillName, PreWindow, UseAni, OpenAnis, BuyBtn, BtnText, BuyPrice,
            tItemId, pType, enterFrom, tFromPos, tStayPos, tToPos, petSkillIndex, yaojingzhangAudioWaitTime,
            petAudioWaitTime, weaponAudioWaitTime, OnClose, OnBuyClick,
            (Show, engine::overload<void(int, PreviewType, int, OpenUIFrom)>))
  static inline Ref<PreviewPanel> instance;
  // When the preview of a weapon or pet is closed, the weapon or pet screen is shown again and receives
  // `gameRunCallback`, unless `from` is `GameLevels`.
  static void Show(int itemid, PreviewType pType, int depth, OpenUIFrom from, CallBack_Void gameRunCallback);
  static void Show(int itemid, PreviewType type, int depth, OpenUIFrom from) { Show(itemid, type, depth, from, {}); }
  static void Hide();
  void onCreate() override;

  void OnClose();
  void OnBuyClick();

  // ---- Parts of the panel ----
  Ref<Label> ItemName, SkillName;
  Ref<SceneObject> PreWindow;  // hidden while the panel opens or closes
  bool UseAni = false;
  std::vector<Ref<SimpleTweenAni>> OpenAnis;  // the first one determines the length of the animation
  Ref<SceneObject> BuyBtn;
  Ref<Label> BtnText;
  Ref<PriceItem> BuyPrice;
  // Seconds until each skill's sound is played, with one value per gadget, pet or weapon.
  std::vector<float> yaojingzhangAudioWaitTime, petAudioWaitTime, weaponAudioWaitTime;
  Vec3 tFromPos{0, 270, -800}, tStayPos{0, 440, -800}, tToPos{0, 570, -800};  // where tips start, stop and disappear

  // ---- What is shown ----
  int tItemId = 0;
  PreviewType pType{};
  OpenUIFrom enterFrom = OpenUIFrom::UISelectRole;
  CallBack_Void gameRunCallback;
  int petSkillIndex = 0;

 private:
  struct Offer {       // what the button offers
    const char* kind;  // for the logs
    int buyPrice = 0, upgradePrice = 0;
    bool isMaxLevel = true;  // true if the button can't upgrade the item any further
    int target = 0;  // gadgets: level after the upgrade; weapons and pets: last level of the current evolution stage
  };
  Offer currentOffer() const;
  void initPage();
  std::string skillName() const;
  void refresh();
  Routine open();
  void startShow(PreviewBox&);
  Routine playSound(const char* key, int index, float delay);
  Routine close();
  void returnToPreviousScreen();
  void upgrade(const Offer&);
  void showResultTip(const std::string& text);
  void OnItemCountChange(Ref<Object>, const GameEvent&);
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnPetUpCountChange(Ref<Object>, const GameEvent&);
  void OnEquipUpgrade(Ref<Object>, const GameEvent&);
  void onTablesChanged(Ref<Object>, const GameEvent&) { refresh(); }
  bool isClosing_ = false;
};

}  // namespace game
