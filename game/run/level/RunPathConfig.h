#pragma once

namespace game {

struct RunPathConfig {  // where the run's templates lie, and a few texts
  static constexpr const char *PLAYER = "Players/Player_", *MECH = "Mechs/", *PET = "Players/Pets/Pet_",
                              *SKATEBOARD = "Players/Skateboard/Skateboard_", *DRIVER = "Players/Driver/Driver_",
                              *NPC = "Npc/Npc_";
  static constexpr const char *BINGGAN = "binggan", *HANBAO = "hanbao", *XUEGAO = "xuegao";  // sprites
  static constexpr const char* RESURRECTUI_UPGRADE_TIP = "人家需要更厉害的船啦！";
  static constexpr const char* RESURRECTUI_RESURRECT_TIP = "英雄还没有倒下，快来复活他吧！";
};

}  // namespace game
