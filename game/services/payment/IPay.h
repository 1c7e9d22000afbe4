// Who carries out payments: the device's Java service, or the desktop's substitute.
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
  virtual bool startPayment(int /*_chargeIndex*/) { return false; }  // false: no answer will come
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
  // None if the service is missing or fails.
  std::optional<Json> ask(const char* method, JavaBridge::Arguments = {}) const;
  bool hasClass_ = false;
  std::string phoneCardSymbl;  // asked for until there is one
};

// Behaves like a device: who pays hears of it a moment later.
//
//   set PAY_Editor.answers.after 5        set PAY_Editor.answers.text 2        set PAY_Editor.isAsking true
class PAY_Editor final : public ServerLib_PAY::IPay {
 public:
  RECORD(PAY_Editor, answers, isAsking)
  static inline ScriptedAnswers answers;  // after 0: within the request
  static inline bool isAsking = false;    // by a box on the screen
  void doInitPayment() override {}
  bool startPayment(int _chargeIndex) override;
  bool StartLargePayment(int chargeId, const std::string& channel) override;
  void exitGame() override;
  bool HasLargeCharge() override { return true; }
};

}  // namespace game
