#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

class SkillCdItem final : public Component {  // shows a skill's cooldown and remaining duration
 public:
  COMPONENT(SkillCdItem, Component, cdIcon, durIcon, cdTime, durTime, curCd, curDur, Init, StartSkill, IsCd)
  Ref<Image> cdIcon, durIcon;     // show `curCd` and `curDur`; `durIcon` also marks the selected type of shots
  float cdTime = 0, durTime = 0;  // total cooldown and duration in seconds
  float curCd = 0, curDur = 0;    // remaining cooldown and duration in seconds

  void Init();  // makes the skill available
  void StartSkill(float cdTime, float durTime);
  bool IsCd() const { return curCd > 0; }
  void onFrame() override;
};

}  // namespace game
