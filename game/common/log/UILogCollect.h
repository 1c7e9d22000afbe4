// Watches the engine's log: crashes go to a sender, and on test builds errors to a file on the device.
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
  bool needCollect = false;
  CallBack_Void_S Send;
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
  struct Waiting;      // lines of other threads, until the next frame
  void readChannel();  // which the game centre tells when it starts
  void send(const std::string& text);
  std::shared_ptr<Waiting> waiting_;
  int listenerId_ = 0;
  bool isSending_ = false;
};

}  // namespace game
