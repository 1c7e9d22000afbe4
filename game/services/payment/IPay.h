// The interface to the payment service. `PAY_CN` calls the device's Java service, and `PAY_Editor` simulates the
// service on the desktop.
#pragma once
#include <optional>

#include "engine/platform/JavaBridge.h"
#include "game/services/scripted/ScriptedPeer.h"

namespace game {
namespace ServerLib_PAY {

class IPay {
 public:
  virtual ~IPay() = default;
  virtual void doInitPayment() = 0;
  virtual void InitOperator() {}
  virtual void SetMobileNet(bool /*isOpen*/) {}
  virtual bool startPayment(int /*_chargeIndex*/) { return false; }  // returns false if no answer will arrive
  virtual void exitGame() {}
  virtual bool haveMoreGame() { return false; }
  virtual void startMoreGame() {}
  virtual bool isMusic() { return true; }
  virtual std::string getAbout() { return ""; }
  virtual std::string getHelp() { return ""; }
  virtual bool isCTCard() { return false; }
  virtual bool IsCMUser() { return false; }
  virtual bool isCUCard() { return false; }
  virtual std::string GetPhoneCardSymbol() { return ""; }
  virtual bool StartLargePayment(int /*chargeId*/, const std::string& /*channel*/) { return false; }
  virtual bool HasLargeCharge() { return false; }
  virtual std::string GetBwcCode() { return "0"; }
  virtual bool GetMonthlyStatus() { return false; }
};

}  // namespace ServerLib_PAY

class PAY_CN final : public ServerLib_PAY::IPay {
 public:
  static constexpr const char* javaClass = "com.pravk.PaymentSdkV2.PaymentPravi";
  void doInitPayment() override;
  void InitOperator() override;
  void SetMobileNet(bool isOpen) override;
  bool startPayment(int _chargeIndex) override;
  void exitGame() override;
  bool haveMoreGame() override;
  void startMoreGame() override;
  bool isMusic() override;
  std::string getAbout() override;
  std::string getHelp() override;
  bool isCTCard() override;
  bool IsCMUser() override;
  bool isCUCard() override { return GetPhoneCardSymbol() == "CU"; }
  std::string GetPhoneCardSymbol() override;
  bool StartLargePayment(int chargeId, const std::string& channel) override;
  bool HasLargeCharge() override;
  std::string GetBwcCode() override;

 private:
  // Returns nullopt if `doInitPayment` hasn't been called yet, the service is missing or the call fails.
  std::optional<Json> callIfStarted(const char* method, JavaBridge::Arguments = {}) const;
  bool isStarted_ = false;
  std::string phoneCardSymbl;  // carrier of the SIM card, such as "CU"; cached once the service has returned it
};

// Simulates the service. By default, every payment succeeds a moment after the request. If the game runs in a window,
// the player accepts or cancels each payment in a dialog instead. Console commands change this behaviour:
//
//   set PAY_Editor.answers.after 5     answers 5 seconds after the request
//   set PAY_Editor.answers.text 2      makes every payment fail with result code 2 (see PaymentResultCode)
//   set PAY_Editor.answers.times 0     never answers
//   set PAY_Editor.isAsking false      turns off the dialog; while it is on, the other settings have no effect
class PAY_Editor final : public ServerLib_PAY::IPay {
 public:
  RECORD(PAY_Editor, answers, isAsking)
  static inline ScriptedAnswers answers;  // if `after` is 0, answers arrive before the request returns
  static inline bool isAsking = false;    // whether a dialog asks about each payment; true if the game runs in a window
  void doInitPayment() override {}
  bool startPayment(int _chargeIndex) override;
  bool StartLargePayment(int chargeId, const std::string& channel) override;
  void exitGame() override;
  bool HasLargeCharge() override { return true; }
};

}  // namespace game
