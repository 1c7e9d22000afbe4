// The model of a runner: its weapon and wings, its skills' shows, and its answers to animation events.
#pragma once
#include "engine/core/Names.h"
#include "engine/motion/StateGraph.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Animator;
class Camera;
class ClipPlayer;
}  // namespace engine

namespace game {

class AnimatorControl;
class BulletEmitter;
class CharacterControl;
class OnGameEvent;
enum class BulletEmitterType : int;
struct BulletLevelPropertyConfig;

class PlayerModelController final : public Component {
 public:
  using OnLevelCGEnd = CallBack_Void;
  struct VRNParticleConfig {  // one effect of a skill's show
    RECORD(VRNParticleConfig, effect_p, parent_t, time, isFollow, scale)
    Ref<SceneObject> effect_p, parent_t;  // its template, and where it appears
    float time = 0;                       // of the skill's state, normalised
    bool isFollow = false;                // stays with `parent_t`
    float scale = 1;                      // if it does
  };
  COMPONENT(PlayerModelController, Component, charactorCtrl, aniControl, roleIndex, BulletEmitters, weapon, SkillCamAni,
            SkillCloseUpCamera, CameraTargetAni, EndTime, particleStep, isPlaySkilling, isWeaponSkilling,
            VRNParticleConfigs, weaponParticles, fixZ, WeaponfixZ, biaojiPrefab, laserPrefab, hitObstacleEffect,
            HitPetBossPar, HitPetBossTran, equipSkillPrefab, dontShowRoleSkillAction, equipSkillCount,
            equipSkillInterval, equipSkillDuration, WeaponSkillCamAni, WeaponSkillCloseUpCamera, objPlayerWings,
            objWingsEffect, is_ShowWings, isPlayNewSkilling, timer, weaponPos, isDriver, doPlayerReverse, rotSpeed,
            TankObj, driveOnTank, CheckWeapon, ShowWeapon, UnloadWeapon, CheckWings, ChangeModelScale, PlayFireAni,
            StopFireAni, ResetShootType, ResetFireWave, EnableBulletEmitter, HideFire, HideFireRayLine, ShowTank,
            HideTank, playIdleAni, PlayRunAni, PlayOpenAni, playSelectRoleAni, PlayRoleFailAnim, startDriver, endDriver,
            startDriveAirShip, endDriveAirShip, startFlyByPet, DoPlayerReverse, IsPlayRunAni, PlayShow,
            PlayEquipSkillAni, PlayFlyWait, PlayFlyOut, playHolderAni, ShowMechPreView, OnCGJump, OnCGEnd, CreateSkill,
            ScanEnemy, ScanEnemy1)
  void onCreate() override;
  void onFrame() override;      // turns back to face forwards
  void onLateFrame() override;  // follows the skills' shows
  void onDestroy() override;

  // ---- Set-up and equipment ----
  void Init(Ref<CharacterControl> charactorCtrl, bool isNpc);
  void InitAniControl();
  void CheckWeapon();  // shown if the player has the role's
  void ShowWeapon();
  void UnloadWeapon();
  void CheckWings();
  void ChangeModelScale(float scale);
  float GetOriHeroScale() const;

  // ---- Shooting ----
  void PlayFireAni();
  void StopFireAni();
  void shootAs(const PlayerModelController& other);  // whose place this one takes
  void ChangeShootType(BulletEmitterType shootType);
  void ResetShootType();
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
  void ResetFireWave();
  void EnableBulletEmitter(bool enable);
  void HideFire();  // the emitters stay on
  void HideFireRayLine();
  void ShowTank();
  void HideTank();

  // ---- Skills: refused, without a call back, while one of another kind plays ----
  void PlayPlayerWeaponSkillAni(OnLevelCGEnd callback);
  void PlayPlayerSkillAni(OnLevelCGEnd callback);
  void PlayPlayerNewSkillAni(OnLevelCGEnd callback);
  void EndNewSkill();     // the new skill's only end, by its time or by the scan; later calls do nothing
  void BreakOffSkill();   // whoever started it is told: another model takes this one's place
  Routine CreateSkill();  // what the new skill sends out
  Routine ScanEnemy();    // or else its search for targets: game/run/skills/
  Routine ScanEnemy1();

  // ---- Poses ----
  void playIdleAni(int aniId);
  void PlayRunAni();
  void PlayOpenAni(int id);
  void playSelectRoleAni(int roleId);
  void PlayRoleFailAnim();
  void startDriver();
  void endDriver();
  void startDriveAirShip();
  void endDriveAirShip();
  void startFlyByPet();
  void DoPlayerReverse() { doPlayerReverse = true; }
  bool IsPlayRunAni() const;
  void playHolderAni(bool /*open*/) {}
  void ShowMechPreView(int /*level*/) {}
  void OnCGJump() {}
  void OnCGEnd() {}

  // ---- The heroes' show ----
  void PlayShow();
  void PlayEquipSkillAni();
  void UpdateEquipSkillParicle();  // late in every frame of the show
  void PlayFlyWait(float offset);  // from that normalised time on
  void PlayFlyOut();

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  int roleIndex = 0;
  std::vector<Ref<BulletEmitter>> BulletEmitters;  // the hand's, the tank's
  std::vector<Ref<SceneObject>> weapon;
  OnLevelCGEnd OnSkillAniEnd;
  Ref<ClipPlayer> SkillCamAni;  // has "SkillCamera_" + role index + 1
  Ref<SceneObject> SkillCloseUpCamera;
  Ref<ClipPlayer> CameraTargetAni;
  float EndTime = 0;     // of a skill: normalised, of the new skill in seconds
  int particleStep = 0;  // the next of VRNParticleConfigs
  bool isPlaySkilling = false, isWeaponSkilling = false;
  std::vector<VRNParticleConfig> VRNParticleConfigs;              // by rising time
  std::vector<Ref<SceneObject>> weaponParticles;                  // shown during the weapon skill
  float fixZ = 3, WeaponfixZ = 3;                                 // how far the figure steps back for a skill
  Ref<SceneObject> biaojiPrefab, laserPrefab, hitObstacleEffect;  // of the search for targets
  Ref<SceneObject> HitPetBossPar, HitPetBossTran;  // the effect of a charge into the floating boss, and its place
  Ref<SceneObject> equipSkillPrefab;               // none: the new skill searches for targets
  bool dontShowRoleSkillAction = false;
  int equipSkillCount = 0;
  float equipSkillInterval = 0, equipSkillDuration = 0;
  Ref<ClipPlayer> WeaponSkillCamAni;  // has "WeaponSkillAnimation"
  Ref<SceneObject> WeaponSkillCloseUpCamera;
  Ref<SceneObject> objPlayerWings;
  std::vector<Ref<SceneObject>> objWingsEffect;
  bool is_ShowWings = false;
  bool isPlayNewSkilling = false;
  float timer = 0;  // seconds of the new skill, counted anew with each thing it sends out
  Ref<SceneObject> trans;
  int weaponPos = 0;  // 0: no weapon is shown
  bool isDriver = false;
  bool doPlayerReverse = false;  // stays once set
  float rotSpeed = 0;            // of a turn, degrees a second
  Ref<SceneObject> TankObj;
  bool driveOnTank = false;
  Ref<Camera> mainCamera;  // since the first new skill
  int skillparticleStep = 0;
  bool equipSkillParticleEnable = false;

 private:
  void listen(void (*change)(std::string_view tag, const OnGameEvent&));
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
  void OnAccHitEvent(Ref<Object> sender, const GameEvent&);
  void OnHitPetBoss(Ref<Object> sender, const GameEvent&);
  void useTank(bool isUsed);
  Ref<Animator> figure() const;  // the part of the model that is animated
  void updateSkill();
  void updateWeaponSkill();
  void updateNewSkill();
  void endSkill();
  void endWeaponSkill();
  void enterSkillState(HashedName trigger);
  void leaveSkillState(HashedName trigger);
  void moveFigure(float z);
  void playSkillCameras();
  void nextParticle(float time);  // at most one a frame
  void CreateParticle(const VRNParticleConfig&);
  void finish();  // tells whoever started the skill
  Routine DoUpAxisRot(float angle);
  Routine DoFlyWaitOffset(float offset);
};

}  // namespace game
