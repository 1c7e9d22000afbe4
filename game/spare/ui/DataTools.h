#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Keeps its object alive across scene changes.
class DontDestroy final : public Component {
 public:
  COMPONENT(DontDestroy, Component)
  void onStart() override { object().keepOnLoad(); }
};

struct ConfigTools {
  // Parses a list such as "1,2". Returns false if it contains anything other than whole numbers.
  static bool StrToIntArry(const std::string& data, std::vector<int>& res);
};

}  // namespace game
