// The screens that the server may open. These are screens of the menu that don't grant anything just by being opened.
// The server can't open them during a run.
//
// Each screen opens in the same way as when the player presses its button. If it has several layouts, the one for this
// device is used, even if the server names another one.
#pragma once
#include <functional>
#include <optional>
#include <string>

namespace game {

struct ServerPage {
  // Returns std::nullopt if the server may not open this panel.
  static std::optional<ServerPage> find(const std::string& panelName);
  // Calls `show` when the menu has been loaded, or immediately if it already is. Does nothing during a run.
  static void whenMenuIsThere(const std::function<void()>& show);
  void show(int depth) const;

  std::string panelName;
  std::function<void(int depth)> customShow = {};  // opens the panel; null if UIManager::ShowPanel is enough
};

}  // namespace game
