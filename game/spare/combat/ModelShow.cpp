#include "game/spare/combat/ModelShow.h"

namespace game {

REGISTER(ModelShow)

static void activateRecursively(SceneObject& model) {
  model.setActive(true);
  for (auto& child : model.children()) activateRecursively(*child);
}

void ModelShow::Show(int id) {
  if (id < 0 || id >= int(Models.size())) return;
  for (int i = 0; i < int(Models.size()); ++i) {
    auto& model = Models[size_t(i)];
    if (model) i == id ? activateRecursively(*model) : model->setActive(false);
  }
}

void ModelShow::step(int by) {
  int count = int(Models.size());
  if (!count) return;
  ID = (ID + by + count) % count;
  Show(ID);
}

}  // namespace game
