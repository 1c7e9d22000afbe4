// Shows firing mechs on the armour screen: two evolution stages of a mech side by side, or only the last one. Their
// shots come from a separate pool.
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
  static inline Ref<MechPreViewController> instance;  // the component that was created last
  void onCreate() override;                           // destroys all active shots
  // Type 1 shows the evolution stages 1 and 2, type 2 shows 2 and 3, and type 3 shows only 3.
  void ShowMechPreView(int type, int mechIndex);
  void LoadMechModel(int mechIndex, int level, Ref<SceneObject> parent);

  Ref<SceneObject> GetSpawnObjectByPrefab(Ref<SceneObject> prefab);  // returns null if `prefab` is null
  void AddObjectToPool(Ref<SceneObject> obj);

  Ref<SceneObject> MechContainerCenter, MechContainerLeft, MechContainerRight;
  Ref<PlayerModelController> playerModelCtrl;                          // the mech that was loaded last
  std::map<std::string, std::vector<Ref<SceneObject>>> objectDicPool;  // unused shots, by template name

 private:
  void setPairMode(bool isPair);
};

}  // namespace game
