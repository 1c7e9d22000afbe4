#include "game/ui/framework/Replies.h"

#include <algorithm>

#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(Replies)

void Replies::give(Reply reply) {
  if (instance_) instance_->reply_ = std::max(instance_->reply_, reply);
}
void Replies::give(Reply reply, const std::string& tip) {
  give(reply);
  if (UIManager::instance) UIManager::instance->showAlertTip(tip);
}
void Replies::reportAccidentalTap() { give(Reply::Refused, "点得太快了，请稍后再试"); }
void Replies::muteUpTo(Reply upTo) {
  if (instance_) instance_->mutedUpTo_ = std::max(instance_->mutedUpTo_, upTo);
}
void Replies::announceIfNeeded(const std::string& news) {
  if (!isAnnounced_) give(Reply::Gained, news);
}

static const char* soundOf(Reply reply) {
  switch (reply) {
    case Reply::Closed: return "关闭界面音效";
    case Reply::Opened: return "打开界面音效";
    case Reply::Refused: return "操作无效音效";
    case Reply::Gained: return "购买音效";
    default: return "";
  }
}

// Returns `None` if the top screen hasn't changed or if a run starts or ends, `Closed` if the player has gone back to
// an earlier screen, and otherwise `reply`. `reply` alone isn't enough: if going back opens the earlier screen again,
// it is `Opened`.
Reply Replies::replyToScreenChange(Reply reply) {
  auto top = UIManager::instance ? UIManager::instance->GetTopVisiblePanel() : nullptr;
  if (std::exchange(topScreen_, top) == top) return Reply::None;
  std::string before = path_.empty() ? "" : path_.back(), now = UIManager::GetPanelPrefabName(top);
  auto known = std::ranges::find(path_, now);
  bool isBack = known != path_.end() || now == "MainPanel";  // the main menu can only be reached by going back
  path_.erase(known, path_.end());
  path_.push_back(now);
  auto isSilent = [](const std::string& name) { return name.empty() || name == "LoadGameScenePanel"; };
  if (isSilent(before) || isSilent(now)) return Reply::None;
  return isBack ? Reply::Closed : reply;
}
void Replies::onLateFrame() {
  Reply reply = std::exchange(reply_, Reply::None), change = replyToScreenChange(reply);
  if (reply == Reply::Closed || reply == Reply::Opened) reply = change;
  if (reply <= std::exchange(mutedUpTo_, Reply::None)) return;
  MusicManager::PlayOneShotGame(soundOf(reply), false, 0);  // played through `audioGame`, which is quieter during a run
}

}  // namespace game
