// Turns text input on while an object receives text (see `Keyboard::taker`). If the device has a Java service for this,
// the service shows an on-screen keyboard. Otherwise, the window receives the text.
#include "engine/input/Keyboard.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/World.h"
#include "engine/picture/DebugScreen.h"
#include "engine/platform/JavaBridge.h"

namespace engine {

namespace {

constexpr const char* service = "com.runner.platform.Keyboard";

// Receives messages from the Java service. After a call to `show(object, text, maximum length)`, the service sends
// "OnText" whenever the text changes, and "OnDone" when the player has finished typing.
struct KeyboardAnswers final : Component {
  COMPONENT(KeyboardAnswers, Component, OnText, OnDone)
  void OnText(const std::string& text) {
    if (Keyboard::taker) Keyboard::text = text;
  }
  void OnDone(const std::string&) { Keyboard::close(); }
};
REGISTER(KeyboardAnswers)

Ref<KeyboardAnswers> receiver;
Ref<SceneObject> taker;
// Whether an object was receiving text in the last frame. `taker` itself doesn't show this, because it becomes null if
// the object is destroyed.
bool wasReceivingText = false;
bool isWindowTextInputOn = false;
bool isDeviceKeyboardOpen = false;

bool callKeyboardService(const char* method, JavaBridge::Arguments arguments = {}) {
  try {
    JavaBridge::callStatic(service, method, std::move(arguments));
    return true;
  } catch (const std::runtime_error& e) {
    Log::warning(std::string("on-screen keyboard: ") + method + " failed: " + e.what());
    return false;
  }
}
bool openDeviceKeyboard() {
  if (Program::platform == Platform::Desktop || !JavaBridge::hasClass(service)) return false;
  if (!receiver) {
    receiver = SceneObject::create("Keyboard")->add<KeyboardAnswers>();
    receiver->object().keepOnLoad();
  }
  return callKeyboardService("show", {receiver->object().path(), Keyboard::text, Keyboard::most});
}
void setWindowTextInput(bool isOpen) {
  if (std::exchange(isWindowTextInputOn, isOpen) == isOpen || !SDL_WasInit(SDL_INIT_VIDEO)) return;
  isOpen ? SDL_StartTextInput() : SDL_StopTextInput();
}

void update() {
  bool isReceivingText = bool(Keyboard::taker);
  if (isReceivingText != wasReceivingText || !(taker == Keyboard::taker)) {
    taker = Keyboard::taker, wasReceivingText = isReceivingText;
    if (std::exchange(isDeviceKeyboardOpen, false) && !taker) callKeyboardService("hide");
    Keyboard::editsText = isDeviceKeyboardOpen = taker && openDeviceKeyboard();
  }
  setWindowTextInput((taker && !isDeviceKeyboardOpen) || DebugScreen::isTyping());
}
[[maybe_unused]] const bool isRegistered = (world.addStageCallback(World::Begin, update), true);

}  // namespace

}  // namespace engine
