// Small parts of the run's interface, such as damage numbers and speech bubbles.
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

// The parent of the run's buttons. A swipe that starts on a button steers the hero or aims, just like a swipe that
// starts anywhere else, and doesn't press the button.
class SwipeGround final : public Control {
 public:
  COMPONENT(SwipeGround, Control)
  bool blocksPointer() const override { return false; }
  bool acceptsDrag(Vec2 way) const override;
};

// Returns the point on the interface's canvas, in world coordinates, at which `worldPosition` appears on the screen.
// Returns nullopt if `worldPosition` is behind the camera or there is no camera.
std::optional<Vec3> projectToCanvas(const SceneObject& ofInterface, Vec3 worldPosition);

std::string breakAfterComma(std::string goal);  // starts a new line after the first comma in a level's goal

class BossHurtTipsEls final : public Component {  // a damage number that rises from where a boss was hit; pooled
 public:
  COMPONENT(BossHurtTipsEls, Component, TipsLbl, FixPos, OffsetX, OffsetY, AddPosY, ToScale, scaleDuration,
            moveDuration, IsAvailable, Show)
  Ref<Label> TipsLbl;
  Vec3 FixPos;                        // offset from the position that is passed to `Show`
  float OffsetX = 100, OffsetY = 50;  // limits of an additional random offset
  float AddPosY = 80, ToScale = 2;
  float scaleDuration = 0.5f, moveDuration = 1;
  bool IsAvailable = true;

  void Show(int hurtNum, Vec3 fromPos);  // `fromPos` is relative to the parent
  void onFrame() override;

 private:
  float age_ = 0;
  Vec3 startPosition_;
};

class MonsterWorldItem final : public Component {  // a speech bubble shown during a run
 public:
  COMPONENT(MonsterWorldItem, Component, talkBac, talkText, Init)
  Ref<Image> talkBac;
  Ref<Label> talkText;
  // If `talkType` is 0, the bubble is shaped like an explosion.
  void Init(Vec3 worldPosition, std::string content, float destroyTime, Vec3 scale, int talkType);
};

class GameSkillPanel final : public Component {  // shows a skill's name, then resumes the run; not used by the game
 public:
  COMPONENT(GameSkillPanel, Component, desTime, roleIms, armorIms, skillTextImage, Init, Close)
  float desTime = 2;                                // how long the panel is shown, in seconds
  std::vector<Ref<SceneObject>> roleIms, armorIms;  // a picture for each hero and each suit of armour
  Ref<Image> skillTextImage;
  void Init(int itemId);
  void onEnable() override { callLater("Close", desTime); }
  void Close();
};

}  // namespace game
