#pragma once
#include <string>
#include <vector>

namespace game {

// Stores lists of numbers in the settings. Each element is stored under its own key, with a constant added.
class VelkarEncryptSettings {
 public:
  static void Save(const std::string& key, const std::vector<float>& value);  // doesn't flush the settings
  // Replaces the elements of `defValue` that have been stored, and keeps the others.
  static std::vector<float>& Load(const std::string& key, std::vector<float>& defValue);
};

}  // namespace game
