#include "game/spare/ui/UI_SpriteLabel.h"

#include "engine/interface/Image.h"
#include "engine/picture/Font.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(UI_SpriteLabel)

static std::vector<std::string> characters(std::string_view text) {
  std::vector<std::string> all;
  while (!text.empty()) {
    auto rest = text;
    nextCodePoint(rest);
    all.emplace_back(text.substr(0, text.size() - rest.size()));
    text = rest;
  }
  return all;
}

void UI_SpriteLabel::ShowContent(std::string content) {
  mText = std::move(content);
  ShowLabel();
}
void UI_SpriteLabel::ShowLabel() {
  UI_TransformExtension::DeleteAllChild(&object());
  auto letters = characters(mText);
  float count = float(letters.size());
  for (size_t k = 0; k < letters.size(); ++k) {
    auto letter = UI_TransformExtension::AddChild(&object(), imagePrefab);
    letter->name = std::to_string(k);
    auto image = letter->get<Image>();
    ImageUtil::SetSprite(image, spriteName + letters[k]);
    float i = float(k), step = image->sizeIn({}).x + float(xSpace);
    const float steps[] = {i, i - (count + 0.5f) / 2, i + 1 - count};
    letter->setLocalPosition({step * steps[int(alignment)], 0, 0});
  }
}

}  // namespace game
