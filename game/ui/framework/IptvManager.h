// Lets the player use the screens with a TV's remote control. The arrow keys move a picture of a pointing hand (the
// "finger") from one control to the next, and the confirm key presses the selected control. By default, this applies to
// the screen that was opened last.
//
// Only the TV-box edition uses this class. In other editions, its object is destroyed when the game starts.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Camera;
}

namespace game {

struct PanelInfo {
  RECORD(PanelInfo, CurrentPanel, IsShowFinger)
  Ref<IptvPanel> CurrentPanel;
  bool IsShowFinger = true;
  // Stored when another screen is opened above this one:
  int lastButtonID = -1;          // the selected control
  bool isSelectionKnown = false;  // whether the player had noticed which control was selected
};

class IptvManager final : public Component {
 public:
  COMPONENT(IptvManager, Component, UICamera, fingerPrefab, yOffsetMax, CurrentPanel, curButtonID, finger, panelList)
  static inline Ref<IptvManager> Instance;
  Ref<Camera> UICamera;
  Ref<SceneObject> fingerPrefab;
  float yOffsetMax = 20;  // controls whose y coordinates differ by no more than this are in the same row
  Ref<IptvPanel> CurrentPanel;
  int curButtonID = 0;      // index of the selected control in CurrentPanel->buttonList; -1 if none
  Ref<SceneObject> finger;  // the pointing hand; created when needed
  const std::vector<PanelInfo>& PanelList() const { return panelList; }
  void onCreate() override;
  void onFrame() override;

  // ---- Screens ----
  void InitButtons(Ref<IptvPanel> panel, bool showFinger = true);  // called when a screen opens
  void outPanel(Ref<IptvPanel> pe);                                // called when a screen closes
  void RefreshButtonID();  // selects the screen's default control or, if it isn't available, the first available one
  void setFingerTip();
  void HideFingerTip();
  void ReSetFingerTip();
  bool CheckUIComponentVisible(Vec3 worldPos) const;

  static bool isConfirmDown();  // whether the confirm key is held; always false outside the TV-box edition
  // Returns false if the confirm key has just pressed a button that the player may not have noticed yet, because the
  // screen has opened with this button selected. Such a press must not cost real money.
  static bool canCostMoney();

  // ---- Keys: `…Start` is called every frame while any of its keys is held, `…Ended` after that ----
  // Nothing calls `onCancelStart`, because UIManager handles the back key.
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

  // ---- Select the nearest control in this direction. Up and Down scroll the text if there is none. ----
  void Left() { moveWithinRow(-1); }
  void Right() { moveWithinRow(1); }
  void Up() { moveToAdjacentRow(1); }
  void Down() { moveToAdjacentRow(-1); }

 private:
  struct Candidate {
    int index;
    Vec2 offset;  // relative to the selected control
  };
  bool start(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)());
  void handleArrowKey(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)(),
                      void (IptvManager::*move)());
  bool isAccidentalPress();
  bool isPreferredArriving() const;
  void rememberSelection();
  void returnToLastButton();
  void selectPreferred();
  void updateSelection();
  void resetSelection();
  bool isShown(int index) const;
  bool shouldShowFinger() const { return !panelList.empty() && panelList.back().IsShowFinger; }
  Vec3 positionOf(int index) const;           // position of the control in screen coordinates
  void moveFinger();                          // moves the pointing hand to the selected control
  std::vector<Candidate> candidates() const;  // all controls that can be selected, except the current one
  void moveWithinRow(float side);
  void moveToAdjacentRow(float side);
  void scrollText(float side);

  // Indices of controls that are selected as soon as they become available, in order of preference. For example, the
  // screen's default control may still be sliding in. Cleared when the player moves the selection or presses a control.
  std::vector<int> preferred_;
  std::vector<PanelInfo> panelList;    // open screens, in the order in which they were opened
  Ref<IptvPanel> lastConfirmedPanel_;  // the last screen that accepted a press of the confirm key
  double confirmedAt_ = -1;            // when a press of the confirm key was last accepted, in real seconds
  double openedAt_ = 0;                // when the current screen was opened, in real seconds
  double pressedAt_ = -1;              // when the confirm key was last pressed, even if the press was ignored
  double unnoticedPressAt_ = -1;       // when a press for which `canCostMoney` returns false was last made
  LongWait surprise_;                  // starts when a screen opens or the player returns to it
  bool isSelectionKnown_ = true;       // whether the player has already noticed which control is selected
  // Whether each key has been held since an earlier frame.
  bool isConfirmTouched = false, isLeftTouched = false, isRightTouched = false, isUpTouched = false,
       isDownTouched = false;
};

}  // namespace game
