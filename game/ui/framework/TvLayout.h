// Enlarges screens on a TV, so that they can be read from a sofa.
//
// The screens' templates are made for a phone that is held upright. A TV shows them much smaller, but has room to the
// left and right. So pages that fill a phone's screen are cut in two. Their upper half, usually a hero on a stage,
// moves to the left, and their lower half moves to the right of it. Dialogs are only enlarged, as far as they fit on
// the screen.
#pragma once
#include "game/common/Common.h"

namespace game {

// Call this once for each new panel, with the scale of its template. If the scale isn't 1, the template was made for a
// TV. The panel is then enlarged by this factor, but its parts aren't moved.
void arrangeForTv(SceneObject& panel, float templateScale);

}  // namespace game
