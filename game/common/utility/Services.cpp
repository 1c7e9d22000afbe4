#include "game/common/utility/Services.h"

namespace game {

REGISTER(Services)

void Services::onCreate() {
  for (auto& service : templates) {
    if (!service || world.find(service->name)) continue;
    auto made = copy(service);
    made->name = service->name;
    made->keepOnLoad();
  }
}

}  // namespace game
