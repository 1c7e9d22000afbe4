// Checks whether a charge may still be bought. The conditions are listed as "type_id_level,…" with these types:
//
//   0   always allowed
//   1   allowed until the player owns the item with this ID
//   2   allowed while the item with this ID is below this level
//   3   allowed until the charge has been paid; conditions after this one are ignored
//
// The charge is allowed if one of the conditions is met, if the list is empty, or if a condition contains an invalid
// number.
#pragma once
#include <functional>
#include <string>

namespace game {

// For conditions of type 3, `hasBought` receives the ID and returns whether the charge has been paid before.
bool isChargeAllowed(const std::string& conditions, const std::function<bool(int id)>& hasBought);
// Does the same, but treats the IDs in type 3 conditions as charge IDs.
bool CheckChargeValidate(const std::string& validateStr);

}  // namespace game
