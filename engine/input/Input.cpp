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
  int id = 0;  // of the touch, or the key
  TouchPhase phase = TouchPhase::Began;
  Vec2 position;
  std::string text;
  int frame = 0;  // not before this one
};

constexpr size_t keyCount = 512;
using Keys = std::bitset<keyCount>;

std::vector<Event> waiting;
std::vector<Touch> touches;
Vec2 pointer;
std::string typed;
Keys down, pressed, released;
struct Row {  // of quick presses
  Keys keys;
  Vec2 place;
  double began = 0, goneOnAt = 0;
  bool goesOn() const { return Time::realNow - goneOnAt <= 0.5; }
};
std::vector<Row> rows;  // two thumbs may have one each; the latest press is the last one's

bool isOver(const Touch& t) { return t.phase >= TouchPhase::Ended; }
bool isIn(const Keys& keys, Key k) { return size_t(k) < keyCount && keys[size_t(k)]; }

// False: it has to wait for the next frame, since this one already shows another phase of that touch or key.
bool takeInTouch(const Event& e) {
  auto t = std::find_if(touches.begin(), touches.end(), [&](auto& t) { return t.id == e.id; });
  if (e.phase == TouchPhase::Began) {
    if (t == touches.end() && !Input::isMultiTouch) t = touches.begin();  // the only one there may be
    if (t != touches.end()) return !isOver(*t);  // nothing comes of it, unless that one is just leaving
    touches.push_back({e.id, e.phase, e.position, {}});
    return true;
  }
  if (t == touches.end()) return true;  // it was never let in
  if (t->phase == TouchPhase::Began || isOver(*t)) return false;
  t->phase = e.phase == TouchPhase::Stationary ? t->phase : e.phase;
  t->delta += e.position - t->position;
  t->position = e.position;
  return true;
}

bool takeInKey(size_t key, bool isDown) {
  if (down[key] == isDown) return true;  // the keyboard repeats itself
  if ((isDown ? released : pressed)[key]) return false;
  (isDown ? pressed : released).set(key);
  down.set(key, isDown);
  return true;
}

bool takeIn(const Event& e) {
  switch (e.kind) {
    case Event::KeyDown:
    case Event::KeyUp: return takeInKey(size_t(e.id), e.kind == Event::KeyDown);
    case Event::Typed: typed += e.text; return true;
    case Event::Hovered: pointer = e.position; return true;
    case Event::Touched: return takeInTouch(e);
  }
  return true;
}

void countPress() {
  auto finger = std::ranges::find(touches, TouchPhase::Began, &Touch::phase);
  if (finger == touches.end() && pressed.none()) return;
  constexpr float near = 100;  // pixels: a finger is never quite still
  Row row{.keys = pressed, .place = finger == touches.end() ? Vec2() : finger->position, .began = Time::realNow};
  // Pressing another key ends the row of presses of the previous key.
  std::erase_if(rows, [](auto& r) { return !r.goesOn() || (pressed.any() && r.keys.any() && r.keys != pressed); });
  auto same =
      std::ranges::find_if(rows, [&](auto& r) { return r.keys == row.keys && (r.place - row.place).length() < near; });
  if (same != rows.end()) {
    row = *same;
    rows.erase(same);
  }
  row.goneOnAt = Time::realNow;
  rows.push_back(row);
}

void beginFrame() {
  pressed.reset();
  released.reset();
  typed.clear();
  std::erase_if(touches, isOver);
  for (auto& t : touches) {
    t.phase = TouchPhase::Stationary;
    t.delta = {};
  }
  std::vector<std::pair<bool, int>> held;  // later events of a waiting touch or key wait as well
  std::erase_if(waiting, [&](const Event& e) {
    std::pair source(e.kind == Event::Touched, e.id);
    if (std::ranges::find(held, source) != held.end()) return false;
    if (e.frame <= Time::frames && takeIn(e)) return true;
    held.push_back(source);
    return false;
  });
  if (!touches.empty()) pointer = touches[0].position;
  countPress();
}
[[maybe_unused]] const bool isAttached = (world.at(World::Begin, beginFrame, -100), true);

}  // namespace

const std::vector<Touch>& Input::touches() { return engine::touches; }
Vec2 Input::pointer() { return engine::pointer; }
bool Input::isPointerDown() { return touchCount() && !isOver(touches()[0]); }
bool Input::wasPointerPressed() { return touchCount() && touches()[0].phase == TouchPhase::Began; }
bool Input::wasPointerReleased() { return touchCount() && isOver(touches()[0]); }
static bool isTyped(Key k) { return Keyboard::isTyping() && k >= Key::Space && k < Key::Delete; }
bool Input::isDown(Key k) { return isIn(down, k) && !isTyped(k); }
bool Input::wasPressed(Key k) { return isIn(pressed, k) && !isTyped(k); }
bool Input::wasReleased(Key k) { return isIn(released, k); }
static const Row* presentRow() {
  bool isHeld = !touches.empty();  // however long: what it presses is told as it ends
  return !rows.empty() && (isHeld || rows.back().goesOn()) ? &rows.back() : nullptr;
}
double Input::rowBegan() {
  auto row = presentRow();
  return row ? row->began : Time::realNow;
}
bool Input::isRowOlderThan(double moment) {
  auto row = presentRow();
  return row && row->began <= moment;
}
const std::string& Input::typed() { return engine::typed; }

void Input::key(Key k, bool isDown) {
  if (k != Key::None && size_t(k) < keyCount) waiting.push_back({isDown ? Event::KeyDown : Event::KeyUp, int(k)});
}
bool Input::key(std::string_view name, bool isDown) {
  auto isSame = [&](std::string_view other) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::ranges::equal(name, other, {}, lower, lower);
  };
  for (auto& [known, value] : typeOf<Key>()->names) {
    if (!value || !isSame(known)) continue;
    key(Key(value), isDown);
    return true;
  }
  return false;
}
void Input::type(std::string_view text) { waiting.push_back({.kind = Event::Typed, .text = std::string(text)}); }
void Input::touch(int id, TouchPhase phase, Vec2 position) { waiting.push_back({Event::Touched, id, phase, position}); }
void Input::hover(Vec2 position) { waiting.push_back({.kind = Event::Hovered, .position = position}); }
void Input::swipe(Vec2 from, Vec2 to, int frames) {
  constexpr int finger = 1000;  // none that a device numbers
  frames = std::max(frames, 1);
  for (int i = 0; i <= frames + 1; ++i) {
    auto phase = i == 0 ? TouchPhase::Began : i <= frames ? TouchPhase::Moved : TouchPhase::Ended;
    Vec2 place = lerp(from, to, float(i) / float(frames));
    waiting.push_back({Event::Touched, finger, phase, place, {}, Time::frames + 1 + i});
  }
}
void Input::releaseAll() {
  std::erase_if(waiting, [](const Event& e) { return e.kind == Event::Touched || e.kind == Event::KeyDown; });
  for (auto& t : engine::touches) touch(t.id, TouchPhase::Cancelled, t.position);
  for (size_t k = 0; k < keyCount; ++k)
    if (down[k]) key(Key(k), false);
}

}  // namespace engine
