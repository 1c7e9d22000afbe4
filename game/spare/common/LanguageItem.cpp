/*
 * Puts a localized string into whichever component has a usable "text" field, found through
 * reflection rather than by type. On start, the target is looked up if none was assigned, then its
 * field is written and the component is told about the change.
 */
#include "game/spare/common/LanguageItem.h"

#include "engine/core/Value.h"
#include "game/common/text/LanguageManager.h"

namespace game {

REGISTER(LanguageItem)

static const Field* textOf(const Component& c) {
  auto* field = c.classType()->field("text");
  // The Text kind is what permits the cast to std::string in SetValue; a property also needs a
  // setter.
  bool isTextField = field && field->type->kind == Kind::Text && !field->staticAddress;
  return isTextField && (!field->isProperty() || field->write) ? field : nullptr;
}
static Ref<Component> findTextComponent(const SceneObject& object) {
  for (auto& c : object.getAllInChildren<Component>(true))
    if (textOf(*c)) return c;
  return nullptr;
}

void LanguageItem::onStart() { SetValue(); }
void LanguageItem::SetValue() {
  // The found component is kept, so later calls skip the search.
  if (!component) component = findTextComponent(object());
  if (!component || key.empty()) return;
  auto* field = textOf(*component);
  if (!field) return;
  changeField(*field, component.get(), [this](void* text) {
    *static_cast<std::string*>(text) = LanguageManager::GetString(key);
    return true;
  });
  component->onFieldsChanged();
}

}  // namespace game
