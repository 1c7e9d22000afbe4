#include "game/spawn/pieces/BuildComponent.h"

#include "engine/core/Program.h"
#include "engine/motion/ClipPlayer.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(BuildComponentInfo)
REGISTER(BuildComponent)

static constexpr float maxSideDistance = 50;  // how far from the road a decoration that moves may be

void BuildComponent::onEnable() { InitAnim(); }

void BuildComponent::onDisable() { showEffect = isMoveEnd = false; }

void BuildComponent::onFrame() {
  if (!Program::isPlaying) return drawMovement();
  if (showEffect) {
    if (isMoveEnd) return;
    if (moveType == MoveType::旋转)
      UpdateRotation();
    else if (moveType == MoveType::两点移动)
      UpdateMoveTowards();
    return UpdateAnim();
  }
  if (!playerTrans) {
    auto player = PlayerControl::Instance();
    if (!player) return;
    playerTrans = &player->object();
  }
  Vec3 way = trans->position() - playerTrans->position();
  // Before a bend, a decoration may be beside the hero although it is still far ahead on the road.
  bool isBehindBend = activeDis > 0 && way.length() > activeDis + maxSideDistance;
  if (isBehindBend || dot(playerTrans->forward(), way) > activeDis) return;
  showEffect = true;
  Init();
}

void BuildComponent::Init() {
  if (moveType == MoveType::两点移动) {
    direction = target.normalized();
    startSpeed = speed;
    startPos = trans->position() + target;
  } else if (moveType == MoveType::旋转) {
    if (rotateType == RotateType::X轴)
      direction = trans->right();
    else if (rotateType == RotateType::Y轴)
      direction = trans->up();
    else if (rotateType == RotateType::Z轴)
      direction = trans->forward();
  }
}

void BuildComponent::UpdateMoveTowards() {
  float step = startSpeed * Time::delta;
  if (acceration != 0) {
    step += acceration * Time::delta * Time::delta * 0.5f;
    startSpeed += acceration * Time::delta;
  }
  Vec3 next = trans->position() + direction * step;
  isMoveEnd = dot(direction, startPos - next) <= 0;
  trans->setPosition(isMoveEnd ? startPos : next);
}

void BuildComponent::UpdateRotation() {
  trans->setRotation(Quat::around(direction, speed * Time::delta * degreesPerRadian) * trans->rotation());
}

// ---- Animation clip ---------------------------------------------------------------------------------
static Ref<ClipState> rewound(const BuildComponent& b, float speed) {
  if (b.animType != BuildComponent::AnimType::暂停后播放一次 || !b.anim || !b.animClip || b.animClip->clip.empty())
    return nullptr;
  auto state = b.anim->state(b.animClip->clip);
  if (!state) return nullptr;
  state->time = 0;
  state->speed = speed;
  return state;
}

void BuildComponent::InitAnim() {
  isPlayAnim = false;
  if (rewound(*this, 0)) anim->play(animClip->clip);
}

void BuildComponent::UpdateAnim() {
  if (isPlayAnim) return;
  auto state = rewound(*this, animClip ? animClip->speed : 1);
  if (!state) return;
  isPlayAnim = true;
  state->wrap = WrapMode::Once;
  anim->play(animClip->clip);
}

// ---- Records, and drawing in the editor -------------------------------------------------------------
void BuildComponent::Serialize(BuildComponentInfo& info) const {
  info = {int(moveType), int(rotateType), target, speed, acceration, activeDis, animClip};
}

void BuildComponent::Deserialize(const BuildComponentInfo& info) {
  moveType = MoveType(info.moveType);
  rotateType = RotateType(info.rotateType);
  target = info.target;
  speed = info.speed;
  acceration = info.acceration;
  activeDis = info.activeDis;
  animClip = info.animClip;
}

void BuildComponent::drawMovement() const {
  if (moveType != MoveType::两点移动) return;
  Vec3 from = showEffect ? startPos - target : trans->position();
  SceneView::Line(from, from + target, Colour::yellow);
}

}  // namespace game
