#pragma once

namespace game {

struct QBZSDK {
  static void Init() {}
};

}  // namespace game
