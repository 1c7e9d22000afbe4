// Parts of `StovePanel`, the screen on which the player combines components into an egg.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class SimpleTweenAni;

// Shows how many the player has of one of the components for an egg. If there are none, shows how many chips the player
// has instead, because chips can replace the component.
class ElectricCountItem final : public Component {
 public:
  COMPONENT(ElectricCountItem, Component, itemId, (countLabel, "needed"), (iconSprite, "needed"), (target, "needed"),
            rotateSpeed, disSpeed, scaleSpeed, finalDistance)
  int itemId = 0;
  Ref<Label> countLabel;
  Ref<Image> iconSprite;
  void Init();
  void onDisable() override;
  void onFrame() override;

  // Shows a copy of the icon spiralling towards `target` and disappearing there. Then calls `callback`, unless the
  // screen has been closed.
  void ShowCostAni(CallBack_Void callback);
  Ref<SceneObject> target;
  Ref<SceneObject> aniPrefab;   // the copy of the icon; null if there is none
  float rotateSpeed = 50;       // degrees per second
  float disSpeed = 1;           // units per second towards the target
  float scaleSpeed = 0.1f;      // how much the copy's scale decreases per second
  float finalDistance = 0.05f;  // distance from the target at which the copy disappears

 private:
  void OnAniFinish();
  CallBack_Void callBack;
};

// Shows examples of prizes. An icon repeatedly flies out of the egg, showing a random prize each time.
class ElectricAniItem final : public Component {
 public:
  COMPONENT(ElectricAniItem, Component, (tpAni, "needed"), (iconSprite, "needed"), maxTime, minTime, startScale,
            isScaleChange, ShowRewardDes, GoAway, ShowAni)
  Ref<SimpleTweenAni> tpAni;
  Ref<Image> iconSprite;
  float maxTime = 2, minTime = 1;  // limits for the random duration of a flight, in seconds
  float startScale = 0;            // scale at the start of a flight; grows to 1
  bool isScaleChange = true;       // if false, the scale and the prize stay the same
  void onEnable() override { ChangeRewardMessage(); }
  void onFrame() override;

  void ShowRewardDes();
  void GoAway() { object().setActive(false); }
  void ShowAni() { object().setActive(true); }

 private:
  void ChangeRewardMessage();
  bool hasSetDuration = false;
  std::string description;
};

class StoveRewardInfo final : public Component {  // a line of text that ends with the name of an item
 public:
  COMPONENT(StoveRewardInfo, Component, (nameInfo, "needed"), (itemInfo, "needed"))
  Ref<Label> nameInfo, itemInfo;
  void Init(const std::string& text, int itemId);
};

class ShowRewardItem final : public Component {  // shows several pictures in turn; not used by the game
 public:
  COMPONENT(ShowRewardItem, Component, showIcom, showIconName, showIconIndex, ShowIconAni)
  Ref<Image> showIcom;
  std::vector<std::string> showIconName;
  int showIconIndex = 0;
  void onDisable() override;
  void ShowIconAni() { showNextSprite(showIcom, showIconName, showIconIndex); }
  static void showNextSprite(Ref<Image>, const std::vector<std::string>& sprites, int& index);
};

}  // namespace game
