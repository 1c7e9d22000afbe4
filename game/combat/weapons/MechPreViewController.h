// The stage on which the armour screen shows a mech that fires, at one or two levels side by side. It has a pool of its
// own for their shots.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PlayerModelController;

class MechPreViewController final : public Component {
 public:
  COMPONENT(MechPreViewController, Component, MechContainerCenter, MechContainerLeft, MechContainerRight,
            playerModelCtrl, ShowMechPreView, LoadMechModel)
  static inline Ref<MechPreViewController> instance;  // the stage made last
  void onCreate() override;                           // what flew before is gone
  void ShowMechPreView(int type, int mechIndex);      // 1: levels 1 and 2, 2: 2 and 3, 3: 3 alone
  void LoadMechModel(int mechIndex, int level, Ref<SceneObject> parent);

  Ref<SceneObject> GetSpawnObjectByPrefab(Ref<SceneObject> prefab);  // inactive; none, logged, if it fails
  void AddObjectToPool(Ref<SceneObject> obj);

  Ref<SceneObject> MechContainerCenter, MechContainerLeft, MechContainerRight;
  Ref<PlayerModelController> playerModelCtrl;                          // of the mech loaded last
  std::map<std::string, std::vector<Ref<SceneObject>>> objectDicPool;  // idle shots by template

 private:
  void showContainers(bool isPair);
};

}  // namespace game
