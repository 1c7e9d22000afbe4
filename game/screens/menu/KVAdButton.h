// Another game is promoted: a button on the heroes' screens, and a larger picture that it may lead to.
#pragma once
#include "game/services/channel/QBZSDK.h"
#include "game/ui/framework/IptvPanel.h"
#include "game/ui/framework/images/TextureTool.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

ENUM(KVAdPos, 选人界面 = 1, 战斗准备界面)
ENUM(KVADButtonType, 按钮跳转, 按钮打开界面跳转)  // leads to the game at once, or to its picture first

class KVAdButton final : public Component, public IDownTexture {  // its first child is seen once there is a game
 public:
  COMPONENT(KVAdButton, Component, adPos, adType, icon, title, btnObj, img, txt, OnClick)
  void onCreate() override;
  void onEnable() override;
  void OnClick();
  bool IsActive() override { return isLive(); }
  void TextureComplete(const std::string& url, Ref<Texture> picture) override;

  KVAdPos adPos = KVAdPos::选人界面;
  KVADButtonType adType = KVADButtonType::按钮跳转;
  std::string icon = "http://localhost:8000/icon.png", title = "测试的应用";  // of the game shown in edit mode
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
  Ref<Label> textDescribe;  // may be none
  KVAdPos adPos = KVAdPos::选人界面;
  std::shared_ptr<GameShowData> m_GameShowData;
};

}  // namespace game
