// What the run's screen needs to know of the pets' skills, from their tables.
#pragma once
#include <string>

namespace game {

struct SkillUse {
  std::string icon;
  float coolDown = 0;
  int count = 1;  // of a pet's shots
  float interval = 0, duration = 0;
};

// Of an item at a level; nothing but its defaults if the tables lack it.
SkillUse skillOfPet(int petId, int level, int evolution);
int numberOfPets();

}  // namespace game
