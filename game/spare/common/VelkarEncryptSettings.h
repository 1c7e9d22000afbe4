#pragma once
#include <string>
#include <vector>

namespace game {

// Stores lists of numbers in the settings. A constant is added to each number, and each one is stored under its own
// key.
class VelkarEncryptSettings {
 public:
  static void Save(const std::string& key, const std::vector<float>& value);  // doesn't flush the settings
  // Replaces each element of `defValue` that has a stored value, and keeps the others.
  static std::vector<float>& Load(const std::string& key, std::vector<float>& defValue);
};

}  // namespace game
