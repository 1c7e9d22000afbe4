#include "game/ui/framework/widgets/AnimatorEventReceiver.h"

namespace game {

REGISTER(AnimatorEventReceiver)

}  // namespace game
