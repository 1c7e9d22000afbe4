// The conditions under which a charge may still be bought: "type_id_level,…", of which the first that allows it counts.
#pragma once
#include <functional>
#include <string>

namespace game {

// `hasBought` answers whether the charge of such a condition was paid before. A text that can't be read allows.
bool isChargeAllowed(const std::string& conditions, const std::function<bool(int id)>& hasBought);
bool CheckChargeValidate(const std::string& validateStr);  // where a condition names its charge itself

}  // namespace game
