#pragma once
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Control;
}

namespace game {

// The base of all screens. With a TV's remote its controls are chosen one after another (IptvManager); a screen may
// also use the keys itself. A class that overrides onEnable or onDisable calls them here.
class IptvPanel : public InventoryView {
 public:
  COMPONENT(IptvPanel, InventoryView, buttonList, defaultButtonIndex, fingerContainer, FindAllButtons)
  std::vector<Ref<Control>> buttonList;  // what can be chosen; a control's number is its place here
  int defaultButtonIndex = 0;
  Ref<SceneObject> fingerContainer;
  void onEnable() override;
  void onDisable() override;

  void FindAllButtons();                    // in the order of the tree, also hidden ones
  void FindOtherButtons();                  // adds those that its template doesn't list
  bool CheckButtonEnable(int index) const;  // it is there, shown, on the screen, and neither covered nor clipped

  // Who goes on tapping agrees to nothing. True for a press of a row that began before the nearest screen came up: it is
  // refused, and he reads why. Whatever takes money, or a yes to it, asks this first; sales do in PayTools.
  static bool refusesHaste();

  // ---- Keys: a press that is used up here (true) does nothing else; a hold comes with each later frame ----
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

 protected:
  void comesUp();       // also with another question in place of the one before
  double shownAt_ = 0;  // in real time
};

}  // namespace game
