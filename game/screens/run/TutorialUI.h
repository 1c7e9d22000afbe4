#pragma once
#include "game/run/level/Gesture.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace game {

class TutorialUI final : public IptvPanel {  // shows gestures and tips during a run
 public:
  COMPONENT(TutorialUI, IptvPanel, textPanel, leftPanel, rightPanel, clickPanel, upPanel, downPanel, cur, clickTarget,
            duration, contentLabel, canTouch, showClick, type, path, showTip, showTipTime, isBreak, talkContent,
            conIndex, wordAppearTime, ShowWithDuration, ShowTip, Hide, ShowLeft, ShowRight, ShowUp, ShowDown, ShowClick,
            SetData, OnClose)
  void onEnable() override;
  void onFrame() override;
  void OnClose();  // called when the back key is pressed; pauses the run, except in the tutorial

  // ---- Gestures; one is shown at a time, until `Hide` is called ----
  Ref<SceneObject> leftPanel, rightPanel, clickPanel, upPanel, downPanel;
  Ref<SceneObject> cur;  // the panel of the last gesture
  Ref<SceneObject> clickTarget;
  float duration = 0;
  bool showClick = false;
  Ref<Camera> mainCamera;
  void ShowWithDuration(Gesture id, Ref<SceneObject> clickTarget, float duration);
  void Hide();  // also hides the tip, if one is shown
  void ShowLeft() { show(leftPanel); }
  void ShowRight() { show(rightPanel); }
  void ShowUp() { show(upPanel); }
  void ShowDown() { show(downPanel); }
  void ShowClick();  // shows the panel for tips instead of `clickPanel`

  // ---- Tips ----
  Ref<SceneObject> textPanel;
  Ref<Label> contentLabel;
  std::vector<std::string> talkContent;  // pages of the tip
  int conIndex = 0;                      // number of pages that have been typed out
  float wordAppearTime = 0.05f;
  bool isBreak = false;   // set this to show the whole page at once
  bool canTouch = false;  // true when the whole page has been typed out
  bool showTip = false;
  float showTipTime = 0;  // seconds left; it doesn't decrease while the player has paused the run or the hero is dead
  void ShowTip(std::string tipString, float time);  // pages are separated by "_"; only the first one is shown

  int type = 0, path = 0;
  void SetData(int newType, int newPath) { type = newType, path = newPath; }

 private:
  void show(Ref<SceneObject> hint);
  Routine TypePage();
  std::string tapText_;  // the template's text of `contentLabel`, shown by `ShowClick`
};

}  // namespace game
