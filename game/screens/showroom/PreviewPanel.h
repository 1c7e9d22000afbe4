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

// The skill of a weapon, a pet or a device at work, with a button that buys the thing, or all that its stage lacks.
class PreviewPanel final : public IptvPanel {
 public:
  COMPONENT(PreviewPanel, IptvPanel, ItemName, SkillName, PreWindow, UseAni, OpenAnis, BuyBtn, BtnText, BuyPrice,
            tItemId, pType, enterFrom, tFromPos, tStayPos, tToPos, petSkillIndex, yaojingzhangAudioWaitTime,
            petAudioWaitTime, weaponAudioWaitTime, OnClose, OnBuyClick,
            (Show, engine::overload<void(int, PreviewType, int, OpenUIFrom)>))
  static inline Ref<PreviewPanel> instance;
  // The callback is a run's, for the screen of weapons or pets, which is shown again when this one closes.
  static void Show(int itemid, PreviewType pType, int depth, OpenUIFrom from, CallBack_Void gameRunCallback);
  static void Show(int itemid, PreviewType type, int depth, OpenUIFrom from) { Show(itemid, type, depth, from, {}); }
  static void Hide();
  void onCreate() override;

  void OnClose();
  void OnBuyClick();

  // ---- Its parts ----
  Ref<Label> ItemName, SkillName;
  Ref<SceneObject> PreWindow;  // hidden while the panel comes and goes
  bool UseAni = false;
  std::vector<Ref<SimpleTweenAni>> OpenAnis;  // the first one tells how long it takes
  Ref<SceneObject> BuyBtn;
  Ref<Label> BtnText;
  Ref<PriceItem> BuyPrice;
  std::vector<float> yaojingzhangAudioWaitTime, petAudioWaitTime, weaponAudioWaitTime;  // seconds until each one sounds
  Vec3 tFromPos{0, 270, -800}, tStayPos{0, 440, -800}, tToPos{0, 570, -800};            // the way of tips

  // ---- What is shown ----
  int tItemId = 0;
  PreviewType pType{};
  OpenUIFrom enterFrom = OpenUIFrom::UISelectRole;
  CallBack_Void gameRunCallback;
  int petSkillIndex = 0;

 private:
  struct Terms {  // what the button sells
    const char* kind;
    int buyPrice = 0, raisePrice = 0;
    bool isTop = true;
    int target = 0;  // the level that it is raised to
  };
  Terms terms() const;
  void initPage();
  std::string skillName() const;
  void refresh();
  Routine open();
  void startShow(PreviewBox&);
  Routine playSound(const char* key, int index, float delay);
  Routine close();
  void returnToOpener();
  void raise(const Terms&);
  void tell(const std::string& text);
  void OnItemCountChange(Ref<Object>, const GameEvent&);
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnPetUpCountChange(Ref<Object>, const GameEvent&);
  void OnEquipUpgrade(Ref<Object>, const GameEvent&);
  void onTables(Ref<Object>, const GameEvent&) { refresh(); }
  bool isClosing_ = false;
};

}  // namespace game
