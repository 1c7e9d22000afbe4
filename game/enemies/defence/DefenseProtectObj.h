// Controls the ally, who is tied to a stake and attacked by monsters in defence mode.
//
// When the ally dies, the revive screen opens. After a revival, the ally blinks and can't be hurt for a while, and all
// nearby monsters are killed.
//
// The behaviour graph "Defence/Director" starts the cutscenes `PlayHelpCG` and `PlaySaveFenloCG`.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
class Camera;
}  // namespace engine

namespace game {

class HPBarCtrl;
class NPCCGController;

class DefenseProtectObj final : public Component {
 public:
  using OnCGEnded = CallBack_Void;
  COMPONENT(DefenseProtectObj, Component, Health, hurtEffect, HPBar, muzhuangAnimator, curHp, PlayerObjs,
            curPlayerAnimator, curPlayerIndex, cameraTrans_Step1, cameraTrans_Step2, fenloStartTrans, randTime, Timer,
            isDead, isShowCG, hintArrowObj, uiCamera, helpTextPos, helpTextShowCameraPos, helpShowText, helpTextSize,
            hurtShowText, hurtTextSize, helpTime, helpTimer, resurrectEffect, undeadTime, Init, OnHurt, OnResurrect,
            ShowHintArrow, GetHPPercent, PlayTutorialSaveFenloCG, PlaySaveFenloCG, (PlayHelpCG, overload<Routine()>))
  static inline Ref<DefenseProtectObj> instance;  // null if there is no ally
  void onCreate() override;
  void onFrame() override;

  void Init();  // call this when a defence starts; chooses the ally's model
  void OnHurt(int damage);
  void OnDie();
  void OnResurrect();
  void ShowHintArrow(bool isShow);
  float GetHPPercent() const { return Health > 0 ? float(curHp) / float(Health) : 0; }
  void CryForHelp() { say(helpShowText, hurtTextSize); }  // shows the call for help in the smaller text size
  bool CanShowHurtText();                                 // returns true at most once every `helpTime` seconds

  // ---- Cutscenes ----
  Routine PlayHelpCG() { return PlayHelpCG(nullptr); }  // the ally calls for help while the run is paused
  Routine PlayHelpCG(OnCGEnded);                        // the callback is called when the run continues
  Routine PlayTutorialSaveFenloCG();                    // unused; a rescuer frees the ally, and both disappear
  // A rescuer frees the ally, they celebrate, and the level ends. `showNum` is the result passed to `GameFinish`.
  Routine PlaySaveFenloCG(float showNum);

  // ---- Model and health ----
  int Health = 50, curHp = 0;
  std::vector<Ref<SceneObject>> PlayerObjs;  // possible models of the ally
  int curPlayerIndex = 0;                    // index of the ally's model
  Ref<Animator> curPlayerAnimator;           // animates the ally
  Ref<Animator> muzhuangAnimator;            // animates the stake that the ally is tied to
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> hurtEffect, resurrectEffect, hintArrowObj;

  // ---- Positions of the camera and the rescuer ----
  Ref<SceneObject> cameraTrans_Step1, cameraTrans_Step2, helpTextShowCameraPos, fenloStartTrans;
  Ref<Camera> uiCamera;

  // ---- Speech ----
  float randTime = 5;  // seconds between animations in which the ally calls for help
  float Timer = 0;     // seconds since the last of these animations
  Ref<SceneObject> helpTextPos;
  std::string helpShowText;
  std::vector<std::string> hurtShowText;        // after a hit, one of these texts is shown at random
  float helpTextSize = 1, hurtTextSize = 0.5f;  // scale factors
  // After a hit, a text is shown at most once every `helpTime` seconds. `helpTimer` counts up from `-helpTime`, and the
  // next text may be shown once it is above 0.
  float helpTime = 5, helpTimer = 0;

  // ---- State ----
  bool isDead = false;
  bool isShowCG = false;  // true while a cutscene is playing
  float undeadTime = 0;   // seconds of invulnerability left
  Vec3 preCameraPos;      // position of the camera before the cutscene

 private:
  void chooseModel();
  void updateAnimatorSpeed(bool isPaused);
  void blink();
  void updateHelpAnimation();
  void setTrigger(const char* name);  // sets the trigger in the animators of the ally and the stake
  void setHealthBarVisible(bool isShown);
  void say(const std::string& text, float size);
  void storeCameraPosition();
  Routine killNearbyMonsters();
  Ref<NPCCGController> createRescuer(Ref<SceneObject> parent);
  Routine playRescue(Ref<NPCCGController> rescuer, float runTime);  // `runTime`: seconds until the rescuer arrives
  Vec3 findVisibleGround(float screenX) const;
};

}  // namespace game
