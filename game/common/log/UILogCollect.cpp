#include "game/common/log/UILogCollect.h"

#include <ctime>
#include <mutex>
#include <thread>

#include "engine/core/Program.h"
#include "engine/data/Files.h"
#include "game/common/config/PathConfig.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/Consent.h"

namespace game {

REGISTER(UILogCollect)
Ref<UILogCollect> UILogCollect::Instance;

static constexpr const char *testChannel = "9999999", *rollOverKey = "log_version_iiiii";

struct UILogCollect::Waiting {
  static constexpr size_t most = 1000;
  std::mutex mutex;
  std::vector<LogLine> lines;
  void add(LogLevel level, std::string_view text) {
    std::lock_guard lock(mutex);
    if (lines.size() < most) lines.push_back({level, std::string(text)});
  }
  std::vector<LogLine> take() {
    std::lock_guard lock(mutex);
    return std::exchange(lines, {});
  }
};

void UILogCollect::onCreate() { Instance = this; }
void UILogCollect::onStart() {
  GameDataManager::Initialize();
  Consent::nowAndWhenGiven(whileAlive(this, &UILogCollect::readChannel));
  // Other threads also write to the log, for example while reading files. Their messages are queued, because objects
  // and settings may only be used on this thread.
  waiting_ = std::make_shared<Waiting>();
  auto listener = [here = std::this_thread::get_id(), waiting = waiting_, self = Ref<UILogCollect>(this)](
                      LogLevel type, std::string_view text) {
    if (std::this_thread::get_id() != here)
      waiting->add(type, text);
    else if (self)
      self->ParseLog(std::string(text), "", type);
  };
  listenerId_ = engine::Log::addListener(listener);
}
void UILogCollect::readChannel() {
  channel = GameDataManager::getValstr(G_DataType::Channel_ID);
  needCollect = !Program::isPlaying || channel == testChannel;
}
void UILogCollect::onFrame() {
  for (auto& line : waiting_->take()) ParseLog(line.text, "", line.level);
}
void UILogCollect::onDestroy() { engine::Log::removeListener(listenerId_); }

void UILogCollect::SetSender(CallBack_Void_S sender) { Send = std::move(sender); }

static std::string lowered(std::string s) {
  for (char& c : s)
    if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
  return s;
}

void UILogCollect::ParseLog(const std::string& condition, const std::string& stackTrace, LogLevel type) {
  if (Send) {
    std::string text = lowered(condition), trace = lowered(stackTrace);
    bool isWatched = std::any_of(listeners.begin(), listeners.end(), [&](std::string_view word) {
      return text.find(word) != text.npos || trace.find(word) != trace.npos;
    });
    if (isWatched) send(condition + "=>" + stackTrace);
  }
  if (!needCollect) return;
  auto traceContains = [&](const char* word) { return stackTrace.find(word) != stackTrace.npos; };
  if (type == LogLevel::Error || traceContains("Null") || traceContains("Miss") || traceContains("Exception"))
    WriteToFile(condition + "--------------" + stackTrace + "--------------");
}

void UILogCollect::send(const std::string& text) {
  if (isSending_) return;  // `Send` itself has logged this message
  isSending_ = true;
  try {
    Send(text);
  } catch (...) { engine::Log::exception("sending a log message"); }
  isSending_ = false;
}

static std::string logFolder() {
  std::string base =
      Program::platform == Platform::Android ? "/mnt/sdcard/r3dLog/" : PathConfig::PATH_DIR_EXTERN() + "/r3dLog/";
  return base + std::to_string(GameDataManager::getVali(G_DataType::GAME_APP_ID)) + "/";
}
static void rollOverOnce(const std::string& folder, const std::string& file) {
  if (PlayerUtils::GetInt(rollOverKey, 0) != 0) return;
  if (Files::exists(file)) {
    int n = 0;
    auto backup = [&] { return folder + "log_back_" + std::to_string(n) + ".txt"; };
    while (Files::exists(backup())) ++n;
    Files::move(file, backup());
  }
  PlayerUtils::Save(rollOverKey, 1);
}

void UILogCollect::WriteToFile(const std::string& message) {
  static bool isWriting = false;  // prevents infinite recursion if writing the file logs an error
  if (message.empty() || isWriting) return;
  isWriting = true;
  std::string folder = logFolder(), file = folder + "log.txt";
  rollOverOnce(folder, file);
  char time[40] = "";
  std::time_t now = std::time(nullptr);
  std::tm local{};
  std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", localtime_r(&now, &local));
  Files::append(file, message + time + "\n\n");
  isWriting = false;
}

}  // namespace game
