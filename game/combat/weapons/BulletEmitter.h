// The weapon of a model: the hero's, his mech's, that of a mech shown in the menu.
//
// How it fires is its `type`, which levels change. What its shots are like is told by the tables of shots
// (game/progression/equipment/BulletLevelPropertyConfig.h), or for a while by a level script. `emitterConfigs` have fixed roles:
// 0 fires the bursts, 1 only flashes with it, those from 2 on are second weapons that fire by themselves meanwhile.
#pragma once
#include <optional>

#include "game/combat/weapons/BulletEmitterConfig.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class AudioClip;
class AudioSource;
class Camera;
class LineRenderer;
struct RayHit;
}  // namespace engine

namespace game {

class Bullet;
class MonsterControl;
struct BulletLevelPropertyConfig;
struct MechLevelPropertyConfig;

ENUM(BulletEmitterType,
     单粒子弹,      // single shots
     自由方向弹幕,  // at what the finger touches: its ray hurts, the shots are for the eye
     水平旋转弹幕)  // level, towards the finger: the shots hurt
ENUM(ShootBulletType, 传统, 跟踪, 点击)
ENUM(ShooterType, 普通, 主角, 机甲)

class BulletEmitter final : public Component {
 public:
  COMPONENT(BulletEmitter, Component, type, pretype, shooterType, shootBulletType, emitterConfigs, magazine,
            TotalLoadingTime, shootRate, shootSound, soundDuration, fireParticleDuration, traPrefab, followPrefab,
            clickPrefab, traDamageHeigh, tarDamageLow, clickDamageHigh, clicDamageLow, damageRangeLow, damageRangeHigh,
            launchportTrans, bodySpine, fireModelNeedRot, wristTrans, fingerTrans, fixWristEuler, MaxBodyRotAngle,
            MaxHandRotAngle, weaponHelpTrans, weaponTrans, firerayLine, bulletPos, mechFireShellCases, laserLength,
            rayRange, crossOffset, crossRandRange, previewOffsetTarget, exploreEffect, level, CdTime, MinCdTime,
            ClickMinTime, cdtime, minCdTime, isFireShuttleBullets, useTempBullet, isPreView, fireTargetPos,
            crossPosition, angleoffsetList, EnableEmitter, DisableEmitter, InitRoleFirePoint, InitMechFirePoint,
            StartMechPreView, ChangeShootBulletType, (Upgrade, overload<void()>), ResetFireWave, ResetCiclBullet,
            SetCdTime, HideAllFireParticles, HideHitEffect0, HideHitEffect1)
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;
  void onLateFrame() override;

  // ---- Set-up ----
  void EnableEmitter(int level);
  void DisableEmitter() { setEnabled(false); }
  void InitRoleFirePoint();                       // by the hero's level
  void InitMechFirePoint();                       // by his armour's
  void StartMechPreView(int mechIndex, int lev);  // lev 1 to 3: the armour's stages; else the level stays
  // Shots for a while. A template of none is the weapon's own.
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
  void shootAs(const BulletEmitter& other);  // in the way that level and player have chosen for that one
  void ChangeShootBulletType(int newType);   // only of 水平旋转弹幕
  void Upgrade();
  void Upgrade(int level);
  void UpdateTempBulletEmitterConfigData();
  void SetEmitterType(BulletEmitterType) {}

  // ---- Firing ----
  void Fire(int id, bool createBullet);
  void CheckMagazine();
  bool CanFire();
  bool CanFire(int id);
  Ref<Bullet> CreateBullet(int id, bool isPreview);
  void CreateOtherBullets(int id, bool isPreview);
  void FireOtherShuttleBullets(bool isPreview);
  Routine FireMainShuttleBullets();
  Routine PreviewFireMainShuttleBullets();
  void ResetFireWave() { needCreateFireWave = true; }  // the next shot wakes the monsters around
  void ResetCiclBullet();
  void SetCdTime(float time) { cdtime = minCdTime = time; }
  void ResetBulletCd() {}

  // ---- Aiming ----
  Vec3 GetWorldTargetPos(Vec2 finger, bool needShowCross);
  void DrawLockRayLine();
  void hideRay();
  Ref<MonsterControl> GetTargetMonster(Vec2 finger);
  static Ref<MonsterControl> GetMonsterByRay(const Ray&);
  static float GetMonsterDis(Ref<MonsterControl>);  // from the hero; 9999 of none
  void DoScreenRayHurt();

  // ---- For other views ----
  void UpdateFirstViewBullet();
  void UpdateLaser();
  void DrawnMonsterLine() {}
  static float AngleAroundAxis(Vec3 dirA, Vec3 dirB, Vec3 axis);  // degrees, from one to the other

  // ---- What is seen and heard ----
  void CreateBulletHitEffectsCache();
  void HideHitEffect(int index, float hideTime);
  void HideHitEffect0() { hideHit(0); }
  void HideHitEffect1() { hideHit(1); }
  Routine PlayShootSound();
  Routine CreateFireParticle();
  void CreateMonsterHurtParticle(int id, Vec3 pos);
  Routine CreateMonsterHurtParticleNumerator(Vec3 pos);
  void HideAllFireParticles();

  BulletEmitterType type{}, pretype{};
  ShooterType shooterType{};
  int shootBulletType = 0;  // a ShootBulletType
  std::vector<BulletEmitterConfig> emitterConfigs;
  std::vector<TempBulletEmitterConfigData> realEmitterConfigs;
  int level = 1;

  // ---- Of 单粒子弹 ----
  int magazine = 4;               // shots; 0: it never stops
  float TotalLoadingTime = 0.5f;  // seconds
  float shootRate = 1;            // shots a second
  float shootTimer = 0, loadingTime = 0;
  int shootNum = 0;
  bool isLoading = false;

  // ---- Its shots ----
  Ref<SceneObject> traPrefab, followPrefab, clickPrefab;  // by `shootBulletType`
  float traDamageHeigh = 1, tarDamageLow = 1, clickDamageHigh = 1, clicDamageLow = 1;
  float damageRangeLow = 0.8f, damageRangeHigh = 1.2f;  // chance within these factors
  std::shared_ptr<BulletLevelPropertyConfig> roleBulletProCfg, tempBLPCfg;
  std::shared_ptr<MechLevelPropertyConfig> mechProCfg;
  Ref<SceneObject> tempBulletPrefab;  // instead of the level's
  bool useTempBullet = false;
  std::vector<float> angleoffsetList{2, 0, -2, 0};  // degrees aside, in turn
  size_t angleoffsetIndex = 0;

  // ---- Its bursts: seconds ----
  float CdTime = 0.1f, MinCdTime = 0.1f, ClickMinTime = 0.2f;  // between them
  float cdtime = 0, minCdTime = 0;                             // left now
  bool isFireShuttleBullets = false;
  bool resetBulletCd = false;  // the next may ignore `cdtime`
  bool isClickLock = false;    // a tap has had its burst
  bool needCreateFireWave = false;

  // ---- What is seen and heard ----
  Ref<AudioClip> shootSound;
  float soundDuration = 0.1f, fireParticleDuration = 0.1f;  // at least from one to the next
  Ref<AudioSource> audioSource;
  Ref<LineRenderer> firerayLine;                     // from the muzzle to the aim; may be none
  Ref<SceneObject> bulletPos;                        // kept at its beginning, along it
  std::vector<Ref<SceneObject>> mechFireShellCases;  // shown while it fires
  Ref<SceneObject> exploreEffect, bulletHitEffect;
  std::array<Ref<SceneObject>, 2> bulletHitEffects;
  int curBulletHitEffectIndex = 0;
  bool canPlayShootSound = true, canPlayFireParticle = true, canPlayMonsterHurtParticle = true;

  // ---- The aim. Places on the screen are pixels ----
  Vec3 fireTargetPos, lockRayEndPos;
  Vec2 crossPosition, lastInputPos;
  float ignoreY = 0;         // below this height a finger doesn't aim
  float crossOffset = 0;     // above the finger, as a share of the screen
  float crossRandRange = 1;  // it trembles
  float laserLength = 20;    // ahead, where there is nothing to hit
  float rayRange = 2;        // how far beside the aim monsters are looked for
  float RayCastCheckDis = 5000;
  Vec3 previewOffsetTarget{0, 0, 20};
  Ref<SceneObject> laser, firePoint;
  float intensity = 0.1f, shaketime = 0.1f;  // of the camera, in the first person
  Ref<Camera> mainCamera;

  // ---- Body and arms turn to the aim ----
  bool needRotUpBody = false;
  Ref<SceneObject> launchportTrans, bodySpine, wristTrans, fingerTrans, weaponHelpTrans, weaponTrans;
  std::vector<Ref<SceneObject>> fireModelNeedRot;
  Vec3 fixWristEuler;
  float MaxBodyRotAngle = 70, MaxHandRotAngle = 70;
  bool isPreView = false;

 private:
  void OnFirePointUpdate(Ref<Object> sender, const GameEvent&);
  void readShots();           // by what the shooter has now
  void configure(int level);  // and from the start
  void takeShots(const BulletLevelPropertyConfig&);
  const BulletLevelPropertyConfig* shots() const;  // the hero's or the mech's present ones, or none

  bool isHeld() const;
  Vec2 pointer() const;
  void keepRay();
  void onRelease();
  void UpdatePreviewBullet();
  void UpdateSingleShots();
  void UpdateFreeBullet();
  void UpdateHorizonDirectHighAccuracy();
  void UpdateHorizonDirect();
  void holdFire();
  void rest();
  void ceaseFire();
  void fireEvery();
  void endBurst();
  void showBurst();
  void playSound();
  void playShot();
  Ref<SceneObject> takeBullet(Ref<SceneObject> prefab, bool isPreview);
  void aimShot(Bullet&);
  float shotPower() const;  // by which its shots' damage is multiplied
  void flash(const BulletEmitterConfig&);

  void lookForCamera();
  std::optional<RayHit> pointedMonster() const;  // below the cross
  Vec3 lockRayEnd() const;
  void drawRay();
  void UpdateFirePoint();
  void turnBody();
  void turnArm(SceneObject& arm);
  void turnWrist(SceneObject& arm);
  static Ref<SceneObject> helper(Ref<SceneObject>& kept, SceneObject& parent, const char* name, Vec3 place);
  bool isGroundWithoutPicture(const Ray&) const;
  void showHit(Vec3 place);
  void hideHit(size_t index);

  float nextPlaySoundTime = 0, nextFireParticleTime = 0;
  bool isFiring_ = false;
  Vec3 bulletPosAtRest_;
  bool isKeyPress = false;
  Ref<SceneObject> forwardHelpTrans, rightHelpTrans, wristUpHelpTrans;
};

}  // namespace game
