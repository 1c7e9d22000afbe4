// Small components and constants for the run.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class TutorialShowTip final : public Component {
 public:
  COMPONENT(TutorialShowTip, Component, textString, showTime, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  std::string textString;
  float showTime = 2;  // not used; the tip is always shown for 2 seconds
  bool isTriggered = false;
};

// Disappears when the hero touches it.
class PowerUp final : public Component {
 public:
  COMPONENT(PowerUp, Component)
  void onTriggerEnter(Ref<Collider>) override;
};

class CGAnimationEventReceiver final : public Component {
 public:
  COMPONENT(CGAnimationEventReceiver, Component)
};

struct GameData {
  static inline Ref<SceneObject> playerTrans;
};

// Constants that the game doesn't use: template paths, sprite names and messages.
struct RunConstants {
  static constexpr const char *PLAYER = "Players/Player_", *MECH = "Mechs/", *PET = "Players/Pets/Pet_",
                              *SKATEBOARD = "Players/Skateboard/Skateboard_", *DRIVER = "Players/Driver/Driver_",
                              *NPC = "Npc/Npc_";
  static constexpr const char *BISCUIT = "binggan", *HAMBURGER = "hanbao", *ICE_CREAM = "xuegao";
  static constexpr const char* RESURRECTUI_UPGRADE_TIP = "人家需要更厉害的船啦！";
  static constexpr const char* RESURRECTUI_RESURRECT_TIP = "英雄还没有倒下，快来复活他吧！";
};

}  // namespace game
