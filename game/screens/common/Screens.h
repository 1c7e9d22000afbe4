// Helper functions for the game's screens.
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

// The screen from which an equipment screen was opened, and to which the player returns when the equipment screen
// closes:
// - UISelectRole: the hero screen
// - UIFight: UIFightValuePanel, which shows the hero's overall strength
// - GameRun: the run, which a callback resumes
// - GameLevels: the level map, which is still open behind the equipment screen
ENUM(OpenUIFrom, UISelectRole = 1, UIFight, GameRun, GameLevels)

// ---- Panels ----
bool showPanel(const std::string& panelName, int depth);  // returns false if there is no UIManager
// Shows the panel and returns its `Screen` component, or null if that fails.
template <class Screen> Ref<Screen> showScreen(const std::string& panelName, int depth) {
  return showPanel(panelName, depth) ? Screen::instance : Ref<Screen>{};
}
void hidePanel(const std::string& panelName, bool isDestroy = false);
// Hides the panel that contains `screen`. Use this if you don't know the name of the panel. `screen` may be null.
void hideScreen(const Ref<Component>& screen, bool isDestroy = false);
bool isRunActive();  // whether a run is in progress or something is being loaded; a paused run isn't active
// Waits until no run is active, and then calls `show`. Use this to open a screen in response to something that may
// arrive late, such as a server's response.
void whenNoRunIsActive(const CallBack_Void& show);
int priorityAbove(int step);            // returns the depth of the frontmost visible panel plus `step`
bool isOnTop(const Component& screen);  // whether the screen's panel is in front and so receives keys and swipes
Ref<PreviewBox> previewBox();           // null if there is no `DemoSceneManager`

// ---- Parts of a screen. These functions do nothing if the part is null ----
void setVisible(const Ref<SceneObject>& part, bool isShown);
template <std::derived_from<Component> Part> void setVisible(const Ref<Part>& part, bool isShown) {
  if (part) part->object().setActive(isShown);
}
void replay(const Ref<SceneObject>& effect);  // hides the effect and shows it again, which restarts it
// Greys out a button. `part` is the button itself or an object inside it. The button can still be pressed, so that the
// screen can explain why it does nothing.
void setGrey(const Ref<SceneObject>& part, bool isGrey);
// Greys out a button for as long as `isIdle` returns true. `isIdle` is called every frame.
void greyWhile(const Ref<SceneObject>& part, std::function<bool()> isIdle);
template <std::derived_from<Component> Part> void setGrey(const Ref<Part>& part, bool isGrey) {
  if (part) setGrey(Ref<SceneObject>(&part->object()), isGrey);
}
template <std::derived_from<Component> Part> void greyWhile(const Ref<Part>& part, std::function<bool()> isIdle) {
  if (part) greyWhile(Ref<SceneObject>(&part->object()), std::move(isIdle));
}

// ---- Sounds and texts ----
void playClickSound();
std::string translate(const std::string& text);                        // returns `text` itself if it has no translation
std::string describeItems(const std::vector<std::shared_ptr<Item>>&);  // lists the items' counts and names
void showTip(const std::string& text);                                 // translates the text first
void showTipVerbatim(const std::string& text);  // shows the text as it is, without translating it
void showSingleTip(const std::string& text);    // translates the text and replaces earlier tips
// Tells the player why a button does nothing, and plays the matching sound.
void refuse(const std::string& why, void (*show)(const std::string&) = showTip);
// Announces something that the player has received, with the same sound as a purchase.
void congratulate(const std::string& text, void (*show)(const std::string&) = showTip);

// ---- The player's items ----
bool isOwned(int itemId);
bool ownsAll(int firstItem, int count);
// Returns true if the player owns all of the items and none of them is a consumable.
bool ownsAllPermanently(const ItemList&);
void addMissingItems(int firstItem, int count);  // adds one of each item that the player doesn't own
void addItems(const ItemList&);
void showBalance(Ref<Label> coins, Ref<Label> diamonds);  // shows how many coins and diamonds the player has

// Requests an interstitial advert, which gives no reward. Some screens do this when they open. On iOS, this function
// does nothing.
void requestInterstitial(int position);

}  // namespace game
