#include "game/run/level/StartCGCtrl.h"

#include "engine/motion/Clip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"
#include "game/road/baking/RoadBakingTools.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/SkillManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(StartCGCtrl)
REGISTER(StartRoadConfig)

static void showOnly(const std::vector<Ref<SceneObject>>& all, int id) {  // `id` starts at 1; 0 hides all objects
  for (size_t i = 0; i < all.size(); ++i)
    if (all[i]) all[i]->setActive(int(i) + 1 == id);
}

void StartCGCtrl::onCreate() {
  Instance = this;
  showOnly(startRoads, 0);
}
void StartCGCtrl::SetStartScene(int sceneID) {
  if (sceneID >= 2 && size_t(sceneID) <= startScene.size()) showOnly(startScene, sceneID);
}
void StartCGCtrl::CreateStartRoadModel(int id) {
  if (id < 1 || size_t(id) > startRoads.size() || !startRoads[size_t(id) - 1]) return;
  showOnly(startRoads, id);
  Ref<SceneObject> road = startRoads[size_t(id) - 1];
  if (auto old = road->find("model")) destroyNow(old);
  auto model = SceneObject::create("model", road);
  auto holder = road->get<SegmentGeneratorEditorBehavior>();
  if (holder && holder->segmentGenerator) RoadBakingTools::CreateSegments(holder->segmentGenerator, model);
}

void StartCGCtrl::hideStartRoads() {
  for (auto& road : startRoads)
    if (road) road->setActive(false);
}

void StartCGCtrl::StartCG() { startRoutine(play()); }

Routine StartCGCtrl::play() {
  Ref<PlayerControl> player = PlayerControl::Instance();
  mainCamera = Camera::main();
  if (mainCamera) mainCamera->setEnabled(false);
  // `Camera::main` finds an enabled camera by its tag, so the start camera needs the main camera's tag.
  if (mainCamera && startCamera) startCamera->object().tag = mainCamera->object().tag;
  if (player && player->playerAnimCtrl) player->playerAnimCtrl->PlayStartAnim();
  if (player && player->playerModelCtrl) player->playerModelCtrl->UnloadWeapon();
  if (anim && CGAnim) anim->play(CGAnim->name);
  co_await nextFrame();
  GameControl::HideLoading();
  co_await seconds(CGAnim ? CGAnim->length : 0);
  if (auto game = GameControl::Instance()) game->StartGame();
  tweenCamera = true;
  upTime = 0;
  if (!startCamera || !CameraFollow::Instance) co_return;
  startCamera->object().setParent(CameraFollow::Instance->tr);
  if (mainCamera) startCamera->background = mainCamera->background;
}

void StartCGCtrl::onFrame() {
  if (tweenCamera)
    glide();
  else if (startCamera && camTarget)
    startCamera->object().lookAt(camTarget->position());
}
void StartCGCtrl::glide() {
  upTime += Time::delta;
  bool hasArrived = !startCamera;
  if (startCamera) {
    SceneObject& o = startCamera->object();
    o.setLocalPosition(lerp(o.localPosition(), Vec3::zero, Time::delta * 3));
    o.setLocalRotation(lerp(o.localRotation(), Quat::identity, Time::delta * 3));
    if (mainCamera) startCamera->fieldOfView = lerp(startCamera->fieldOfView, mainCamera->fieldOfView, Time::delta * 5);
    hasArrived = o.localPosition().lengthSquared() < 0.1f;
  }
  if (hasArrived || upTime > 5) EndCG();
}
void StartCGCtrl::EndCG() {
  tweenCamera = false;
  if (mainCamera) mainCamera->setEnabled(true);
  if (auto skills = SkillManager::Instance()) skills->canUseSkill = true;
  auto player = PlayerControl::Instance();
  if (player && player->playerModelCtrl) player->playerModelCtrl->CheckWeapon();
  ShowGameUI();
  if (startCamera) destroy(refTo(&startCamera->object()));
}
void StartCGCtrl::ShowGameUI() {
  auto game = GameControl::Instance();
  auto tutorial = TutorialManager::Instance();
  auto level = LevelModelManager::Instance();
  if (!UIManager::instance || !game || !game->isLevelMode || (tutorial && tutorial->IsTutorial)) return;
  if (level) level->InitLevelModelUI();
}

}  // namespace game
