/*
 * Checks XMLReader with a small record: a missing file gives an empty result, an exported count
 * comes back unchanged, broken XML throws, and deleting the file makes the result empty again.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/data/Files.h"
#include "game/common/Common.h"
#include "game/leveldata/util/XMLReader.h"

namespace game {

struct Preloading {
  RECORD(Preloading, count)
  int count = 0;
};
REGISTER(Preloading)

namespace {

TEST(XMLReader, WritesReadsAndDeletesRecord) {
  // The process ID keeps test runs at the same time out of each other's folder.
  std::string folder = testing::TempDir() + "tables" + std::to_string(getpid());
  XMLReader<Preloading> reader(folder, "preloading.xml");
  EXPECT_FALSE(reader.ImportXMLDataInEditorMode());
  reader.ExportXMLDataInEditorMode({7});
  EXPECT_EQ(reader.ImportXMLDataInEditorMode()->count, 7);
  Files::write(folder + "/preloading.xml", "<Preloading><count>seven");
  EXPECT_THROW(reader.ImportXMLDataInEditorMode(), std::runtime_error);
  reader.DeleteXMLData();
  EXPECT_FALSE(reader.ImportXMLDataInEditorMode());
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace game
