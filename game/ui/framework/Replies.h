// Plays sounds in reply to the player's actions, such as opening a screen or buying something. If there are several
// replies in a frame, only the most important one is played at the end of the frame.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

enum class Reply { None, Closed, Opened, Refused, Gained };  // in order of increasing importance

class Replies final : public Component {
 public:
  COMPONENT(Replies, Component)
  static void give(Reply);
  static void give(Reply, const std::string& tip);  // also shows a tip
  static void reportAccidentalTap();                // tells the player that they tapped too fast
  // Mutes replies up to this importance in this frame. MusicManager calls this when it plays another sound instead.
  static void muteUpTo(Reply upTo);

  // ---- Telling the player the result of a payment ----
  // The player should be told exactly once. Usually a screen does this while the result is handled, by showing a tip or
  // opening another screen. If no screen has done so, `announceIfNeeded` shows a tip.
  static void expectAnnouncement() { isAnnounced_ = false; }  // call this before handling the result
  static void markAnnounced() { isAnnounced_ = true; }        // called for each tip and each screen that opens
  static bool isAnnounced() { return isAnnounced_; }
  static void announceIfNeeded(const std::string& news);

  void onCreate() override { instance_ = this; }
  void onLateFrame() override;

 private:
  Reply replyToScreenChange(Reply);
  static inline Ref<Replies> instance_;
  static inline bool isAnnounced_ = false;
  Reply reply_ = Reply::None;      // most important reply of this frame
  Reply mutedUpTo_ = Reply::None;  // replies that are no more important than this one aren't played in this frame
  Ref<SceneObject> topScreen_;     // the top screen at the end of the last frame
  std::vector<std::string> path_;  // names of the screens that led to the top screen, ending with it
};

}  // namespace game
