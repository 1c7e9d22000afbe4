#include "game/screens/run/RunWidgets.h"

#include "engine/core/Random.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/run/movement/PlayerInput.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(SwipeGround)
REGISTER(BossHurtTipsEls)
REGISTER(MonsterWorldItem)
REGISTER(GameSkillPanel)

std::optional<Vec3> projectToCanvas(const SceneObject& ofInterface, Vec3 worldPosition) {
  auto camera = Camera::main();
  auto canvas = ofInterface.getInParents<Canvas>();
  if (!camera || !canvas) return {};
  Vec3 pixel = camera->worldToScreen(worldPosition);
  if (pixel.z <= 0) return {};
  return canvas->fromScreen({pixel.x, pixel.y});
}
std::string breakAfterComma(std::string goal) {
  std::string_view comma = "，";
  if (size_t pause = goal.find(comma); pause != goal.npos) goal.insert(pause + comma.size(), "\n");
  return goal;
}

// ---- Swipes --------------------------------------------------------------------------------------
bool SwipeGround::acceptsDrag(Vec2 way) const {
  auto player = PlayerControl::Instance();
  if (!player || !player->playerInput) return false;
  way = way * object().getInParents<Canvas>()->pixels();
  return player->playerInput->AnalyzeSwipe({.end = {way.x, way.y, 0}}) != SwipeDir::None;
}

// ---- Damage --------------------------------------------------------------------------------------
void BossHurtTipsEls::Show(int hurtNum, Vec3 fromPos) {
  IsAvailable = false;
  age_ = 0;
  TipsLbl->text = std::to_string(hurtNum);
  startPosition_ = fromPos + FixPos + Vec3{Random::range(-OffsetX, OffsetX), Random::range(-OffsetY, OffsetY), 0};
  object().setActive(true);
  onFrame();
}
void BossHurtTipsEls::onFrame() {
  float grown = scaleDuration > 0 ? clamp01(age_ / scaleDuration) : 1;
  float risen = moveDuration > 0 ? clamp01((age_ - scaleDuration) / moveDuration) : 1;
  object().setLocalScale(Vec3::one * lerp(1, ToScale, grown));
  object().setLocalPosition(startPosition_ + Vec3{0, AddPosY * risen, 0});
  TipsLbl->alpha = 1 - risen;
  age_ += Time::delta;
  if (risen < 1) return;
  IsAvailable = true;
  object().setActive(false);
}

// ---- Speech --------------------------------------------------------------------------------------
void MonsterWorldItem::Init(Vec3 worldPosition, std::string content, float destroyTime, Vec3 scale, int talkType) {
  talkBac->sprite = talkType == 0 ? "baozakuang" : "duihuakuang";
  talkText->text = std::move(content);
  object().setLocalScale(scale);
  if (auto place = projectToCanvas(object(), worldPosition))
    object().setPosition(*place);
  else
    object().setActive(false);
  destroy(refTo(&object()), destroyTime);
}

// ---- A skill's name ------------------------------------------------------------------------------
void GameSkillPanel::Init(int itemId) {
  object().setLocalPosition({0, 0, -500});
  bool isRole = ItemManager::instance->GetItem(itemId)->tag == "role";
  int index = itemId - (isRole ? 100 : 1100);
  auto& pictures = isRole ? roleIms : armorIms;
  if (index >= 0 && size_t(index) < pictures.size()) pictures[size_t(index)]->setActive(true);
  skillTextImage->sprite = (isRole ? "roleSkill" : "armorSkill") + std::to_string(index + 1);
  skillTextImage->setNativeSize();
}
void GameSkillPanel::Close() {
  if (KVUIInterface::instance) KVUIInterface::instance->ResumeGame();
  destroy(refTo(&object()));
}

}  // namespace game
