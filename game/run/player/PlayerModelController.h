// A runner's model. Shows the weapon and wings, plays skill cutscenes and reacts to animation events.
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
  struct VRNParticleConfig {  // an effect in a skill's cutscene
    RECORD(VRNParticleConfig, effect_p, parent_t, time, isFollow, scale)
    Ref<SceneObject> effect_p;  // template of the effect
    Ref<SceneObject> parent_t;  // where the effect appears
    float time = 0;             // when it appears, as a fraction of the skill's animation
    bool isFollow = false;      // whether the effect moves with `parent_t`
    float scale = 1;            // scale of the effect; used only if `isFollow` is true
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
  void onFrame() override;      // turns the model to face forwards after `DoPlayerReverse`
  void onLateFrame() override;  // updates the skill that is playing
  void onDestroy() override;

  // ---- Set-up and equipment ----
  void Init(Ref<CharacterControl> charactorCtrl, bool isNpc);
  void InitAniControl();
  void CheckWeapon();  // shows the role's weapon if the player owns it
  void ShowWeapon();
  void UnloadWeapon();
  void CheckWings();
  void ChangeModelScale(float scale);
  float GetOriHeroScale() const;

  // ---- Shooting ----
  void PlayFireAni();
  void StopFireAni();
  // Copies the shooting state of the model that this one replaces.
  void copyShootingState(const PlayerModelController& other);
  void ChangeShootType(BulletEmitterType shootType);
  void ResetShootType();
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
  void ResetFireWave();
  void EnableBulletEmitter(bool enable);
  void HideFire();  // removes muzzle effects and bullets attached to the muzzle; the emitters stay enabled
  void HideFireRayLine();
  void ShowTank();
  void HideTank();

  // ---- Skills ----
  // There are three kinds: the weapon's skill, the role's skill and the role's "new" skill, which clears the road
  // (see CleanObstacleItem.h) or shoots at targets. While one kind is playing, starting another does nothing, and
  // `callback` isn't called.
  void PlayPlayerWeaponSkillAni(OnLevelCGEnd callback);
  void PlayPlayerSkillAni(OnLevelCGEnd callback);
  void PlayPlayerNewSkillAni(OnLevelCGEnd callback);
  void endRoadClearingSkill();
  void CancelSkill();     // ends the current skill early, for example when the model is replaced
  Routine CreateSkill();  // sends out `equipSkillCount` objects that clear the road (CleanObstacleItem.h)
  Routine ScanEnemy();    // searches for targets and shoots at them; used if `equipSkillPrefab` is null
  Routine ScanEnemy1();   // like `ScanEnemy`, but with a single beam; not used by the game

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

  // ---- The scene with all heroes (VRNShow.h) ----
  void PlayShow();
  void PlayEquipSkillAni();
  void UpdateEquipSkillParicle();  // clears `equipSkillParticleEnable` when the skill ends
  void PlayFlyWait(float offset);  // `offset` is the fraction of the animation at which to start
  void PlayFlyOut();

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  int roleIndex = 0;
  // Index 0 is the weapon in the hero's hand. Index 1 is the tank's weapon, if there is one.
  std::vector<Ref<BulletEmitter>> BulletEmitters;
  std::vector<Ref<SceneObject>> weapon;
  OnLevelCGEnd OnSkillAniEnd;
  Ref<ClipPlayer> SkillCamAni;  // plays the clip "SkillCamera_" + the role's number, counted from 1
  Ref<SceneObject> SkillCloseUpCamera;
  Ref<ClipPlayer> CameraTargetAni;
  // When the skill ends. For `PlayPlayerSkillAni`, this is a fraction of the skill's animation. For
  // `PlayPlayerNewSkillAni`, it is compared with `timer`.
  float EndTime = 0;
  int particleStep = 0;  // index of the next effect in VRNParticleConfigs
  bool isPlaySkilling = false, isWeaponSkilling = false;
  std::vector<VRNParticleConfig> VRNParticleConfigs;  // sorted by time
  std::vector<Ref<SceneObject>> weaponParticles;      // visible during the weapon skill
  float fixZ = 3, WeaponfixZ = 3;  // how far the model moves backwards during the role's skills and the weapon's skill
  Ref<SceneObject> biaojiPrefab, laserPrefab, hitObstacleEffect;  // target marker, laser and hit effect of `ScanEnemy`
  Ref<SceneObject> HitPetBossPar;   // effect that appears when the hero charges into a `PetBossCtrl`
  Ref<SceneObject> HitPetBossTran;  // parent of `HitPetBossPar`
  // Template of the objects that `CreateSkill` sends out to clear the road. If null, `ScanEnemy` is used instead.
  Ref<SceneObject> equipSkillPrefab;
  bool dontShowRoleSkillAction = false;
  int equipSkillCount = 0;
  float equipSkillInterval = 0, equipSkillDuration = 0;
  Ref<ClipPlayer> WeaponSkillCamAni;  // must have the clip "WeaponSkillAnimation"
  Ref<SceneObject> WeaponSkillCloseUpCamera;
  Ref<SceneObject> objPlayerWings;
  std::vector<Ref<SceneObject>> objWingsEffect;
  bool is_ShowWings = false;
  bool isPlayNewSkilling = false;
  float timer = 0;  // used by `PlayPlayerNewSkillAni`; restarts whenever `CreateSkill` sends out an object
  Ref<SceneObject> trans;
  int weaponPos = 0;  // a `WeaponPos`: which hands hold the weapon; 0 if the player doesn't own it
  bool isDriver = false;
  bool doPlayerReverse = false;  // stays true once `DoPlayerReverse` has been called
  float rotSpeed = 0;            // turning speed in degrees per second
  Ref<SceneObject> TankObj;
  bool driveOnTank = false;
  Ref<Camera> mainCamera;  // set by `PlayPlayerNewSkillAni`
  int skillparticleStep = 0;
  bool equipSkillParticleEnable = false;

 private:
  void listen(void (*change)(std::string_view tag, const OnGameEvent&));
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
  void OnAccHitEvent(Ref<Object> sender, const GameEvent&);
  void OnHitPetBoss(Ref<Object> sender, const GameEvent&);
  void setTankActive(bool isUsed);
  Ref<Animator> figure() const;  // returns the animated part of the model
  void updateSkill();
  void updateWeaponSkill();
  void updateRoadClearingSkill();
  void endSkill();
  void endWeaponSkill();
  void enterSkillState(HashedName trigger);
  void leaveSkillState(HashedName trigger);
  void moveFigure(float z);
  void playSkillCameras();
  void showNextParticle(float time);  // shows the next effect if it is due; at most one per frame
  void CreateParticle(const VRNParticleConfig&);
  void finish();  // calls the skill's callback
  Routine DoUpAxisRot(float angle);
  Routine DoFlyWaitOffset(float offset);
};

}  // namespace game
