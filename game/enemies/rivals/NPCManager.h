// The rival of the activity mode: a score to beat, and a runner on the road.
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
  static Ref<NPCManager> Instance();  // the scene's, or none

  void Init();           // takes the rival chosen in the menu
  void ActivityLogic();  // every frame: has the player's score passed the rival's?
  void CatchByPlayer();

  // ---- The runner ----
  void Init(const LevelInfo&);
  void Logic();  // places it once the hero has run far enough
  void CreateNPC();

  Ref<SceneObject> NPCPrefab;
  float NPCshowDistance = 200;    // of the run, where it is met…
  float NPCForwardDistance = 60;  // …and so much earlier it is placed
  float npcScore = 0;
  int npcID = 0;        // from 0
  bool isShow = false;  // it stands on the road, or the hero has caught it
  Ref<SceneObject> npcObj;
  Ref<NPCControl> npcControl;
};

}  // namespace game
