#pragma once
#include "game/run/level/Gesture.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace game {

class TutorialUI final : public IptvPanel {  // shows how to swipe, and tips; the panel PanelNames::TutorialPanel
 public:
  COMPONENT(TutorialUI, IptvPanel, textPanel, leftPanel, rightPanel, clickPanel, upPanel, downPanel, cur, clickTarget,
            duration, contentLabel, canTouch, showClick, type, path, showTip, showTipTime, isBreak, talkContent,
            conIndex, wordAppearTime, ShowWithDuration, ShowTip, Hide, ShowLeft, ShowRight, ShowUp, ShowDown, ShowClick,
            SetData, OnClose)
  void onEnable() override;
  void onFrame() override;
  void OnClose();  // the back key is the run's

  // ---- Gestures: one at a time, until `Hide` ----
  Ref<SceneObject> leftPanel, rightPanel, clickPanel, upPanel, downPanel;
  Ref<SceneObject> cur;  // the one shown last
  Ref<SceneObject> clickTarget;
  float duration = 0;
  bool showClick = false;
  Ref<Camera> mainCamera;
  void ShowWithDuration(Gesture id, Ref<SceneObject> clickTarget, float duration);
  void Hide();  // a tip, too
  void ShowLeft() { show(leftPanel); }
  void ShowRight() { show(rightPanel); }
  void ShowUp() { show(upPanel); }
  void ShowDown() { show(downPanel); }
  void ShowClick();  // with the tip's panel, which tells what to tap

  // ---- Tips ----
  Ref<SceneObject> textPanel;
  Ref<Label> contentLabel;
  std::vector<std::string> talkContent;  // its pages
  int conIndex = 0;                      // the one being typed
  float wordAppearTime = 0.05f;
  bool isBreak = false;   // shows the whole page at once
  bool canTouch = false;  // the page has been typed
  bool showTip = false;
  float showTipTime = 0;                            // left
  void ShowTip(std::string tipString, float time);  // "_" parts its pages

  int type = 0, path = 0;
  void SetData(int newType, int newPath) { type = newType, path = newPath; }

 private:
  void show(Ref<SceneObject> hint);
  Routine TypePage();
};

}  // namespace game
