#include "game/spare/camera/EarthKeepUpAxis.h"

namespace game {

REGISTER(EarthKeepUpAxis)

void EarthKeepUpAxis::onCreate() {
  self = &object();
  upaxis = self->up();
  if (target) offset = self->position() - target->position();
}
void EarthKeepUpAxis::onFrame() {
  if (!target) return;
  self->setPosition(target->position() + offset);
  self->lookAt(target->position());
}

}  // namespace game
