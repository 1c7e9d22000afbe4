// Shows of skills in the menu: shots, and the dummies they hit.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class ClipPlayer;
}

namespace game {

// What a show sets loose stands beside its maker, on the same stage: it plays on while a run's scene rests, and goes
// when the stage is cleared.
Ref<SceneObject> spawnBeside(const SceneObject& maker, Ref<SceneObject> source, Vec3 place, Quat turn = Quat::identity);

class ShowSkillMoveCtr final : public Component {  // a shot. A run takes it off the copies it uses
 public:
  COMPONENT(ShowSkillMoveCtr, Component, skillObjs, dnotMove, MoveDelay, speed, HitEffect, FixHitPos, HitPosOffsetX,
            HitPosOffsetY, HitPosOffsetZ, trackStartDistances, isAvailable, moveDir, lifeTime, time, startFlag,
            isDestroyPref, Init)
  void onCreate() override { setEnabled(false); }
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  void Init(int index, float duration, bool isDestroy);  // it leaves; at its end it goes, or is free for reuse
  void ShowSkillObjs(int index);

  std::vector<Ref<SceneObject>> skillObjs;  // its looks, which take turns
  bool dnotMove = false;
  float MoveDelay = 0;  // seconds
  float speed = 20;     // metres a second
  Ref<SceneObject> HitEffect;
  Vec3 FixHitPos;
  int HitPosOffsetX = 0, HitPosOffsetY = 0, HitPosOffsetZ = 0;  // how far hits are spread
  std::vector<float> trackStartDistances;                       // a shot each, in turn
  bool isAvailable = true;
  Vec3 moveDir;
  float lifeTime = 1, time = 0;
  bool startFlag = false, isDestroyPref = false;

 private:
  void end();
};

class UIObstacleCtr final : public Component {  // a dummy
 public:
  COMPONENT(UIObstacleCtr, Component, LifeTime, MoveSpeed, Blood, aniCtr, moveDir, time, startFlag, tempBlood, canHit,
            init, OnObstacleHurt, OnDie)
  void onFrame() override;
  void init(int blood);  // it comes; -1: with its own hit points
  int OnObstacleHurt();  // what is left, or -1 if it can't be hit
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

// ---- Shots of a show, each used again once it has flown --------------------------------------------
using ShotPool = std::vector<Ref<ShowSkillMoveCtr>>;
struct SkillShots {
  Ref<SceneObject> pref;  // with a ShowSkillMoveCtr; none: nothing is shot
  int count = 0;
  float interval = 0, duration = 0;  // seconds
  Vec3 fixPos, fixEuler;             // where they leave, seen from who shoots
  bool isDestroy = false;            // each goes at its end
};
// To be awaited by a routine of who owns pool and timer; it ends an interval after the last shot.
Routine shoot(Ref<SceneObject> from, SkillShots shots, ShotPool& pool, float& timer);
void clearShots(ShotPool&);

}  // namespace game
