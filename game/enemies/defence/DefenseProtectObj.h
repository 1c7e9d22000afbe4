// The friend at the stake whom monsters attack in a defence: a hero of another role than the player's. When it dies, the
// revive screen opens; revived, it blinks, can't be hurt for a while, and drives away all that is near.
//
// Its scenes are routines. A stage's behaviour graph calls them and waits: DefenseProtectObj.PlaySaveFenloCG.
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
  static inline Ref<DefenseProtectObj> instance;  // none outside defences
  void onCreate() override;
  void onFrame() override;

  void Init();  // for a defence: chooses who it is
  void OnHurt(int damage);
  void OnDie();
  void OnResurrect();
  void ShowHintArrow(bool isShow);
  float GetHPPercent() const { return Health > 0 ? float(curHp) / float(Health) : 0; }
  void CryForHelp() { say(helpShowText, hurtTextSize); }  // small, over the fight
  bool CanShowHurtText();                                 // and then not again for `helpTime` seconds

  // ---- Scenes; the run rests meanwhile ----
  Routine PlayHelpCG() { return PlayHelpCG(nullptr); }  // it calls for help
  Routine PlayHelpCG(OnCGEnded);                        // called when the run goes on
  Routine PlayTutorialSaveFenloCG();                    // the hero's friend sets it free, and both leave
  Routine PlaySaveFenloCG(float showNum);               // the same with a feast, and the level ends with that result

  // ---- What it is ----
  int Health = 50, curHp = 0;
  std::vector<Ref<SceneObject>> PlayerObjs;           // a model for each role
  int curPlayerIndex = 0;                             // the one that it has
  Ref<Animator> curPlayerAnimator, muzhuangAnimator;  // its own and the stake's
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> hurtEffect, resurrectEffect, hintArrowObj;

  // ---- Places, for cameras and the rescuer ----
  Ref<SceneObject> cameraTrans_Step1, cameraTrans_Step2, helpTextShowCameraPos, fenloStartTrans;
  Ref<Camera> uiCamera;

  // ---- What it says ----
  float randTime = 5, Timer = 0;  // seconds between two calls for help
  Ref<SceneObject> helpTextPos;
  std::string helpShowText;
  std::vector<std::string> hurtShowText;        // one of them, at a hit
  float helpTextSize = 1, hurtTextSize = 0.5f;  // factors
  float helpTime = 5, helpTimer = 0;            // seconds between two texts at hits

  // ---- Its state ----
  bool isDead = false;
  bool isShowCG = false;  // a scene plays
  float undeadTime = 0;   // seconds left in which nothing hurts it
  Vec3 preCameraPos;      // where the camera was before a show

 private:
  void chooseModel();
  void keepPace(bool isPaused);
  void blink();
  void callForHelp();
  void setTrigger(const char* name);  // of the stake and its own
  void showBar(bool isShown);
  void say(const std::string& text, float size);
  void noteCamera();
  Routine clearAround();
  Ref<NPCCGController> callRescuer(Ref<SceneObject> parent);
  Routine setFree(Ref<NPCCGController> rescuer, float way);  // seconds to the stake
  Vec3 groundSeenAt(float share) const;
};

}  // namespace game
