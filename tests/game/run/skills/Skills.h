// Fixture with a hero and his skills on a straight road, and functions that add obstacles and monsters.
#pragma once
#include "engine/behaviour/Behaviour.h"
#include "engine/core/Random.h"
#include "engine/picture/Camera.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/skills/CleanObstacleItem.h"
#include "game/run/skills/LaserControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillControl.h"
#include "game/run/skills/SkillManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

// Both references to the skills are read after Initialize. Role_Id is shared by all tests, so the
// destructor sets it back to the hero that the base fixture uses.
struct Skills : Hero {
  Ref<SkillManager> skills;
  Ref<SkillControl> buffs;
  Ref<PlayerAttackCtrl> attacks;

  Skills() {
    skills = spawn("Skills/SkillManager")->get<SkillManager>();
    SceneObject::create("Monsters")->add<MonsterManager>();
    skills->Initialize();
    buffs = skills->skillControl;
    attacks = player->attackCtrl;
    player->currentSpeed = running->speed = 0;  // the hero stands still, so the distances don't change
    ships->playerModelCtrl->Init(player, false);
  }
  ~Skills() override { GameDataManager::setVal(G_DataType::Role_Id, 100); }

  float z() const { return graph->object().localPosition().z; }  // local z position of the animated model

  static Ref<ObstacleComponent> addObstacle(Vec3 at, Ref<SceneObject> parent = nullptr) {
    auto o = SceneObject::create("Obstacle", parent);
    o->tag = "Obstacle";
    o->layer = Layer::Obstacle;
    o->setPosition(at);
    o->add<BoxCollider>()->isTrigger = true;
    auto obstacle = o->add<ObstacleComponent>();
    obstacle->obstacleTrans = SceneObject::create("Body", o);
    return obstacle;
  }
  static Ref<MonsterControl> addMonster(Vec3 at) {
    auto o = SceneObject::create("Monster");
    o->layer = Layer::Monster;
    o->setPosition(at);
    o->add<BoxCollider>()->isTrigger = true;
    // A minimal graph with one variable and one state that has no way out. It is attached before
    // the monster's Init runs.
    static const std::string life = R"(<BehaviourGraph><variable name="血量"/> <state name="活着"/></BehaviourGraph>)";
    o->add<Behaviour>()->graph = BehaviourGraph::read(life);
    auto monster = o->add<MonsterControl>();
    monster->Init();
    return monster;
  }
  static Ref<Camera> addCamera(Vec3 at = {0, 3, -8}) {
    auto o = SceneObject::create("Camera");
    o->tag = "MainCamera";
    o->setPosition(at);
    return o->add<Camera>();
  }
  // Copies are recognised by the suffix (Clone), so the template itself isn't found. Neither are
  // copies that have a parent, because the search covers the top level alone.
  static std::vector<Ref<SceneObject>> copiesOf(std::string_view name) {
    std::vector<Ref<SceneObject>> found;
    for (auto& o : world.roots())
      if (o->name == std::string(name) + "(Clone)") found.push_back(o);
    return found;
  }
  // Plays for `seconds` and returns the times at which copies of these templates appear at the top level of the scene.
  std::map<std::string, std::vector<float>> appearances(const std::vector<std::string>& names, float seconds) {
    std::map<std::string, std::vector<float>> times;
    // Remembers the copies already found, so one that stays for many frames is listed once, with
    // its first time.
    std::map<std::string, std::vector<Ref<SceneObject>>> known;
    for (float t = 0; t < seconds; t += 1 / 60.f) {
      for (auto& name : names)
        for (auto& o : copiesOf(name))
          if (!std::ranges::count(known[name], o)) known[name].push_back(o), times[name].push_back(t);
      world.frame(1 / 60.);
    }
    return times;
  }
};

}  // namespace game
