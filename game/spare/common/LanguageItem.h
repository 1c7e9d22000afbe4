#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Sets the text of a component to the current language's text for `key`.
class LanguageItem final : public Component {
 public:
  COMPONENT(LanguageItem, Component, key, component, SetValue)
  std::string key;
  // The component whose field "text" is set; by default the first one with such a field on this object or its children.
  Ref<Component> component;
  void onStart() override;
  void SetValue();
};

}  // namespace game
