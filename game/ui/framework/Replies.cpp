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
void Replies::refuseHaste() { give(Reply::Refused, "点得太快了，请稍候再试"); }
void Replies::leaveToScreen(Reply upTo) {
  if (instance_) instance_->left_ = std::max(instance_->left_, upTo);
}
void Replies::tellUnlessTold(const std::string& news) {
  if (!isTold_) give(Reply::Gained, news);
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

// A screen may lie above the one that led to it, or take its place: then one opens and one closes, both ways.
Reply Replies::ofScreens(Reply reply) {
  auto top = UIManager::instance ? UIManager::instance->GetTopShown() : nullptr;
  if (std::exchange(top_, top) == top) return Reply::None;  // nothing that is seen
  std::string before = way_.empty() ? "" : way_.back(), now = UIManager::GetPanelPrefabName(top);
  auto known = std::ranges::find(way_, now);
  bool isBack = known != way_.end() || now == "MainPanel";  // nothing leads to that one but the way home
  way_.erase(known, way_.end());
  way_.push_back(now);
  auto goesWithRun = [](const std::string& name) { return name.empty() || name == "LoadGameScenePanel"; };
  if (goesWithRun(before) || goesWithRun(now)) return Reply::None;
  return isBack ? Reply::Closed : reply;
}
void Replies::onLateFrame() {
  Reply reply = std::exchange(reply_, Reply::None), seen = ofScreens(reply);
  if (reply == Reply::Closed || reply == Reply::Opened) reply = seen;
  if (reply <= std::exchange(left_, Reply::None)) return;
  MusicManager::PlayOneShotGame(soundOf(reply), false, 0);  // by the source that is low in a run
}

}  // namespace game
