#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Tweening;
}

namespace game {

ENUM(AlignmentType, left, center, right)

// A number in the world: it shows up near its place, drifts away and hides itself. Enable it, then give it its content.
// It is made of a copy for each digit, or written by a TextMesh below it.
class TextureLabel final : public Component {
 public:
  COMPONENT(TextureLabel, Component, nums, fontScale, xSpace, alignment, mText, isHiden, fontColor, lifeTime,
            currentLife, startOX, startOY, offsetX, offsetY, (ShowContent, overload<void(std::string)>))
  std::vector<Ref<SceneObject>> nums;  // what is copied for 0 to 9, and for "-"; other characters are left out
  float fontScale = 1, xSpace = 1;
  AlignmentType alignment = AlignmentType::left;
  std::string mText;
  bool isHiden = false;  // its life is over: it may be used again
  Colour fontColor;      // noted only: the digits keep their own
  float lifeTime = 1, currentLife = 0;
  float startOX = 1, startOY = 1;  // how far at most from its place, to either side and up
  float offsetX = 2, offsetY = 2;  // and from there within its life

  void onEnable() override;
  void onFrame() override;
  void ShowContent(std::string content);
  void ShowContent(std::string content, Colour color);

 private:
  void build();
  void drift();
  Vec3 anywhere(float aside, float up) const;
  Ref<Tweening> drift_;
};

}  // namespace game
