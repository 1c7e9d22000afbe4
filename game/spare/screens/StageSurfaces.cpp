/*
 * Shows one hero model at a time, destroying the previous one first, and scrolls a column of
 * background tiles by wrapping those that fall too low.
 */
#include "game/spare/screens/StageSurfaces.h"

#include "game/progression/heroes/RoleManager.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(CameraRenderPrefab)
REGISTER(BacLoop)

void CameraRenderPrefab::ShowRole(int roleId) {
  if (roleModel) destroy(roleModel);
  auto model = RoleManager::instance().GetRoleModelWithWeapon(roleId);
  if (!model) return;
  roleModel = UI_TransformExtension::AddChild(rolePos, model);
  UI_TransformExtension::SetRecursivelyLayer(roleModel, Layer::UI);
  auto role = roleModel->get<UIAnimatorControl>();
  if (!role) return;
  role->EquipWeapon(true);
  role->PlaySelect(roleId - 100, true, true, true);
}

void BacLoop::onFrame() {
  constexpr float spacing = 495;
  auto y = [](const Ref<SceneObject>& tile) { return tile->localPosition().y; };
  for (auto& tile : bac) UI_TransformExtension::setLocalY(tile, y(tile) - BacMoveSpeed * Time::delta);
  // `bac` must be ordered from bottom to top: a tile that wraps goes 495 above the one before it,
  // and the first goes above the last. With two tiles at -498 and -3, the first moves to 492.
  for (size_t i = 0; i < bac.size(); ++i)
    if (y(bac[i]) <= YPositionForMoveTop)
      UI_TransformExtension::setLocalY(bac[i], y(i ? bac[i - 1] : bac.back()) + spacing);
}

}  // namespace game
