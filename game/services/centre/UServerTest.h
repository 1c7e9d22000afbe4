#pragma once
#include <map>

#include "engine/core/Names.h"
#include "engine/net/Http.h"
#include "game/common/Common.h"

namespace game {

ENUM(USDKType, 安卓, 国内IOS, 海外IOS)

// Posts the form and hands over the answer's text: empty without an address, and after any failure.
Routine postForm(std::string address, std::vector<FormField> form, CallBack_Void_S callback);

// In a scene it lets the desktop ask the account servers, which the plain settings "api_server" and "account_server"
// name ("https://…/").
class UServerTest final : public Component {
 public:
  COMPONENT(UServerTest, Component, mSDKType, version)
  static inline Ref<UServerTest> instance;
  static Ref<UServerTest> Instance();  // none on devices
  USDKType mSDKType = USDKType::安卓;
  std::string version = "1";
  void onCreate() override;

  using Fields = std::vector<std::pair<std::string, std::string>>;
  void getFromServer(const std::string& url, const Fields& datas, CallBack_Void_S callback);

 private:
  std::string address(const std::string& url) const;
};

}  // namespace game
