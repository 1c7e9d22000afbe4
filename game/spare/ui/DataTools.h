#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Keeps its object when the scene changes.
class DontDestroy final : public Component {
 public:
  COMPONENT(DontDestroy, Component)
  void onStart() override { object().keepOnLoad(); }
};

struct ConfigTools {
  // Parses "1,2"; returns false if a part isn't a number.
  static bool StrToIntArry(const std::string& data, std::vector<int>& res);
};

}  // namespace game
