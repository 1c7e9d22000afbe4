// Manages the hero's buffs, such as the magnet and the shield: starts them, shows their effects and ends them when they
// expire. Other code reads most active buffs from `Character`.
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
  void onFrame() override;  // ends expired buffs
  void onDestroy() override;

  // ---- Buffs. Starting a buff that is already active restarts its timer. ----
  void UseMagnet(float duration, SkillLauncher launcher);
  void StartFly(float duration, int type);  // `type` has no effect
  void EquipShield(float duration);
  void DoubleDamage(float duration);  // doubles the damage of the hero's shots
  void SpeedUp(float duration);
  void StartRideDriver(float duration);
  void startDoubleCoins(float duration) { doubleCoinsTimeLeft = duration; }
  bool hasDoubleCoins() const { return doubleCoinsTimeLeft > 0; }
  void CleanObstacle();  // sends out a cleaner (see CleanObstacleItem.h)
  void ObstacleToGold() { endSkill(SkillType::OBSTACLE_TO_GOLD); }

  void endSkill(SkillType type);
  void EndFly();
  void EndGrowUp();
  void EndMagnet();
  void EndShield();
  void EndRideDriver();
  void EndSpeedUp();
  void DestroyShield() { EndShield(); }
  void DestroyAllParticle();

  // ---- Pet skills. The run is paused until the pet's animation ends, but for at most five seconds. ----
  void startSkillShow();
  void onSkillStartAniStart() {}  // not used by the game
  void onSkillStartAniOver();
  void onSkillShowOver();
  void CreateSkillCG();

  // ---- Called at the end of the weapon's skill and of the role's old skill. Both send out a cleaner. ----
  void OnSkillOver();
  void OnWeaponSkillOver() { OnSkillOver(); }

  void onGotPetProp(int petId);
  void OnCharacterGetProp(Ref<Object> sender, const GameEvent&);
  void OnCharacterUsePetSkill(Ref<Object> sender, const GameEvent&);

  // ---- Positions of the pet and the flying item. The game uses only `FlyByPetEnd`, which moves the pet back. ----
  void FlyByPetStart();
  void FlyByPetEnd();
  void FlyByItemStart();
  void FlyByItemEnd();

  Curve growAnim;  // maps seconds since the start of a size change to the fraction completed
  float scaleSize = 2;
  Ref<SceneObject> ShieldPrefab, CleanObstaclePrefab, MagicEffectPrefab, MagnetEffectPrefab, SpeedUpEffectPrefab;
  std::vector<Ref<SceneObject>> roleCleaners;  // templates by role index, used instead of `CleanObstaclePrefab`
  float flyHeight = 10, flySpeedMultiplier = 2, flySpeed = 60;
  SkillLauncher skillLauncher = SkillLauncher::NONE;  // whether the magnet works around the hero or around his pet
  Ref<Character> character;
  Ref<CharacterControl> characterCtrl;
  Ref<SceneObject> trans;
  Ref<ShipsControl> playerContainer;
  std::optional<UsePetSkillEvent> gameEvent;  // the last skill that the pet used
  Ref<SceneObject> magicEffectObj, shieldParticle;
  Ref<SceneObject> magnetEffectObj;  // effect of the pet's magnet or the speed-up, whichever was started last
  Ref<SceneObject> flyerItem;
  Vec3 petOriginalPos{0, 100, 0};  // original local position of the pet's container; (0, 100, 0) if not known yet
  float flyTime = 0, flyDuration = 10;
  float magnetTime = 0, magnetDuration = 10;
  float shieldTime = 0, shieldDuration = 10;
  float rideTime = 0, rideDuration = 10;
  float speedUpTime = 0, SpeedUpDuration = 10;
  float doubleCoinsTimeLeft = 0;
  float doubleDamageTimeLeft = 0;

 private:
  Ref<PetModelController> runHolder_;  // the pet for which the run is paused; null if none
  Routine finishSkillShow();
  Routine playGrowthEffect();
  void replaceEffect(Ref<SceneObject>& place, Ref<SceneObject> prefab, Ref<SceneObject> parent, Vec3 position,
                     Vec3 rotation);
  void rememberPetPosition();
  bool hasPet() const;
  void sendCleaner();
  void endShootMode();
};

}  // namespace game
