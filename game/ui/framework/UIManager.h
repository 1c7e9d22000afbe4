// Opens and closes screens ("panels") by name. When a panel is opened for the first time, it is created from the
// template "UI/" + name. After that, it is only shown and hidden, until `HidePanel` destroys it.
//
//   UIManager::instance->ShowPanel(PanelNames::MainPanel(), 0);
//
// Panels receive these messages, which call the function of that name if one of their components has it:
// - "GainFocus" when the panel is opened, or when all panels that were opened after it have been closed.
// - "LooseFocus" when the next panel is opened, or when this panel is closed.
// - "StepBack" or, if the panel doesn't have this function, "OnClose" when the back key is pressed. "StepBack" is for
//   panels that contain something that can be closed separately.
#pragma once
#include <map>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

class UIAlertItem;

class UIManager final : public Component {
 public:
  COMPONENT(UIManager, Component, UIRoot, AlertTipPanel, AlertTip, defaultFromPos, defaultTopPos, defaultEndPos,
            defaultTime, isAutoScale, loadImagesOnLoad, showUIList, (ShowPanel, overload<void(std::string, int)>),
            PrefarePanel, HidePanel, GetPanel, (GetTopPanel, overload<Ref<SceneObject>()>), GetTopPanelZ, MovePanel,
            showAlertTip)
  static constexpr const char* UIPrefabPath = "UI/";
  static inline Ref<UIManager> instance;
  // While this object exists, it covers all panels and receives the back key.
  static inline Ref<SceneObject> dialog;
  Ref<SceneObject> UIRoot;         // parent of the panels; if null, they are children of this object
  Ref<SceneObject> AlertTipPanel;  // parent of the tips, in front of all panels
  Ref<SceneObject> AlertTip;       // template for tips
  // Where tips start, where they begin to rise faster, and where they disappear.
  Vec3 defaultFromPos{0, 100, 0}, defaultTopPos{0, 250, 0}, defaultEndPos{0, 400, 0};
  float defaultTime = 3;          // seconds; a tip reaches `defaultTopPos` after half of this time
  bool isAutoScale = false;       // whether panels are stretched to the aspect ratio of the display
  bool loadImagesOnLoad = false;  // whether to load all sprites at startup, over several frames

  void onCreate() override;
  void onFrame() override;

  // ---- Panels. Those with a higher priority are in front. ----
  void ShowPanel(std::string panelName, int priority = 0) { ShowPanel(std::move(panelName), true, priority); }
  // If `isEnable` is false, the panel is created but not shown.
  void ShowPanel(const std::string& panelName, bool isEnable, int priority);
  void PrefarePanel(std::string panelName) { ShowPanel(panelName, false, -1); }
  void HidePanel(std::string panelName, bool isDestroy = false);
  void HidePanelsAbove(std::string panelName);       // hides all panels that were opened after the given one
  void MovePanel(std::string panelName, float x);    // sets the x coordinate; the panel no longer counts as open
  Ref<SceneObject> GetPanel(std::string panelName);  // null if it doesn't exist
  Ref<SceneObject> GetTopPanel() { return GetTopPanel(0); }
  Ref<SceneObject> GetTopPanel(int topIndex);      // 0 is the panel that was opened last, 1 the one before; may be null
  Ref<SceneObject> GetTopVisiblePanel();           // the visible panel with the highest priority
  std::vector<std::string> GetPanelNames() const;  // names of all existing panels, including hidden ones
  int GetTopPanelZ();                              // priority of the panel that was opened last
  int priorityAbove(int step);                     // highest priority of all visible panels, plus `step`
  Ref<SceneObject> GetContainerPanel(Ref<SceneObject>);  // the panel that contains the object
  static std::string GetPanelPrefabName(Ref<SceneObject> panel);
  Vec3 GetScale() const { return scale; }
  // Calls a function of the panel's components by name. Does nothing if there is no such panel or function.
  template <class... A> void CallPanelFunction(const std::string& panelName, std::string_view function, const A&... a) {
    if (auto panel = GetPanel(panelName)) panel->send(function, a..., Need::None);
  }
  // Called after a panel has been shown or hidden. `panels` are the open panels, in the order in which they were
  // opened.
  using Panels = std::vector<Ref<SceneObject>>;
  Listeners<void(const std::string& panelName, bool isShow, const Panels& panels)> PanelEvent;

  // ---- Tips: short messages that rise and disappear ----
  void showAlertTip(std::string tip);
  // If `delayTime` isn't positive, tips that are shown at the same time start to rise 0.2 s apart.
  void ShowAlertTip(const std::string& tip, float delayTime, float time, Vec3 fromPos, Vec3 toPos, Vec3 endPos);
  void destroyTip(Ref<SceneObject> tip);  // removes a tip early

  // ---- An interface that other code can implement; not used ----
  struct Interface {
    virtual ~Interface() = default;
  };
  template <std::derived_from<Interface> T> static void RegisterInterface() {
    implType = []() -> std::unique_ptr<Interface> { return std::make_unique<T>(); };
  }
  // Returns null if no implementation has been registered.
  template <class T> static T* GetInterface() { return dynamic_cast<T*>(interfaceInstance()); }

 private:
  Ref<SceneObject> root() { return UIRoot ? UIRoot : &object(); }
  Ref<SceneObject> makePanel(const std::string& panelName, bool isEnable);
  Ref<SceneObject> findUnderRoot(const std::string& panelName);
  void removeDestroyed();
  bool isShownTwice(const std::string& tip) const;
  void calculateScale();
  static Interface* interfaceInstance();

  std::map<std::string, Ref<SceneObject>> PanelsPool;
  Panels showUIList;                      // open panels, in the order in which they were opened
  std::vector<Ref<UIAlertItem>> showing;  // tips that haven't reached their `toPos` yet
  Vec3 scale{1, 1, 1};
  static inline std::function<std::unique_ptr<Interface>()> implType;
  static inline std::unique_ptr<Interface> uiInterface;
};

}  // namespace game
