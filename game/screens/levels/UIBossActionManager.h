// The bosses on the map of levels: each stands where he will be met, walks ahead when the player catches up, and goes
// when he has been beaten. The table "BossActionConfig" tells where. A walk is seen once.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

ENUM(UIBossActionType, outEye = 1, stayIn, move, destroy)

struct levelActionConfig {  // from the time when that level is the highest open one, he stands there
  RECORD(levelActionConfig, actionId, levelId, positionId, boosId, acType, targetId, spriteName)
  int actionId = 0, levelId = 0;
  int positionId = 0;  // a level
  // ---- Settled when the map asks ----
  int boosId = 0;
  UIBossActionType acType = UIBossActionType::stayIn;
  int targetId = 0;  // the level to which he walks
  std::string spriteName;
};

struct UIBossAction {  // a boss
  RECORD(UIBossAction, boosId, spriteName, actions, actionsId)
  int boosId = 0;
  std::string spriteName;
  std::vector<levelActionConfig> actions;
  std::string actionsId;  // for authors

  levelActionConfig* GetLvelConfig(int levelId);  // null: he isn't there. A walk or farewell is told once
  static bool IsBossAniPlay(int boosId, int levelId);
  static void SetIsBossAniPlay(int boosId, int levelId);
};

class UIBossActionManager final : public Component {
 public:
  COMPONENT(UIBossActionManager, Component, bossConfigs, Initialize, CreateBossActionConfig, CreateLevelConfig)
  static inline Ref<UIBossActionManager> instance;
  std::vector<UIBossAction> bossConfigs;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& name);

  std::vector<levelActionConfig> GetBossActions(int levelId);  // those in sight, in the order of their places
  UIBossAction* GetBossAction(int booID);                      // or null

  // ---- Samples, for authors ----
  static constexpr const char* table = "BossActionConfig";
  void CreateBossActionConfig();
  void CreateLevelConfig();
};

class UIBossAvatarItem final : public Component {  // a boss on the map
 public:
  COMPONENT(UIBossAvatarItem, Component, boosSprite)
  Ref<Image> boosSprite;
  void RefreshBossAni(const levelActionConfig& ua, std::vector<Vec3> moveTrans);

 private:
  Routine walk(std::vector<Vec3> places);
  Routine leave();
};

}  // namespace game
