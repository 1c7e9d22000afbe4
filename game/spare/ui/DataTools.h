#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DontDestroy final : public Component {  // its object stays when scenes change
 public:
  COMPONENT(DontDestroy, Component)
  void onStart() override { object().keepOnLoad(); }
};

struct ConfigTools {
  static bool StrToIntArry(const std::string& data, std::vector<int>& res);  // "1,2"; false if one is no number
};

}  // namespace game
