#include "engine/input/Keyboard.h"

namespace engine {

REGISTER(Keyboard)

}  // namespace engine
