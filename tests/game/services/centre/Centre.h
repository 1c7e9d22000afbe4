// Fixture with the game's real service objects on a chosen platform, and a record of what they show.
#pragma once
#include "engine/core/Program.h"
#include "engine/data/Templates.h"
#include "engine/platform/Device.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/PaymentManager.h"
#include "game/services/scripted/ScriptedPeer.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Keeps only the latest tip and note, but every panel in order, as "name@depth". A note is stored
// as the number of its origin; its reason is ignored.
struct Shown : UIInf {
  std::string tip, note;
  std::vector<std::string> panels;
  std::map<std::string, Ref<SceneObject>> open;
  void ShowAlertTip(const std::string& message) override { tip = message; }
  void ShowPanel(const std::string& name, int depth) override { panels.push_back(name + "@" + std::to_string(depth)); }
  // A test has to put a panel into the map first; an unknown name gives an empty reference.
  Ref<SceneObject> getPanel(const std::string& name) override { return open[name]; }
  void showNotePanel(NOTE_FROM from, NOTE_REASON, const std::string&) override { note = std::to_string(int(from)); }
};

struct Centre : Game {
  static constexpr const char* java = "com.pravk.gamecenter.sdk.offline.api.SdkAPI";
  std::shared_ptr<Shown> shown = std::make_shared<Shown>();
  Ref<PravikSDK> sdk;

  void SetUp() override {
    Game::SetUp();
    // Set before the managers are made, so that they find the real tables.
    Files::contentFolder = content;  // reads the game's real tables and rules
    make<FileUtil>();
    make<ItemManager>();
  }
  // The platform and, on Android, the scripted peer must be in place before the service objects
  // start.
  void start(Platform platform) {
    Program::platform = platform;
    if (platform == Platform::Android) ScriptedPeer::start();
    begin();
  }
  void begin() {
    // The loop that follows takes the first child each time and ends only because a kept object
    // leaves its parent.
    auto services = copy(loadTemplate("Services/Platform"));
    while (services->childCount()) services->child(0)->keepOnLoad();
    sdk = PravikManager::sdk();
    PravikManager::instance->RegisterUIInf(shown);
  }
  // Rounds up to whole frames of 0.1 s: 0.25 seconds play three.
  static void pass(double seconds) {
    for (; seconds > 0; seconds -= 0.1) world.frame(0.1f);
  }
  // The short frame lets work that the message has queued for the next frame run before the test
  // checks it.
  static void send(const std::string& message, const std::string& text) {
    JavaBridge::deliver("PravikSDK", message, text);
    world.frame(0.01f);
  }
  // Returns all calls to a Java class, each as "method[arguments] ".
  static std::string calls(const std::string& of = java) {
    std::string all;
    for (auto& call : JavaBridge::calls())
      if (call.java == of) all += call.method + call.arguments + " ";
    return all;
  }
  // The id must belong to a known item, because the result is used without a check.
  static int count(int id) { return ItemManager::instance->GetItem(id)->Count(); }
  static int level(int id) { return ItemManager::instance->GetItem(id)->Level(); }
};

}  // namespace game
