// Halts a run that is shot through and shows the player what to do: to fire, to use a skill, to hit a weak point.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace game {

class SimpleTweenAni;

ENUM(UITutorialType, None, Shoot, Skill, Enengy)

class GuidUI final : public Component {  // a part of the run's screen
 public:
  COMPONENT(GuidUI, Component, textArea, ShowMessage, talkLab, tutorialType, ClickPanel, LeftRightMoveFinger,
            textAreaAnim, shootContent, ShowTimes, Background, SkillBtn, WeaponBtn, GameCamera, ClickFingerInGame,
            curObject, isShowEnergyGuider, lastTime, curTime, WaitTimesForEnergy, isBreak, talkContent, conIndex,
            wordAppearTime, EndTowerTutorial, ShowTip, ShowTextPanel, InitShowCount)
  static inline Ref<GuidUI> Instance;
  void onCreate() override { Instance = this; }
  void onEnable() override;
  void onFrame() override;

  // A skill is shown by its button, a weak point by the thing itself and the camera that sees it. Time slows down until
  // it stands, and goes on when the player has done it; then `callback` is called.
  // False, logged: there is nothing to show.
  bool Show(UITutorialType type, Ref<SceneObject> TargetObj, Vec3 ClickPosOffset, Ref<Camera> camera,
            CallBack_Void callback);
  void EndTowerTutorial();
  UITutorialType tutorialType = UITutorialType::None;  // `Skill` stays until the skill is used
  Ref<SceneObject> SkillBtn, WeaponBtn;                // to be shown
  Ref<SceneObject> curObject;                          // shown now

  // ---- Its parts ----
  Ref<SceneObject> Background, ClickPanel, LeftRightMoveFinger;
  Ref<SceneObject> GameCamera, ClickFingerInGame;  // show a weak point above the mask
  Ref<Camera> mainCamera;

  // ---- What it says ----
  Ref<SceneObject> textArea;
  Ref<Label> talkLab;
  Ref<SimpleTweenAni> textAreaAnim;
  std::vector<std::string> ShowMessage;  // one a guide: by `ShowTimes`, and then the last one
  std::string shootContent = "这里是射击引导信息";
  int ShowTimes = 0;
  std::vector<std::string> talkContent;  // pages
  int conIndex = 0;
  float wordAppearTime = 0.1f;
  bool isBreak = false;                 // shows the whole page at once
  void ShowTip(std::string tipString);  // "_" parts its pages
  void ShowTextPanel(UITutorialType type);
  void InitShowCount() { ShowTimes = 0; }

  // ---- A weak point is shown so long, once time stands ----
  bool isShowEnergyGuider = false;
  double lastTime = 0, curTime = 0;
  float WaitTimesForEnergy = 2;

 private:
  bool begin(Vec3 fingerOffset);
  void showMask();
  void showShooting(Vec3 fingerOffset);
  void showSkill(Vec3 fingerOffset);
  void showWeakPoint();
  void moveToHighlight(Ref<SceneObject> part);
  void pointAtWeakPoint();
  void placeMessage();
  bool isDone();
  Routine SlowDown();
  Routine TypePage();
  CallBack_Void endCallback;
  std::vector<std::pair<Ref<SceneObject>, int>> layers_;  // that the shown thing had: shots find it by them
  bool isGuiding_ = false, hasPaused_ = false;
};

}  // namespace game
