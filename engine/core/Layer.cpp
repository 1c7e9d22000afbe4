#include "engine/core/Layer.h"

#include <array>
#include <string>

#include "engine/core/Log.h"

namespace engine {

static std::array<std::string, 32>& names() {
  static std::array<std::string, 32> list = [] {
    std::array<std::string, 32> n;
    n[Layer::Default] = "Default", n[Layer::Hidden] = "Hidden";
    n[Layer::Water] = "Water", n[Layer::UI] = "UI", n[Layer::Ground] = "Ground", n[Layer::Obstacle] = "Obstacle";
    n[Layer::Monster] = "Monster", n[Layer::Item] = "Item", n[Layer::Trigger] = "Trigger";
    n[Layer::Player] = "Player", n[Layer::Npc] = "Npc", n[Layer::AirWall] = "AirWall";
    return n;
  }();
  return list;
}

int Layer::find(std::string_view name) {
  for (int i = 0; i < 32; ++i)
    if (!name.empty() && names()[size_t(i)] == name) return i;
  return -1;
}
int Layer::add(std::string_view name) {
  if (int i = find(name); i >= 0) return i;
  for (int i = AirWall + 1; i < 32; ++i)
    if (names()[size_t(i)].empty()) return names()[size_t(i)] = name, i;
  Log::error("cannot add the layer '" + std::string(name) + "', because all layers are in use");
  return Default;
}
uint32_t Layer::mask(std::initializer_list<std::string_view> list) {
  uint32_t m = 0;
  for (auto n : list)
    if (int i = find(n); i >= 0) m |= 1u << i;
  return m;
}

}  // namespace engine
