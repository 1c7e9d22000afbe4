// The hero's attacks beside his shots: bombs and sweeps over all that is near, the shield, the missile, and
// the strike at an obstacle that he runs into.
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
  void StartSingleManBattle();  // the defence: the hero stands and fights
  void EnableWeapon(Ref<BulletEmitter>) { isEnableWeapon = true; }

  // ---- Attacks. What they hit is told one object a frame ----
  void ClearAroundMonster();
  void ClearAroundMonster(float range);  // without its effect
  void IptvClearAroundMonster();
  void PushAroundMonster();
  void FrozenAroundMonster();
  void UseSuperBomb();
  void UseFrozenBomb();
  void UseMechSkill(float damage);
  void UseRoleSkill(float damage);
  void UseSuperShield();
  void UseMissile(Vec3 screenPosition);        // at the ground seen there
  void UseMissileWithWorldPos(Vec3 position);  // its height doesn't count

  Ref<SceneObject> GetHpBar();  // a new one, for a monster
  void CreateBeatParticle();
  void ShowSummonButton();

  Ref<SceneObject> HPBarPrefab, hpBar;
  int driverId = 1;  // of the next ride: "Players/Driver/Driver_" + number
  Ref<SceneObject> self;
  float rayDis = 5;  // how far ahead he strikes
  int obstacleLayerMask = 0;
  bool showRayLine = false;
  float clearAroundRange = 6;
  Ref<SceneObject> clearAroundParticle;
  Ref<PlayerControl> playerControl;
  Ref<MonsterGeneratorManager> monsterGenManager;  // the present waves
  Ref<DefenseTowerCtrl> defenseTowerCtrl;
  bool isShield = false;  // no monster's attack hurts
  Ref<SceneObject> shieldObject;
  float shieldDuration = 10, shiledTime = 0;
  Ref<SceneObject> missilePrefab, superBombPrefab;
  int groundLayer = 0;          // a mask
  bool isEnableWeapon = false;  // he fights with his weapon
  int AttackAnimID = 0;         // of the last strike: 1 or 2
  Ref<SceneObject> beatParticle, frozenBombPrefab;
  float FrozenTime = 5;
  Vec2 pushAwayRange{3, 6};                                          // least and farthest
  std::vector<Ref<SceneObject>> roleSkillEffects, mechSkillEffects;  // by role index
  float shakeTime = 0, shakeIntensity = 0;                           // of the camera, at a strike
  bool isShowSummonBtn = false;
  Ref<ObstacleComponent> preObsComp;  // the last one ahead: struck at once only
  float IptvClearRange = 100;

 private:
  Routine BombAround(float range);
  Routine PushAround(float range, float pushDis);
  Routine FrozenAround();
  Routine SuperBomb();
  Routine FrozenBomb();
  Routine ScreenAttack(float damage, bool isRole);
  Routine sweepAround(float range, int layers, std::string message, float value);
  void clearAround(float range);
  void UpdateAttackInRuning();
  void updateShield();
  void updateTvAttack();
  void dropMissile(Vec3 ground);
};

}  // namespace game
