// Tests messages from the server on a simulated phone, with scripted services.
#include "tests/game/play/Game.h"

namespace game {

TEST(ServerMessages, ArriveInAnyStartScene) {
  for (auto* scene : {"Loader", "Menu", "Game"}) {
    Game game("none", "android");
    game("scene " + std::string(scene));
    game("call Consent.give []");
    game("step 2");
    EXPECT_TRUE(game.is("PravikSDK.isSDKInitialized")) << scene;
    game(
        R"(call JavaBridge.deliver ["PravikSDK","onGotPackageListData","{\"status\":1,\"param\":{\"SmallBtUI\":1}}"])");
    game("step 0.1");
    EXPECT_EQ(game(R"(call ServerData.GetIntParam ["SmallBtUI", 0])").toInt(), 1) << scene;
  }
}

}  // namespace game
