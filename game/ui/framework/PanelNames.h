#pragma once
#include <string>

namespace game {

struct PanelNames {  // the TV-box edition has panels of its own, under "IPTV/"
  static std::string LoadGameScene() { return edition("LoadGameScenePanel"); }
  static std::string GameRun() { return edition("GameRunPanel"); }
  static std::string TutorialPanel() { return edition("TutorialPanel"); }
  static std::string GameResurrectPanel() { return edition("GameResurrectPanel"); }
  static std::string GameResultPanel() { return edition("GameResultPanel"); }
  static std::string FragGifPanel() { return edition("FragGifPanel"); }

 private:
  static std::string edition(const char* name);
};

}  // namespace game
