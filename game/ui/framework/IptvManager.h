// A TV's remote in place of fingers: the arrows move a finger from control to control, confirm presses the one it is on.
// Works on the screen that was opened last. Only on the TV-box edition; on others its object is removed at the start.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Camera;
}

namespace game {

struct PanelInfo {
  RECORD(PanelInfo, CurrentPanel, IsShowFinger)
  Ref<IptvPanel> CurrentPanel;
  bool IsShowFinger = true;
};

class IptvManager final : public Component {
 public:
  COMPONENT(IptvManager, Component, UICamera, fingerPrefab, yOffsetMax, CurrentPanel, curButtonID, finger, panelList)
  static inline Ref<IptvManager> Instance;
  Ref<Camera> UICamera;
  Ref<SceneObject> fingerPrefab;
  float yOffsetMax = 20;  // controls that differ less in height stand in one row
  Ref<IptvPanel> CurrentPanel;
  int curButtonID = 0;      // of the screen's list; -1: none
  Ref<SceneObject> finger;  // one for all screens
  const std::vector<PanelInfo>& PanelList() const { return panelList; }
  void onCreate() override;
  void onFrame() override;

  // ---- Screens ----
  void InitButtons(Ref<IptvPanel> panel, bool showFinger = true);
  void outPanel(Ref<IptvPanel> pe);
  void RefreshButtonID();  // the screen's first choice, or else the first one that can be chosen
  void setFingerTip();
  void HideFingerTip();
  void ReSetFingerTip();
  bool CheckUIComponentVisible(Vec3 worldPos) const;

  // ---- Keys, in each frame in which one is down; and when it goes up ----
  void onConfirmStart();
  void onLeftStart();
  void onRightStart();
  void onUpStart();
  void onDownStart();
  void onCancelStart();
  void onConfirmEnded() { isConfirmTouched = false; }
  void onLeftEnded() { isLeftTouched = false; }
  void onRightEnded() { isRightTouched = false; }
  void onUpEnded() { isUpTouched = false; }
  void onDownEnded() { isDownTouched = false; }

  // ---- To the nearest control that way; none there: it stays, and a long text is read on ----
  void Left() { moveInRow(-1); }
  void Right() { moveInRow(1); }
  void Up() { moveToRow(1); }
  void Down() { moveToRow(-1); }

 private:
  struct Place {
    int index;
    Vec2 way;  // from the chosen one
  };
  bool start(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)());
  void startMove(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)(), void (IptvManager::*move)());
  bool isHasty();
  void followFinger();
  void chooseAnew();
  bool isShown(int index) const;
  bool showsFinger() const { return !panelList.empty() && panelList.back().IsShowFinger; }
  Vec3 placeOf(int index) const;  // in the screen's space
  void point();                   // with the finger at the chosen control
  std::vector<Place> others() const;
  void moveInRow(float side);
  void moveToRow(float side);
  void readOn(float side);  // in a text longer than its view

  bool awaitsFirst_ = false;         // the screen's first choice may still slide in; a key ends that
  std::vector<PanelInfo> panelList;  // in the order in which they came
  Ref<IptvPanel> confirmedOn_;       // by the last press that counted
  double confirmedAt_ = -1;
  double pressedAt_ = -1;  // the last one
  bool isConfirmTouched = false, isLeftTouched = false, isRightTouched = false, isUpTouched = false,
       isDownTouched = false;  // down since an earlier frame
};

}  // namespace game
