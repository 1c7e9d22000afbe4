// Manages the rival in a race. The player beats the rival by overtaking it on the road or by reaching a higher score.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NPCControl;
struct LevelInfo;

class NPCManager final : public Component {
 public:
  COMPONENT(NPCManager, Component, NPCPrefab, NPCshowDistance, NPCForwardDistance, npcScore, npcID, isShow, npcObj,
            ActivityLogic, CatchByPlayer, Logic, CreateNPC)
  static inline const std::string NPC_PREFAB_PATH = "NPC/NPC_";
  static Ref<NPCManager> Instance();  // returns null if the scene has none

  void Init();           // reads which rival was chosen in the menu, and the score to beat
  void ActivityLogic();  // call this every frame; the rival is caught once the player's score exceeds `npcScore`
  void CatchByPlayer();

  // ---- For a rival that appears during the run; not used by the game ----
  void Init(const LevelInfo&);
  void Logic();  // call this every frame; creates the rival once the hero has run far enough
  void CreateNPC();

  Ref<SceneObject> NPCPrefab;
  // `Logic` creates the rival when the hero has run `NPCshowDistance` - `NPCForwardDistance` metres.
  float NPCshowDistance = 200, NPCForwardDistance = 60;
  float npcScore = 0;
  int npcID = 0;        // counted from 0
  bool isShow = false;  // true once `CreateNPC` has created the rival, or the player's score has exceeded `npcScore`
  Ref<SceneObject> npcObj;
  Ref<NPCControl> npcControl;
};

}  // namespace game
