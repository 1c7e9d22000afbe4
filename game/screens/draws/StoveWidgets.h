// The pieces of the screen where an egg is put together.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class SimpleTweenAni;

class ElectricCountItem final : public Component {  // a component, or the chips that stand in for it
 public:
  COMPONENT(ElectricCountItem, Component, itemId, (countLabel, "needed"), (iconSprite, "needed"), (target, "needed"),
            rotateSpeed, disSpeed, scaleSpeed, finalDistance)
  int itemId = 0;
  Ref<Label> countLabel;
  Ref<Image> iconSprite;
  void Init();
  void onDisable() override;
  void onFrame() override;

  // A copy of its icon circles into the target, and is gone; whoever asked is told, unless the screen closes before.
  Ref<SceneObject> target, aniPrefab;  // aniPrefab: the copy
  float rotateSpeed = 50;              // degrees a second
  float disSpeed = 1;                  // units a second
  float scaleSpeed = 0.1f;
  float finalDistance = 0.05f;
  void ShowCostAni(CallBack_Void callback);

 private:
  void OnAniFinish();
  CallBack_Void callBack;
};

class ElectricAniItem final : public Component {  // a prize that flies out of the egg, another one each time
 public:
  COMPONENT(ElectricAniItem, Component, (tpAni, "needed"), (iconSprite, "needed"), maxTime, minTime, startScale,
            isScaleChange, ShowRewardDes, GoAway, ShowAni)
  Ref<SimpleTweenAni> tpAni;
  Ref<Image> iconSprite;
  float maxTime = 2, minTime = 1;  // of its way
  float startScale = 0;            // it grows from that to 1
  bool isScaleChange = true;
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

class StoveRewardInfo final : public Component {  // a line: some words, and a thing
 public:
  COMPONENT(StoveRewardInfo, Component, (nameInfo, "needed"), (itemInfo, "needed"))
  Ref<Label> nameInfo, itemInfo;
  void Init(const std::string& text, int itemId);
};

class ShowRewardItem final : public Component {  // a picture that changes; its clip says when
 public:
  COMPONENT(ShowRewardItem, Component, showIcom, showIconName, showIconIndex, ShowIconAni)
  Ref<Image> showIcom;
  std::vector<std::string> showIconName;
  int showIconIndex = 0;
  void onDisable() override;
  void ShowIconAni() { showNext(showIcom, showIconName, showIconIndex); }
  static void showNext(Ref<Image>, const std::vector<std::string>& sprites, int& index);
};

}  // namespace game
