#include "game/camera/SkyboxCtrl.h"

#include "engine/picture/Material.h"
#include "game/run/level/QualityManager.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(SkyboxCtrl)
REGISTER(SkyBoxSet)

void SkyboxCtrl::onStart() {
  tr = &object();
  if (QualityManager::isLow) tr->setLocalScale({0.3f, 0.3f, 0.3f});
}

void SkyboxCtrl::onLateFrame() {
  if (auto player = PlayerControl::Instance()) object().setPosition(player->object().position());
}

void SkyboxCtrl::SetSkyBoxMaterial(int matID) {
  if (!mat || matID < 1 || matID > int(matColors.size())) return;
  mat->setColour("_TintColor", matColors[size_t(matID) - 1].toColour());
}

void SkyBoxSet::onImmediateDraw() {
  if (!groundsManager) groundsManager = GroundManager::Instance();
  int theme = groundsManager ? groundsManager->SceneID : 0;
  if (!mat || theme < 1 || theme > int(skyBoxs.size())) return;
  if (auto& texture = skyBoxs[size_t(theme) - 1]) mat->texture = texture;
}

}  // namespace game
