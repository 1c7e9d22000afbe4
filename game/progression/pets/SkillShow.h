// Skill previews in the menu: the shots and the dummies that they hit.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class ClipPlayer;
}

namespace game {

// Creates a copy of `source` with the same parent as `maker`. This makes the copy part of the preview, so that it keeps
// moving while the run is paused and is removed together with the preview.
Ref<SceneObject> copyIntoStage(const SceneObject& maker, Ref<SceneObject> source, Vec3 place,
                               Quat turn = Quat::identity);

// A shot in a preview. The shots in a run are copies of the same templates, but without this component.
class ShowSkillMoveCtr final : public Component {
 public:
  COMPONENT(ShowSkillMoveCtr, Component, skillObjs, dnotMove, MoveDelay, speed, HitEffect, FixHitPos, HitPosOffsetX,
            HitPosOffsetY, HitPosOffsetZ, trackStartDistances, isAvailable, moveDir, lifeTime, time, startFlag,
            isDestroyPref, Init)
  void onCreate() override { setEnabled(false); }
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  // Fires the shot. After `duration` seconds, the shot is destroyed if `isDestroy` is true. Otherwise it can be reused.
  void Init(int index, float duration, bool isDestroy);
  void ShowSkillObjs(int index);

  std::vector<Ref<SceneObject>> skillObjs;  // models of the shots, used in turn
  bool dnotMove = false;
  float MoveDelay = 0;  // seconds
  float speed = 20;     // metres per second
  Ref<SceneObject> HitEffect;
  Vec3 FixHitPos;
  int HitPosOffsetX = 0, HitPosOffsetY = 0, HitPosOffsetZ = 0;  // maximum random offsets of the hit effect
  std::vector<float> trackStartDistances;                       // extra starting distances of the shots, used in turn
  bool isAvailable = true;
  Vec3 moveDir;
  float lifeTime = 1, time = 0;
  bool startFlag = false, isDestroyPref = false;

 private:
  void end();
};

class UIObstacleCtr final : public Component {  // a dummy that the shots can hit
 public:
  COMPONENT(UIObstacleCtr, Component, LifeTime, MoveSpeed, Blood, aniCtr, moveDir, time, startFlag, tempBlood, canHit,
            init, OnObstacleHurt, OnDie)
  void onFrame() override;
  void init(int blood);  // starts moving the dummy; `blood` is its number of hit points, or -1 to use `Blood`
  int OnObstacleHurt();  // removes a hit point and returns how many are left, or -1 if the dummy can't be hit
  void OnDie();

  float LifeTime = 4;
  float MoveSpeed = 2;
  int Blood = 5;
  Ref<ClipPlayer> aniCtr;
  Vec3 moveDir;
  float time = 0;
  bool startFlag = false;
  int tempBlood = 0;
  bool canHit = true;

 private:
  Routine die();
};

// ---- Firing several shots --------------------------------------------------------------------------
// Finished shots stay in the pool and are reused, unless `ShotSettings::isDestroy` is true.
using ShotPool = std::vector<Ref<ShowSkillMoveCtr>>;
struct ShotSettings {
  Ref<SceneObject> prefab;  // template with a ShowSkillMoveCtr; nothing is fired if it is null
  int count = 0;
  float interval = 0, duration = 0;  // seconds
  Vec3 fixPos, fixEuler;             // offsets from the shooter's position and rotation
  bool isDestroy = false;            // destroys the shots instead of reusing them
};
// Fires the shots, and ends one interval after the last one. `pool` and `timer` must exist until then, so await this in
// a routine of the object that owns them.
Routine fireShots(Ref<SceneObject> from, ShotSettings shots, ShotPool& pool, float& timer);
void clearShots(ShotPool&);

}  // namespace game
