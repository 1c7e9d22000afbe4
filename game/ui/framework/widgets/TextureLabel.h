#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Tweening;
}

namespace game {

ENUM(AlignmentType, left, center, right)

// A number in the 3D world, for example the damage of a hit. It appears near the object's position, drifts away and
// hides itself. To use it, enable the object and then call `ShowContent`.
//
// The number is displayed by a TextMesh on this object or its children. If there is none, it is made of one object per
// digit.
class TextureLabel final : public Component {
 public:
  COMPONENT(TextureLabel, Component, nums, fontScale, xSpace, alignment, mText, isHiden, fontColor, lifeTime,
            currentLife, startOX, startOY, offsetX, offsetY, (ShowContent, overload<void(std::string)>))
  std::vector<Ref<SceneObject>> nums;  // templates for the characters 0 to 9 and "-"; other characters aren't shown
  float fontScale = 1, xSpace = 1;
  AlignmentType alignment = AlignmentType::left;
  std::string mText;
  bool isHiden = false;   // whether it has hidden itself and can be reused
  Colour fontColor;       // has no effect
  float lifeTime = 1;     // seconds until it hides itself
  float currentLife = 0;  // seconds left
  // The number appears at a random distance from the object's position: up to startOX to the left or right, and up to
  // startOY above. From there, it drifts by another random distance, which is limited by offsetX and offsetY.
  float startOX = 1, startOY = 1;
  float offsetX = 2, offsetY = 2;

  void onEnable() override;
  void onFrame() override;
  void ShowContent(std::string content);
  void ShowContent(std::string content, Colour color);

 private:
  void build();
  void drift();
  Vec3 randomOffset(float aside, float up) const;
  Ref<Tweening> driftTween_;
};

}  // namespace game
