#pragma once
#include <map>

#include "engine/core/Names.h"
#include "engine/net/Http.h"
#include "game/common/Common.h"

namespace game {

ENUM(USDKType, 安卓, 国内IOS, 海外IOS)

// Posts a form and passes the body of the response to the callback, or an empty string if the request fails or
// `address` is empty.
Routine postForm(std::string address, std::vector<FormField> form, CallBack_Void_S callback);

// Lets the desktop build send test requests to the account servers. To use this component, add it to a scene and store
// the servers' addresses ("https://…/") in the settings "api_server" and "account_server".
class UServerTest final : public Component {
 public:
  COMPONENT(UServerTest, Component, mSDKType, version)
  static inline Ref<UServerTest> instance;
  static Ref<UServerTest> Instance();  // null on devices, and until this component has been created
  USDKType mSDKType = USDKType::安卓;
  std::string version = "1";
  void onCreate() override;

  using Fields = std::vector<std::pair<std::string, std::string>>;
  void getFromServer(const std::string& url, const Fields& datas, CallBack_Void_S callback);

 private:
  std::string address(const std::string& url) const;
};

}  // namespace game
