// Fixture with a hero on a road and three monster IDs: 1 and 3 are valid, but 2 has no prefab.
#pragma once
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/common/Fixture.h"
#include "tests/game/run/skills/Skills.h"

namespace game {

struct Fight : Skills {
  Ref<SpawnManager> pools;
  Ref<SceneObject> monsterTemplate, place;
  Ref<MonsterManager> registry = MonsterManager::Instance;

  Fight() {
    monsterTemplate = readTree(
        "<object name='Imp' layer='Monster'><MonsterControl monsterID='1' monsterTrans='Model' modelSize='1'/>"
        "<object name='Model' layer='Monster'><BoxCollider isTrigger='true'/></object></object>",
        "Imp");
    pools = SceneObject::create("Pools")->add<SpawnManager>();
    pools->monsterPrefabs = {monsterTemplate, nullptr, monsterTemplate};
  }
  ~Fight() override { destroyNow(monsterTemplate); }

  template <class T> static Ref<T> make(const char* name = "Thing") { return Game::make<T>(name); }
  std::vector<Ref<MonsterControl>>& monsters() { return registry->monsters; }
  void killAll() {
    for (auto& monster : std::vector(monsters())) monster->RecycleAsset();
  }
};

}  // namespace game
