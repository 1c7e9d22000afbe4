#include "game/progression/stamina/PhysicalSystem.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Stamina : Progression {
  PhysicalSystem& stamina = PhysicalSystem::instance();
  void SetUp() override {
    Progression::SetUp();
    stamina.Read();
  }
  static void pass(int seconds) { DateUtil::standsAt += seconds; }
};

TEST_F(Stamina, RecoversOverTime) {
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
  EXPECT_EQ(stamina.getPhysicalRecoverRemainTime(), 300);
  pass(600);
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
  EXPECT_FALSE(stamina.costPhysicalPoint(101));
  EXPECT_TRUE(stamina.costPhysicalPoint(60));
  pass(180);
  EXPECT_EQ(stamina.getPhysicalRecoverRemainTime(), 120);
  pass(1000);
  EXPECT_EQ(stamina.getPhysicalPoint(), 43);
  EXPECT_EQ(stamina.getPhysicalRecoverRemainTime(), 20);
  pass(-3600);  // the device's clock was set back
  EXPECT_EQ(stamina.getPhysicalPoint(), 43);
  pass(19);
  EXPECT_EQ(stamina.getPhysicalPoint(), 43);
  pass(1);
  EXPECT_EQ(stamina.getPhysicalPoint(), 44);
  pass(301);  // the program isn't running in the meantime
  stamina.Read();
  EXPECT_EQ(stamina.getPhysicalPoint(), 45);
  EXPECT_EQ(stamina.getPhysicalRecoverRemainTime(), 299);
  EXPECT_TRUE(stamina.buyPhysicalByPoint(90));
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
}

TEST_F(Stamina, IsUnlimitedWithPermanentPass) {
  stamina.costPhysicalPoint(50);
  EXPECT_TRUE(stamina.buyPermanent());
  EXPECT_FALSE(stamina.buyPermanent());
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
  stamina.Read();
  EXPECT_TRUE(stamina.costPhysicalPoint(70));
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
  EXPECT_FALSE(stamina.buyPhysicalByPoint(5));
}

TEST_F(Stamina, IsFullAfterDamagedTimestamp) {
  stamina.costPhysicalPoint(50);
  PlayerUtils::Save(PhysicalSystem::Save_LastChange, "soon");
  stamina.Read();
  EXPECT_EQ(stamina.getPhysicalPoint(), 100);
}

}  // namespace game
