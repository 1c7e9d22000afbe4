// Finds a free position for each attacking monster, normally at its attack distance from the target and clear of the
// other monsters.
//
// The search starts in the direction from the target to the monster's last assigned position. It continues both ways
// along a circle around the target, up to the edges of the screen. Flying monsters also try higher and lower positions.
// A monster that finds no free position tries a larger circle in the next pass.
//
// A monster only avoids the monsters before it in `monsterPosFixInfoList`, which is sorted by the radius of the
// circles. On the same circle, walking monsters come before flying ones.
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
    Vec3 targetPos;  // the position assigned to the monster, or its own position until one has been assigned
    Vec3 offset;     // from the model's position to the monster's centre
    SetFixTargetPos SetPosFixTarget;
    float curAttackDistance = 0;  // radius of the search circle around the target
    bool needReFixPos = true;     // if true, searches again even if the monster hasn't reached its position yet
    Vec3 place() const;
    float radius() const;
  };
  COMPONENT(MonsterPosFixManager, Component, interval, accuracy, framecount, monsterPosFixInfoList, chongdierange,
            AttackDistanceAddRange, cam, playertrans, needSortByAttackDis, DoPosFix)
  static inline Ref<MonsterPosFixManager> instance;
  void onCreate() override;
  void onStart() override;
  void onLateFrame() override;
  void OnDrawGizmos() const;  // draws the positions; not called by the game

  void AddMonsterPosFixInfo(Ref<MonsterControl>, SetFixTargetPos);  // calls the callback for each new position
  void RemoveMonsterPosFixInfo(Ref<MonsterControl>);                // the other monsters then look for new positions
  void CleanMonsterPosFixInfoList();                                // removes monsters that are inactive or destroyed
  void DoPosFix();

  int interval = 0;    // number of frames to skip between calls of `DoPosFix`
  float accuracy = 1;  // search step in degrees; also how many metres the radius grows after a failed search
  int framecount = 0;
  std::vector<MonsterPosFixInfo> monsterPosFixInfoList;
  float chongdierange = 0;            // fraction by which two monsters may overlap
  float AttackDistanceAddRange = 15;  // how much the search circle's radius may exceed the monster's attack distance
  Ref<Camera> cam;
  Ref<SceneObject> playertrans;  // the hero's model
  bool needSortByAttackDis = false;

 private:
  struct Search;
  struct Found;
  void begin();
  void placeGroup(size_t first, size_t end);
  void place(size_t index, float ring);
  // Returns the position of the monster's target or, if the target is the hero, that of his model.
  Vec3 targetPosition(const MonsterControl&) const;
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
