// The buffs of the hero: what he picked up or a skill gave him, for how long it lasts, and its effect. The
// flags that others read are his `Character`'s.
#pragma once
#include <optional>

#include "engine/core/Curve.h"
#include "game/run/skills/Skill.h"

namespace game {

class Character;
class CharacterControl;
class PetModelController;
class ShipsControl;

class SkillControl final : public Component {
 public:
  COMPONENT(SkillControl, Component, growAnim, scaleSize, ShieldPrefab, CleanObstaclePrefab, roleCleaners,
            MagicEffectPrefab, MagnetEffectPrefab, SpeedUpEffectPrefab, flyHeight, flySpeedMultiplier, flySpeed,
            skillLauncher, flyerItem, petOriginalPos, flyTime, flyDuration, magnetTime, magnetDuration, shieldTime,
            shieldDuration, rideTime, rideDuration, speedUpTime, SpeedUpDuration, UseMagnet, StartFly, EquipShield,
            SpeedUp, StartRideDriver, CleanObstacle, ObstacleToGold, endSkill, EndFly, EndGrowUp, EndMagnet, EndShield,
            EndRideDriver, EndSpeedUp, DestroyShield, DestroyAllParticle, startSkillShow, onSkillStartAniStart,
            onSkillStartAniOver, onSkillShowOver, OnSkillOver, OnWeaponSkillOver, CreateSkillCG, onGotPetProp,
            FlyByPetStart, FlyByPetEnd, FlyByItemStart, FlyByItemEnd)
  static inline Ref<SkillControl> instance;
  void onCreate() override;
  void onStart() override;
  void onFrame() override;  // lets the buffs run out
  void onDestroy() override;

  // ---- Buffs: starting one that is on gives it its full time again ----
  void UseMagnet(float duration, SkillLauncher launcher);
  void StartFly(float duration, int type);  // 1: carried by the pet, 2: by an item
  void EquipShield(float duration);
  void DoubleDamage(float duration);  // of his shots
  void SpeedUp(float duration);
  void StartRideDriver(float duration);
  void DoubleCoins(float duration) { doubleCoinsLeft = duration; }
  bool areCoinsDouble() const { return doubleCoinsLeft > 0; }
  void CleanObstacle();  // sends a runner ahead that clears the road
  void ObstacleToGold() { endSkill(SkillType::OBSTACLE_TO_GOLD); }

  void endSkill(SkillType type);
  void EndFly();
  void EndGrowUp();
  void EndMagnet();
  void EndShield();
  void EndRideDriver();
  void EndSpeedUp();
  void DestroyShield() { EndShield(); }  // spent by a hit
  void DestroyAllParticle();

  // ---- A pet's skill: the run rests until the pet has shown it ----
  void startSkillShow();
  void onSkillStartAniStart() {}  // called by the pet's animation
  void onSkillStartAniOver();
  void onSkillShowOver();
  void CreateSkillCG();

  // ---- The ends of the hero's skills ----
  void OnSkillOver();
  void OnWeaponSkillOver() { OnSkillOver(); }

  void onGotPetProp(int petId);
  void OnCharacterGetProp(Ref<Object> sender, const GameEvent&);
  void OnCharacterUsePetSkill(Ref<Object> sender, const GameEvent&);

  // ---- Where the pet and the flyer are during a flight ----
  void FlyByPetStart();
  void FlyByPetEnd();
  void FlyByItemStart();
  void FlyByItemEnd();

  Curve growAnim;  // of growing and shrinking
  float scaleSize = 2;
  Ref<SceneObject> ShieldPrefab, CleanObstaclePrefab, MagicEffectPrefab, MagnetEffectPrefab, SpeedUpEffectPrefab;
  std::vector<Ref<SceneObject>> roleCleaners;  // instead of `CleanObstaclePrefab`, by hero
  float flyHeight = 10, flySpeedMultiplier = 2, flySpeed = 60;
  SkillLauncher skillLauncher = SkillLauncher::NONE;  // of the magnet: pickups fly to him or to his pet
  Ref<Character> character;
  Ref<CharacterControl> characterCtrl;
  Ref<SceneObject> trans;
  Ref<ShipsControl> playerContainer;
  std::optional<UsePetSkillEvent> gameEvent;  // the pet's skill that is being shown
  Ref<SceneObject> magicEffectObj, shieldParticle;
  Ref<SceneObject> magnetEffectObj;  // the speed-up's, too: the later one replaces the other
  Ref<SceneObject> flyerItem;
  Vec3 petOriginalPos{0, 100, 0};  // of the pet's container; at this height: not yet known
  float flyTime = 0, flyDuration = 10;
  float magnetTime = 0, magnetDuration = 10;
  float shieldTime = 0, shieldDuration = 10;
  float rideTime = 0, rideDuration = 10;
  float speedUpTime = 0, SpeedUpDuration = 10;
  float doubleCoinsLeft = 0;
  float doubleDamageLeft = 0;

 private:
  Ref<PetModelController> show_;  // holds the run
  Routine SkillShowOver();
  Routine ShowGrowUp();
  void putEffect(Ref<SceneObject>& place, Ref<SceneObject> prefab, Ref<SceneObject> parent, Vec3 position,
                 Vec3 rotation);
  void rememberPetPosition();
  bool hasPet() const;
  void sendCleaner();
  void putGunAway();
};

}  // namespace game
