// The shop, as far as other screens reach it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct StoreUI {
  static void Show(int depth);
};

class PlayFreeVideoButton final : public Component {  // a film, and what it brings
 public:
  COMPONENT(PlayFreeVideoButton, Component, onEvent, giveDiamondNum, giveCoinNum, OnClickPlayVideo, Grant)
  std::vector<Binding> onEvent;  // after it was granted
  int giveDiamondNum = 0, giveCoinNum = 0;
  void OnClickPlayVideo(int position);  // the film's place in the game: -4 to -1
  void Grant(bool wasSeen);
};

}  // namespace game
