// The base of screens that show one thing of a kind; the others are a page away, by the arrows, a swipe or a remote.
//
//   struct WingsPanel : BrowseScreen {
//     Pages pages() const override { return {100, RoleManager::instance().GetRoleCount()}; }
//     int page() const override { return roleId; }
//     void turnTo(int role) override { … }
//   };
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class BrowseScreen : public IptvPanel {
 public:
  COMPONENT(BrowseScreen, IptvPanel, coinText, diamondText, Nodes, isClick, OnNextClick, OnPreClick)
  Ref<Label> coinText, diamondText;
  std::vector<Ref<Image>> Nodes;  // a dot for each page
  bool isClick = false;           // a model comes in: turning and closing wait
  void onCreate() override;       // a class that overrides these calls them
  void onEnable() override;
  void onDisable() override;

  virtual void OnNextClick() { turn(1); }  // the first one follows the last
  virtual void OnPreClick() { turn(-1); }

 protected:
  struct Pages {
    int first, count;
    bool has(int page) const { return page >= first && page < first + count; }
    bool isBeside(int page) const { return page == first - 1 || page == first + count; }
    int next(int page) const { return page < first + count - 1 ? page + 1 : first; }
    int previous(int page) const { return page > first ? page - 1 : first + count - 1; }
  };
  virtual Pages pages() const = 0;
  virtual int page() const = 0;
  virtual void turnTo(int page) = 0;             // shows it, as a step from the present one
  virtual bool hasPage(int page) const;          // does the player have it? Else: is it owned
  virtual void OnItemCountChange(int itemId);    // also while hidden; the base keeps the purse
  virtual void OnItemUpgrade(int /*itemId*/) {}  // also while hidden

  void RefreshNodels();  // the dots
  void onOwnedChange(int) override { RefreshNodels(); }
  void RefreshCurrency();
  void waitForModel(double duration = 0.8);  // sets `isClick` for so long

 private:
  void turn(int step);
  Routine endWait(double duration);
  void OnSliderListener(Ref<Object>, const GameEvent&);
  void onCount(Ref<Object>, const GameEvent&);
  void onLevel(Ref<Object>, const GameEvent&);
};

}  // namespace game
