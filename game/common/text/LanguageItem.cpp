#include "game/common/text/LanguageItem.h"

#include "game/common/text/LanguageManager.h"

namespace game {

REGISTER(LanguageItem)

static const Field* textOf(const Component& c) {
  auto* field = c.classType()->field("text");
  return field && field->type->kind == Kind::Text && !field->fixed ? field : nullptr;
}

void LanguageItem::onStart() { SetValue(); }
void LanguageItem::SetValue() {
  for (auto& c : object().getAllInChildren<Component>(true))
    if (!component && textOf(*c)) component = c;
  if (!component || key.empty()) return;
  auto* field = textOf(*component);
  if (!field) return;
  std::string text = LanguageManager::GetString(key);
  if (field->isProperty())
    field->write(component.get(), &text);
  else
    *static_cast<std::string*>(field->in(component.get())) = text;
  component->onFieldsChanged();
}

}  // namespace game
