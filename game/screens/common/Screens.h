// What all screens of the menu do alike.
//
//   void DemoDevicePanel::Show(int deviceId, OpenUIFrom from, int depth, CallBack_Void callback) {
//     auto screen = showScreen<DemoDevicePanel>(PanelNames::DemoDevicePanel(), depth);
//     if (!screen) return;
//     ...
//   }
#pragma once
#include <functional>
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

class Item;
class PreviewBox;
using ItemList = std::vector<std::shared_ptr<Item>>;

// Which screen opened one of equipment, and so where closing leads: GameRun calls back instead.
ENUM(OpenUIFrom, UISelectRole = 1, UIFight, GameRun, GameLevels)

// ---- Panels ----
bool showPanel(const std::string& panelName, int depth);  // false: there is no interface
template <class Screen> Ref<Screen> showScreen(const std::string& panelName, int depth) {  // none if it lacks one
  return showPanel(panelName, depth) ? Screen::instance : Ref<Screen>{};
}
void hidePanel(const std::string& panelName, bool isDestroy = false);
void hideScreen(const Ref<Component>& screen, bool isDestroy = false);  // whatever it was opened as; it may be none
// At once, unless a run goes on: then when it stands or is over. Whoever hears late of something opens screens by this.
void whenNoRunGoesOn(const CallBack_Void& show);
int depthAbove(int step);               // that much nearer than all that are seen
bool isOnTop(const Component& screen);  // does its panel get the keys and swipes?
Ref<PreviewBox> previewBox();           // of the showroom, if there is one

// ---- Its parts; each may be none ----
void setShown(const Ref<SceneObject>& part, bool isShown);
template <std::derived_from<Component> Part> void setShown(const Ref<Part>& part, bool isShown) {
  if (part) part->object().setActive(isShown);
}
void replay(const Ref<SceneObject>& effect);  // hidden and shown again
// The button that it is, or belongs to, does nothing now. A press may tell why.
void setGrey(const Ref<SceneObject>& part, bool isGrey);
void greyWhile(const Ref<SceneObject>& part, std::function<bool()> isIdle);  // asked in each frame
template <std::derived_from<Component> Part> void setGrey(const Ref<Part>& part, bool isGrey) {
  if (part) setGrey(Ref<SceneObject>(&part->object()), isGrey);
}
template <std::derived_from<Component> Part> void greyWhile(const Ref<Part>& part, std::function<bool()> isIdle) {
  if (part) greyWhile(Ref<SceneObject>(&part->object()), std::move(isIdle));
}

// ---- Sound and words ----
void clickSound();
std::string translated(const std::string& text);                 // as it is, if the table of texts doesn't have it
std::string written(const std::vector<std::shared_ptr<Item>>&);  // how many of what
void showTip(const std::string& text);                           // translated
void showWrittenTip(const std::string& text);                    // as it stands: with names and amounts
void showSingleTip(const std::string& text);                     // in place of those before
// To a press that does nothing: why, and a sound that says so.
void refuse(const std::string& why, void (*show)(const std::string&) = showTip);
// What he got without paying, with the same sound as a purchase.
void congratulate(const std::string& text, void (*show)(const std::string&) = showTip);

// ---- What is owned ----
bool isOwned(int itemId);
bool ownsAll(int firstItem, int count);
bool hasAll(const ItemList&);                // so that nobody needs more of them
void giveMissing(int firstItem, int count);  // one of each that isn't owned
void give(const ItemList&);
void showPurse(Ref<Label> coins, Ref<Label> diamonds);

// Opening a screen may bring an advert, which gives nothing.
void askForAdvert(int position);

}  // namespace game
