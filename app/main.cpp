#include <malloc.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <iostream>
#include <string>

#include "app/Console.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Sprites.h"
#include "engine/picture/Picture.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"
#include "game/developer/Developer.h"
#include "game/road/RoadFlight.h"
#include "game/services/payment/IPay.h"
#include "game/services/scripted/ScriptedPeer.h"

using namespace engine;

namespace {

struct Options {
  bool console = false, help = false, developer = false;
  std::string platform = "desktop", draw = "none", data, road;
};

constexpr const char* usage = R"(Usage: runner [OPTION]...

  --platform NAME    simulates a platform: desktop (the default), android, iphone or tvbox
  --data DIR         stores settings, progress and updated tables in DIR
  --road NAME        flies along a road from content/roads, such as Road_1_1
  --developer        shows buttons that end a level, call helpers or change the hero's level
  --console          reads commands from standard input instead of opening a window (see docs/console.md)
  --draw offscreen   lets the console take screenshots; the default, none, is faster
  --help             prints this help
)";

bool read(int count, char** words, Options& o) {
  for (int i = 1; i < count; ++i) {
    std::string w = words[i];
    auto value = [&](std::string& into) { return ++i < count && (into = words[i], true); };
    bool good = w == "--console"     ? (o.console = true)
                : w == "--help"      ? (o.help = true)
                : w == "--developer" ? (o.developer = true)
                : w == "--platform"  ? value(o.platform)
                : w == "--draw"      ? value(o.draw)
                : w == "--data"      ? value(o.data)
                : w == "--road"      ? value(o.road)
                                     : false;
    if (!good) return false;
  }
  return true;
}

bool setPlatform(const std::string& name) {
  const std::pair<const char*, Platform> all[] = {{"desktop", Platform::Desktop},
                                                  {"android", Platform::Android},
                                                  {"iphone", Platform::IPhone},
                                                  {"tvbox", Platform::TvBox}};
  for (auto& [n, p] : all)
    if (name == n) return Program::platform = p, true;
  return false;
}

std::string defaultDataFolder() {
  auto isAbsolutePath = [](const char* path) { return path && *path == '/'; };
  if (const char* data = std::getenv("XDG_DATA_HOME"); isAbsolutePath(data)) return std::string(data) + "/runner";
  const char* home = std::getenv("HOME");
  if (const passwd* user = isAbsolutePath(home) ? nullptr : ::getpwuid(::getuid())) home = user->pw_dir;
  constexpr const char* locked = "/dev/null";  // nothing can be stored here, so the game warns the player
  return isAbsolutePath(home) ? std::string(home) + "/.local/share/runner" : locked;
}
// Looks for the content folder next to the program and in all folders above it. If it isn't found there, returns the
// one in the current folder.
std::string contentFolder(const char* program) {
  std::error_code none;
  for (auto folder : {std::filesystem::absolute(program), std::filesystem::canonical("/proc/self/exe", none)})
    for (; !folder.empty(); folder = folder.parent_path()) {
      if (std::filesystem::exists(folder / "content/scenes.xml")) return folder / "content";
      if (folder == folder.root_path()) break;
    }
  return "content";
}

bool loadFirstScene(const Options& o) {
  game::RoadFlight::wanted = o.road;
  return o.road.empty() ? Scenes::load(0) : Scenes::load("RoadFlight");
}

// Games in console mode may share a data folder, so that scripts can run several at once. If the folder is new, one of
// them creates the files before the others open them. Otherwise, they would overwrite each other's files.
void createSharedFiles() {
  // If another one is already creating them, `lockData` waits for its lock.
  if (Files::exists(Files::dataFolder + "/settings.db") || !Files::lockDataFolder(true, false)) return;
  Settings::open(Files::dataFolder);
  Settings::installationId();
  Settings::setInt("new", 1), Settings::remove("new");  // stores nothing, but creates the file
  Settings::close();
  Files::unlockDataFolder();
}
// Locks the data folder until the game ends. Games in console mode share it if the disk supports this. Returns false if
// another game is using the folder.
bool lockData(bool isConsole) {
  if (isConsole) createSharedFiles();
  if (!Files::lockDataFolder(!isConsole)) return false;
  if (!isConsole || Files::canBeShared(Files::dataFolder + "/settings.db")) return true;
  Files::unlockDataFolder();
  return Files::lockDataFolder(true);
}

int end(int code) {
  world.notifyQuit();
  world.shutDown();
  Picture::stop();
  Window::close();
  Settings::close();
  return code;
}
// Prints an error. Unless the console is used, also shows it in a window, because players who start the game from their
// desktop wouldn't see it otherwise.
int reportAlreadyRunning(bool isConsole) {
  std::fprintf(stderr, "another game is already using the data in %s; quit it first\n", Files::dataFolder.c_str());
  if (!isConsole && Window::open("城市跑者") && Scenes::load("AlreadyRunning")) {
    world.addStageCallback(World::Begin, [] {
      if (Input::wasPressed(Key::Escape)) Program::quit();
    });
    Window::run();
  }
  return end(1);
}

}  // namespace

int main(int count, char** words) {
  Options o;
  if (!read(count, words, o) || !setPlatform(o.platform) || (o.draw != "none" && o.draw != "offscreen")) {
    std::fputs(usage, stderr);
    return 2;
  }
  if (o.help) return std::fputs(usage, stdout), 0;
  mallopt(M_MMAP_THRESHOLD, 32 * 1024);  // returns large blocks of freed memory, such as pictures, to the system sooner
  Files::contentFolder = contentFolder(words[0]);
  Files::dataFolder = o.data.empty() ? defaultDataFolder() : o.data;
  if (!lockData(o.console)) return reportAlreadyRunning(o.console);
  Settings::open(Files::dataFolder);
  if (Program::platform == Platform::Android || Program::platform == Platform::TvBox) game::ScriptedPeer::start();
  if (o.console) {
    Picture::start(o.draw == "offscreen" ? Picture::Mode::OffScreen : Picture::Mode::None);
    Picture::drawsFrames = false;  // the `shot` command draws the scene itself
    if (!o.road.empty()) loadFirstScene(o);
    if (o.developer) game::Developer::open();
    Console().run(std::cin, std::cout);
  } else {
    if (!Window::open("城市跑者")) {
      std::fputs("cannot open a window; use --console, and --draw offscreen to take screenshots\n", stderr);
      return 1;
    }
    constexpr float narrow = 540;  // pixels; sprites don't need their full resolution on a screen this narrow
    Sprites::arePagesHalved = Device::graphicsMemory < 512 || Picture::size().x <= narrow;
    game::PAY_Editor::isAsking = true;        // asks the player to confirm each payment that PAY_Editor simulates
    if (!loadFirstScene(o)) Program::quit();  // the error has been logged
    if (o.developer) game::Developer::open();
    Window::run();
  }
  return end(0);
}
