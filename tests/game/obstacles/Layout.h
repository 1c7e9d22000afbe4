// Fixture with an obstacle layout on a straight road, the object pools that it uses, and a hero who stands still.
#pragma once
#include "engine/data/Templates.h"
#include "game/leveldata/format/DataSerializer.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Layout : Track {
  enum { Hurdle = 1, Crate = 4, MovingWall = 7, Moment = 13 };
  Ref<SpawnManager> pools;
  Ref<ObstacleGroup> layout;
  ObstacleGroupData data;

  Layout() {
    auto piece = addPiece({straight(0, 600)});
    addPlayer();
    player->setEnabled(false);  // the hero stands still
    running->setEnabled(false);
    pools = spawn("Spawns/SpawnManager")->get<SpawnManager>();
    layout = SceneObject::create("障碍方案1", Ref(&piece->object()))->add<ObstacleGroup>();
  }

  std::shared_ptr<ObstacleComponentFieldInfoData> addObstacle(int id, Vec3 place) {
    return addTo(data.obstacleInfoList, place, &ObstacleComponentFieldInfoData::obstacleID, id);
  }
  void show() {
    layout->CreateObstacleGroup(data, true);
    layout->ShowObstacles();
  }
  void look(Vec3 from) {  // moves the hero and updates only the layout
    player->object().setPosition(from);
    layout->onFrame();
  }
  bool isOut(size_t i = 0) const { return bool(layout->obstacleObjs[i]); }

  template <class T, class Base>
  static std::shared_ptr<T> addTo(DataRecords<T>& list, Vec3 place, int Base::* number, int id) {
    auto record = std::make_shared<T>();
    (*record).*number = id;
    record->localPosition = place;
    record->localRotation = {};
    record->localScale = Vec3::one;
    list.push_back(record);
    return record;
  }
};

}  // namespace game
