#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class TestPayConfirm final : public Component {  // simulates the payment service's dialog on the desktop
 public:
  COMPONENT(TestPayConfirm, Component, title, inited, OnClose)
  std::string title;
  CallBack_Void_B OnChooseResult;
  bool inited = false;
  static void Show(const std::string& text, const CallBack_Void_B& onCallback);
  void ShowPage(const std::string& text, const CallBack_Void_B& onCallback);
  void onImmediateDraw() override;
  void OnClose() { choose(false); }  // called when the back key is pressed

 private:
  void choose(bool isConfirmed);
};

}  // namespace game
