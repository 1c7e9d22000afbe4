// Small widgets for the screens that show heroes and their equipment.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// Shows a value as a row of hearts or stars, which are child objects named "1", "2" and so on.
class Hearts final : public Component {
 public:
  COMPONENT(Hearts, Component, ForeImgName, BackImgName, UpdateHearts, HideAll)
  std::string ForeImgName, BackImgName;  // sprites of a full and an empty heart
  void UpdateHearts(int life);           // shows `life` full hearts; the others are empty
  void HideAll();
};

class SkillDisplayItem final : public Component {  // the icon of a skill, which can be selected
 public:
  COMPONENT(SkillDisplayItem, Component, DisplayId, SkillIcon, BgSelected, BgUnselected, UpEffect, EffectTime, isShow,
            RefreshSelect, ShowUpEffect)
  int DisplayId = 0;  // index of the skill
  Ref<Image> SkillIcon;
  Ref<SceneObject> BgSelected, BgUnselected;
  Ref<SceneObject> UpEffect;  // shown for `EffectTime` seconds after the skill has been improved
  float EffectTime = 2;
  bool isShow = false;
  void onFrame() override;

  void RefreshIcon(const std::string& skillIconName);
  void RefreshIcon(const std::string& skillIconName, const std::string& skillColor);  // a colour such as "#FF8800"
  void RefreshSelect(bool isSelected);
  void ShowUpEffect();

 private:
  float tempTime = 0;
};

class CustomBtnItem final : public Control {  // a button with separate actions for press and release
 public:
  COMPONENT(CustomBtnItem, Control, OnBtnDown, OnBtnUp)
  std::vector<Binding> OnBtnDown, OnBtnUp;
  void press(const Pointer&) override;
  void release(const Pointer&) override;
  void onDisable() override;

 private:
  bool isHeld_ = false;
};

}  // namespace game
