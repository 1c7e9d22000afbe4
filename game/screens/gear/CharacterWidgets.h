// Small elements of the screens that show heroes and what they have.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// A row of pips or stars: its children "1", "2", …
class Hearts final : public Component {
 public:
  COMPONENT(Hearts, Component, ForeImgName, BackImgName, UpdateHearts, HideAll)
  std::string ForeImgName, BackImgName;  // sprites of a full and an empty one
  void UpdateHearts(int life);           // so many are full
  void HideAll();
};

class SkillDisplayItem final : public Component {
 public:
  COMPONENT(SkillDisplayItem, Component, DisplayId, SkillIcon, BgSelected, BgUnselected, UpEffect, EffectTime, isShow,
            RefreshSelect, ShowUpEffect)
  int DisplayId = 0;  // which skill it stands for
  Ref<Image> SkillIcon;
  Ref<SceneObject> BgSelected, BgUnselected;
  Ref<SceneObject> UpEffect;  // for a moment, when the skill has risen
  float EffectTime = 2;
  bool isShow = false;
  void onFrame() override;

  void RefreshIcon(const std::string& skillIconName);
  void RefreshIcon(const std::string& skillIconName, const std::string& skillColor);  // "#FF8800"
  void RefreshSelect(bool isSelected);
  void ShowUpEffect();

 private:
  float tempTime = 0;
};

class CustomBtnItem final : public Control {  // does something as long as it is held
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
