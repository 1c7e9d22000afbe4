// Checks whether a charge (a product that is sold for real money) may still be bought. The conditions are listed as
// "type_id_level,…" with these types:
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

// `hasBought` receives the ID in a condition of type 3, and returns whether the charge has been paid before.
bool isChargeAllowed(const std::string& conditions, const std::function<bool(int id)>& hasBought);
// Like `isChargeAllowed`, but looks up the payments itself. In conditions of type 3, the ID is a charge ID.
bool CheckChargeValidate(const std::string& validateStr);

}  // namespace game
