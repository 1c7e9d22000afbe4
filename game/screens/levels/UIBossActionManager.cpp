#include "game/screens/levels/UIBossActionManager.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "game/common/config/FileUtil.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/StartUp.h"
#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(levelActionConfig)
REGISTER(UIBossAction)
REGISTER(UIBossActionManager)
REGISTER(UIBossAvatarItem)

static StartUp start(StartStep::UIBossActionManager, [] {
  if (auto& bosses = UIBossActionManager::instance) bosses->Initialize();
});

// ---- The position of a boss ----------------------------------------------------------------------
static std::string playedKey(int boss, int level) {
  return "IsSetIsBossAniPlay" + std::to_string(boss) + std::to_string(level);
}
bool UIBossAction::IsBossAniPlay(int boosId, int levelId) {
  return PlayerUtils::GetInt(playedKey(boosId, levelId), 0) == 1;
}
void UIBossAction::SetIsBossAniPlay(int boosId, int levelId) { PlayerUtils::Save(playedKey(boosId, levelId), 1); }

levelActionConfig* UIBossAction::GetLvelConfig(int levelId) {
  levelActionConfig *before = nullptr, *here = nullptr, *after = nullptr;
  for (auto& stop : actions) {
    if (stop.levelId == levelId) here = &stop;
    if (stop.levelId < levelId && (!before || stop.levelId > before->levelId)) before = &stop;
    if (stop.levelId > levelId && (!after || stop.levelId < after->levelId)) after = &stop;
  }
  auto once = [&](UIBossActionType type) {
    SetIsBossAniPlay(before->boosId, levelId);
    before->acType = type;
    return before;
  };
  auto stay = [](levelActionConfig* stop) {
    if (stop) stop->acType = UIBossActionType::stayIn;
    return stop;
  };
  bool isNew = before && !IsBossAniPlay(before->boosId, levelId);
  if (here && !isNew) return stay(here);
  if (here) {
    before->targetId = here->positionId;
    return once(UIBossActionType::move);
  }
  if (after) return stay(before);
  bool wasJustDefeated = isNew && levelId == before->levelId + 1;
  return wasJustDefeated ? once(UIBossActionType::destroy) : nullptr;
}

// ---- All bosses ----------------------------------------------------------------------------------
void UIBossActionManager::Initialize() {
  FileUtil::loadConfig(table, bossConfigs, this, &UIBossActionManager::OnCfgUpdateResult);
}
void UIBossActionManager::OnCfgUpdateResult(const std::string& name) {
  if (name == table) Initialize();
}
std::vector<levelActionConfig> UIBossActionManager::GetBossActions(int levelId) {
  std::vector<levelActionConfig> stops;
  for (auto& boss : bossConfigs) {
    auto* stop = boss.GetLvelConfig(levelId);
    if (!stop) continue;
    stop->boosId = boss.boosId;
    stop->spriteName = boss.spriteName;
    stops.push_back(*stop);
  }
  std::ranges::stable_sort(stops, {}, &levelActionConfig::positionId);
  return stops;
}
UIBossAction* UIBossActionManager::GetBossAction(int booID) {
  auto found = std::ranges::find(bossConfigs, booID, &UIBossAction::boosId);
  return found == bossConfigs.end() ? nullptr : &*found;
}

// ---- On the map ----------------------------------------------------------------------------------
void UIBossAvatarItem::RefreshBossAni(const levelActionConfig& ua, std::vector<Ref<SceneObject>> moveTrans) {
  ImageUtil::SetSprite(boosSprite, ua.spriteName);
  if (ua.acType == UIBossActionType::destroy) startRoutine(leave());
  if (ua.acType == UIBossActionType::move) startRoutine(walk(std::move(moveTrans)));
  std::string seenKey = "SetIsBossFirstScale" + std::to_string(ua.boosId);
  if (PlayerUtils::GetInt(seenKey, 0) != 1) PlayerUtils::Save(seenKey, 1);
}
Routine UIBossAvatarItem::leave() {
  co_await seconds(2);
  destroy(refTo(&object()));
}
Routine UIBossAvatarItem::walk(std::vector<Ref<SceneObject>> levels) {
  constexpr float step = 0.5f;
  for (auto& level : levels) {
    tween::localPosition(&object(), level->localPosition(), step)->setEase(Ease::Linear);
    co_await seconds(step);
  }
  co_await nextFrame();  // wait until the last tween has ended
  object().setLocalPosition(levels.back()->localPosition());
}

}  // namespace game
