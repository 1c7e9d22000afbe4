/*
 * Switches between heroes in the start scene in one of two ways, chosen by `isCameraMove`. On the
 * quay the models already stand in their rows, so `PlayPlayerChoice` only shows the right row and
 * animates the hero. On the boat, `CreateRoles` animates the current hero's exit, a delayed call
 * brings in the next one, and a second delayed call destroys the old model. `SetMoveNext` or
 * `SetMovePre` must be called before `CreateRoles`, because `isLeftClick` determines which hero is
 * leaving. The remaining code turns the camera, places the pet and opens other screens.
 */
#include "game/spare/screens/StartSceneCtrl.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Picture.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/spare/screens/RolesUI.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(StartSceneCtrl)

constexpr int roles = 5;

void StartSceneCtrl::onEnable() {
  Vec2 screen = Picture::size();
  // The width follows the aspect ratio: 1920 by 1080 gives 1920 * 4.4 / 1080, about 7.8. The check
  // of the height avoids a division by zero.
  if (cameraBac && screen.y > 0) cameraBac->setLocalScale({screen.x * 4.4f / screen.y, 3, 1});
}
void StartSceneCtrl::onStart() {
  if (auto& bridge = KVUIInterface::instance) {
    bridge->mInf->playHumanHello(player1);
    isCameraMove = bridge->isCameraMove;
  }
  PlayArrayAnim(PlayerArray1);
  if (!isCameraMove && posA) posA->setActive(false);
}

// ---- The rows ------------------------------------------------------------------------------------
void StartSceneCtrl::SetArrayActive(const Players& row, bool isActive) {
  for (auto& player : row) player->setActive(isActive);
}
void StartSceneCtrl::SetArrayActive() {
  SetArrayActive(PlayerArray1, true);
  SetArrayActive(PlayerArray2, false);
}
static void choose(const Ref<SceneObject>& player, int number) {  // `number` is counted from 1
  player->send("playSelectRoleAni", number, Need::None);
  player->send("hideWaterParticle", Need::None);
}
void StartSceneCtrl::PlayArrayAnim(const Players& row) {
  for (size_t i = 0; i < row.size(); ++i) choose(row[i], int(i) + 1);
}
void StartSceneCtrl::PlayChoiceAnim(Ref<SceneObject> player) { choose(player, roleIndex + 1); }
void StartSceneCtrl::PlayPlayerChoice(int nowIndex, bool isNext) {
  if (!isCameraMove) return;
  roleIndex = nowIndex;
  bool isLast = nowIndex == roles - 1;
  // The last hero, number 4, stands in the second row, so the rows are switched only on reaching 4
  // or on leaving it, either forwards to 0 or back to 3. Other steps stay within the first row.
  if (isLast || nowIndex == (isNext ? 0 : roles - 2)) {
    SetArrayActive(PlayerArray1, !isLast);
    SetArrayActive(PlayerArray2, isLast);
  }
  size_t place = size_t(nowIndex), first = PlayerArray1.size();
  if (place < first) return PlayChoiceAnim(PlayerArray1[place]);
  // The rows might not contain every hero.
  if (place - first < PlayerArray2.size()) PlayChoiceAnim(PlayerArray2[place - first]);
}

// ---- The boat: one hero arrives, the other one leaves --------------------------------------------
void StartSceneCtrl::setActiveHero(const Ref<SceneObject>& player) {
  anima1 = player->getOrAdd<UIAnimatorControl>();
  anima1->ShowEffect();
}
void StartSceneCtrl::PlaySingleSelect() {
  if (anima1) anima1->PlaySelect(roleIndex, true, true, true);
}
void StartSceneCtrl::UpdateBoatAndRoles(int role) {
  if (!isCameraMove) CreateRoles(role);
}
void StartSceneCtrl::CreateRoles(int role) {
  roleIndex = role >= 100 ? role - 100 : role;
  // This must come before the calls are cancelled. Completing the swap makes the newer hero
  // `player1`, so that it is the one that leaves below; cancelling alone would keep two models on
  // the boat.
  if (isCallPending("FinishSwap")) FinishSwap();  // the last hero hasn't replaced the previous one yet
  cancelCalls();
  if (player1) {
    // The leaving hero is the neighbour on the side the player came from, with wrapping: moving
    // forwards to 0 gives (0 + 4) % 5 = 4, and moving back to 4 gives (4 + 1) % 5 = 0.
    int shown = (roleIndex + (isLeftClick ? 1 : roles - 1)) % roles;
    setActiveHero(player1);
    anima1->PlaySelect(shown, !isLeftClick, false, true);
  }
  callLater("PlayPlayer2Anima", 0.4);
}
void StartSceneCtrl::PlayPlayer2Anima() {
  auto model = RoleManager::instance().GetRoleModelWithWeapon(roleIndex);
  if (!model) return;
  player2 = UI_TransformExtension::AddChild(Boat->find("pos1"), model);
  setActiveHero(player2);
  anima1->PlaySelect(roleIndex, isLeftClick, true, true);
  callLater("FinishSwap", durTime);
}
void StartSceneCtrl::FinishSwap() {
  if (!player2) return;
  if (player1) destroy(player1);
  // Clearing `player2` keeps a second call from destroying the hero who has just taken over.
  player1 = std::exchange(player2, nullptr);
}

// ---- Opening other screens -----------------------------------------------------------------------
void StartSceneCtrl::ZoomIn() {
  if (player1) player1->setActive(true);
  if (!PlayerArray1.empty()) PlayChoiceAnim(PlayerArray1.front());
  startRoutine(openHeroScreen());
}
void StartSceneCtrl::BackZoomIn() { startRoutine(openHeroScreen()); }
Routine StartSceneCtrl::openHeroScreen() {
  co_await nextFrame();
  RolesUI::Show(-1, 0);
}
void StartSceneCtrl::ZoomOut() {
  if (player1) player1->setActive(false);
  startRoutine(openMenu());
}
Routine StartSceneCtrl::openMenu() {
  co_await nextFrame();
  showPanel(PanelNames::MainPanel(), 0);
}

// ---- The camera ----------------------------------------------------------------------------------
void StartSceneCtrl::GoNowPlayer(int id) {
  struct View {
    Vec3 position, angles;
  };
  static constexpr View views[] = {{{-2.729f, 4.187f, 13.5806f}, {0, 179, 0}},
                                   {{-4.2247f, 4.18736f, 11.1961f}, {0, 207.44f, 0}},
                                   {{-8.486f, 5.7767f, 17.4705f}, {13.7537f, 198.1f, 359.209f}},
                                   {{-13.81f, 3.5191f, 9.07281f}, {334.804f, 131.649f, 358.679f}}};
  if (id < 0 || id >= int(std::size(views))) return;
  sceneCamera->setLocalPosition(views[id].position);
  sceneCamera->setLocalEulerAngles(views[id].angles);
}
const Ref<SceneObject>& StartSceneCtrl::roleCamera() const {
  constexpr int views = 4;
  // The heroes' item IDs start at 100, and five heroes share four cameras: ID 104 gives 4 % 4 = 0,
  // the same camera as ID 100.
  int role = GameDataManager::getCurrentRoleId() - 100;
  return playerCameraPosition.at(isCameraMove ? size_t(role % views) : 0);
}
void StartSceneCtrl::LookTobinFromPet() {
  petPositionObj->setLocalPosition({-8.346f, 3.999f, 5.475f});
  turnTo(GetRoleCameraRotation());
}

// ---- The pet -------------------------------------------------------------------------------------
void StartSceneCtrl::CreatePet(int id) {
  if (Pet) destroy(Pet);
  Pet = PetModelManager::SharedPetModelManager()->GetPetModel(id, ModelType::GAME);
  if (!Pet) return;
  UI_TransformExtension::SetParentAndInit(Pet, petPositionObj);
  if (Pet->name == "PetEgg") Pet->setLocalScale(Vec3::one * 0.002f);
  petId_ = id;
  // If the pet is replaced before the delay is over, the earlier call is dropped and only the new
  // pet is dressed.
  cancelCalls("dressPet");
  callLater("dressPet", 0.01);
}
void StartSceneCtrl::dressPet() {
  if (!Pet) return;
  Pet->send("setPetId", petId_, Need::None);
  Pet->send("updatePetDress", Need::None);
}

}  // namespace game
