#pragma once

namespace game {

struct TvArrows {  // of a remote, which attack what they steer towards: on other editions they are never down
  static bool areDown();
  static bool werePressed();  // one of them, in this frame
};

}  // namespace game
