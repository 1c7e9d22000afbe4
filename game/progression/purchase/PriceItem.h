#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class PriceItem final : public Component {  // shows a price, and the fragments that may pay instead
 public:
  COMPONENT(PriceItem, Component, num, icon, fragObj, fragNumText, fragIcon, Refresh)
  Ref<Label> num;
  Ref<Image> icon;           // the currency's
  Ref<SceneObject> fragObj;  // may be none
  Ref<Label> fragNumText;
  Ref<Image> fragIcon;

  void Refresh(int priceId, std::string text);  // the text follows an amount of money
};

}  // namespace game
