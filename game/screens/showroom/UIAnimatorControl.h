// How a hero moves in the menu: every model of GetRoleModelWithWeapon carries one of these.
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

struct BiaoJiConfig {  // a device that marks its targets, then strikes them all at once
  RECORD(BiaoJiConfig, biaojiPrefab, biaojiDelay, biaojiDuration, PosFix, biaojiScale, laserPrefab, HitStartPos,
         HitTargetTrans)
  Ref<SceneObject> biaojiPrefab;
  float biaojiDelay = 0, biaojiDuration = 2;  // seconds: to the first mark, and for how long that is seen
  std::vector<Vec3> PosFix;                   // where on a target; further ones as the last
  float biaojiScale = 1;
  Ref<SceneObject> laserPrefab;  // with a UILaserCtr
  Ref<SceneObject> HitStartPos;
  std::vector<Ref<SceneObject>> HitTargetTrans;  // where there are no dummies
};

struct RoleParticleConfig {  // an effect of a hero in the showroom
  RECORD(RoleParticleConfig, effect_p, parent_t, time, isFollow, scale)
  Ref<SceneObject> effect_p, parent_t;
  float time = 0;
  bool isFollow = false;
  float scale = 1;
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

  // ---- To show himself; `aniId` is the role's item - 100 ----
  void PlaySelect(int aniId, bool fromLeft, bool isSelectIn, bool showRoleEffect);  // !isSelectIn: he leaves
  void PlaySelectNow(int aniId);
  void PlayWingSelect(int aniId, bool isPlayNow, bool canPlay);  // !canPlay: he only puts them on

  // ---- Other moves; a role's id may be his item or his index ----
  void PlayIdle(int roleId);
  void PlayUpgrade(int roleId);
  void PlayHurt(int roleId);
  void PlayOnDriver();
  void PlayCGStartSelectRole();

  // ---- What he wears, and what glitters around him ----
  void EquipWing(bool showPar, bool canPlay);
  void EquipWeapon(bool showPar);
  void UnloadWeapon();
  void ShowRoleParticle();
  void HideRoleParticle();
  void ShowWeaponParticle();
  void HideWeaponParticle();  // and the role's
  void ShowWingParticle();
  void HideWingParticle();
  void ShowOpenParticle();
  void HideOpenParticle();
  void ShowEffect() { showEffect = true; }
  void ShowFailPars() {}
  void ShowBakeEffect() {}

  // ---- Shows of skills, in the preview box. Their shots stay until they are reset ----
  void PlayDeviceSkill(int deviceId, CallBack_Void onEnd);  // an item or a number from 1
  void PlayPlayerWeaponSkillAni(CallBack_Void onEnd);
  void ResetDeviceSkillCtr();
  void ResetWeaponSkillCtr();

  // ---- Sent by his clips, through PlayerModelAniListener ----
  void ShowRoleEffect();
  void HideExistPar();
  void ShaderAniOver();
  void HideAni();
  void ShowAni();
  void ShowExistPar() {}

  Ref<Animator> animator;   // his
  Ref<Animator> shaderAni;  // that of his looks; may be none
  int roleIndex = 0;
  bool showEffect = false;  // where he lands
  std::vector<Ref<SceneObject>> weaponObjs;
  WeaponPos wPos = WeaponPos::无武器;
  std::vector<Ref<SceneObject>> rolePars;
  float RolePartiDelyTime = 0;  // seconds after he has begun to show himself
  std::vector<Ref<SceneObject>> weaponPars;
  float WeaponPartiDelayTime = 0;
  Ref<SceneObject> upgradePat;
  Ref<Animator> WingAniCtr;
  std::vector<Ref<SceneObject>> WingPartis;
  Ref<SceneObject> OpenPatis;
  float LoopSelectInterval = 10;  // seconds after which screens let him show himself again

  // ---- The show of his device: shots, or without any marks and lasers ----
  float DeviceLoopTime = 8;
  std::vector<RoleParticleConfig> roleParticleConfigs;  // each so many seconds after the one before
  Ref<SceneObject> DeviceSkillPref;                     // with a ShowSkillMoveCtr
  int DeviceSkillCount = 0;
  Vec3 fixSkillRolePos;  // moves him, once
  float DeviceSkillDuration = 0, DeviceSkillInterval = 0, DeviceSkillCreateDelay = 0;
  Vec3 fixSkillPos, fixSkillEuler;
  int HitBlood_device = 1;  // of the dummies
  BiaoJiConfig biaojicfg;

  // ---- The show of his weapon ----
  float WeaponLoopTime = 8;
  Vec3 fixWeaponSkillPos, fixWeaponSkillEuler;
  Ref<SceneObject> WeaponSkillPref;
  int WeaponSkillCount = 0;
  float WeaponSkillDuration = 0, WeaponSkillInterval = 0, WeaponSkillCreateDelay = 0;
  int HitBlood_weapon = 1;

  bool playWingsNow = false;
  CallBack_Void OnSkillAniEnd;
  float timer = 0;  // since the last shot
  ShotPool deviceSkillList, weaponSkillList;
  bool fixFlag = false;
  Ref<SceneObject> effect;

 private:
  void findParts();
  bool hasAnimator();
  void play(const char* trigger);
  void tellShader(const char* trigger);
  bool takeWeapon(bool isTaken);
  void clearEffect();
  void attachToBones();
  Routine showDeviceShots();
  void showParticle(const RoleParticleConfig&);
  Routine mark();
  Routine strike();
  Vec3 aimAt(const SceneObject& target, size_t index) const;
  Routine showWeaponShots();
  std::vector<Ref<SceneObject>> onBones_;        // parts of the effect that moved there
  std::vector<Ref<SceneObject>> deviceEffects_;  // what the show of the device has made
  bool isFound_ = false;
};

}  // namespace game
