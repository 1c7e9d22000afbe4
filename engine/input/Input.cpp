#include "engine/input/Input.h"

#include <algorithm>
#include <bitset>

#include "engine/core/World.h"
#include "engine/input/Keyboard.h"

namespace engine {

REGISTER(Touch)
REGISTER(Input)

bool Input::isMultiTouch = true;

namespace {

struct Event {
  enum Kind { KeyDown, KeyUp, Typed, Touched, Hovered } kind;
  int id = 0;  // touch ID or key code
  TouchPhase phase = TouchPhase::Began;
  Vec2 position;
  std::string text;
  int frame = 0;  // the event takes effect in this frame or later
};

constexpr size_t keyCount = 512;
using Keys = std::bitset<keyCount>;

double seenTime = 0;  // see `Input::now`
std::vector<Event> queue;
std::vector<Touch> touches;
Vec2 pointer;
std::string typed;
Keys down, pressed, released;

bool hasEnded(const Touch& t) { return t.phase >= TouchPhase::Ended; }
bool isIn(const Keys& keys, Key k) { return size_t(k) < keyCount && keys[size_t(k)]; }

// Updates the state of a touch. Returns false if the event has to wait for the next frame, because a touch has already
// begun or ended in this frame.
bool processTouch(const Event& e) {
  auto t = std::find_if(touches.begin(), touches.end(), [&](auto& t) { return t.id == e.id; });
  if (e.phase == TouchPhase::Began) {
    if (t == touches.end() && !Input::isMultiTouch) t = touches.begin();
    // The new touch is ignored while the old one lasts, but has to wait if the old one ends in this frame.
    if (t != touches.end()) return !hasEnded(*t);
    touches.push_back({e.id, e.phase, e.position, {}});
    return true;
  }
  if (t == touches.end()) return true;  // for example because the touch was ignored
  if (t->phase == TouchPhase::Began || hasEnded(*t)) return false;
  t->phase = e.phase == TouchPhase::Stationary ? t->phase : e.phase;
  t->delta += e.position - t->position;
  t->position = e.position;
  return true;
}

// Returns false if the event has to wait for the next frame.
bool processKey(size_t key, bool isDown) {
  if (down[key] == isDown) return true;  // for example because of key repeat
  if ((isDown ? released : pressed)[key]) return false;
  (isDown ? pressed : released).set(key);
  down.set(key, isDown);
  return true;
}

bool process(const Event& e) {
  switch (e.kind) {
    case Event::KeyDown:
    case Event::KeyUp: return processKey(size_t(e.id), e.kind == Event::KeyDown);
    case Event::Typed: typed += e.text; return true;
    case Event::Hovered: pointer = e.position; return true;
    case Event::Touched: return processTouch(e);
  }
  return true;
}

void beginFrame() {
  seenTime += double(std::min(Time::realDelta, 0.1f));
  pressed.reset();
  released.reset();
  typed.clear();
  std::erase_if(touches, hasEnded);
  for (auto& t : touches) {
    t.phase = TouchPhase::Stationary;
    t.delta = {};
  }
  // Touches and keys with an event that has to wait. Their later events wait as well, to keep them in order.
  std::vector<std::pair<bool, int>> delayed;
  std::erase_if(queue, [&](const Event& e) {
    std::pair source(e.kind == Event::Touched, e.id);
    if (std::ranges::find(delayed, source) != delayed.end()) return false;
    if (e.frame <= Time::frames && process(e)) return true;
    delayed.push_back(source);
    return false;
  });
  if (!touches.empty()) pointer = touches[0].position;
}
[[maybe_unused]] const bool isRegistered = (world.addStageCallback(World::Begin, beginFrame, -100), true);

}  // namespace

const std::vector<Touch>& Input::touches() { return engine::touches; }
Vec2 Input::pointer() { return engine::pointer; }
double Input::now() { return seenTime; }
bool Input::isPointerDown() { return touchCount() && !hasEnded(touches()[0]); }
bool Input::wasPointerPressed() { return touchCount() && touches()[0].phase == TouchPhase::Began; }
bool Input::wasPointerReleased() { return touchCount() && hasEnded(touches()[0]); }
static bool isTextInput(Key k) { return Keyboard::isTyping() && k >= Key::Space && k < Key::Delete; }
bool Input::isDown(Key k) { return isIn(down, k) && !isTextInput(k); }
bool Input::wasPressed(Key k) { return isIn(pressed, k) && !isTextInput(k); }
bool Input::wasReleased(Key k) { return isIn(released, k); }
bool Input::wasTapped() { return pressed.any() || std::ranges::any_of(touches(), hasEnded); }
const std::string& Input::typed() { return engine::typed; }

void Input::key(Key k, bool isDown) {
  if (k != Key::None && size_t(k) < keyCount) queue.push_back({isDown ? Event::KeyDown : Event::KeyUp, int(k)});
}
bool Input::key(std::string_view name, bool isDown) {
  auto matchesName = [&](std::string_view other) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::ranges::equal(name, other, {}, lower, lower);
  };
  for (auto& [known, value] : typeOf<Key>()->names) {
    if (!value || !matchesName(known)) continue;
    key(Key(value), isDown);
    return true;
  }
  return false;
}
void Input::type(std::string_view text) { queue.push_back({.kind = Event::Typed, .text = std::string(text)}); }
void Input::touch(int id, TouchPhase phase, Vec2 position) { queue.push_back({Event::Touched, id, phase, position}); }
void Input::hover(Vec2 position) { queue.push_back({.kind = Event::Hovered, .position = position}); }
void Input::swipe(Vec2 from, Vec2 to, int frames) {
  constexpr int finger = 1000;  // a touch ID that no device uses
  frames = std::max(frames, 1);
  for (int i = 0; i <= frames + 1; ++i) {
    auto phase = i == 0 ? TouchPhase::Began : i <= frames ? TouchPhase::Moved : TouchPhase::Ended;
    Vec2 place = lerp(from, to, float(i) / float(frames));
    queue.push_back({Event::Touched, finger, phase, place, {}, Time::frames + 1 + i});
  }
}
void Input::cancelTouches() {
  std::erase_if(queue, [](const Event& e) { return e.kind == Event::Touched; });
  for (auto& t : engine::touches) touch(t.id, TouchPhase::Cancelled, t.position);
}
void Input::releaseAll() {
  cancelTouches();
  std::erase_if(queue, [](const Event& e) { return e.kind == Event::KeyDown; });
  for (size_t k = 0; k < keyCount; ++k)
    if (down[k]) key(Key(k), false);
}

}  // namespace engine
