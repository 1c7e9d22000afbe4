// The properties of the heroes' and the mechs' shots, and the managers that load them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct BulletLevelPropertyConfig {  // properties of a hero's shots at one of his levels; the chances are in percent
  RECORD(BulletLevelPropertyConfig, level, bulletDamage, bulletNumber, shootRate, bulletOffsets, cdTime, minCdTime,
         bulletBombDamage, bulletBombRange, stunChance, critChance, passChance, countChance, countDamage, slowTime,
         slowPercent, moveSpeed)
  int level = 0;
  float bulletDamage = 0;
  int bulletNumber = 0;       // number of shots in a burst
  float shootRate = 0;        // seconds between shots
  std::string bulletOffsets;  // deviations of successive shots in degrees: "-0.5,0,0.5"
  float cdTime = 0, minCdTime = 0, bulletBombDamage = 0, bulletBombRange = 0, stunChance = 0, critChance = 0,
        passChance = 0, countChance = 0, countDamage = 0, slowTime = 0, slowPercent = 0, moveSpeed = 0;
};
struct MechLevelPropertyConfig : BulletLevelPropertyConfig {  // properties of a mech's shots at one armour level
  RECORD_OF(MechLevelPropertyConfig, BulletLevelPropertyConfig)
};

struct RoleBulletPropertyConfig : BulletLevelPropertyConfig {  // a row of the table "RoleBulletPropertysConfig"
  RECORD_OF(RoleBulletPropertyConfig, BulletLevelPropertyConfig, roleId)
  int roleId = 0;  // number of the hero, counted from 1
};
struct MechPropertyConfig : MechLevelPropertyConfig {  // a row of the table "MechPropertysConfig"
  RECORD_OF(MechPropertyConfig, MechLevelPropertyConfig, mechId)
  int mechId = 0;  // number of the hero who owns the mech, counted from 1
};

class RoleBulletPropertyManager final : public Component {
 public:
  COMPONENT(RoleBulletPropertyManager, Component, bulletProConfigs)
  static constexpr const char* table = "RoleBulletPropertysConfig";
  static inline Ref<RoleBulletPropertyManager> instance;
  std::vector<RoleBulletPropertyConfig> bulletProConfigs;
  void onCreate() override;
  void Initialize();
  void OnCfgUpdateResult(const std::string& cfgName);
  // Returns a copy of the row, or null if there is no such row.
  std::shared_ptr<BulletLevelPropertyConfig> GetBulletPropertyConfig(int roleId, int level) const;
  static void CreateBulletPropertyConfig();  // developer tool: writes a sample table
};

class MechPropertyManager final : public Component {
 public:
  COMPONENT(MechPropertyManager, Component, mechProConfigs)
  static constexpr const char* table = "MechPropertysConfig";
  static inline Ref<MechPropertyManager> instance;
  std::vector<MechPropertyConfig> mechProConfigs;
  void onCreate() override;
  void Initialize();
  void OnCfgUpdateResult(const std::string& cfgName);
  std::shared_ptr<MechLevelPropertyConfig> GetMechPropertyConfig(int mechId, int level) const;
  static void CreateMechPropertyConfig();  // developer tool: writes a sample table
};

}  // namespace game
