// Controls a hero's animations, equipment and effects in the menu. All models from GetRoleModelWithWeapon have one.
//
//   auto hero = UI_TransformExtension::AddChild(place, RoleManager::instance().GetRoleModelWithWeapon(role));
//   hero->get<UIAnimatorControl>()->PlaySelect(role - 100, true, true, true);
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/pets/SkillShow.h"

namespace engine {
class Animator;
}

namespace game {

ENUM(WeaponPos, 无武器, 左手, 右手, 双手)

struct BiaoJiConfig {  // settings for gadgets that put a marker on each target and then hit all targets
  RECORD(BiaoJiConfig, biaojiPrefab, biaojiDelay, biaojiDuration, PosFix, biaojiScale, laserPrefab, HitStartPos,
         HitTargetTrans)
  Ref<SceneObject> biaojiPrefab;
  float biaojiDelay = 0;     // seconds until the first marker appears
  float biaojiDuration = 2;  // seconds from the first marker until all markers disappear
  // Offset from each target to the point that is marked and hit. The last offset also applies to any further targets.
  std::vector<Vec3> PosFix;
  float biaojiScale = 1;
  Ref<SceneObject> laserPrefab;                  // needs a UILaserCtr
  Ref<SceneObject> HitStartPos;                  // where the lasers start
  std::vector<Ref<SceneObject>> HitTargetTrans;  // targets to hit if there is no PreviewBox
};

struct RoleParticleConfig {  // an effect in the demonstration of a gadget
  RECORD(RoleParticleConfig, effect_p, parent_t, time, isFollow, scale)
  Ref<SceneObject> effect_p, parent_t;
  float time = 0;         // seconds after the previous effect
  bool isFollow = false;  // whether the effect moves with `parent_t`
  float scale = 1;        // ignored unless `isFollow` is true
};

class UIAnimatorControl final : public Component {
 public:
  COMPONENT(UIAnimatorControl, Component, animator, shaderAni, roleIndex, showEffect, weaponObjs, wPos, rolePars,
            RolePartiDelyTime, weaponPars, WeaponPartiDelayTime, upgradePat, WingAniCtr, WingPartis, OpenPatis,
            DeviceLoopTime, roleParticleConfigs, DeviceSkillPref, DeviceSkillCount, fixSkillRolePos,
            DeviceSkillDuration, DeviceSkillInterval, DeviceSkillCreateDelay, fixSkillPos, fixSkillEuler,
            HitBlood_device, biaojicfg, WeaponLoopTime, fixWeaponSkillPos, fixWeaponSkillEuler, WeaponSkillPref,
            WeaponSkillCount, WeaponSkillDuration, WeaponSkillInterval, WeaponSkillCreateDelay, HitBlood_weapon,
            playWingsNow, timer, LoopSelectInterval, fixFlag, effect, PlaySelect, PlaySelectNow, PlayWingSelect,
            EquipWing, EquipWeapon, UnloadWeapon, PlayIdle, PlayUpgrade, PlayHurt, PlayOnDriver, PlayCGStartSelectRole,
            ShowRoleParticle, HideRoleParticle, ShowWeaponParticle, HideWeaponParticle, ShowWingParticle,
            HideWingParticle, ShowOpenParticle, HideOpenParticle, ShowEffect, HideAni, ShowAni, ShowRoleEffect,
            HideExistPar, ShaderAniOver, ShowExistPar, ResetDeviceSkillCtr, ResetWeaponSkillCtr)
  void onCreate() override;
  void onDestroy() override;

  // ---- Selection animations; `aniId` is the hero's item ID minus 100 ----
  // The hero enters, or leaves if `isSelectIn` is false.
  void PlaySelect(int aniId, bool fromLeft, bool isSelectIn, bool showRoleEffect);
  void PlaySelectNow(int aniId);
  void PlayWingSelect(int aniId, bool isPlayNow, bool canPlay);  // if `canPlay` is false, only puts on the wings

  // ---- Other animations; `roleId` may be the hero's item ID or his index ----
  void PlayIdle(int roleId);
  void PlayUpgrade(int roleId);
  void PlayHurt(int roleId);  // `roleId` is ignored
  void PlayOnDriver();
  void PlayCGStartSelectRole();

  // ---- Equipment and particle effects ----
  void EquipWing(bool showPar, bool canPlay);
  void EquipWeapon(bool showPar);
  void UnloadWeapon();
  void ShowRoleParticle();
  void HideRoleParticle();
  void ShowWeaponParticle();
  void HideWeaponParticle();  // also hides the hero's own particles
  void ShowWingParticle();
  void HideWingParticle();
  void ShowOpenParticle();
  void HideOpenParticle();
  void ShowEffect() { showEffect = true; }
  void ShowFailPars() {}
  void ShowBakeEffect() {}

  // ---- Skill demonstrations in PreviewBox. Call the reset functions to remove their shots ----
  // `deviceId` is the gadget's item ID (300, 301, …) or its number (1, 2, …). `onEnd` is ignored.
  void PlayDeviceSkill(int deviceId, CallBack_Void onEnd);
  void PlayPlayerWeaponSkillAni(CallBack_Void onEnd);
  void ResetDeviceSkillCtr();
  void ResetWeaponSkillCtr();

  // ---- Called by animation clips, through PlayerModelAniListener ----
  void ShowRoleEffect();
  void HideExistPar();
  void ShaderAniOver();
  void HideAni();
  void ShowAni();
  void ShowExistPar() {}

  Ref<Animator> animator;   // animates the hero's model
  Ref<Animator> shaderAni;  // animates the hero's materials; may be null
  int roleIndex = 0;
  bool showEffect = false;  // whether ShowRoleEffect creates an effect
  std::vector<Ref<SceneObject>> weaponObjs;
  WeaponPos wPos = WeaponPos::无武器;
  std::vector<Ref<SceneObject>> rolePars;
  float RolePartiDelyTime = 0;  // seconds until `rolePars` appear in the selection animation
  std::vector<Ref<SceneObject>> weaponPars;
  float WeaponPartiDelayTime = 0;
  Ref<SceneObject> upgradePat;
  Ref<Animator> WingAniCtr;
  std::vector<Ref<SceneObject>> WingPartis;
  Ref<SceneObject> OpenPatis;
  float LoopSelectInterval = 10;  // seconds after which the selection animation is repeated

  // ---- Demonstration of the gadget: shots or, without `DeviceSkillPref`, markers and lasers ----
  float DeviceLoopTime = 8;
  std::vector<RoleParticleConfig> roleParticleConfigs;  // effects that appear before the shots
  Ref<SceneObject> DeviceSkillPref;                     // a shot; needs a ShowSkillMoveCtr
  int DeviceSkillCount = 0;
  Vec3 fixSkillRolePos;  // how far the hero is moved before his first demonstration
  float DeviceSkillDuration = 0, DeviceSkillInterval = 0, DeviceSkillCreateDelay = 0;
  Vec3 fixSkillPos, fixSkillEuler;
  int HitBlood_device = 1;  // hit points of each target dummy
  BiaoJiConfig biaojicfg;

  // ---- Demonstration of the weapon ----
  float WeaponLoopTime = 8;
  Vec3 fixWeaponSkillPos, fixWeaponSkillEuler;
  Ref<SceneObject> WeaponSkillPref;
  int WeaponSkillCount = 0;
  float WeaponSkillDuration = 0, WeaponSkillInterval = 0, WeaponSkillCreateDelay = 0;
  int HitBlood_weapon = 1;

  bool playWingsNow = false;
  CallBack_Void OnSkillAniEnd;
  float timer = 0;  // seconds since the last shot
  ShotPool deviceSkillList, weaponSkillList;
  bool fixFlag = false;
  Ref<SceneObject> effect;

 private:
  void findParts();
  bool hasAnimator();
  void play(const char* trigger);
  void triggerShaderAnimation(const char* trigger);
  bool setWeaponShown(bool isShown);
  void clearEffect();
  void attachToBones();
  Routine showDeviceShots();
  void showParticle(const RoleParticleConfig&);
  Routine mark();
  Routine strike();
  Vec3 aimPointFor(const SceneObject& target, size_t index) const;
  Routine showWeaponShots();
  std::vector<Ref<SceneObject>> attachedParts_;  // parts of `effect` that were attached to bones
  std::vector<Ref<SceneObject>> deviceEffects_;  // effects of the gadget's demonstration
  bool hasFoundParts_ = false;
};

}  // namespace game
