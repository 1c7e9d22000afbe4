#include "game/common/config/FileUtil.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Cake {
  RECORD(Cake, name, slices)
  std::string name = "plain";
  int slices = 8;
};
REGISTER(Cake)
using Cakes = std::vector<Cake>;

static std::string cakes(const std::string& name) {
  return "<ArrayOfCake><Cake><name>" + name + "</name><unknown>1</unknown></Cake></ArrayOfCake>";
}

struct Tables : Game {
  std::string updated(const std::string& name) { return PathConfig::getFilePath(ConfigType::XML, name, true); }
  std::string firstName(const std::string& table, bool isDefault = false) {
    Cakes list;
    FileUtil::loadConfig(table, list, {}, isDefault);
    return list.empty() ? "" : list[0].name;
  }
};

struct Baker : Component {
  COMPONENT(Baker, Component)
  Cakes list;
  static inline std::string told;
  void Reload(const std::string& name) { told += name; }
};
REGISTER(Baker)

TEST_F(Tables, PreferUpdatedCopyAndDeleteDamagedOne) {
  writeContent("data/cakes.xml", cakes("built in"));
  EXPECT_EQ(firstName("cakes"), "built in");
  Files::write(updated("cakes"), cakes("updated"));
  EXPECT_EQ(firstName("cakes"), "updated");
  EXPECT_EQ(firstName("cakes", true), "built in");
  for (std::string damaged : {std::string("<ArrayOfCake><Cake>"), std::string("\5\0\0\0", 4), std::string(),
                              std::string("\5\0\0\0........\xff\xff\xff\xff\xff\xff", 18)}) {
    Files::write(updated("cakes"), damaged);
    Cakes list;
    EXPECT_TRUE(FileUtil::loadConfig("cakes", list));
    EXPECT_FALSE(Files::exists(updated("cakes")));
    ASSERT_EQ(list.size(), 1u);
    EXPECT_EQ(list[0].name, "built in");
    EXPECT_EQ(list[0].slices, 8);
    EXPECT_FALSE(FileUtil::loadConfig("cakes", list));
  }
}

TEST_F(Tables, KeepOldContentsIfLoadingFails) {
  Cakes list{{"mine", 1}};
  EXPECT_FALSE(FileUtil::loadConfig("absent", list));
  EXPECT_TRUE(hasLogged("table 'data/absent' not found"));
  writeContent("data/evil.xml", "<!DOCTYPE x [<!ENTITY e 'x'>]>" + cakes("&e;"));
  FileUtil::loadConfig("evil", list);
  writeContent("data/broken.xml", "<ArrayOfCake><Cake><name>half</name><slices>many</slices></Cake></ArrayOfCake>");
  FileUtil::loadConfig("broken", list);
  EXPECT_TRUE(hasLogged("OpenSerializedInfoByContent error : data/broken: slices: 'many' is not a whole number"));
  ASSERT_EQ(list.size(), 1u);
  EXPECT_EQ(list[0].name, "mine");
}

TEST_F(Tables, ReadScrambledAndPlainCopies) {
  Cakes list{{"蛋糕", 6}};
  ASSERT_TRUE(FileUtil::writeConfigToFile("cakes", list, true));
  EXPECT_EQ(Files::read(updated("cakes"))->find("Cake"), std::string::npos);
  EXPECT_EQ(firstName("cakes"), "蛋糕");
  std::string text = KVool::DecryptFile(updated("cakes"));
  ASSERT_TRUE(FileUtil::writeConfigToFile("cakes", list, false));
  EXPECT_EQ(Files::read(updated("cakes")), text);
  writeContent("data/built.xml", KVool::scrambled(cakes("hidden")));
  EXPECT_EQ(firstName("built"), "hidden");
}

TEST_F(Tables, CanBeReplacedAndNotifyOwnerOnReload) {
  auto object = SceneObject::create("FileUtil");
  object->setActive(false);
  auto util = object->add<FileUtil>();
  util->replaceCfgNames = {{"cakes", "pies", true, {}}, {"tarts", "pies", false, {}}};
  object->setActive(true);
  writeContent("data/cakes.xml", cakes("cake"));
  writeContent("data/pies.xml", cakes("pie"));
  writeContent("data/tarts.xml", cakes("tart"));
  EXPECT_EQ(firstName("cakes"), "pie");
  EXPECT_EQ(firstName("tarts"), "tart");

  std::string told;
  Cakes list;
  FileUtil::loadConfig("cakes", list,
                       [](const std::string&) { FAIL() << "must have been replaced by the later callback"; });
  FileUtil::loadConfig("cakes", list, [&](const std::string& name) { told += name; });
  FileUtil::ReloadConfig("cakes");
  EXPECT_EQ(told, "");
  FileUtil::ReloadConfig("pies");
  EXPECT_EQ(told, "pies");
  FileUtil::loadConfig("cakes", list, [](const std::string&) { throw std::runtime_error("owner"); });
  EXPECT_NO_THROW(FileUtil::ReloadConfig("pies"));

  auto owner = make<Baker>();
  FileUtil::loadConfig("cakes", owner->list, owner.get(), &Baker::Reload);
  FileUtil::ReloadConfig("pies");
  EXPECT_EQ(Baker::told, "pies");
  destroyNow(owner);
  FileUtil::ReloadConfig("pies");
  EXPECT_EQ(Baker::told, "pies");
}

TEST_F(Tables, LoadFromPackageWithoutUpdates) {
  writeContent("cakes.xml", cakes("plain"));
  Cakes list;
  EXPECT_TRUE(FileUtil::getPackageResource("cakes", list));
  EXPECT_EQ(list.at(0).name, "plain");
  EXPECT_FALSE(FileUtil::getResourceAtPath("/no such file", list));
}

TEST_F(Tables, EncryptAndDecryptTextWithKey) {
  EXPECT_EQ(FileUtil::EncryptStr("12345678", "8charkey").size(), 24u);
  for (std::string text : {"", "a", "12345678", "文字"})
    EXPECT_EQ(FileUtil::DecryptStr(FileUtil::EncryptStr(text, "8charkey"), "8charkey"), text);
  EXPECT_EQ(FileUtil::DecryptStr("no such thing", "8charkey"), "");
  EXPECT_EQ(FileUtil::EncryptStr("a", "short"), "");
}

}  // namespace game
