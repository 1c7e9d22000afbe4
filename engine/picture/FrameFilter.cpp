/*
 * Holds the registration of the component; its data is in the header.
 */
#include "engine/picture/FrameFilter.h"

#include "engine/core/Names.h"

namespace engine {
REGISTER(FrameFilter)
}
