#include "game/screens/run/SkillCdItem.h"

#include "engine/interface/Image.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(SkillCdItem)

void SkillCdItem::Init() {
  curCd = curDur = 0;
  for (auto& dial : {cdIcon, durIcon})
    if (dial) dial->fill = 0;
}
void SkillCdItem::StartSkill(float coolDown, float duration) {
  cdTime = curCd = coolDown;
  durTime = curDur = duration;
}

static void advance(float& left, float whole, const Ref<Image>& dial) {
  if (left <= 0) return;
  left -= KVUIInterface::runDelta();
  if (dial) dial->fill = std::max(left / whole, 0.f);
}
void SkillCdItem::onFrame() {
  advance(curCd, cdTime, cdIcon);
  advance(curDur, durTime, durIcon);
}

}  // namespace game
