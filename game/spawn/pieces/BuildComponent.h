// Moves, turns or animates a decoration once the player comes near.
#pragma once
#include "engine/core/Names.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace engine {
class ClipPlayer;
}

namespace game {

struct BuildComponentInfo {  // what one decoration of a layout does
  RECORD(BuildComponentInfo, moveType, rotateType, target, speed, acceration, activeDis, animClip)
  int moveType = 0, rotateType = 0;  // of BuildComponent
  Vec3 target;
  float speed = 0, acceration = 0, activeDis = 0;
  std::shared_ptr<ObstacleAnimClip> animClip;
};

class BuildComponent final : public Component {
 public:
  ENUM_INSIDE(MoveType, 两点移动, 旋转, 静止)  // moves by `target`, turns, keeps still
  ENUM_INSIDE(RotateType, X轴, Y轴, Z轴)
  ENUM_INSIDE(AnimType, 无, 暂停后播放一次)  // none; held at its beginning, then played once
  COMPONENT(BuildComponent, Component, trans, playerTrans, moveType, rotateType, animType, target, speed, acceration,
            activeDis, anim, animClip, showEffect, isMoveEnd, isPlayAnim, direction, startSpeed, startPos)
  void onCreate() override { trans = &object(); }
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;

  void Init();  // prepares the motion, from where the decoration is now
  void UpdateMoveTowards();
  void UpdateRotation();
  void UpdateAnim();
  void InitAnim();
  void Serialize(BuildComponentInfo& info) const;
  void Deserialize(const BuildComponentInfo& info);

  Ref<SceneObject> trans, playerTrans;
  MoveType moveType{};
  RotateType rotateType{};
  AnimType animType{};
  Vec3 target;                      // the movement's way
  float speed = 0, acceration = 0;  // `speed` in radians a second for turning
  float activeDis = 0;              // ahead of the player; those beside and behind him move too
  Ref<ClipPlayer> anim;
  std::shared_ptr<ObstacleAnimClip> animClip;
  bool showEffect = false;  // the player has come near
  bool isMoveEnd = false;
  bool isPlayAnim = false;
  Vec3 direction;
  float startSpeed = 0;  // the movement's present speed
  Vec3 startPos;         // the movement's end

 private:
  void drawMovement() const;
};

}  // namespace game
