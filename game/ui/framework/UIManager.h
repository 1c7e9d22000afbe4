// Opens and closes screens by name. A panel is made from the template "UI/" + its name when first shown.
#pragma once
#include <map>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UIManager final : public Component {
 public:
  COMPONENT(UIManager, Component, UIRoot, ShowPanel, HidePanel, GetPanel, GetTopPanel, showAlertTip)
  static inline Ref<UIManager> instance;
  Ref<SceneObject> UIRoot;  // the panels' parent; none: this object
  void onCreate() override;

  void ShowPanel(std::string panelName, int priority = 0);  // a higher priority is nearer
  void HidePanel(std::string panelName, bool isDestroy = false);
  Ref<SceneObject> GetPanel(std::string panelName);  // one that was shown before, or none
  Ref<SceneObject> GetTopPanel();                    // the one opened last; none if all are closed
  void showAlertTip(std::string text);

 private:
  std::map<std::string, Ref<SceneObject>> PanelsPool;
  std::vector<Ref<SceneObject>> showUIList;  // open, in the order in which they were opened
};

}  // namespace game
