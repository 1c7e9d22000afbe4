// Gives each attacking monster a place of its own around the hero, or the ally that it attacks: at its attack distance,
// beside the others, and on the screen. Places are looked for on a ring, for a flying monster on a sphere: first where it is, then to both sides.
// One that finds none tries a wider ring in the next pass.
//
// Earlier ones in the list are in nobody's way: the nearer rings first, on a ring those that walk before those that fly.
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

class MonsterControl;

class MonsterPosFixManager final : public Component {
 public:
  using SetFixTargetPos = CallBack_Vector3;
  struct MonsterPosFixInfo {
    RECORD(MonsterPosFixInfo, mc, targetPos, offset, curAttackDistance, needReFixPos)
    Ref<MonsterControl> mc;
    Vec3 targetPos;  // the last one that it was given
    Vec3 offset;     // from its model to its centre
    SetFixTargetPos SetPosFixTarget;
    float curAttackDistance = 0;  // the radius of its ring
    bool needReFixPos = true;     // although it is still on its way
    Vec3 place() const;
    float radius() const;
  };
  COMPONENT(MonsterPosFixManager, Component, interval, accuracy, framecount, monsterPosFixInfoList, chongdierange,
            AttackDistanceAddRange, cam, playertrans, needSortByAttackDis, DoPosFix)
  static inline Ref<MonsterPosFixManager> instance;
  void onCreate() override;
  void onStart() override;
  void onLateFrame() override;
  void OnDrawGizmos() const;  // for the level editor

  void AddMonsterPosFixInfo(Ref<MonsterControl>, SetFixTargetPos);  // told of each new place
  void RemoveMonsterPosFixInfo(Ref<MonsterControl>);                // and the others close up
  void CleanMonsterPosFixInfoList();                                // without those that have gone
  void DoPosFix();

  int interval = 0;    // frames between two passes
  float accuracy = 1;  // of the search: degrees, and the step by which a ring grows
  int framecount = 0;
  std::vector<MonsterPosFixInfo> monsterPosFixInfoList;
  float chongdierange = 0;            // the share by which two may overlap
  float AttackDistanceAddRange = 15;  // how much farther than its attack distance one may stand
  Ref<Camera> cam;
  Ref<SceneObject> playertrans;  // the hero's model
  bool needSortByAttackDis = false;

 private:
  struct Search;
  struct Found;
  void begin();
  void placeGroup(size_t first, size_t end);
  void place(size_t index, float ring);
  Vec3 targetOf(const MonsterControl&) const;  // the hero's model, or the ally that it attacks
  Vec3 GetTargetPos(const Search&);
  std::optional<Found> searchSide(const Search&, float side) const;
  std::optional<Found> tilt(const Search&, Vec3 direction, float first, float downLimit) const;
  bool Check(size_t index, Vec3 point, float radius) const;
  float FindWidthLimit(const Search&, float side) const;
  float FindHeightLimit(const Search&, Vec3 axis) const;
  bool CheckInScreen(const Search&, Vec3 axis, float angle, Vec3 extent, bool isWidth) const;
  void widenRing(MonsterPosFixInfo&);
  float step() const { return accuracy > 0 ? accuracy : 1; }
};

}  // namespace game
