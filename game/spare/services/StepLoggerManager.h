#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/VelkarInstance.h"

namespace game {

// Remembers which startup steps have been reported to a server. `SendStep` doesn't send a report; it only logs a
// message.
class StepLoggerManager final : public VelkarInstanceMono<StepLoggerManager> {
 public:
  COMPONENT(StepLoggerManager, Component, version, appId, printSendData, channelId, imei, SendStep, IsStepSend,
            SaveStepSaved)
  static Ref<StepLoggerManager> Instance() { return instance(); }
  int version = 0;  // part of the keys under which the steps are stored
  std::string appId = "-1";
  bool printSendData = false;
  std::string channelId = "0", imei;
  void OnInstance() override { object().keepOnLoad(); }

  void SendStep(int step);
  bool IsStepSend(int step);
  void SaveStepSaved(int step);

 private:
  std::string key(int step) const;
};

}  // namespace game
