#include "game/run/skills/FireLineParticleSystemControl.h"

#include "engine/picture/LineRenderer.h"
#include "engine/picture/ParticleSystem.h"

namespace game {

REGISTER(FireLineParticleSystemControl)

void FireLineParticleSystemControl::SetPS(Ref<SceneObject> be, Ref<SceneObject> s, Vec3 end) {
  beTrans = be;
  start = s;
  endPos = end;
}

void FireLineParticleSystemControl::onFrame() {
  if (!start || !beTrans) return;
  Vec3 from = start->position();
  float life = distance(from, endPos) / oriLength;
  if (ps) ps->startLifetime = {life, life};
  if (liuguang) {
    liuguang->setPosition(from);
    liuguang->lookAt(endPos);
  }
  if (!highdi) return;
  auto frame = beTrans->parent();
  highdi->setPoint(0, frame ? frame->toLocal(from) : from);
  highdi->setPoint(1, frame ? frame->toLocal(endPos) : endPos);
}

}  // namespace game
