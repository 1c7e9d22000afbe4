// Small records and components for the screens.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/screens/run/GuidUI.h"

namespace engine {
class AudioClip;
class ClipPlayer;
}  // namespace engine

namespace game {

struct StorySound {
  RECORD(StorySound, soundId, sound)
  int soundId = 0;
  Ref<AudioClip> sound;
};

struct TutorialContentClass {
  RECORD(TutorialContentClass, tutorialType, showObj, panelPos, objScale, showContent)
  UITutorialType tutorialType = UITutorialType::None;
  Ref<SceneObject> showObj;
  Vec3 panelPos{10, -12, 0};
  float objScale = 1;
  std::string showContent;
};
struct TutorialInfoClass {
  RECORD(TutorialInfoClass, levelId, waveId, tutorialType, waveTime)
  int levelId = 0, waveId = 0;
  UITutorialType tutorialType = UITutorialType::None;
  float waveTime = 0;
};

class ArmorUI final : public Component {
 public:
  COMPONENT(ArmorUI, Component)
};

class ModellevelShowUI final : public Component {
 public:
  COMPONENT(ModellevelShowUI, Component)
};

class LevelModelInit final : public Component {
 public:
  COMPONENT(LevelModelInit, Component)
};

class CgStartRole final : public Component {
 public:
  COMPONENT(CgStartRole, Component, cameraAnimator, CameraStartMove)
  Ref<ClipPlayer> cameraAnimator;
  void CameraStartMove();
};
class NyxorCgClass final : public Component {
 public:
  COMPONENT(NyxorCgClass, Component, NyxorCG)
  void NyxorCG() {}
};

}  // namespace game
