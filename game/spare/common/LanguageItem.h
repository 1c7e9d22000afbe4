#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class LanguageItem final : public Component {  // gives a text component its caption
 public:
  COMPONENT(LanguageItem, Component, key, component, SetValue)
  std::string key;
  Ref<Component> component;  // one with a field `text`; unset: the first on the object or below
  void onStart() override;
  void SetValue();
};

}  // namespace game
