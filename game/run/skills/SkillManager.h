// The skills that the player starts from the screens: the weapon's, the role's and the pet's. While one of
// the hero's own two plays, the run rests, nothing hurts him, and what is near him is cleared away.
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

  void Initialize();  // once a run, when its player is there
  void InitData();

  // ---- Skills. The screens ask first whether one may be used ----
  void UseWeaponSkill();
  void UsePlayerNewSkill();
  void UsePetSkill(int count, float interval, float duration);  // of the runners that the pet sends out
  void UsePlayerSkill();
  void ClearObstacle();
  void UseItemSkill() {}
  void CreateSkillCG();  // the role's cut-scene
  void ClearHeroAround();

  // ---- Props: a `PropType`, and seconds; gives the seconds to be shown ----
  float UseProp(int type, float duration);
  void EndProp(int type);

  // ---- Skills that the pet gives the hero ----
  void SpeedUp() { raisePetSkill(SkillType::SPEEDUP); }
  void RideDriver() { raisePetSkill(SkillType::RIDE_DRIVER); }
  void FlyByPet() { raisePetSkill(SkillType::FLY_BY_PET); }
  void GrowUp() { raisePetSkill(SkillType::GrowUp); }
  void UseMagnet() { raisePetSkill(SkillType::MAGNET); }

  void PlayWeaponSkillVoice();
  void PlayDeviceSkillVoice();
  void PlayPetSkillVoice();

  void OnWeaponSkillCGEnd();
  void OnSkillCGEnd();
  void OnPetSkillCGEnd();
  void OnPlayerNewSkillCGEnd();

  Ref<SkillControl> skillControl;
  std::vector<Skill> skillList;                  // skill n is in row n - 1
  std::shared_ptr<Skill> skill;                  // whose duration the pet's gifts have; none: that of a plain one
  bool canUseSkill = false;                      // the present stretch of the run allows skills
  std::vector<Ref<SceneObject>> skillCGPrefabs;  // by role index
  SkillInfo curSkill;
  // Seconds from a skill's start to its voice, by role or pet index.
  std::vector<float> roleSkillVoiceDelayTime, roleWeaponSkillVoiceDelayTime, petSkillVoiceDelayTime;
  bool needShowWeapon = false;  // before the next weapon skill
  bool isWeaponSkilling = false, isPlayerSkilling = false, isPetSkilling = false;
  float RidePropTime = 10;

 private:
  Ref<PlayerModelController> freeHero() const;  // none while one of his skills plays, for it would be refused
  void ShowPlayerWeaponSkillCG();
  void ShowPlayerSkillCG();
  void holdRun(unsigned what);  // as long as the hero's model is there to show the skill; protects him
  void letGo();
  void raisePetSkill(SkillType);
  static void destroyWeakPoints();
  Ref<Component> show_;  // holds the run
};

}  // namespace game
