#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

class SkillCdItem final : public Component {  // shows a skill's remaining cooldown
 public:
  COMPONENT(SkillCdItem, Component, cdIcon, durIcon, cdTime, durTime, curCd, curDur, Init, StartSkill, IsCd)
  // `cdIcon` shows `curCd`. `durIcon` can show `curDur`, but the game only uses it to mark the selected shot type.
  Ref<Image> cdIcon, durIcon;
  float cdTime = 0, durTime = 0;  // total cooldown and duration in seconds
  float curCd = 0, curDur = 0;    // remaining cooldown and duration in seconds

  void Init();  // makes the skill available
  void StartSkill(float cdTime, float durTime);
  bool IsCd() const { return curCd > 0; }
  void onFrame() override;
};

}  // namespace game
