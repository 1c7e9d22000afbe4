// Actions that move monsters along existing paths.
#include "engine/behaviour/Action.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"

namespace game {

using Graph = BehaviourGraph;

// Moves an object along a curve or between two points: <MonsterMoveAction movePath="$移动路径"/>
struct MonsterMoveAction : Action {
  // Both actions in the file take their targets from these parameters; `path` isn't among them,
  // because it is private bookkeeping.
  ACTION(MonsterMoveAction, gameObject, movePath, speedToward, moveChangeEvent, moveFinishEvent)
  Ref<SceneObject> gameObject;
  Ref<MonsterMovePathConfig> movePath;
  float speedToward = 1;
  Ref<Graph::State> moveChangeEvent, moveFinishEvent;

  // Steps once on entry, so the path is bound and moved right away instead of at the next step.
  void enter() override { step(0); }
  void step(float) override {
    // `path` is the path bound so far and `movePath` the one asked for. They differ after `exit`
    // has reset `path`, or when the parameter gets another value. A null parameter doesn't unbind:
    // the old path keeps moving.
    if (movePath && path != movePath) bind();
    if (auto* way = supportedPath()) way->UpdateMove(speedToward, false);
  }
  void exit() override {
    // Has to come before `path` is reset, because `supportedPath` looks at `path`.
    if (auto* way = supportedPath()) way->ClearCallBacks();
    path = nullptr;  // makes the movement restart when the state is entered again
  }

 private:
  // Returns null for a missing path and for other movement types, and the callers then do nothing.
  PathMoveAttribute* supportedPath() const {
    bool isSupported = path && (path->type == ObstacleMoveType::曲线移动 || path->type == ObstacleMoveType::两点移动);
    return isSupported ? path->pathAttribute() : nullptr;
  }
  void bind() {
    // Set even if the type turns out to be unsupported, so that `step` doesn't try to bind the
    // same path again each time.
    path = movePath;
    auto* way = supportedPath();
    if (!way) return;
    auto moved = objectOrDefault(gameObject);
    way->Init(moved, moved);
    way->Reset();
    // The callbacks capture `this`, so `exit` clears those of the bound path.
    way->SetMoveFinishCallBack([this] { changeState(moveFinishEvent); });
    way->SetMoveChangeCallBack([this] { changeState(moveChangeEvent); });
  }
  Ref<MonsterMovePathConfig> path;
};
REGISTER(MonsterMoveAction)

// Moves the object of a MonsterIdleMoveComponent along its path:
//   <MonsterIdleMoveAction movePath="$围绕路径" needRest="true"/>
struct MonsterIdleMoveAction : Action {
  ACTION(MonsterIdleMoveAction, gameObject, movePath, speedToward, moveChangeEvent, moveFinishEvent, isMoveBack,
         needRest)
  Ref<SceneObject> gameObject;
  Ref<MonsterIdleMoveComponent> movePath;
  float speedToward = 1;
  Ref<Graph::State> moveChangeEvent, moveFinishEvent;
  bool isMoveBack = false;
  bool needRest = false;  // if true, entering the state restarts the movement

  void enter() override {
    bind();
    if (needRest && move) move->EnableActive();
  }
  void step(float) override {
    auto* way = move ? move->pathAttribute() : nullptr;
    // Binds again if nothing is bound (for example, after the finish callback has called `exit`),
    // if the parameter has changed, or if the finish callback has been removed from the path.
    if (!move || move != movePath || (way && !way->finishCallBack)) bind();
    if (move) move->UpdateMove(speedToward, isMoveBack);
  }
  void exit() override {
    // After the finish callback has run, `move` is already null, so another call does nothing.
    if (!move) return;
    // Makes the same distinction as `bind`, so the callbacks are removed from the object that they
    // were set on.
    if (auto* way = move->pathAttribute())
      way->SetMoveFinishCallBack(nullptr), way->SetMoveChangeCallBack(nullptr);
    else
      move->SetMoveFinishCallBack(nullptr);
    move = nullptr;
  }

 private:
  void bind() {
    move = movePath;
    if (!move) return;
    auto finish = [this] {
      exit();  // removes the callbacks
      changeState(moveFinishEvent);
    };
    auto* way = move->pathAttribute();
    // Without a path attribute, there is only a finish callback, so `moveChangeEvent` isn't
    // triggered.
    if (!way) return move->SetMoveFinishCallBack(finish);
    way->SetMoveFinishCallBack(finish);
    way->SetMoveChangeCallBack([this] { changeState(moveChangeEvent); });
    if (move->type == ObstacleMoveType::两点移动) move->moveObstacleAttribute->GetTotalDis();
  }
  Ref<MonsterIdleMoveComponent> move;
};
REGISTER(MonsterIdleMoveAction)

}  // namespace game
