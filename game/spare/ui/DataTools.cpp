/*
 * Splits text at commas and reads the parts in order, stopping at the first bad one; later entries
 * of `res` stay 0.
 */
#include "game/spare/ui/DataTools.h"

#include "engine/core/Text.h"

namespace game {

REGISTER(DontDestroy)

bool ConfigTools::StrToIntArry(const std::string& data, std::vector<int>& res) {
  auto parts = splitText(data, ',');
  res.assign(parts.size(), 0);
  for (size_t i = 0; i < parts.size(); ++i)
    if (!readText(res[i], parts[i])) return false;
  return true;
}

}  // namespace game
