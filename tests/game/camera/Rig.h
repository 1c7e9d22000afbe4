// Fixture with a hero, who runs at `speed`, and the game's camera rig behind him.
#pragma once
#include <gtest/gtest.h>

#include "engine/data/Templates.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/run/movement/Master.h"

namespace game {

struct Rig : testing::Test {
  Ref<SceneObject> hero, target;
  Ref<CameraFollow> rig;
  float speed = 0;

  Rig() {
    Master::SetState(GameState::Running);
    Master::SetGameMode(GameMode::NormalRun);
    hero = SceneObject::create("Player");
    target = SceneObject::create("cameraTarget", hero);
    // Nothing passes the hero to the rig, so he and the target already exist when it is spawned.
    rig = spawn("Camera/Rig")->get<CameraFollow>();
  }
  ~Rig() override {
    world.clear();
    world.frame(0);  // frees destroyed objects
    // The state is shared by all tests and would otherwise remain `Running`.
    Master::SetState(GameState::None);
  }

  void play(float seconds, int rate = 60) {
    for (int i = 0; i < std::lround(seconds * float(rate)); ++i) {
      // The hero moves before the frame, so the rig sees his new position in it.
      hero->translate(hero->forward() * (speed / float(rate)), true);
      world.frame(1.0 / rate);
    }
  }
  // Distances are measured along the target's own axes, so they stay valid after the hero turns.
  float behind() const { return dot(target->position() - rig->tr->position(), target->forward()); }
  float above() const { return dot(rig->tr->position() - target->position(), target->up()); }
  CameraParam set(float distance, float height) const {
    // The other parameters keep the rig's initial values.
    CameraParam p = rig->initParam;
    p.distance = distance, p.height = height;
    return p;
  }
};

}  // namespace game
