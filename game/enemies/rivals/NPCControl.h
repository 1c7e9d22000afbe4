// Controls a rival on the road. The rival runs like the hero, dodges obstacles, and is caught when the hero overtakes
// it.
#pragma once
#include "game/run/movement/CharacterControl.h"

namespace game {

class NPCRoadChecker;
enum class AnimatorEventType : int;

class NPCControl final : public CharacterControl {
 public:
  COMPONENT(NPCControl, CharacterControl, npcModelCtrl, npcModelId, npcModel, mark, isCatch, dis2Player, createNpcModel)
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  void Init() override;
  void UpdateLate() override;
  void OnJump() override;
  void OnRoll() override;
  void OnTurnLeft(bool isTurnBack) override;
  void OnTurnRight(bool isTurnBack) override;
  void OnBounceJump() override;
  void OnGround() override;
  void OnHurt() override;
  void OnDead() override;

  bool IsCatch() const { return isCatch; }
  void HandleControl(SwipeDir);
  void createNpcModel();  // loads the model that `npcModelId` selects; not called by the game

  Ref<NPCRoadChecker> roadChecker;
  Ref<PlayerModelController> npcModelCtrl;
  int npcModelId = 0;  // 0 selects the template "Npc_1"
  Ref<SceneObject> npcModel;
  Ref<SceneObject> mark;  // shown above the rival until it is caught or the run ends
  bool isCatch = false;
  float dis2Player = 0;  // how far the hero is ahead of the rival; negative if he is behind it

 private:
  void checkIfCaught();
  void sendAnimationEvent(AnimatorEventType, int param = 0);
};

}  // namespace game
