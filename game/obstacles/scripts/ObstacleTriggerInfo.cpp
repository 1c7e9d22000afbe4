// For the level editor: a placed trigger becomes a record.
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"

#include "game/combat/weapons/ChangeShootAttri.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/obstacles/layout/ObstacleContainer.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/triggers/RoadChooser.h"

namespace game {

std::shared_ptr<ObstacleTriggerInfo> ObstacleTriggerInfo::CreateObstacleTriggerFieldInfo(ObstacleTrigger& trigger) {
  trigger.SortExecuteQuene();
  auto info = std::make_shared<ObstacleTriggerInfo>();
  info->GetData(trigger);
  return info;
}

void ObstacleTriggerInfo::GetData(const ObstacleTrigger& trigger) {
  auto& placed = trigger.object();
  auto carrier = placed.parent() ? placed.parent()->get<ObstacleContainer>() : nullptr;
  containerId = carrier ? carrier->containerId : 0;
  ObstacleID = trigger.ObstacleID;
  localPosition = placed.localPosition();
  localRotation = placed.localRotation();
  localScale = placed.localScale();

  movePathInfos = trigger.GetAllMovePathInfos();
  camPathNames = DataList<std::string>(emptyValue);
  for (auto& path : trigger.cameraShowPathes) camPathNames.push_back(path ? path->name : "");
  executeQuene = trigger.executeQuene;
  afterDefenseExecuteQuene = trigger.afterDefenseExecuteQuene;
  afterWaveDefenseExecuteQuene = trigger.afterWavaExecuteQuene;

  useRoadChooser = bool(trigger.roadChooser);
  if (useRoadChooser) trigger.roadChooser->Serialize(*this);
  useSimpleMonsterGenerator = bool(trigger.simpleCreaterMonster);
  if (useSimpleMonsterGenerator) trigger.simpleCreaterMonster->Serialize(smgInfos);
  useChangeCameraAttri = !trigger.changeCameraAttris.empty();
  changeCameraAttris.clear();
  for (auto& camera : trigger.changeCameraAttris)
    changeCameraAttris.emplace_back(std::make_shared<ChangeCameraAttriInfo>())->DeSerialize(camera);
  useChangeShootAttri = bool(trigger.changeShootAttir);
  if (useChangeShootAttri) trigger.changeShootAttir->Serialize(*this);
  useMonsterGeneratorManager = bool(trigger.monsterGeneratorManager);
  if (useMonsterGeneratorManager) {
    finishDelyTime = trigger.monsterGeneratorManager->finishDelyTime;
    trigger.monsterGeneratorManager->Serialize(mgCfgs);
  }
  useTankAfterAll = trigger.useTankAfterAll;
  wakeMonsterTime = trigger.wakeMonsterTime;
  useFireAfterAll = trigger.useFireAfterAll;
  DontShowFinishCG = trigger.DontShowFinishCG;
}

}  // namespace game
