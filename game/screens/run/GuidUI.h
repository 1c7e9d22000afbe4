// Shows guides, which stop the run to teach the player how to shoot, use a skill or hit a boss's weak point.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace game {

class SimpleTweenAni;

ENUM(UITutorialType, None, Shoot, Skill, Enengy)  // `Enengy` shows a boss's weak point

class GuidUI final : public Component {  // part of the run's screen (GameRunUI)
 public:
  COMPONENT(GuidUI, Component, textArea, ShowMessage, talkLab, tutorialType, ClickPanel, LeftRightMoveFinger,
            textAreaAnim, shootContent, ShowTimes, Background, SkillBtn, WeaponBtn, GameCamera, ClickFingerInGame,
            curObject, isShowEnergyGuider, lastTime, curTime, WaitTimesForEnergy, isBreak, talkContent, conIndex,
            wordAppearTime, EndTowerTutorial, ShowTip, ShowTextPanel, InitShowCount)
  static inline Ref<GuidUI> Instance;
  void onCreate() override { Instance = this; }
  void onEnable() override;
  void onFrame() override;

  // Starts a guide. Time slows down until it stops. When the guide ends, time continues and `callback` is called.
  //
  // `TargetObj` depends on the type:
  // - Shoot: null
  // - Skill: the skill's button
  // - Enengy: the weak point; `camera` is the camera that shows it
  //
  // Returns false if the run's interface is hidden or the arguments are invalid (this is logged).
  bool Show(UITutorialType type, Ref<SceneObject> TargetObj, Vec3 ClickPosOffset, Ref<Camera> camera,
            CallBack_Void callback);
  void EndTowerTutorial();
  UITutorialType tutorialType = UITutorialType::None;  // `Skill` remains set until the player uses the skill
  Ref<SceneObject> SkillBtn, WeaponBtn;                // the buttons that guides can point to
  Ref<SceneObject> curObject;                          // the button or weak point that is being shown; may be null

  // ---- Widgets ----
  Ref<SceneObject> Background, ClickPanel, LeftRightMoveFinger;
  // A camera that draws the boss's weak point in front of `Background`, and the finger that points to the weak point.
  Ref<SceneObject> GameCamera, ClickFingerInGame;
  Ref<Camera> mainCamera;

  // ---- The message ----
  Ref<SceneObject> textArea;
  Ref<Label> talkLab;
  Ref<SimpleTweenAni> textAreaAnim;
  std::vector<std::string> ShowMessage;  // tutorial messages
  std::string shootContent = "这里是射击引导信息";
  int ShowTimes = 0;                     // index of the next message; if it is too high, the last one is shown
  std::vector<std::string> talkContent;  // pages of the message
  int conIndex = 0;                      // number of pages that have been typed out
  float wordAppearTime = 0.1f;
  bool isBreak = false;                 // set this to show the whole page at once
  void ShowTip(std::string tipString);  // pages are separated by "_"; only the first one is shown
  void ShowTextPanel(UITutorialType type);
  void InitShowCount() { ShowTimes = 0; }

  // ---- How long a weak point is shown after time stops ----
  bool isShowEnergyGuider = false;
  double lastTime = 0, curTime = 0;
  float WaitTimesForEnergy = 2;  // seconds

 private:
  bool begin(Vec3 fingerOffset);
  void showMask();
  void showShooting(Vec3 fingerOffset);
  void showSkill(Vec3 fingerOffset);
  void showWeakPoint();
  void moveToHighlightLayer(Ref<SceneObject> part);
  void pointAtWeakPoint();
  void placeMessage();
  bool isDone();
  Routine SlowDown();
  Routine TypePage();
  CallBack_Void endCallback;
  // The original layers of the weak point's objects. They are restored when the guide ends, because shots find their
  // targets by layer.
  std::vector<std::pair<Ref<SceneObject>, int>> originalLayers_;
  bool isGuiding_ = false, hasPaused_ = false;
};

}  // namespace game
