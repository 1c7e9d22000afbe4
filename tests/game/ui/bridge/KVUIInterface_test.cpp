/*
 * Checks the bridge between the interface and a run while no run exists. Until SetUIInterface
 * replaces it, `mInf` holds a fallback with fixed answers, which throws for CallWeapon.
 */
#include "game/ui/bridge/KVUIInterface.h"

#include "game/ui/bridge/TestUIInterface.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Facade : Game {};

TEST_F(Facade, WorksWithoutRun) {
  auto ui = make<KVUIInterface>();
  ASSERT_EQ(KVUIInterface::instance, ui);
  float duration = 1;
  EXPECT_TRUE(ui->mInf->PauseGame());
  // A mere query must leave `duration` at 1, whereas UseProp overwrites it with 10.
  EXPECT_FALSE(ui->mInf->IsCanUseProp(PropType::Magnet, duration));
  EXPECT_EQ(duration, 1);
  EXPECT_TRUE(ui->mInf->UseProp(PropType::Magnet, duration));
  EXPECT_EQ(duration, 10);
  EXPECT_FLOAT_EQ(ui->mInf->getLoadAssetPercent(), 0.6f);
  EXPECT_THROW(ui->mInf->CallWeapon(), std::logic_error);
  EXPECT_EQ(ui->GetRoleLevel(0), 1);
  ui->ShowResurrect();  // works without panels and music
  ui->OnPlayerHurt(2);

  auto run = std::make_shared<TestUIInterface>();
  ui->SetUIInterface(run);
  EXPECT_EQ(ui->mInf, run);
}

}  // namespace game
