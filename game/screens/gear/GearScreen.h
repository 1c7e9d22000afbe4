// The base of the screens of what heroes have: weapons, devices, pets, wings.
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
  Ref<SceneObject> freeDiamondBtn;  // on iOS
  Ref<Button> buyBtn;
  Ref<PriceItem> buyPrice;

  // ---- All of a kind at once: a page before the first and after the last, which no arrow leads to ----
  static constexpr int GiftPriceId = 67;
  Ref<SceneObject> giftPart;
  std::vector<Ref<SceneObject>> noGiftParts;  // hidden on that page
  Ref<PriceItem> giftPrice;
  Ref<SceneObject> giftModel;  // for the showroom's stage
  bool isShowGift = false;
  void OnBuyGift();

  OpenUIFrom enterFrom = OpenUIFrom::UISelectRole;
  CallBack_Void closeCallback;  // of a run
  void OpenStore();
  virtual void OnClose() = 0;

 protected:
  struct Gift {
    int itemId = 0;
    PayPos pos{};
    const char* tip = "";
    Ref<SceneObject> place;  // of its model
    void (*reopen)() = nullptr;
  };
  virtual Gift gift() const { return {}; }
  void RefreshGift(bool show);
  virtual int storeDepth() const { return depthAbove(200); }

  void showInfo(int itemId, const std::string& description, int targetRoleId, const std::string& quality);
  void goBack(int roleId);  // to who opened it; the heroes' screen shows that role
};

// Parts of a screen that come from the side, from one end of their tween to the other.
void slide(const Ref<SimpleTweenAni>&, bool toEnd, bool useAni = true);
void showBeside(const Ref<Box>& main, const Ref<Button>& second, bool isShown);  // alone, the main one is in the middle
void setMaxed(const Ref<Button>&, bool isMaxed, const std::string& caption);     // grey, and it says so
std::string shortNumber(float);                                                  // "19.2"
std::string qualitySprite(int evoLevel);                                         // of the stages 1, 2, 3; else none
std::string nextQualitySprite(int evoLevel);                                     // of the one after it

}  // namespace game
