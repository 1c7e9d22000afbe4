#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

ENUM(PetAnimState, UIIdle, UIIdle1, UIIdle2, Idle1, Idle2, BeTap1, BeTap2, Feed1, Feed2, Born, OnBoat, OutBoat, LevelUp,
     Hungry, Jump, Down, Die)
ENUM(EggType, Normal, Advanced)
ENUM(PetState, UI, CG, Game)

struct PetUIAnimChangeEvent : GameEvent {  // sent when a pet starts the given animation; not used by the game
  static constexpr const char* TAG = "evt_pet_ui_anim_change";
  explicit PetUIAnimChangeEvent(PetAnimState state) : GameEvent(TAG), animState(state) {}
  PetAnimState animState;
};
struct PetUpgradeChangeEvent : GameEvent {  // sent when a pet has gained an upgrade step or an evolution stage
  static constexpr const char* Evt_Tag = "PetUpgradeChangeEventTag";
  explicit PetUpgradeChangeEvent(int petId) : GameEvent(Evt_Tag), petId(petId) {}
  int petId;  // item ID
};

}  // namespace game
