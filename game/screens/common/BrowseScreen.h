// Base class for screens that show one item per page, such as a hero or a weapon. The player changes pages with the
// arrow buttons, by swiping, or with the keys A and D.
//
//   struct RolesPanel : BrowseScreen {
//     Pages pages() const override { return {100, RoleManager::instance().GetRoleCount()}; }
//     int page() const override { return roleId; }
//     void showPage(int role) override { … }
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
  std::vector<Ref<Image>> Nodes;  // the page indicator, with one dot per page
  bool isClick = false;           // true while the new page's model appears; prevents page changes

  // Overrides must call the base versions.
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;

  // Show the next or the previous page. The last page is followed by the first one.
  virtual void OnNextClick() { turn(1); }
  virtual void OnPreClick() { turn(-1); }

 protected:
  // Pages are identified by consecutive IDs. For example, the heroes' pages start at 100.
  struct Pages {
    int first, count;
    bool has(int page) const { return page >= first && page < first + count; }
    // Returns true for the IDs just before the first page and just after the last one.
    bool isJustOutside(int page) const { return page == first - 1 || page == first + count; }
    int next(int page) const { return page < first + count - 1 ? page + 1 : first; }
    int previous(int page) const { return page > first ? page - 1 : first + count - 1; }
  };
  virtual Pages pages() const = 0;
  virtual int page() const = 0;         // the current page
  virtual void showPage(int page) = 0;  // shows the given page
  // Returns whether the player owns the item on the page. The base version assumes that `page` is the item's ID.
  virtual bool ownsItemOnPage(int page) const;

  // These functions are called even while the screen is hidden.
  virtual void OnItemCountChange(int itemId);  // overrides must call the base version, which updates coins and diamonds
  virtual void OnItemUpgrade(int /*itemId*/) {}

  void RefreshNodels();  // updates the page indicator
  void onInventoryChange(int) override { RefreshNodels(); }
  void RefreshCurrency();
  // How long the model of a new page takes to appear, in seconds.
  static constexpr double entranceDuration = 0.8;
  void blockPageChanges();  // sets `isClick` for `entranceDuration` seconds

 private:
  void turn(int step);
  Routine allowPageChanges();
  void OnSliderListener(Ref<Object>, const GameEvent&);
  void onItemCountEvent(Ref<Object>, const GameEvent&);
  void onItemUpgradeEvent(Ref<Object>, const GameEvent&);
};

}  // namespace game
