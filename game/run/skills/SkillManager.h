// Starts the weapon, role and pet skills, which the player triggers with buttons. During a weapon or role skill, the
// run is paused and the hero is invincible.
#pragma once
#include "game/run/skills/Skill.h"

namespace game {

class PlayerModelController;
class SkillControl;

class SkillManager final : public Component {
 public:
  COMPONENT(SkillManager, Component, skillControl, skillList, canUseSkill, skillCGPrefabs, curSkill,
            roleSkillVoiceDelayTime, roleWeaponSkillVoiceDelayTime, petSkillVoiceDelayTime, needShowWeapon,
            isWeaponSkilling, isPlayerSkilling, isPetSkilling, RidePropTime, Initialize, UseWeaponSkill,
            UsePlayerNewSkill, UsePetSkill, UseProp, EndProp, CreateSkillCG, ClearHeroAround, UsePlayerSkill,
            ClearObstacle, UseItemSkill, SpeedUp, RideDriver, FlyByPet, GrowUp, UseMagnet, PlayWeaponSkillVoice,
            PlayDeviceSkillVoice, PlayPetSkillVoice)
  static inline Ref<SkillManager> instance;
  static Ref<SkillManager> Instance() { return instance; }
  void onCreate() override;

  void Initialize();  // called at the start of each run
  void InitData();

  // ---- Skills. The caller must first check whether the skill may be used. ----
  void UseWeaponSkill();
  void UsePlayerNewSkill();
  // Makes the pet send out `count` cleaners (see CleanObstacleItem.h), one every `interval` seconds. Each of them
  // disappears after `duration` seconds.
  void UsePetSkill(int count, float interval, float duration);
  void UsePlayerSkill();
  void ClearObstacle();
  void UseItemSkill() {}
  void CreateSkillCG();  // plays the cutscene for the role's skill
  void ClearHeroAround();

  // ---- Props. `type` is a `PropType`. `UseProp` returns the duration in seconds (always 30 for the ride). ----
  float UseProp(int type, float duration);
  void EndProp(int type);

  // ---- Skills that the pet gives the hero. They aren't used by the game. ----
  void SpeedUp() { sendPetSkillEvent(SkillType::SPEEDUP); }
  void RideDriver() { sendPetSkillEvent(SkillType::RIDE_DRIVER); }
  void FlyByPet() { sendPetSkillEvent(SkillType::FLY_BY_PET); }
  void GrowUp() { sendPetSkillEvent(SkillType::GrowUp); }
  void UseMagnet() { sendPetSkillEvent(SkillType::MAGNET); }

  void PlayWeaponSkillVoice();
  void PlayDeviceSkillVoice();
  void PlayPetSkillVoice();

  void OnWeaponSkillCGEnd();
  void OnSkillCGEnd();
  void OnPetSkillCGEnd();
  void OnPlayerNewSkillCGEnd();

  Ref<SkillControl> skillControl;
  std::vector<Skill> skillList;                  // skill n is at index n - 1
  std::shared_ptr<Skill> skill;                  // never set by the game
  bool canUseSkill = false;                      // whether skills are allowed at this point of the run
  std::vector<Ref<SceneObject>> skillCGPrefabs;  // cutscenes for the role skills, by role index
  SkillInfo curSkill;
  // Seconds between the start of a skill and its voice clip, by role or pet index.
  std::vector<float> roleSkillVoiceDelayTime, roleWeaponSkillVoiceDelayTime, petSkillVoiceDelayTime;
  bool needShowWeapon = false;  // whether the next weapon skill has to show the weapon first
  bool isWeaponSkilling = false, isPlayerSkilling = false, isPetSkilling = false;
  float RidePropTime = 10;

 private:
  Ref<PlayerModelController> idleHeroModel() const;  // the hero's model; null while it is playing a skill
  void ShowPlayerWeaponSkillCG();
  void ShowPlayerSkillCG();
  void holdRun(unsigned what);  // pauses the run during a skill and makes the hero invincible
  void releaseRun();
  void sendPetSkillEvent(SkillType);
  static void hitBosses();    // hits every `BrumaxBoss` and the visible weak points of other bosses, at any distance
  Ref<Component> runHolder_;  // the model or cutscene for which the run is paused; null if none
};

}  // namespace game
