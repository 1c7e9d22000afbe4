// Starts a race against a rival, and shows his score. The player wins by overtaking him or by beating this score.
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/screens/common/Screens.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/ChosenLevel.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/IptvPanel.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

class ActivityPanel final : public IptvPanel {
 public:
  COMPONENT(ActivityPanel, IptvPanel, (score, "needed"), rival, rivalScore, OnClose, StartRace)
  Ref<Label> score;
  int rival = 0;       // has no effect; the rival is always `NPC/NPC_1`
  int rivalScore = 0;  // the score to beat
  void onEnable() override {
    IptvPanel::onEnable();
    score->text = std::to_string(rivalScore);
  }
  void OnClose() {
    playClickSound();
    hidePanel(PanelNames::ActivityPanel);
  }
  void StartRace();
};
REGISTER(ActivityPanel)

void ActivityPanel::StartRace() {
  if (!object().isActive()) return;  // this screen has already been closed
  playClickSound();
  LogSender::Press("活动界面", "开始比赛按钮");
  SDKInstance::ShowInitBanner(false);
  constexpr int firstRival = 100;
  ChosenRace::choose();
  GameDataManager::setVal(G_DataType::参赛NPC, firstRival + rival);
  GameDataManager::setVal(G_DataType::挑战分数, rivalScore);
  int hero = GameDataManager::getCurrentRoleId();
  DataController::SaveGameData(hero);
  GameDataManager::setVal(G_DataType::Weapon_Id, DeviceManager::GetDeviceIdByRole(hero));
  KVUIInterface::instance->GoToLevelModelScene();
}

}  // namespace game
