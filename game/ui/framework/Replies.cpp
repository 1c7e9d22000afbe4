#include "game/ui/framework/Replies.h"

#include <algorithm>

#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(Replies)

void Replies::give(Reply reply) {
  if (instance_) instance_->reply_ = std::max(instance_->reply_, reply);
}
void Replies::leaveToScreen() {
  if (instance_) instance_->isLeftToScreen_ = true;
}

static const char* soundOf(Reply reply) {
  switch (reply) {
    case Reply::Closed: return "关闭界面音效";
    case Reply::Opened: return "打开界面音效";
    case Reply::Refused: return "操作无效音效";
    case Reply::Bought: return "购买音效";
    default: return "";
  }
}

void Replies::onLateFrame() {
  auto top = UIManager::instance ? UIManager::instance->GetTopShown() : nullptr;
  bool isSameOnTop = std::exchange(topPanel_, top) == top;
  Reply reply = std::exchange(reply_, Reply::None);
  if (std::exchange(isLeftToScreen_, false) || reply == Reply::None) return;
  if (isSameOnTop && (reply == Reply::Closed || reply == Reply::Opened)) return;  // nothing that is seen
  MusicManager::PlayOneShotGame(soundOf(reply), false, 0);                        // by the source that is low in a run
}

}  // namespace game
