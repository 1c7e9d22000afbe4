// Records and tools for pets.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PetTalkText {
  RECORD(PetTalkText, hungry, idle, feed, levelup, growup, getOnBoat, getOutBoat, feed2, tap2, hungry2, idle2)
  std::vector<std::string> hungry{"1", "2"}, idle, feed, levelup, growup, getOnBoat, getOutBoat, feed2, tap2, hungry2,
      idle2;
};

// A developer tool that exports the pet foods.
class PetConfigDebug final : public Component {
 public:
  COMPONENT(PetConfigDebug, Component, CreateDeafultPetConfig, CreateDefaultPetFood)
  void CreateDeafultPetConfig() {}
  void CreateDefaultPetFood();  // writes the current pet foods to the table "tmp_pet_config"
};

}  // namespace game
