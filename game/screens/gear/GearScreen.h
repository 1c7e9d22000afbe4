// Base class for the screens that sell and upgrade weapons, gadgets, pets and wings.
#pragma once
#include "game/screens/common/BrowseScreen.h"
#include "game/screens/common/Screens.h"

namespace engine {
class Box;
class Button;
}  // namespace engine

namespace game {

class PriceItem;
class SimpleTweenAni;
enum class PayPos : int;

class GearScreen : public BrowseScreen {
 public:
  COMPONENT(GearScreen, BrowseScreen, (nameText, "needed"), (targetRoleText, "needed"), (desText, "needed"),
            (qualityIcon, "needed"), freeDiamondBtn, (buyBtn, "needed"), (buyPrice, "needed"), giftPart, noGiftParts,
            giftPrice, giftModel, enterFrom, isShowGift, OnBuyGift, OpenStore, OnClose)
  Ref<Label> nameText, targetRoleText, desText;
  Ref<Image> qualityIcon;
  Ref<SceneObject> freeDiamondBtn;  // only shown on iOS
  Ref<Button> buyBtn;
  Ref<PriceItem> buyPrice;

  // ---- The pack with all the weapons or gadgets, on an extra page that the arrows don't lead to ----
  static constexpr int GiftPriceId = 67;
  Ref<SceneObject> giftPart;
  std::vector<Ref<SceneObject>> noGiftParts;  // hidden while the pack with all the items is shown
  Ref<PriceItem> giftPrice;
  Ref<SceneObject> giftModel;  // the pack's model, shown in the showroom (see DemoSceneManager)
  bool isShowGift = false;
  void OnBuyGift();

  OpenUIFrom enterFrom = OpenUIFrom::UISelectRole;
  CallBack_Void closeCallback;  // called when the screen closes if it was opened from a run
  void OpenStore();
  virtual void OnClose() = 0;

 protected:
  struct Gift {
    int itemId = 0;
    PayPos pos{};
    const char* tip = "";        // shown after the purchase
    Ref<SceneObject> place;      // parent of the pack's model
    void (*reopen)() = nullptr;  // opens the first item's page after the purchase
  };
  virtual Gift gift() const { return {}; }
  void RefreshGift(bool show);
  virtual int storeDepth() const { return priorityAbove(200); }

  void showInfo(int itemId, const std::string& description, int targetRoleId, const std::string& quality);
  void goBack(int roleId);  // returns to the previous screen; if that is the hero screen, it shows this hero
};

// Slides a part of a screen to the end of its tween or back to the start. If `useAni` is false, the part is moved
// without an animation.
void slide(const Ref<SimpleTweenAni>&, bool toEnd, bool useAni = true);
// Shows or hides the second button of a row. While it is hidden, the main button is centred.
void setSecondButtonVisible(const Ref<Box>& main, const Ref<Button>& second, bool isShown);
// Sets the caption of an upgrade button. If `isMaxed` is true, the button is greyed out and says "highest level
// reached".
void setUpgradeCaption(const Ref<Button>&, bool isMaxed, const std::string& caption);
std::string formatNumber(float);              // formats a number with at most two decimals, such as "19.2"
std::string qualitySprite(int evoLevel);      // sprite of the evolution stage, from 1 to 3; empty for other values
std::string nextQualitySprite(int evoLevel);  // sprite of the next evolution stage; for the last stage, its own sprite

}  // namespace game
