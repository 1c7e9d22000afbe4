#include "game/enemies/bosses/floating/PetBossSkillPar.h"

#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "game/enemies/bosses/floating/PetBossFireCtrl.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(PetSkillParConfig)
REGISTER(PetBossSkillPar)

void PetBossSkillPar::onEnable() {
  timer = 0;
  for (auto& piece : decoratePar) {
    float turn = piece.xOffset * float(Random::range(0, 3) - 1);
    if (piece.decoratePar) piece.decoratePar->rotate({0, turn, 0});
  }
}

void PetBossSkillPar::onFrame() {
  if (!Master::IsGameRun()) return;
  timer += Time::delta;
  for (auto& piece : decoratePar)
    if (piece.decoratePar && timer >= piece.exitTime) aim(piece);
  if (timer >= lifeTime) destroy(Ref(&object()));
}

void PetBossSkillPar::aim(const PetSkillParConfig& piece) {
  constexpr float sight = 100;
  auto& fire = *piece.decoratePar;
  fire.setActive(true);
  auto control = fire.get<PetBossFireCtrl>();
  auto hit = control && !control->startRoll ? Physics::ray(fire.position(), fire.forward(), sight, 1u << Layer::Ground)
                                            : std::nullopt;
  if (hit) control->StartMove(hit->point, piece.speed);
}

}  // namespace game
