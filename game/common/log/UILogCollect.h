// Watches the engine's log. In the level editor and on the test channel, errors are written to a file on the device.
// Messages about serious exceptions are also passed to `Send`, but the game doesn't set this callback yet.
#pragma once
#include <array>

#include "engine/core/Log.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UILogCollect final : public Component {
 public:
  COMPONENT(UILogCollect, Component, channel, needCollect, WriteToFile)
  static Ref<UILogCollect> Instance;
  std::string channel;
  bool needCollect = false;  // whether errors are written to the log file
  CallBack_Void_S Send;      // receives messages that contain one of the words in `listeners`
  static constexpr std::array<std::string_view, 4> listeners{"stackoverflowexception", "outofmemoryexception",
                                                             "platformnotsupportedexception", "androidjavaexception"};

  void onCreate() override;
  void onStart() override;
  void onFrame() override;
  void onDestroy() override;

  void SetSender(CallBack_Void_S);
  void ParseLog(const std::string& condition, const std::string& stackTrace, LogLevel type);
  void WriteToFile(const std::string& message);

 private:
  struct Waiting;  // messages from other threads, which are processed in the next frame
  void readChannel();
  void send(const std::string& text);
  std::shared_ptr<Waiting> waiting_;
  int listenerId_ = 0;
  bool isSending_ = false;
};

}  // namespace game
