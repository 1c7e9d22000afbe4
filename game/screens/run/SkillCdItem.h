#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

class SkillCdItem final : public Component {  // how long a skill's button waits, and how long the skill works
 public:
  COMPONENT(SkillCdItem, Component, cdIcon, durIcon, cdTime, durTime, curCd, curDur, Init, StartSkill, IsCd)
  Ref<Image> cdIcon, durIcon;  // their dials; may be none
  float cdTime = 0, durTime = 0, curCd = 0, curDur = 0;

  void Init();  // ready
  void StartSkill(float cdTime, float durTime);
  bool IsCd() const { return curCd > 0; }
  void onFrame() override;
};

}  // namespace game
