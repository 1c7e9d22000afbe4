// What the interface says to a press: one sound at the frame's end, however much the frame has brought.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class Reply { None, Closed, Opened, Refused, Gained };  // the last one outweighs those before

class Replies final : public Component {
 public:
  COMPONENT(Replies, Component)
  static void give(Reply);
  static void give(Reply, const std::string& tip);  // with its words
  static void refuseHaste();                        // he has pressed too quickly to have meant it
  static void leaveToScreen(Reply upTo);            // it has a sound of its own in this frame, which tells as much

  // ---- What a payment brings is told once: by a screen that has heard of it, else by whoever has sold it ----
  static void beginNews() { isTold_ = false; }
  static void noteTold() { isTold_ = true; }  // each tip does, and each screen that opens
  static bool isTold() { return isTold_; }
  static void tellUnlessTold(const std::string& news);

  void onCreate() override { instance_ = this; }
  void onLateFrame() override;

 private:
  Reply ofScreens(Reply);
  static inline Ref<Replies> instance_;
  static inline bool isTold_ = false;
  Reply reply_ = Reply::None, left_ = Reply::None;  // to the screen: up to that
  Ref<SceneObject> top_;                            // the nearest screen
  std::vector<std::string> way_;                    // those that led to it, and itself
};

}  // namespace game
