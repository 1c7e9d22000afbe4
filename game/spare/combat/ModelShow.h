#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Shows one of several models. Two buttons switch between them.
class ModelShow final : public Component {
 public:
  COMPONENT(ModelShow, Component, Models, ID, Show, PreBtn, NextBtn)
  void onStart() override { Show(ID); }
  void Show(int id);
  void PreBtn() { step(-1); }
  void NextBtn() { step(1); }
  std::vector<Ref<SceneObject>> Models;
  int ID = 0;

 private:
  void step(int by);
};

}  // namespace game
