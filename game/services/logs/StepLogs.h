// Placeholders for reports about loading the game and starting runs. Nothing is sent.
#pragma once
#include "engine/core/Names.h"

namespace game {

struct DevieceLogManager {
  static DevieceLogManager& instance();
  int curFlag = -1;
  static void sendStepLog(int /*step*/) {}
  static bool NeedSendStep() { return false; }
  static void SendEnterGameStep() {}
  static void SendLoadingStart() {}
  static void SendLoadingFinish() {}
  static void SendFinish() {}
  static void SendLoadingGameStep() {}
  static void SendStartGameStep() {}
};

}  // namespace game
