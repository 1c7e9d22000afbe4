/*
 * Registers the two language records declared in the header.
 */
#include "game/spare/common/LanguageConfigData.h"

namespace game {

REGISTER(LanguageConfigItem)
REGISTER(LanguageConfigData)

}  // namespace game
