#include "game/leveldata/records/MarkerData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(SwitchRoadModeData, localPosition, localRotation, localScale, center, size, roadType)

RECORD_KEYS(StoryControlData, localPosition, localRotation, localScale, center, size, storyID)

RECORD_KEYS(TutorialShowData, localPosition, localRotation, localScale, radius, center, type)

}  // namespace game
