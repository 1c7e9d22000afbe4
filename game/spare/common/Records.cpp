/*
 * Registers the language item and language list records.
 */
#include "game/spare/common/Records.h"

namespace game {

REGISTER(LanguageConfigItem)
REGISTER(LanguageConfigData)

}  // namespace game
