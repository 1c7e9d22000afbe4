/*
 * Saves a float list as one setting per element, with an offset added on saving and removed on
 * loading. The caller's default list decides how many elements are loaded.
 */
#include "game/spare/common/VelkarEncryptSettings.h"

#include "engine/data/Settings.h"

namespace game {

// Saving 0.5 stores 17.5. Changing this constant would shift all values that are already stored.
static constexpr float shift = 17;

static std::string keyOf(const std::string& key, size_t i) { return key + "_" + std::to_string(i); }

void VelkarEncryptSettings::Save(const std::string& key, const std::vector<float>& value) {
  for (size_t i = 0; i < value.size(); ++i) engine::Settings::setFloat(keyOf(key, i), value[i] + shift);
}
std::vector<float>& VelkarEncryptSettings::Load(const std::string& key, std::vector<float>& defValue) {
  for (size_t i = 0; i < defValue.size(); ++i)
    if (engine::Settings::has(keyOf(key, i))) defValue[i] = engine::Settings::getFloat(keyOf(key, i)) - shift;
  return defValue;
}

}  // namespace game
