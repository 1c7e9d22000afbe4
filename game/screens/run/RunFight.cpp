// The part of GameRunUI that shows the health of bosses, the crosshair and the speech bubbles of monsters.
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/GuidUI.h"
#include "game/screens/run/RunWidgets.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

// ---- Bosses --------------------------------------------------------------------------------------
void GameRunUI::UpdateBossHealth(float curHealth, float maxHealth, BossType) {
  curHealth = std::max(curHealth, 0.f);
  bossHealthPercent = maxHealth > 0 ? curHealth / maxHealth : 0;
  if (!BossHealthObj->isSelfActive()) BossHealthSlider->value = bossHealthPercent;
  BossHealthObj->setActive(true);
  if (message) BossHealthIcon->sprite = message->iconSpriteName;
  BossHealthLbl->text = std::to_string(int(std::ceil(curHealth))) + " / " + std::to_string(int(maxHealth));
}
void GameRunUI::HideBossHealth() { BossHealthObj->setActive(false); }
void GameRunUI::animateBossBar() {
  float& shown = BossHealthSlider->value;
  if (shown == bossHealthPercent) return;
  shown = lerp(shown, bossHealthPercent, Time::delta);
  if (std::fabs(shown - bossHealthPercent) <= 0.02f) shown = bossHealthPercent;
}

void GameRunUI::ShowBossWarningAni() {
  ResetTargetAnim();  // the warning is shown in the same place as the goal
  BossWarningObj->setActive(true);
  MusicManager::PlayOneShotGame("Boss预警音效", false, 0);
  cancelCalls("HideBossWarning");
  callLater("HideBossWarning", WarningTime);
}
void GameRunUI::HideBossWarning() { BossWarningObj->setActive(false); }

void GameRunUI::ShowBossHurtInfo(const BossHurtInfo& hurtInfo) {
  auto place = projectToCanvas(object(), hurtInfo.ShowWorldPos);
  if (!place) return;
  bool isBall = hurtInfo.AttackType == AttackBossType::小球攻击;
  auto& pool = isBall ? HurtTips_ball : HurtTips_speed;
  auto free = std::ranges::find_if(pool, [](auto& number) { return number->IsAvailable; });
  if (free == pool.end()) {
    auto made = UI_TransformExtension::AddChild(HurtTipsContainer, isBall ? HurtTipsPrefab_ball : HurtTipsPrefab_speed);
    free = pool.insert(pool.end(), made->get<BossHurtTipsEls>());
  }
  (*free)->Show(hurtInfo.HurtNum, HurtTipsContainer->toLocal(*place));
}

// ---- The crosshair, and the speech bubbles of monsters -------------------------------------------
void GameRunUI::SetCrossShow(bool isShow) {
  cross->setActive(isShow);
  Is_ShootLevel = isShow;
}
void GameRunUI::SetCroseePosition(Vec2 pixel, bool, bool) {
  bool isGuided = GuidUI::Instance && GuidUI::Instance->tutorialType == UITutorialType::Enengy;
  if (isGuided && Time::scale != 0) return;
  if (auto canvas = object().getInParents<Canvas>()) cross->setPosition(canvas->fromScreen(pixel));
}
void GameRunUI::ShowMonsterWorld(Vec3 worldPosition, const std::string& content, float destroyTime, Vec3 scale,
                                 int talkType) {
  auto made = UI_TransformExtension::AddChild(&object(), monsterWorldPrefab);
  made->get<MonsterWorldItem>()->Init(worldPosition, content, destroyTime, scale, talkType);
}

}  // namespace game
