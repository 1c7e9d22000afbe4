#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetDowlandUI final : public Component {  // the pet that is being loaded
 public:
  COMPONENT(PetDowlandUI, Component, (petPos, "needed"), Show)
  static inline Ref<PetDowlandUI> instance;
  static void Show();
  void onCreate() override { instance = this; }
  Ref<SceneObject> petPos;

 private:
  void buildView();
};

class PetWavePosition final : public Component {  // bobs up and down
 public:
  COMPONENT(PetWavePosition, Component, timeScale, positionScale)
  float timeScale = 1, positionScale = 1;  // the time of a radian, and how far
  void onFrame() override;

 private:
  float time_ = 0;
};

}  // namespace game
