// Follows the wishes of engine/input/Keyboard.h: on a device through its Java service, else through the window.
#include "engine/input/Keyboard.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/World.h"
#include "engine/platform/JavaBridge.h"

namespace engine {

namespace {

constexpr const char* service = "com.runner.platform.Keyboard";

// Hears the service: show(object, text, letters) is followed by "OnText" with each change and "OnDone" at the end.
struct KeyboardAnswers final : Component {
  COMPONENT(KeyboardAnswers, Component, OnText, OnDone)
  void OnText(const std::string& text) {
    if (Keyboard::taker) Keyboard::text = text;
  }
  void OnDone(const std::string&) { Keyboard::close(); }
};
REGISTER(KeyboardAnswers)

Ref<KeyboardAnswers> answers;
Ref<SceneObject> taker;
bool wasWanted = false;                     // the taker may die
bool isWindows = false, isDevices = false;  // which one is open

bool callDevice(const char* method, JavaBridge::Arguments arguments = {}) {
  try {
    JavaBridge::callStatic(service, method, std::move(arguments));
    return true;
  } catch (const std::runtime_error& e) {
    Log::warning(std::string("the device's keyboard: ") + e.what());
    return false;
  }
}
bool openDevices() {
  if (Program::platform == Platform::Desktop || !JavaBridge::hasClass(service)) return false;
  if (!answers) {
    answers = SceneObject::create("Keyboard")->add<KeyboardAnswers>();
    answers->object().keepOnLoad();
  }
  return callDevice("show", {answers->object().path(), Keyboard::text, Keyboard::most});
}
void setWindows(bool isOpen) {
  if (std::exchange(isWindows, isOpen) == isOpen || !SDL_WasInit(SDL_INIT_VIDEO)) return;
  isOpen ? SDL_StartTextInput() : SDL_StopTextInput();
}

void follow() {
  bool isWanted = bool(Keyboard::taker);
  if (isWanted != wasWanted || !(taker == Keyboard::taker)) {
    taker = Keyboard::taker, wasWanted = isWanted;
    if (std::exchange(isDevices, false) && !taker) callDevice("hide");
    Keyboard::editsText = isDevices = taker && openDevices();
  }
  setWindows((taker && !isDevices) || Keyboard::isWantedByTools);
}
[[maybe_unused]] const bool isCalled = (world.at(World::Begin, follow), true);

}  // namespace

}  // namespace engine
