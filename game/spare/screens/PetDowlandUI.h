#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetDowlandUI final : public Component {  // shows a pet's model; not used by the game
 public:
  COMPONENT(PetDowlandUI, Component, (petPos, "needed"), Show)
  static inline Ref<PetDowlandUI> instance;
  static void Show();
  void onCreate() override { instance = this; }
  Ref<SceneObject> petPos;

 private:
  void createPetModel();
};

class PetWavePosition final : public Component {  // makes an object bob up and down
 public:
  COMPONENT(PetWavePosition, Component, timeScale, positionScale)
  float timeScale = 1;      // seconds per radian of the sine wave; 0 stops the movement
  float positionScale = 1;  // amplitude
  void onFrame() override;

 private:
  float time_ = 0;
};

}  // namespace game
