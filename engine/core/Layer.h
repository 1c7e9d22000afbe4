// The named layers by which rays, contacts and cameras choose objects.
#pragma once
#include <initializer_list>
#include <string_view>

namespace engine {

struct Layer {
  static constexpr int Default = 0, Hidden = 2, Water = 4, UI = 5, Ground = 8, Obstacle = 9, Monster = 10, Item = 11,
                       Trigger = 12, Player = 13, Npc = 14, AirWall = 15;
  static int find(std::string_view name);  // -1 if there is none
  static int add(std::string_view name);   // for a layer that only content names; the present one if it exists
  static uint32_t mask(std::initializer_list<std::string_view> names);
  static constexpr uint32_t all = ~0u, seenByRays = ~(1u << Hidden);
};

}  // namespace engine
