// Moves, rotates or animates a decoration when the hero comes near.
#pragma once
#include "engine/core/Names.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace engine {
class ClipPlayer;
}

namespace game {

struct BuildComponentInfo {  // settings of a decoration's BuildComponent
  RECORD(BuildComponentInfo, moveType, rotateType, target, speed, acceration, activeDis, animClip)
  int moveType = 0, rotateType = 0;  // values of `BuildComponent::MoveType` and `RotateType`
  Vec3 target;
  float speed = 0, acceration = 0, activeDis = 0;
  std::shared_ptr<ObstacleAnimClip> animClip;
};

class BuildComponent final : public Component {
 public:
  ENUM_INSIDE(MoveType, 两点移动, 旋转, 静止)  // moves by `target`, rotates, or doesn't move
  ENUM_INSIDE(RotateType, X轴, Y轴, Z轴)
  ENUM_INSIDE(AnimType, 无, 暂停后播放一次)  // no clip, or a clip that is played once when the hero comes near
  COMPONENT(BuildComponent, Component, trans, playerTrans, moveType, rotateType, animType, target, speed, acceration,
            activeDis, anim, animClip, showEffect, isMoveEnd, isPlayAnim, direction, startSpeed, startPos)
  void onCreate() override { trans = &object(); }
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;

  void Init();  // prepares the movement or rotation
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
  Vec3 target;                      // the offset that the decoration moves by
  float speed = 0, acceration = 0;  // for rotations, `speed` is in radians per second
  // The decoration is activated when it is no more than this far ahead of the hero, or when it is beside or behind him.
  // If this is more than 0, the decoration also has to be within this distance plus 50 m, in any direction.
  float activeDis = 0;
  Ref<ClipPlayer> anim;
  std::shared_ptr<ObstacleAnimClip> animClip;
  bool showEffect = false;  // whether the decoration has been activated
  bool isMoveEnd = false;
  bool isPlayAnim = false;
  Vec3 direction;
  float startSpeed = 0;  // current speed
  Vec3 startPos;         // the end of the movement, despite the name

 private:
  void drawMovement() const;
};

}  // namespace game
