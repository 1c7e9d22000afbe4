// What the run's screen needs to know of the skills of weapons, devices and pets, from their tables.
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
SkillUse skillOfWeapon(int weaponId, int level);
SkillUse skillOfPet(int petId, int level, int evolution);
float coolDownOfDevice(int deviceId, int level);
int numberOfPets();

}  // namespace game
