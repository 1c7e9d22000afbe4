#include "game/run/skills/CircleSkillItem.h"

namespace game {

REGISTER(CircleSkillItem)

}  // namespace game
