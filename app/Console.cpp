#include "app/Console.h"

#include <chrono>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "app/Place.h"
#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/core/Value.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/picture/Picture.h"

using namespace engine;

namespace {

[[noreturn]] void refuse(const std::string& what) { throw std::runtime_error(what); }

std::vector<std::string> split(const std::string& line) {
  std::istringstream in(line);
  return {std::istream_iterator<std::string>(in), {}};
}
double number(const std::vector<std::string>& words, size_t i) {
  double v = 0;
  if (i >= words.size()) refuse("a number is missing");
  if (!readText(v, words[i])) refuse("'" + words[i] + "' is no number");
  return v;
}
double numberOr(const std::vector<std::string>& words, size_t i, double otherwise) {
  return i < words.size() ? number(words, i) : otherwise;
}
int wholeOr(const std::vector<std::string>& words, size_t i, int otherwise) {
  if (i < words.size() && !readText(otherwise, words[i])) refuse("'" + words[i] + "' is no whole number");
  return otherwise;
}
const std::string& word(const std::vector<std::string>& words, size_t i) {
  if (i >= words.size()) refuse("something is missing after '" + words.back() + "'");
  return words[i];
}
std::string rest(const std::string& line, size_t words) {  // what follows so many words
  size_t at = 0;
  while (words--)
    at = line.find_first_not_of(' ', std::min(line.find(' ', line.find_first_not_of(' ', at)), line.size()));
  return at == line.npos ? "" : line.substr(at);
}
Json parse(const std::string& text) {
  bool good = false;
  Json value = Json::parse(text, &good);
  return good ? value : Json(text);  // a bare word is a text
}
Ref<SceneObject> findObject(const std::string& path) {
  auto o = world.findAnywhere(path);
  return o ? o : (refuse("there is no object '" + path + "'"), nullptr);
}

Json tree(SceneObject& o, int depth) {
  Json node = Json::object();
  node.set("name", o.name);
  if (!o.isActiveSelf()) node.set("active", false);
  Json parts = Json::array();
  for (auto& c : o.getAll<Component>()) parts.add(std::string(c->classType()->name));
  if (parts.size()) node.set("components", parts);
  if (o.childCount() == 0) return node;
  if (depth <= 0) return node.set("childCount", o.childCount());
  Json children = Json::array();
  for (auto& c : o.children()) children.add(tree(*c, depth - 1));
  return node.set("children", children);
}
Json tree(const std::vector<std::string>& words) {
  int depth = wholeOr(words, 2, 2);
  if (words.size() > 1 && words[1] != "/") return tree(*findObject(words[1]), depth);
  Json all = Json::array();
  for (auto& o : world.roots()) all.add(tree(*o, depth - 1));
  return all;
}

Json find(const std::string& name) {
  Type* wanted = Type::find(name);
  if (!wanted) refuse("there is no class '" + name + "'");
  Json paths = Json::array();
  for (auto& c : world.findAll<Component>())
    if (c->classType()->isA(wanted)) paths.add(c->object().path());
  return paths;
}

Json spawnTemplate(const std::vector<std::string>& words) {
  Vec3 place{float(numberOr(words, 2, 0)), float(numberOr(words, 3, 0)), float(numberOr(words, 4, 0))};
  auto o = words.size() > 2 ? spawn(word(words, 1), place) : spawn(word(words, 1));
  return o ? Json(o->path()) : (refuse("there is no template '" + words[1] + "'"), Json());
}

Json send(const std::string& line, const std::vector<std::string>& words) {
  auto o = findObject(word(words, 1));
  const std::string& message = word(words, 2);
  for (auto& c : o->getAll<Component>()) {  // the first that takes a value says of what type it is
    auto* m = words.size() > 3 ? c->classType()->method(message) : nullptr;
    if (!m || m->parameters.size() != 1 || !m->parameters[0]->construct) continue;
    Type& type = *m->parameters[0];
    AnyValue value(type);
    std::string problem;
    if (!fromJson(type, value.get(), parse(rest(line, 3)), &problem)) refuse(problem);
    return o->send(message, Argument{&type, value.get()}, Need::None);
  }
  return o->send(message, Need::None);
}
Json loadScene(const std::string& numberOrName) {
  int number;
  bool isLoaded = readText(number, numberOrName) ? Scenes::load(number) : Scenes::load(numberOrName);
  return isLoaded ? Json(Scenes::currentName) : (refuse(Log::last(1)[0].text), Json());
}

void touch(const std::vector<std::string>& words) {
  const std::string& phase = word(words, 2);
  TouchPhase p = phase == "begin" ? TouchPhase::Began : phase == "move" ? TouchPhase::Moved : TouchPhase::Ended;
  if (p == TouchPhase::Ended && phase != "end") refuse("a touch can begin, move or end");
  Input::touch(wholeOr(words, 1, 0), p, {float(number(words, 3)), float(number(words, 4))});
}
void swipe(const std::string& way) {
  Vec2 size = Picture::size(), middle = size * 0.5f;
  float reach = std::min(size.x, size.y) / 3;
  Vec2 by = way == "left"    ? Vec2{-reach, 0}
            : way == "right" ? Vec2{reach, 0}
            : way == "up"    ? Vec2{0, reach}
                             : Vec2{0, -reach};
  if (by.y < 0 && way != "down") refuse("a swipe goes left, right, up or down");
  Input::swipe(middle, middle + by);
}

Json lastLines(int count) {
  Json lines = Json::array();
  for (auto& l : Log::last(size_t(std::max(count, 0)))) lines.add(toJson(*typeOf<LogLine>(), &l));
  return lines;
}

size_t memoryInUse() {  // bytes of the process's own
  std::ifstream in("/proc/self/statm");
  size_t total = 0, resident = 0;
  in >> total >> resident;
  return resident * 4096;
}

}  // namespace

constexpr size_t mostFrames = 100'000;

// All the room that it will need, in use at once: `stats` shall tell of the game's memory, not of its own.
Console::Console() : frameTimes_(mostFrames) { frameTimes_.clear(); }

void Console::run(std::istream& in, std::ostream& out) {
  for (std::string line; !Program::hasQuit && std::getline(in, line);) {
    if (line.find_first_not_of(" \t\r") == line.npos) continue;
    Json reply = Json::object();
    try {
      Json value = answer(line);
      reply.set("ok", true).set("value", value);
    } catch (const std::exception& e) { reply.set("ok", false).set("error", e.what()); }
    out << reply.write() << std::endl;
  }
}

Json Console::answer(const std::string& line) {
  auto words = split(line);
  const std::string& command = words[0];
  if (command == "scene") return loadScene(word(words, 1));
  if (command == "step") return step(words);
  if (command == "seed") return word(words, 1), Random::seed(uint64_t(wholeOr(words, 1, 0))), Json();
  if (command == "get") return Place(word(words, 1)).get();
  if (command == "set") return word(words, 2), Place(words[1]).set(parse(rest(line, 2))), Json();
  if (command == "call") return Place(word(words, 1)).call(words.size() > 2 ? parse(rest(line, 2)) : Json::array());
  if (command == "find") return find(word(words, 1));
  if (command == "tree") return tree(words);
  if (command == "spawn") return spawnTemplate(words);
  if (command == "send") return send(line, words);
  if (command == "key") {
    const std::string& way = word(words, 2);
    if (way != "down" && way != "up") refuse("a key goes down or up");
    return Input::key(words[1], way == "down") ? Json() : (refuse("there is no key '" + words[1] + "'"), Json());
  }
  if (command == "touch") return touch(words), Json();
  if (command == "swipe") return swipe(word(words, 1)), Json();
  if (command == "shot") {
    if (!Picture::shot(word(words, 1), wholeOr(words, 2, 0), wholeOr(words, 3, 0))) refuse("no picture was written");
    return Json(words[1]);
  }
  if (command == "stats") return statistics();
  if (command == "log") return lastLines(wholeOr(words, 1, 20));
  if (command == "quit") return Program::quit(), Json();
  refuse("there is no command '" + command + "'");
}

Json Console::step(const std::vector<std::string>& words) {
  double rate = numberOr(words, 2, 60);
  if (!(rate >= 1 && rate <= 10000)) refuse("a rate lies between 1 and 10000 frames a second");
  double seconds = number(words, 1);
  if (!(seconds >= 0 && seconds <= 100'000)) refuse("it plays on for up to 100000 seconds at a time");
  int frames = std::max(1, int(seconds * rate + 0.5));
  for (int i = 0; i < frames && !Program::hasQuit; ++i) frame(1 / rate);
  return Time::now;
}
void Console::frame(double seconds) {
  auto from = std::chrono::steady_clock::now();
  world.frame(seconds);
  float took = std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - from).count();
  if (frameTimes_.size() < mostFrames)
    frameTimes_.push_back(took);
  else
    frameTimes_[next_++ % mostFrames] = took;
}

Json Console::statistics() {
  auto& times = frameTimes_;
  std::sort(times.begin(), times.end());
  auto at = [&](double share) { return times.empty() ? 0.0 : double(times[size_t(share * double(times.size() - 1))]); };
  Json frames = Json::object();
  frames.set("count", int(times.size())).set("median", at(0.5)).set("p99", at(0.99)).set("worst", at(1));
  times.clear();
  next_ = 0;
  return Json::object()
      .set("frameMilliseconds", frames)
      .set("objects", int(world.objectCount()))
      .set("components", int(world.componentCount()))
      .set("drawCalls", Picture::statistics.drawCalls)
      .set("memory", int64_t(memoryInUse()));
}
