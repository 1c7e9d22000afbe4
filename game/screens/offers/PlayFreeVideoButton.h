#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

// Asks for a film by the way of the player's device.
void askForFilm(int position, const CallBack_Void_B& onSeen);
void giveForFilm(int diamonds, int coins);  // and tells so
// A frame of an offer's last seconds; one of them always remains.
void runDown(float& seconds, Label&, Slider&);

class PlayFreeVideoButton final : public Component {  // a film, and what it brings
 public:
  COMPONENT(PlayFreeVideoButton, Component, onEvent, giveDiamondNum, giveCoinNum, OnClickPlayVideo,
            OnclickAndroidVideoPlay)
  std::vector<Binding> onEvent;  // after it was granted
  int giveDiamondNum = 0, giveCoinNum = 0;
  void OnClickPlayVideo(int position);  // the film's place in the game: -4 to -1
  void OnclickAndroidVideoPlay(int /*position*/) {}
};

}  // namespace game
