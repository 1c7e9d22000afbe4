// Advertises another game with a button, which may open a panel with a larger picture.
#pragma once
#include "game/services/channel/QBZSDK.h"
#include "game/ui/framework/IptvPanel.h"
#include "game/ui/framework/images/TextureTool.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

ENUM(KVAdPos, 选人界面 = 1, 战斗准备界面)  // screen with the button: hero selection or fight preparation
// What the button does: open the advertised game's page at once, or open KVAdDetilUI first.
ENUM(KVADButtonType, 按钮跳转, 按钮打开界面跳转)

// The visible part of the button is its first child, which stays hidden until there is a game to advertise.
class KVAdButton final : public Component, public IDownTexture {
 public:
  COMPONENT(KVAdButton, Component, adPos, adType, icon, title, btnObj, img, txt, OnClick)
  void onCreate() override;
  void onEnable() override;
  void OnClick();
  bool IsActive() override { return isLive(); }
  void TextureComplete(const std::string& url, Ref<Texture> picture) override;

  KVAdPos adPos = KVAdPos::选人界面;
  KVADButtonType adType = KVADButtonType::按钮跳转;
  // An example of an advertised game, shown only in authoring tools.
  std::string icon = "http://localhost:8000/icon.png", title = "测试的应用";
  Ref<SceneObject> btnObj;
  Ref<Image> img;
  Ref<Label> txt;
  std::shared_ptr<GameShowData> data;

 private:
  void GetDataCallback(const std::vector<GameShowData>& games);
};

class KVAdDetilUI final : public IptvPanel, public IDownTexture {
 public:
  COMPONENT(KVAdDetilUI, IptvPanel, imgBG, textDescribe, adPos, Refresh, OnClickAdButton, OnClose)
  static inline Ref<KVAdDetilUI> instance;
  static void Show(KVAdPos adPos, std::shared_ptr<GameShowData> data);
  void onCreate() override { instance = this; }
  void Refresh();
  void OnClickAdButton();
  void OnClose();
  bool IsActive() override { return isLive(); }
  void TextureComplete(const std::string& url, Ref<Texture> picture) override;

  Ref<Image> imgBG;
  Ref<Label> textDescribe;  // may be null
  KVAdPos adPos = KVAdPos::选人界面;
  std::shared_ptr<GameShowData> m_GameShowData;
};

}  // namespace game
