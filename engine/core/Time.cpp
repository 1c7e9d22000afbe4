/*
 * Registers the clock and the program so that they can be found by name.
 */
#include "engine/core/Time.h"

#include "engine/core/Program.h"

namespace engine {

REGISTER(Time)
REGISTER(Program)

}  // namespace engine
