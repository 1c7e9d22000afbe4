#include "game/ui/framework/widgets/TextureLabel.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/picture/TextMesh.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(TextureLabel)

void TextureLabel::onEnable() {
  isHiden = false;
  currentLife = lifeTime;
}
void TextureLabel::onFrame() {
  currentLife -= Time::delta;
  if (currentLife > 0) return;
  isHiden = true;
  object().setActive(false);
}
void TextureLabel::ShowContent(std::string content) {
  mText = std::move(content);
  build();
  drift();
}
void TextureLabel::ShowContent(std::string content, Colour color) {
  fontColor = color;
  ShowContent(std::move(content));
}

void TextureLabel::build() {
  if (auto line = object().getInChildren<TextMesh>()) {
    line->text = mText;
    return;
  }
  UI_TransformExtension::DeleteAllChild(&object());
  int count = int(mText.size());
  for (int i = 0; i < count; ++i) {
    char c = mText[size_t(i)];
    size_t place = std::string_view("0123456789-").find(c);
    if (place >= nums.size()) continue;
    auto digit = UI_TransformExtension::AddChild(&object(), nums[place], fontScale);
    digit->name = std::to_string(i);
    const float steps[] = {float(-i), (float(count) + 0.5f) / 2 - float(i), float(count - 1 - i)};
    digit->setLocalPosition({xSpace * steps[int(alignment)], 0, 0});
    digit->setLocalEulerAngles({0, -180, 0});
  }
}
Vec3 TextureLabel::randomOffset(float aside, float up) const {
  float x = Random::range(-aside, aside), y = Random::range(0.f, up);
  return object().right() * x + object().up() * y;
}
void TextureLabel::drift() {
  if (driftTween_) driftTween_->kill();
  Vec3 from = object().position() + randomOffset(startOX, startOY);
  object().setPosition(from);
  driftTween_ = tween::position(&object(), from + randomOffset(offsetX, offsetY), lifeTime);
}

}  // namespace game
