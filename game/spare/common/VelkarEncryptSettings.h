#pragma once
#include <string>
#include <vector>

namespace game {

class VelkarEncryptSettings {  // lists of numbers, one setting an element, shifted
 public:
  static void Save(const std::string& key, const std::vector<float>& value);  // without flushing
  // Replaces the elements that were stored, and leaves the others.
  static std::vector<float>& Load(const std::string& key, std::vector<float>& defValue);
};

}  // namespace game
