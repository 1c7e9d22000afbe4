// Every scene object belongs to one of 32 layers. Rays, contacts and cameras can be limited to certain layers.
#pragma once
#include <initializer_list>
#include <string_view>

namespace engine {

struct Layer {
  static constexpr int Default = 0, Hidden = 2, Water = 4, UI = 5, Ground = 8, Obstacle = 9, Monster = 10, Item = 11,
                       Trigger = 12, Player = 13, Npc = 14, AirWall = 15;
  static int find(std::string_view name);  // returns -1 if there is no such layer
  // Returns the layer with this name, and creates it if necessary. If all layers are in use, logs an error and returns
  // `Default`.
  static int add(std::string_view name);
  static uint32_t mask(std::initializer_list<std::string_view> names);
  static constexpr uint32_t all = ~0u, seenByRays = ~(1u << Hidden);
};

}  // namespace engine
