/*
 * Draws one level's button on the campaign map with the path to the next button, and handles
 * presses on levels and challenges. RefreshLevel derives the look from the highest unlocked level,
 * and RefreshLine lays out the two strips of the path between neighbouring buttons.
 * PlayNextLevelTween grows open copies over these strips up to their lengths, so RefreshLine must
 * have set them first. When both copies are full, the stored callback runs and the map is told
 * which level has opened.
 */
#include "game/screens/levels/LevelItem.h"

#include "engine/data/Templates.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/ChallengePanel.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(LevelItem)
REGISTER(SpecialLevelItem)

static constexpr const char *openPathSprite = "xuanguan_huajiantou", *closedPathSprite = "xuanguan_huijiantou";

// ---- Appearance ----------------------------------------------------------------------------------
void LevelItem::RefreshLevel(int highest) {
  mes = std::make_shared<ModelLevelSimpleMessage>(ModelLevelManager::instance()->getModelLevelSimpleMessage(levelId));
  levelIdLabel->text = std::to_string(levelId);
  // Hides the parent of the first star, and with it whatever stars share that parent.
  if (!stars.empty() && stars[0]) stars[0]->object().parent()->setActive(false);
  closeObj->setActive(levelId > highest);
  // The path opens only once the next level is unlocked. If `highest` is 5, level 4 has an open
  // path, while level 5 can be unlocked and still have a closed one.
  line->sprite = line2->sprite = levelId < highest ? openPathSprite : closedPathSprite;
  setHighlighted(levelId == highest);
  constexpr int levelsPerPage = 10;
  line->object().setActive(levelId % levelsPerPage != 0);
  if (spFinger) spFinger->setActive(false);
  // Removes the copies of an unfinished animation. growPath notices that they are gone and ends
  // without calling the callback.
  for (auto* way : {&openLine1, &openLine2})
    if (*way) destroy(refTo(&(*way)->object()));
  showLevelType();
}
// The effect is created once and then only switched on and off, whereas the rotating background is
// destroyed when the highlight moves on and created again on its return.
void LevelItem::setHighlighted(bool isHighest) {
  levelStatus->sprite = isHighest ? "xuanguan_dizuo2" : "xuanguan_dizuo";
  levelNumSelect->object().setActive(isHighest);
  levelNumUnselect->object().setActive(!isHighest);
  if (isHighest && !newLevelEffect) {
    newLevelEffect = UI_TransformExtension::AddChild(&object(), newLevelEffectPrefab);
    newLevelEffect->setSiblingIndex(levelIdLabel->object().siblingIndex());  // behind the number
  }
  if (newLevelEffect) newLevelEffect->setActive(isHighest);
  // Must come after the creation above, because showHeroPicture searches inside `newLevelEffect`
  // without a null check.
  if (isHighest) showHeroPicture();
  if (isHighest && !rotBac) {
    rotBac = UI_TransformExtension::AddChild(&levelStatus->object(), rotateBacPrefab);
    rotBac->setSiblingIndex(0);
  }
  if (!isHighest && rotBac) destroy(rotBac);
}
void LevelItem::showHeroPicture() {
  auto hero = ItemManager::instance->GetItem(GameDataManager::getCurrentRoleId());
  if (auto picture = newLevelEffect->getInChildren<Image>(true)) ImageUtil::SetSprite(picture, hero->spriteName);
}
// Without a full message, or for a type not listed here, the icon keeps its present sprite. A boss
// level replaces the icon with a model.
void LevelItem::showLevelType() {
  if (!mes->Full_Message) return;
  switch (LevelType(mes->Full_Message->levelType)) {
    case LevelType::KillEnemy:
    case LevelType::GetPickup: typeIcon->sprite = "xuanguan_paokutubiao"; break;
    case LevelType::Protect: typeIcon->sprite = "xuanguan_feixingtubiao"; break;
    case LevelType::KillSpecialEnemy: typeIcon->sprite = "xuanguan_shejitubiao"; break;
    case LevelType::KillBoss: return showBoss(mes->Full_Message->iconSpriteName);
    default: break;
  }
}
void LevelItem::showBoss(const std::string& model) {
  typeIcon->object().setActive(false);
  BossLevelIcon->setActive(true);
  // Clears the earlier model first; otherwise each refresh would stack another boss on the same
  // spot.
  UI_TransformExtension::DeleteAllChild(BossModelPos);
  if (auto boss = loadTemplate("ModelLevel/" + model))
    UI_TransformExtension::AddChild(BossModelPos, boss);
  else
    VelkarLog::Error("Resources/ModelLevel/" + model + "未找到！！！");
}

// ---- The path to the next level ------------------------------------------------------------------
void LevelItem::RefreshLine(const LevelItem& next) {
  auto flat = [](Vec3 place) { return Vec2{place.x, place.y}; };
  Vec2 start = flat(object().localPosition()), end = flat(next.object().localPosition()),
       bend = start + flat(middlePos->localPosition());
  bool isLast = levelId == ModelLevelManager::instance()->getLevelLength();
  constexpr float maxPathLength = 400;
  // With all three points equal, both strips get length 0. growPath then has nothing to grow and
  // calls the callback without waiting.
  if ((end - start).length() > maxPathLength)
    bend = end = start;  // on a wide screen, the next page is too far away, so make the path invisible
  // An unrotated strip points upwards, hence the -90. From (0, 0) to (0, 160) at scale 0.8, the
  // extent is 160 / 0.8 = 200 and the angle 90 - 90 = 0; to (160, 0), the angle is -90.
  auto lay = [&](Image& way, Vec2 from, Vec2 to) {
    Vec2 d = to - from;
    way.setExtent({float(lineWidth), std::floor(d.length() / normalcale)});
    way.object().setLocalRotation(Quat::fromEuler({0, 0, std::atan2(d.y, d.x) * degreesPerRadian - 90}));
    way.object().setActive(!isLast);
  };
  lay(*line, start, bend);
  lay(*line2, bend, end);
}

void LevelItem::PlayNextLevelTween(CallBack_Void onOpened) {
  VelkarLog::Log("Play new Level ani");
  callBack = std::move(onOpened);
  openLine1 = createOpenPath(*line);
  openLine2 = createOpenPath(*line2);
  startRoutine(growPath());
}
// The copy keeps the strip's place and rotation, is drawn just above it, and starts with length 0.
Ref<Image> LevelItem::createOpenPath(const Image& way) {
  auto made = copy(&way.object(), &object());
  made->setSiblingIndex(way.object().siblingIndex() + 1);
  auto open = made->get<Image>();
  open->sprite = openPathSprite;
  open->setExtent({float(lineWidth), 0});
  return open;
}
Routine LevelItem::growPath() {
  constexpr float speed = 200;  // units per second
  // The second strip starts only when the first is full. `open` is tested again on every frame,
  // since a refresh may destroy it between frames.
  for (auto [open, whole] : {std::pair(openLine1, line), std::pair(openLine2, line2)})
    while (open && open->extent().y < whole->extent().y) {
      float grown = open->extent().y + speed * float(Time::delta);
      // The limit makes the copy end exactly at the strip's length: 196 plus a step of 10 becomes
      // 200, not 206.
      open->setExtent({float(lineWidth), std::min(grown, whole->extent().y)});
      co_await nextFrame();
    }
  if (!openLine1) co_return;  // the map has been refreshed in the meantime
  // Emptying the field before the call lets the callback start another animation without its own
  // callback being lost or this one being called twice.
  if (auto call = std::exchange(callBack, nullptr)) call();
  if (auto& map = GameLevelsPanel::instance) map->ShowOpenNewLevelEffect(levelId + 1);
}

// ---- Buttons -------------------------------------------------------------------------------------
void LevelItem::StartGame() {
  playClickSound();
  auto levels = ModelLevelManager::instance();
  // Set before enterGame, which takes no level as an argument. It isn't put back here if entry is
  // refused.
  levels->curLevelID = levelId;
  LogSender::Press("关卡列表界面", "打开关卡" + std::to_string(levelId));
  switch (levels->enterGame()) {
    case EnterGameResult::Success: break;
    case EnterGameResult::Last_Level_Not_Complete: return refuse("上一关尚未通过，无法进入游戏！");
    case EnterGameResult::Lock_Physical: return refuse("体力不足，无法进入关卡！");
    case EnterGameResult::Lock_Star: return refuse("已获得星星数不足，无法开启本关卡！");
  }
  auto& screens = *KVUIInterface::instance;
  // GameFinish in LevelModelInterface later reads this type to choose between the two result
  // screens.
  screens.CurLevelType = LevelType(levels->getModelLevelMessage(levelId)->levelType);
  screens.CurChallengeId = -1;
  constexpr int depthAboveMap = 150;
  showPanel(PanelNames::DemoStartPanel(), depthAboveMap);
}

void SpecialLevelItem::OpenChallenge() {
  playClickSound();
  LogSender::Press("关卡列表界面", "精英挑战按钮");
  constexpr int fromMap = 0, depthAboveMap = 300;
  // If there is no message for `ChId`, nothing opens, although the press has been logged.
  if (auto challenge = ModelLevelManager::instance()->GetSpecialMessage(ChId))
    ChallengePanel::Show(*challenge, fromMap, depthAboveMap);
}

}  // namespace game
