// A rival on the road. He runs like the hero, looks out for obstacles, and is caught when the hero passes him.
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
  void createNpcModel();  // by its number

  Ref<NPCRoadChecker> roadChecker;
  Ref<PlayerModelController> npcModelCtrl;
  int npcModelId = 0;  // from 0
  Ref<SceneObject> npcModel;
  Ref<SceneObject> mark;  // over him, while he is to be caught
  bool isCatch = false;
  float dis2Player = 0;  // how far the hero is ahead of him

 private:
  void checkCatch();
  void tell(AnimatorEventType, int param = 0);
};

}  // namespace game
