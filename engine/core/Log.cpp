#include "engine/core/Log.h"

#include <algorithm>
#include <cstdio>
#include <deque>
#include <mutex>
#include <unordered_map>

namespace engine {

REGISTER(LogLine)

namespace {
struct State {
  std::recursive_mutex mutex;  // other threads also log, for example when they can't write a file
  std::deque<LogLine> lines;
  std::vector<std::pair<int, Log::Listener>> listeners;
  std::unordered_map<std::string, uint64_t> repeats;
  LogLevel minPrintedLevel = LogLevel::Warning;
  int nextId = 1;
};
State& state() {
  static State s;
  return s;
}
constexpr size_t maxLines = 1000, maxCountedMessages = 5000;

// Returns true the 1st, 2nd, 4th, 8th … time it is called with the same text. If the text is repeated, appends how many
// times it has occurred.
bool shouldLog(std::string& text) {
  std::lock_guard lock(state().mutex);
  auto& repeats = state().repeats;
  if (repeats.size() > maxCountedMessages) repeats.clear();  // keeps the map small even if every message is different
  uint64_t n = ++repeats[text];
  if (n > 1) text += " (" + std::to_string(n) + " times)";
  return (n & (n - 1)) == 0;
}
}  // namespace

void Log::info(std::string_view s) { add(LogLevel::Info, s); }
void Log::warning(std::string_view s) {
  std::string text(s);
  if (shouldLog(text)) add(LogLevel::Warning, text);
}
void Log::error(std::string_view s) { add(LogLevel::Error, s); }

void Log::add(LogLevel level, std::string_view text) {
  State& s = state();
  std::lock_guard lock(s.mutex);
  s.lines.push_back({level, std::string(text)});
  if (s.lines.size() > maxLines) s.lines.pop_front();
  if (level >= s.minPrintedLevel)
    std::fprintf(stderr, "%s%.*s\n", level == LogLevel::Error ? "error: " : "", int(text.size()), text.data());
  auto listeners = s.listeners;  // copied, because a listener may remove itself when called
  for (auto& [id, listener] : listeners) listener(level, text);
}

void Log::exception(std::string_view where) {
  std::string text(where);
  try {
    throw;
  } catch (const std::exception& e) { text += ": ", text += e.what(); } catch (const char* s) {
    text += ": ", text += s;
  } catch (...) { text += ": unknown exception"; }
  if (shouldLog(text)) error(text);
}

int Log::addListener(Listener l) {
  std::lock_guard lock(state().mutex);
  state().listeners.emplace_back(state().nextId, std::move(l));
  return state().nextId++;
}
void Log::removeListener(int id) {
  std::lock_guard lock(state().mutex);
  std::erase_if(state().listeners, [id](auto& l) { return l.first == id; });
}
std::vector<LogLine> Log::last(size_t count) {
  std::lock_guard lock(state().mutex);
  auto& lines = state().lines;
  return {lines.end() - std::ptrdiff_t(std::min(count, lines.size())), lines.end()};
}
void Log::setMinPrintedLevel(LogLevel least) { state().minPrintedLevel = least; }

}  // namespace engine
