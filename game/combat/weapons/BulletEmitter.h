// The weapon of a hero, his airship or a mech, including the mechs that are shown in the menu.
//
// `type` defines how the weapon fires; level scripts can change it. For heroes and mechs, the properties of the shots
// come from tables (see game/progression/equipment/BulletLevelPropertyConfig.h). A level script can temporarily replace
// a hero's shot properties.
//
// Weapons that fire bursts use the elements of `emitterConfigs` as follows:
// - Element 0 fires the bursts.
// - Element 1 only shows a muzzle flash during the bursts.
// - All others are secondary weapons. They fire by themselves while the player is shooting.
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
     自由方向弹幕,  // aims at the touched point; the main shots are only for show, and a ray does the damage
     水平旋转弹幕)  // aims towards the touched point, usually horizontally; the shots do the damage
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

  // ---- Setup ----
  void EnableEmitter(int level);
  void DisableEmitter() { setEnabled(false); }
  void InitRoleFirePoint();  // sets the weapon to the hero's level
  void InitMechFirePoint();  // sets the weapon to the level of the mech's armour
  // `lev` is the evolution stage of the mech. Stages 1 to 3 select weapon level 1, 6 or 11; other values keep the
  // current level.
  void StartMechPreView(int mechIndex, int lev);
  // If `use` is true, replaces the template of the weapon's main shots and, for a hero, also their properties. If
  // `bullet` is null, only the properties are replaced. If `use` is false, the weapon fires its own shots again.
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
  // Copies the firing settings that a level script or the player has changed in `other`. Called when the hero's
  // model is replaced.
  void copyShootingState(const BulletEmitter& other);
  void ChangeShootBulletType(int newType);  // `newType` is a ShootBulletType; ignored unless `type` is 水平旋转弹幕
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
  void ResetFireWave() { needCreateFireWave = true; }  // makes the next main shot wake sleeping monsters nearby
  void ResetCiclBullet();
  void SetCdTime(float time) { cdtime = minCdTime = time; }
  void ResetBulletCd() {}

  // ---- Aiming ----
  Vec3 GetWorldTargetPos(Vec2 finger, bool needShowCross);
  void DrawLockRayLine();
  void hideRay();
  Ref<MonsterControl> GetTargetMonster(Vec2 finger);
  static Ref<MonsterControl> GetMonsterByRay(const Ray&);
  static float GetMonsterDis(Ref<MonsterControl>);  // distance from the hero; 9999 if there is no monster
  void DoScreenRayHurt();

  // ---- For other views ----
  void UpdateFirstViewBullet();
  void UpdateLaser();
  void DrawnMonsterLine() {}
  static float AngleAroundAxis(Vec3 dirA, Vec3 dirB, Vec3 axis);  // signed angle in degrees from `dirA` to `dirB`

  // ---- Effects and sounds ----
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

  // ---- Only used for 单粒子弹 (single shots) ----
  int magazine = 4;               // shots before the weapon reloads; if 0, it fires every frame without reloading
  float TotalLoadingTime = 0.5f;  // reload time in seconds
  float shootRate = 1;            // shots per second
  float shootTimer = 0, loadingTime = 0;
  int shootNum = 0;
  bool isLoading = false;

  // ---- Shots ----
  Ref<SceneObject> traPrefab, followPrefab, clickPrefab;  // templates of the main shots; `shootBulletType` selects one
  float traDamageHeigh = 1, tarDamageLow = 1, clickDamageHigh = 1, clicDamageLow = 1;
  // The damage of most shots is multiplied by a random number in this range.
  float damageRangeLow = 0.8f, damageRangeHigh = 1.2f;
  std::shared_ptr<BulletLevelPropertyConfig> roleBulletProCfg, tempBLPCfg;
  std::shared_ptr<MechLevelPropertyConfig> mechProCfg;
  Ref<SceneObject> tempBulletPrefab;  // replaces the template of the main shots; may be null
  bool useTempBullet = false;
  std::vector<float> angleoffsetList{2, 0, -2, 0};  // sideways angles of successive shots in degrees
  size_t angleoffsetIndex = 0;

  // ---- Bursts; all times are in seconds ----
  // Normal pause between bursts. During a run, weapons that fire horizontally (水平旋转弹幕) use `MinCdTime` or
  // `ClickMinTime` instead, unless `shootBulletType` is 跟踪 (homing).
  float CdTime = 0.1f;
  float MinCdTime = 0.1f;  // shortest pause between bursts; only used by weapons that fire horizontally
  // If `shootBulletType` is 点击 (tap), the pause after the second and later bursts while the finger is held down.
  float ClickMinTime = 0.2f;
  float cdtime = 0, minCdTime = 0;  // `cdtime`: time left in the current pause; `minCdTime`: time left of `MinCdTime`
  bool isFireShuttleBullets = false;
  bool resetBulletCd = false;  // while this is true, a horizontal burst doesn't wait for `cdtime`
  bool isClickLock = false;    // true after the first burst while the finger is held down; only used for 点击 (tap)
  bool needCreateFireWave = false;

  // ---- Effects and sounds ----
  Ref<AudioClip> shootSound;
  float soundDuration = 0.1f, fireParticleDuration = 0.1f;  // minimum time between two sounds, and between two flashes
  Ref<AudioSource> audioSource;
  Ref<LineRenderer> firerayLine;                     // the line from the muzzle to the crosshair; may be null
  Ref<SceneObject> bulletPos;                        // placed at the start of `firerayLine` and pointed along it
  std::vector<Ref<SceneObject>> mechFireShellCases;  // shown while the weapon fires
  Ref<SceneObject> exploreEffect, bulletHitEffect;
  std::array<Ref<SceneObject>, 2> bulletHitEffects;
  int curBulletHitEffectIndex = 0;
  bool canPlayShootSound = true, canPlayFireParticle = true, canPlayMonsterHurtParticle = true;

  // ---- Aim; screen positions are in pixels ----
  Vec3 fireTargetPos, lockRayEndPos;
  Vec2 crossPosition, lastInputPos;
  float ignoreY = 0;         // lowest height of the crosshair on the screen
  float crossOffset = 0;     // height of the crosshair above the finger, as a fraction of the screen height
  float crossRandRange = 1;  // the crosshair moves randomly by up to this many pixels
  float laserLength = 20;    // distance from the camera to the aim point if there is nothing to hit
  float rayRange = 2;        // at a distance of 20 m, `GetTargetMonster` searches this many metres to each side
  float RayCastCheckDis = 5000;
  Vec3 previewOffsetTarget{0, 0, 20};
  Ref<SceneObject> laser, firePoint;
  float intensity = 0.1f, shaketime = 0.1f;  // camera shake in the first-person view
  Ref<Camera> mainCamera;

  // ---- Turning the body and arms towards the aim point ----
  bool needRotUpBody = false;
  Ref<SceneObject> launchportTrans, bodySpine, wristTrans, fingerTrans, weaponHelpTrans, weaponTrans;
  std::vector<Ref<SceneObject>> fireModelNeedRot;
  Vec3 fixWristEuler;
  float MaxBodyRotAngle = 70, MaxHandRotAngle = 70;
  bool isPreView = false;

 private:
  void OnFirePointUpdate(Ref<Object> sender, const GameEvent&);
  void loadShotProperties();  // loads the properties of the shots for the current hero and equipment
  void configure(int level);  // enables the weapon, sets its level and resets the burst
  void applyShotProperties(const BulletLevelPropertyConfig&);
  const BulletLevelPropertyConfig* shots() const;  // returns the properties of the current shots; may be null

  bool isFireInputHeld() const;
  Vec2 pointer() const;
  void updateRay();
  void onRelease();
  void UpdatePreviewBullet();
  void UpdateSingleShots();
  void UpdateFreeBullet();
  void UpdateHorizonDirectHighAccuracy();
  void UpdateHorizonDirect();
  void keepFiring();
  void idle();
  void stopFiring();
  void fireReadyMuzzles();
  void endBurst(float secondsLate);  // `secondsLate`: how long ago the burst should have ended
  float pauseAfterBurst();           // sets `isClickLock`, which can make the next pause longer
  void playBurstEffects();
  void playSound();
  void playShotSound();
  Ref<SceneObject> acquireBullet(Ref<SceneObject> prefab, bool isPreview);
  void aimShot(Bullet&);
  static float shotDamageFactor();  // 2 while the hero's shots do double damage, otherwise 1
  void flash(const BulletEmitterConfig&);

  void findCamera();
  std::optional<RayHit> monsterUnderCrosshair() const;
  Vec3 lockRayEnd() const;
  void setRayPoints();
  void UpdateFirePoint();
  void turnBody();
  void turnArm(SceneObject& arm);
  void turnWrist(SceneObject& arm);
  static Ref<SceneObject> referencePoint(Ref<SceneObject>& kept, SceneObject& parent, const char* name, Vec3 place);
  bool hitsUntexturedGround(const Ray&) const;
  void showHit(Vec3 place);
  void hideHit(size_t index);

  float nextPlaySoundTime = 0, nextFireParticleTime = 0;
  bool isFiring_ = false;
  Vec3 originalBulletPos_;
  bool isKeyPress = false;
  Ref<SceneObject> forwardHelpTrans, rightHelpTrans, wristUpHelpTrans;
};

}  // namespace game
