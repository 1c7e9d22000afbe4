// The hero's attacks other than shooting: bombs and other attacks on everything around him, the missile, and strikes at
// obstacles in his way. Also handles his super shield.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BulletEmitter;
class DefenseTowerCtrl;
class MonsterGeneratorManager;
class ObstacleComponent;
class PlayerControl;

class PlayerAttackCtrl final : public Component {
 public:
  COMPONENT(PlayerAttackCtrl, Component, HPBarPrefab, hpBar, driverId, rayDis, showRayLine, clearAroundRange,
            clearAroundParticle, monsterGenManager, defenseTowerCtrl, isShield, shieldObject, shieldDuration,
            shiledTime, missilePrefab, superBombPrefab, isEnableWeapon, AttackAnimID, beatParticle, frozenBombPrefab,
            FrozenTime, pushAwayRange, roleSkillEffects, mechSkillEffects, shakeTime, shakeIntensity, isShowSummonBtn,
            preObsComp, IptvClearRange, StartSingleManBattle, GetHpBar, IptvClearAroundMonster, UseSuperShield,
            UseMissile, UseMissileWithWorldPos, UseSuperBomb, UseFrozenBomb, UseMechSkill, UseRoleSkill,
            PushAroundMonster, FrozenAroundMonster, ShowSummonButton, CreateBeatParticle)
  static inline Ref<PlayerAttackCtrl> Instance;
  void onCreate() override;
  void onEnable() override { Init(); }
  void onLateFrame() override;

  void Init();
  void StartSingleManBattle();  // starts a defence, in which the hero stops and fights
  void EnableWeapon(Ref<BulletEmitter>) { isEnableWeapon = true; }

  // ---- Attacks and the super shield. Several targets are hit one after the other (see Sweep.h). ----
  void ClearAroundMonster();
  void ClearAroundMonster(float range);  // like the function above, but without the visual effect
  void IptvClearAroundMonster();
  static float tvAttackDamage();  // damage to a boss in this frame while the player holds an arrow key of a TV remote
  void PushAroundMonster();
  void FrozenAroundMonster();
  void UseSuperBomb();
  void UseFrozenBomb();
  void UseMechSkill(float damage);
  void UseRoleSkill(float damage);
  void UseSuperShield();
  void UseMissile(Vec3 screenPosition);        // hits the ground that is visible at this position
  void UseMissileWithWorldPos(Vec3 position);  // ignores the height of `position`

  Ref<SceneObject> GetHpBar();  // creates a health bar for a monster
  void CreateBeatParticle();
  void ShowSummonButton();

  Ref<SceneObject> HPBarPrefab, hpBar;
  int driverId = 1;  // selects the airship's template: "Players/Driver/Driver_" + `driverId`
  Ref<SceneObject> self;
  float rayDis = 5;  // distance at which the hero strikes an obstacle ahead
  int obstacleLayerMask = 0;
  bool showRayLine = false;
  float clearAroundRange = 6;
  Ref<SceneObject> clearAroundParticle;
  Ref<PlayerControl> playerControl;
  Ref<MonsterGeneratorManager> monsterGenManager;  // controls the latest waves of monsters
  Ref<DefenseTowerCtrl> defenseTowerCtrl;
  bool isShield = false;  // protects the hero from most attacks by monsters
  Ref<SceneObject> shieldObject;
  float shieldDuration = 10, shiledTime = 0;
  Ref<SceneObject> missilePrefab, superBombPrefab;
  int groundLayer = 0;          // a layer mask
  bool isEnableWeapon = false;  // set when the hero is armed for a defence, an airship ride or a `BrumaxArena` fight
  int AttackAnimID = 0;         // animation of the last strike: 1 or 2
  Ref<SceneObject> beatParticle, frozenBombPrefab;
  float FrozenTime = 5;
  Vec2 pushAwayRange{3, 6};  // minimum and maximum distance by which monsters are pushed away
  // Effects of the hero's and the mech's attacks, by role index.
  std::vector<Ref<SceneObject>> roleSkillEffects, mechSkillEffects;
  float shakeTime = 0, shakeIntensity = 0;  // camera shake when the hero strikes an obstacle
  bool isShowSummonBtn = false;
  Ref<ObstacleComponent> preObsComp;  // the last obstacle within reach; it isn't struck twice in a row
  float IptvClearRange = 100;

 private:
  Routine BombAround(float range);
  Routine PushAround(float range, float pushDis);
  Routine FrozenAround();
  Routine SuperBomb();
  Routine FrozenBomb();
  Routine ScreenAttack(float damage, bool isRole);
  Routine sweepSurroundings(float range, int layers, std::string message, float value);
  void clearSurroundings(float range);
  void UpdateAttackInRuning();
  void updateShield();
  void updateTvAttack();
  void dropMissile(Vec3 ground);
};

}  // namespace game
