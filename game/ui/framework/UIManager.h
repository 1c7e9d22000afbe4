// Opens and closes screens by name. A panel is made from the template "UI/" + its name when it is first shown, and kept.
//
//   UIManager::instance->ShowPanel(PanelNames::MainPanel(), 0);
//
// A panel hears "GainFocus" and "LooseFocus", and "OnClose" when the back key goes down while it is the nearest; one with
// something open within it has a "StepBack" for that, which closes one thing at a time.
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
  Ref<SceneObject> UIRoot;         // the panels' parent; none: this object
  Ref<SceneObject> AlertTipPanel;  // parent of the tips, above all panels
  Ref<SceneObject> AlertTip;       // what a tip is a copy of
  Vec3 defaultFromPos{0, 100, 0}, defaultTopPos{0, 250, 0}, defaultEndPos{0, 400, 0};  // the way of a tip
  float defaultTime = 3;
  bool isAutoScale = false;       // stretch the panels to the screen's shape
  bool loadImagesOnLoad = false;  // all sprites, over the first frames

  void onCreate() override;
  void onFrame() override;

  // ---- Panels; one of a higher priority is nearer ----
  void ShowPanel(std::string panelName, int priority = 0) { ShowPanel(std::move(panelName), true, priority); }
  void ShowPanel(const std::string& panelName, bool isEnable, int priority);  // not enabled: only made ready
  void PrefarePanel(std::string panelName) { ShowPanel(panelName, false, -1); }
  void HidePanel(std::string panelName, bool isDestroy = false);
  void HideAbove(std::string panelName);             // those that were opened since
  void MovePanel(std::string panelName, float x);    // also takes it off the open ones
  Ref<SceneObject> GetPanel(std::string panelName);  // one that was made before, or none
  Ref<SceneObject> GetTopPanel() { return GetTopPanel(0); }
  Ref<SceneObject> GetTopPanel(int topIndex);            // so many below the top; none if there aren't as many
  Ref<SceneObject> GetTopShown();                        // the nearest one that is seen, whichever was opened last
  std::vector<std::string> GetPanelNames() const;        // of all that were made
  int GetTopPanelZ();                                    // the priority of the one opened last
  int depthAbove(int step);                              // with this priority one lies above all that are seen
  Ref<SceneObject> GetContainerPanel(Ref<SceneObject>);  // the panel in which it lies
  static std::string GetPanelPrefabName(Ref<SceneObject> panel);
  Vec3 GetScale() const { return scale; }
  // A message to the panel, whether it takes it or not.
  template <class... A> void CallPanelFunction(const std::string& panelName, std::string_view function, const A&... a) {
    if (auto panel = GetPanel(panelName)) panel->send(function, a..., Need::None);
  }
  // After each showing and hiding. `panels` are those that are open, in the order in which they were opened.
  using Panels = std::vector<Ref<SceneObject>>;
  Listeners<void(const std::string& panelName, bool isShow, const Panels& panels)> PanelEvent;

  // ---- Tips: short texts that rise and vanish ----
  void showAlertTip(std::string tip);
  // Without a delay it starts 0.2 s after the one before.
  void ShowAlertTip(const std::string& tip, float delayTime, float time, Vec3 fromPos, Vec3 toPos, Vec3 endPos);
  void destroyTip(Ref<SceneObject> tip);  // before its time

  // ---- One implementation for an interface ----
  struct Interface {
    virtual ~Interface() = default;
  };
  template <std::derived_from<Interface> T> static void RegisterInterface() {
    implType = []() -> std::unique_ptr<Interface> { return std::make_unique<T>(); };
  }
  template <class T> static T* GetInterface() { return dynamic_cast<T*>(theInterface()); }  // none until registered

 private:
  Ref<SceneObject> root() { return UIRoot ? UIRoot : &object(); }
  Ref<SceneObject> makePanel(const std::string& panelName, bool isEnable);
  Ref<SceneObject> findUnderRoot(const std::string& panelName);
  void dropDead();
  bool isTwiceThere(const std::string& tip) const;
  void scaleToScreen();
  static Interface* theInterface();

  std::map<std::string, Ref<SceneObject>> PanelsPool;
  Panels showUIList;                      // open, in the order in which they were opened
  std::vector<Ref<UIAlertItem>> showing;  // tips on the first half of their way
  Vec3 scale{1, 1, 1};
  static inline std::function<std::unique_ptr<Interface>()> implType;
  static inline std::unique_ptr<Interface> uiInterface;
};

}  // namespace game
