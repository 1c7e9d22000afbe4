// What comes and goes over the picture of a run.
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// Has the run's buttons in it: a finger that swipes from one steers or aims, as from anywhere else, and presses nothing.
class SwipeGround final : public Control {
 public:
  COMPONENT(SwipeGround, Control)
  bool takesPointer() const override { return false; }
  bool takesDrag(Vec2 way) const override;
};

// Where an interface shows what stands at a place of the world: in the world, too. None if that lies behind the camera.
std::optional<Vec3> placeOnScreen(const SceneObject& ofInterface, Vec3 worldPosition);

class BossHurtTipsEls final : public Component {  // a number that rises from where a boss was hit; used again and again
 public:
  COMPONENT(BossHurtTipsEls, Component, TipsLbl, FixPos, OffsetX, OffsetY, AddPosY, ToScale, scaleDuration,
            moveDuration, IsAvailable, Show)
  Ref<Label> TipsLbl;
  Vec3 FixPos;                        // beside the place that it is given
  float OffsetX = 100, OffsetY = 50;  // and so far at most from there
  float AddPosY = 80, ToScale = 2;
  float scaleDuration = 0.5f, moveDuration = 1;
  bool IsAvailable = true;

  void Show(int hurtNum, Vec3 fromPos);  // within its parent
  void onFrame() override;

 private:
  float age_ = 0;
  Vec3 from_;
};

class MonsterWorldItem final : public Component {  // what somebody in the run says
 public:
  COMPONENT(MonsterWorldItem, Component, talkBac, talkText, Init)
  Ref<Image> talkBac;
  Ref<Label> talkText;
  void Init(Vec3 worldPosition, std::string content, float destroyTime, Vec3 scale, int talkType);  // 0: it explodes
};

class GameSkillPanel final : public Component {  // names a skill; then the run goes on
 public:
  COMPONENT(GameSkillPanel, Component, desTime, roleIms, armorIms, skillTextImage, Init, Close)
  float desTime = 2;
  std::vector<Ref<SceneObject>> roleIms, armorIms;  // by index of the hero or armour
  Ref<Image> skillTextImage;
  void Init(int itemId);
  void onEnable() override { callLater("Close", desTime); }
  void Close();
};

}  // namespace game
