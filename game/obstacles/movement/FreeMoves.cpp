#include "game/obstacles/movement/FreeMoves.h"

#include "engine/motion/Clocks.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(CircleAttribute)
REGISTER(WaveObstacleAttribute)
REGISTER(MoveToTargetAttribute)
REGISTER(MoveToTargetFieldInfo)

// ---- Round a centre -------------------------------------------------------------------------------------
void CircleAttribute::Reset() {
  enableMove = true;
  if (!Self) return;
  if (child) child->setLocalPosition({});
  circlecenter = CircleCenter + Self->position();
  startVector = -CircleCenter;
  movetime = moverot = 0;
}
void CircleAttribute::move(float speedPercent, bool /*isMoveBack*/) {
  if (!enableMove || !Self || !child || duration <= 0) return;
  float before = movetime;
  movetime += deltatime * speedPercent;
  if (isLoop) movetime = repeat(movetime, duration);
  movetime = clamp(movetime, 0.f, duration);
  float side = cMoveType == CircleMoveType::顺时针 ? -1.f : 1.f;
  moverot = side * movetime / duration * 360;
  if (startVector == Vec3::zero)
    spin(before);
  else
    moveChildTo(circlecenter + Quat::around(Vec3::up, moverot) * startVector);
  if (!isLoop && movetime == duration) endRevolution();
}
void CircleAttribute::moveChildTo(Vec3 place) {
  child->lookAt(place);
  child->setPosition(place);
}
// Spins the child faster and faster during a revolution: by `moverot` degrees every 1/60 of a second.
void CircleAttribute::spin(float before) {
  float seconds = movetime - before;
  if (seconds < 0) seconds += duration;  // a new revolution has begun
  child->setLocalRotation(child->localRotation() * Quat::around(asixY, moverot * seconds * 60));
}
void CircleAttribute::endRevolution() {
  constexpr int singleRevolutionLevel = 5;  // in this level, monsters disappear after one revolution
  enableMove = false;
  if (GameDataManager::getVali(G_DataType::Game_Level) != singleRevolutionLevel || !child->parent()) return;
  if (auto monster = child->parent()->get<MonsterControl>()) monster->RecycleAsset();
}
void CircleAttribute::SetData(const CircleAttribute& from) {
  isLoop = from.isLoop;
  duration = from.duration;
  CircleCenter = from.CircleCenter;
  radius = from.radius;
  cMoveType = from.cMoveType;
}
void CircleAttribute::DrawGizmos() {
  if (!child) return;
  SceneView::Line(child->position(), circlecenter, Colour::yellow);
  SceneView::Sphere(Matrix::of(circlecenter, {}, {1, 1, 1}), radius, Colour::yellow);
}

// ---- Up and down ------------------------------------------------------------------------------------------
void WaveObstacleAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  BaseObstacleMoveAttribute::Init(self, moveableChild);
  TempPos = self->localPosition();
}
void WaveObstacleAttribute::move(float /*speedPercent*/, bool /*isMoveBack*/) {
  if (!Self) return;
  double time = useTimeline && timeline ? timeline->time() : Time::now;
  Vec3 world = Self->position(), local = Self->localPosition();
  Self->setLocalPosition({local.x, TempPos.y + WaterClip.at(float(time) + world.z + world.x), local.z});
}
void WaveObstacleAttribute::SetData(const WaveObstacleAttribute& from) {
  swing = from.swing;
  WaterClip = from.WaterClip;
  WaterClip.preWrap = WaterClip.postWrap = WrapMode::PingPong;
}
void WaveObstacleAttribute::GetCurve() {
  WaterClip = {};
  for (int i : {0, 1, 3, 4}) WaterClip.keys.push_back({float(i) / 4, 0.5f * std::sin(float(i) * pi / 2), 0, 0});
  WaterClip.preWrap = WaterClip.postWrap = WrapMode::PingPong;
}

// ---- Towards a target -------------------------------------------------------------------------------------
void MoveToTargetAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  BaseObstacleMoveAttribute::Init(self, moveableChild);
  if (target) return;
  if (auto hero = PlayerControl::Instance()) target = hero->trans;
}
void MoveToTargetAttribute::move(float speedPercent, bool /*isMoveBack*/) {
  if (!target || !child) return;
  child->setPosition(moveTowards(child->position(), target->position(), speed * deltatime * speedPercent));
  child->lookAt(target->position());
}
void MoveToTargetAttribute::SetData(const MoveToTargetAttribute& from) {
  speed = from.speed;
  target = from.target;
}
std::shared_ptr<MoveToTargetFieldInfo> MoveToTargetFieldInfo::CreateFieldInfo(const MoveToTargetAttribute& from) {
  auto info = std::make_shared<MoveToTargetFieldInfo>();
  info->GetData(from);
  return info;
}

}  // namespace game
