// Where a server's page may lead: to screens of the menu that give nothing by being opened, and never out of a run. Each is
// opened as its own button does it, in the shape that is shown here, whichever was named.
#pragma once
#include <functional>
#include <optional>
#include <string>

namespace game {

struct ServerPage {
  static std::optional<ServerPage> named(const std::string& panelName);  // none: no page leads there
  // At once, or when the game has loaded; never in a run.
  static void whenMenuIsThere(const std::function<void()>& show);
  void show(int depth) const;

  std::string panelName;
  std::function<void(int depth)> ownShow = {};  // of a screen that isn't ready by being shown
};

}  // namespace game
