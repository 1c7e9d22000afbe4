// The screens of the menu that the server may open, except during a run. Don't add a screen that, as soon as it opens,
// gives the player something they haven't earned.
//
// Most screens open in the same way as when the player presses their button. If a screen has several layouts, the one
// for this device is used, even if the server names another one.
#pragma once
#include <functional>
#include <optional>
#include <string>

namespace game {

struct ServerPage {
  // Returns std::nullopt if the server isn't allowed to open this panel.
  static std::optional<ServerPage> find(const std::string& panelName);
  // Calls `show` when the menu has been loaded, or immediately if it already is. Does nothing during a run.
  static void whenMenuReady(const std::function<void()>& show);
  void show(int depth) const;

  std::string panelName;
  std::function<void(int depth)> customShow = {};  // opens the panel; null if UIManager::ShowPanel is enough
};

}  // namespace game
