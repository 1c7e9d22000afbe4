#pragma once
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Control;
}

namespace game {

// Makes a screen usable with a TV's remote control (see IptvManager). Most screens are derived from this class, and
// some others have an IptvPanel as a separate component. A screen can also handle the keys itself. Overrides of
// onEnable and onDisable should call the base version.
class IptvPanel : public InventoryView {
 public:
  COMPONENT(IptvPanel, InventoryView, buttonList, defaultButtonIndex, fingerContainer, FindAllButtons)
  std::vector<Ref<Control>> buttonList;  // controls that can be selected
  int defaultButtonIndex = 0;            // index of the control that is selected first
  Ref<SceneObject> fingerContainer;
  void onEnable() override;
  void onDisable() override;

  void FindAllButtons();       // fills buttonList with all buttons and toggles, including hidden ones
  void AddMissingButtons();    // adds the buttons and toggles that aren't in buttonList yet
  void selectDefaultButton();  // does nothing unless the remote control is used on this screen at the moment
  // Returns whether the control exists, is visible and isn't covered, except by another control in the list.
  bool CheckButtonEnable(int index) const;

  // ---- Keys ----
  // `OnPressed…` returns true if the screen has handled the key; IptvManager then ignores it. `OnHold…` is called every
  // frame after the first while the key is held.
  virtual bool OnPressedLeft() { return false; }
  virtual bool OnPressedRight() { return false; }
  virtual bool OnPressedUp() { return false; }
  virtual bool OnPressedDown() { return false; }
  virtual bool OnPressedConfirm() { return false; }
  virtual void OnHoldLeft() {}
  virtual void OnHoldRight() {}
  virtual void OnHoldUp() {}
  virtual void OnHoldDown() {}
  virtual void OnHoldConfirm() {}
  virtual void Cancel() {}
};

}  // namespace game
