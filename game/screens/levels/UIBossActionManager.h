// The bosses on the map of the campaign. A boss waits a few levels ahead of the player. When the player catches up, the
// boss walks on to another level, and when the player has passed its last level, it disappears. Each of these
// animations is shown only once. The table "BossActionConfig" lists the bosses and their positions.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

ENUM(UIBossActionType, outEye = 1, stayIn, move, destroy)

struct levelActionConfig {  // where a boss stands once `levelId` is the highest unlocked level
  RECORD(levelActionConfig, actionId, levelId, positionId, boosId, acType, targetId, spriteName)
  int actionId = 0, levelId = 0;
  int positionId = 0;  // ID of the level where the boss stands
  // ---- Set by UIBossActionManager::GetBossActions ----
  int boosId = 0;
  UIBossActionType acType = UIBossActionType::stayIn;
  int targetId = 0;  // ID of the level that the boss walks to
  std::string spriteName;
};

struct UIBossAction {  // a boss and the places where it appears on the map
  RECORD(UIBossAction, boosId, spriteName, actions, actionsId)
  int boosId = 0;
  std::string spriteName;
  std::vector<levelActionConfig> actions;
  std::string actionsId;  // not used by the game

  // Returns what the boss does while `levelId` is the highest unlocked level, or null if it isn't on the map. The
  // actions `move` and `destroy` are returned only once.
  levelActionConfig* GetLvelConfig(int levelId);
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

  std::vector<levelActionConfig> GetBossActions(int levelId);  // the bosses on the map, sorted by position
  UIBossAction* GetBossAction(int booID);                      // not used by the game

  // ---- Example tables for content authors ----
  static constexpr const char* table = "BossActionConfig";
  void CreateBossActionConfig();
  void CreateLevelConfig();
};

class UIBossAvatarItem final : public Component {  // a boss on the map
 public:
  COMPONENT(UIBossAvatarItem, Component, boosSprite)
  Ref<Image> boosSprite;
  // `moveTrans` contains the level buttons that the boss walks past. They may be moved while the boss is walking.
  void RefreshBossAni(const levelActionConfig& ua, std::vector<Ref<SceneObject>> moveTrans);

 private:
  Routine walk(std::vector<Ref<SceneObject>> levels);
  Routine leave();
};

}  // namespace game
