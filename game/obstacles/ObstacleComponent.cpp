#include "game/obstacles/ObstacleComponent.h"

#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/MonsterEvents.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(ObstacleComponent)

void ObstacleComponent::onEnable() { isTriggered = isHitFly = false; }

void ObstacleComponent::GetObstacle(Ref<CharacterControl> runner) {
  runner_ = runner;
  VelkarLog::Log("isTriggered:", isTriggered);
  if (isTriggered || triggerResult != TriggerResult::角色受伤) return;
  auto* touching = cast<Component>(objectOf(runner));
  if (!touching || touching->object().tag != "Player") return;
  touching->object().send("OnCharacterGetObstacle", Need::None);
  Remove();
}

void ObstacleComponent::OnHitBySkill() {
  MusicManager::PlayOneShotGame("机甲兵死亡音效", false, 0);
  isTriggered = false;
  if (obstacleTrans) {
    obstacleTrans->setLocalPosition({});
    obstacleTrans->setLocalRotation({});
  }
  Remove();
  if (staticsticsType == StatisticsType::怪物)
    GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(Ref<ObstacleComponent>(this)));
}

void ObstacleComponent::Remove() { object().setActive(false); }

}  // namespace game
