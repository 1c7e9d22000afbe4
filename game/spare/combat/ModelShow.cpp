#include "game/spare/combat/ModelShow.h"

namespace game {

REGISTER(ModelShow)

static void activateAll(SceneObject& model) {
  model.setActive(true);
  for (auto& child : model.children()) activateAll(*child);
}

void ModelShow::Show(int id) {
  if (id < 0 || id >= int(Models.size())) return;
  for (int i = 0; i < int(Models.size()); ++i) {
    auto& model = Models[size_t(i)];
    if (model) i == id ? activateAll(*model) : model->setActive(false);
  }
}

void ModelShow::step(int by) {
  int count = int(Models.size());
  if (!count) return;
  ID = (ID + by + count) % count;
  Show(ID);
}

}  // namespace game
