#include "engine/platform/Window.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/World.h"
#include "engine/data/Settings.h"
#include "engine/input/Input.h"
#include "engine/picture/Picture.h"
#include "engine/platform/Device.h"
#include "engine/sound/AudioSource.h"

namespace engine {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isPaused = false;
Uint64 lastFrameAt = 0;  // the next frame's length is measured from this time

// ---- Properties of the device --------------------------------------------------------------------
bool isOnline() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all)) return true;
  bool found = false;
  for (auto* i = all; i; i = i->ifa_next)
    found |= i->ifa_addr && (i->ifa_addr->sa_family == AF_INET || i->ifa_addr->sa_family == AF_INET6) &&
             (i->ifa_flags & IFF_RUNNING) && !(i->ifa_flags & IFF_LOOPBACK);
  freeifaddrs(all);
  return found;
}
int graphicsMemory() {  // megabytes; if unknown, half of the device's memory
  GLint kilobytes[4] = {};
  if (epoxy_has_gl_extension("GL_NVX_gpu_memory_info"))
    glGetIntegerv(0x9048, kilobytes);  // GL_GPU_MEMORY_INFO_TOTAL_AVAILABLE_MEMORY_NVX
  else if (epoxy_has_gl_extension("GL_ATI_meminfo"))
    glGetIntegerv(0x87FC, kilobytes);  // GL_TEXTURE_FREE_MEMORY_ATI
  return kilobytes[0] > 0 ? kilobytes[0] / 1024 : Device::memory / 2;
}
void readDeviceProperties() {
  auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  Device::graphicsName = name ? name : "";
  Device::graphicsMemory = graphicsMemory();
  Device::isOnline = isOnline();
  float dpi = 0;
  if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dpi, nullptr, nullptr) == 0 && dpi > 0) Device::dpi = dpi;
}

// ---- Input ---------------------------------------------------------------------------------------
Key keyOf(SDL_Keycode code) {
  static const std::unordered_map<SDL_Keycode, Key> others{
      {SDLK_UP, Key::Up},
      {SDLK_DOWN, Key::Down},
      {SDLK_LEFT, Key::Left},
      {SDLK_RIGHT, Key::Right},
      {SDLK_HOME, Key::Home},
      {SDLK_END, Key::End},
      {SDLK_KP_ENTER, Key::Return},
      {SDLK_SELECT, Key::Confirm},
      {SDLK_AC_BACK, Key::Back},
      {SDLK_MENU, Key::Menu},
      {SDLK_APPLICATION, Key::Menu},
      {SDLK_LSHIFT, Key::LeftShift},
      {SDLK_RSHIFT, Key::RightShift},
      {SDLK_LCTRL, Key::LeftControl},
      {SDLK_RCTRL, Key::RightControl},
      {SDLK_LALT, Key::LeftAlt},
      {SDLK_RALT, Key::RightAlt},
  };
  if (code >= SDLK_F1 && code <= SDLK_F12) return Key(int(Key::F1) + int(code - SDLK_F1));
  if (auto i = others.find(code); i != others.end()) return i->second;
  return typeOf<Key>()->enumeratorName(code).empty() ? Key::None
                                                     : Key(code);  // the other keys have the same codes in SDL
}
void handleJoystickButton(const SDL_JoyButtonEvent& e) {
  if (e.button > 1) return;
  bool isDown = e.state == SDL_PRESSED;
  Input::key(Key(int(Key::JoystickButton0) + e.button), isDown);
  Input::key(Key(int(Key::Joystick1Button0) + e.button), isDown);
}
void handleJoystickHat(Uint8 state) {
  const std::pair<int, Key> sides[] = {
      {SDL_HAT_UP, Key::Up}, {SDL_HAT_DOWN, Key::Down}, {SDL_HAT_LEFT, Key::Left}, {SDL_HAT_RIGHT, Key::Right}};
  static Uint8 before = 0;
  for (auto [side, key] : sides)
    if ((state ^ before) & side) Input::key(key, state & side);
  before = state;
}
void paste() {
  char* text = SDL_GetClipboardText();
  Input::type(text);
  SDL_free(text);
}

constexpr SDL_FingerID mouse = -1;
std::vector<std::optional<SDL_FingerID>> fingers;  // those that are touching the screen; the index is the touch ID

// Returns the touch ID of a finger or the mouse. A new finger gets the lowest free number, because SDL's own finger IDs
// are arbitrary.
int touchIdFor(SDL_FingerID id, bool isLast) {
  auto i = std::find(fingers.begin(), fingers.end(), id);
  if (i == fingers.end()) i = std::find(fingers.begin(), fingers.end(), std::nullopt);
  if (i == fingers.end()) i = fingers.insert(i, id);
  *i = id;
  if (isLast) i->reset();
  return int(i - fingers.begin());
}
// When a mouse button is pressed, X11 stops reporting the fingers on the screen, even when they are lifted. They would
// block all later touches.
void cancelFingers() {
  if (std::ranges::none_of(fingers, [](auto& id) { return id && *id != mouse; })) return;
  Input::cancelTouches();
  fingers.clear();
}
// `fraction` is the position as a fraction of the window's size, from the upper left corner.
void touched(SDL_FingerID id, TouchPhase phase, Vec2 fraction) {
  Vec2 size = Picture::size();
  Input::touch(touchIdFor(id, phase >= TouchPhase::Ended), phase, {fraction.x * size.x, (1 - fraction.y) * size.y});
}
Vec2 toWindowFraction(int x, int y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return {float(x) / float(width), float(y) / float(height)};
}
void handleMouseMotion(const SDL_MouseMotionEvent& e) {
  Vec2 fraction = toWindowFraction(e.x, e.y), size = Picture::size();
  if (e.state & SDL_BUTTON_LMASK)
    touched(mouse, TouchPhase::Moved, fraction);
  else
    Input::hover({fraction.x * size.x, (1 - fraction.y) * size.y});
}

// ---- The window ----------------------------------------------------------------------------------
void handleWindowEvent(const SDL_WindowEvent& e) {
  if (e.event == SDL_WINDOWEVENT_FOCUS_LOST || e.event == SDL_WINDOWEVENT_MINIMIZED) Window::setPaused(true);
  // A restored window doesn't always have the focus, for example if the player returns to its workspace.
  bool hasFocus = SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS;
  if (e.event == SDL_WINDOWEVENT_FOCUS_GAINED || (e.event == SDL_WINDOWEVENT_RESTORED && hasFocus))
    Window::setPaused(false);
  bool isResized = e.event == SDL_WINDOWEVENT_SIZE_CHANGED;
  if (isResized) {
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    // Otherwise, a finger that stays where it is would seem to swipe, because its position in pixels changes.
    Input::cancelTouches();
    Picture::resize(std::max(width, 1), std::max(height, 1));
  }
  if (!isPaused || !(isResized || e.event == SDL_WINDOWEVENT_EXPOSED)) return;
  Picture::redraw();  // necessary, because no frames are drawn while the program is paused
  SDL_GL_SwapWindow(window);
}
void handle(const SDL_Event& e) {
  switch (e.type) {
    case SDL_QUIT: Program::quit(); break;
    case SDL_APP_WILLENTERBACKGROUND: Window::setPaused(true); break;
    case SDL_APP_DIDENTERFOREGROUND: Window::setPaused(false); break;
    case SDL_WINDOWEVENT: handleWindowEvent(e.window); break;
    case SDL_KEYDOWN:
      if (e.key.keysym.sym == SDLK_v && (e.key.keysym.mod & KMOD_CTRL)) paste();
      if (e.key.keysym.sym == SDLK_BACKSPACE && e.key.repeat) Input::type("\b");
      [[fallthrough]];
    case SDL_KEYUP: Input::key(keyOf(e.key.keysym.sym), e.type == SDL_KEYDOWN); break;
    case SDL_TEXTINPUT: Input::type(e.text.text); break;
    case SDL_FINGERDOWN: touched(e.tfinger.fingerId, TouchPhase::Began, {e.tfinger.x, e.tfinger.y}); break;
    case SDL_FINGERMOTION: touched(e.tfinger.fingerId, TouchPhase::Moved, {e.tfinger.x, e.tfinger.y}); break;
    case SDL_FINGERUP: touched(e.tfinger.fingerId, TouchPhase::Ended, {e.tfinger.x, e.tfinger.y}); break;
    case SDL_MOUSEMOTION: handleMouseMotion(e.motion); break;
    case SDL_MOUSEBUTTONDOWN: cancelFingers(); [[fallthrough]];
    case SDL_MOUSEBUTTONUP:
      if (e.button.button == SDL_BUTTON_LEFT)
        touched(mouse, e.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                toWindowFraction(e.button.x, e.button.y));
      break;
    case SDL_JOYDEVICEADDED: SDL_JoystickOpen(e.jdevice.which); break;
    case SDL_JOYBUTTONDOWN:
    case SDL_JOYBUTTONUP: handleJoystickButton(e.jbutton); break;
    case SDL_JOYHATMOTION: handleJoystickHat(e.jhat.value); break;
  }
}
void updateScreenSaver() {
  bool shouldStayAwake = Device::sleepTimeout == Device::never;
  if (shouldStayAwake != !SDL_IsScreenSaverEnabled())
    shouldStayAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool createContext() {  // for desktop GL or, if that isn't available, GL ES
  const int kinds[][3] = {{SDL_GL_CONTEXT_PROFILE_CORE, 3, 3}, {SDL_GL_CONTEXT_PROFILE_ES, 3, 0}};
  for (auto& [profile, major, minor] : kinds) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, major);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, minor);
    if ((context = SDL_GL_CreateContext(window))) return true;
  }
  return false;
}
// Returns false if the processor draws everything. Smooth edges would then make drawing twice as slow.
bool hasGraphicsCard() {
  auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return !name || !std::string_view(name).starts_with("llvmpipe");
}
// Calculates a window size with the proportions of a phone or a TV, almost as large as the screen allows.
void chooseWindowSize(int& width, int& height) {
  SDL_Rect room{0, 0, 960, 960};
  SDL_GetDisplayUsableBounds(0, &room);
  Vec2 shape = Program::platform == Platform::TvBox ? Vec2(16, 9) : Vec2(9, 16);
  float unit = 0.9f * std::min(float(room.w) / shape.x, float(room.h) / shape.y);
  width = int(shape.x * unit), height = int(shape.y * unit);
}
bool fail(const char* what) {
  Log::error(std::string(what) + ": " + SDL_GetError());
  Window::close();
  return false;
}

}  // namespace

bool Window::open(const std::string& title, int width, int height) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // so that a touch isn't also reported as a mouse event, or vice versa
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // desktops show it, for example as the reason why the screen stays on
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");  // lets the input method show the letters that aren't text yet
  if (SDL_Init(SDL_INIT_VIDEO | SDL_INIT_JOYSTICK)) return fail("no display found");
  if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
    SDL_SetError("only off-screen drawing is available");
    return fail("no display found");
  }
  if (!height) chooseWindowSize(width, height);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  for (int samples : {4, 0}) {  // with smooth edges, if there is a graphics card that supports them
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (window && createContext() && (!samples || hasGraphicsCard())) break;
    if (!samples) return fail(window ? "creating a GL context failed" : "creating the window failed");
    if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
    if (window) SDL_DestroyWindow(window);
  }
  SDL_ShowWindow(window);
  if (SDL_GL_SetSwapInterval(-1)) SDL_GL_SetSwapInterval(1);
  SDL_GL_GetDrawableSize(window, &width, &height);
  if (!Picture::start(Picture::Mode::Window, width, height)) {
    close();
    return false;
  }
  readDeviceProperties();
  AudioListener::openDevice();
  SDL_StopTextInput();  // Keyboard.cpp turns text input on when it is needed
  return true;
}

void Window::run() {
  const double ticksPerSecond = double(SDL_GetPerformanceFrequency());
  lastFrameAt = SDL_GetPerformanceCounter();
  while (window && !Program::hasQuit) {
    SDL_Event e;
    if (isPaused && SDL_WaitEventTimeout(&e, 200)) handle(e);
    while (SDL_PollEvent(&e)) handle(e);
    Uint64 now = SDL_GetPerformanceCounter();
    double passed = double(now - std::exchange(lastFrameAt, now)) / ticksPerSecond;
    if (isPaused) continue;
    updateScreenSaver();
    if (Time::frames % 300 == 0) Device::isOnline = isOnline();
    world.frame(passed);
    SDL_GL_SwapWindow(window);

    double spent = double(SDL_GetPerformanceCounter() - now) / ticksPerSecond;
    double left = 1. / std::max(Device::frameRate, 1) - spent;
    constexpr double tolerance = 0.002;  // seconds; shorter waits are left to vertical sync
    if (left > tolerance) SDL_Delay(Uint32((left - tolerance / 2) * 1000));
  }
}

void Window::setPaused(bool paused) {
  if (paused == isPaused) return;
  isPaused = paused;
  lastFrameAt = SDL_GetPerformanceCounter();  // so that `Time::realNow` doesn't include the pause
  if (paused) Input::releaseAll();
  if (paused) SDL_EnableScreenSaver();  // `updateScreenSaver` turns it off again when the game goes on
  world.notifyPause(paused);
  if (paused) Settings::flush();  // the system may kill a background program without warning
}

void Window::close() {
  if (context) {
    Picture::stop();
    SDL_GL_DeleteContext(context);
  }
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
  SDL_Quit();
}

}  // namespace engine
