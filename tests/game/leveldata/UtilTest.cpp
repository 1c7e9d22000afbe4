#include <gtest/gtest.h>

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
  XMLReader<Preloading> reader(testing::TempDir() + "tables", "preloading.xml");
  EXPECT_FALSE(reader.ImportXMLDataInEditorMode());
  reader.ExportXMLDataInEditorMode({7});
  EXPECT_EQ(reader.ImportXMLDataInEditorMode()->count, 7);
  Files::write(testing::TempDir() + "tables/preloading.xml", "<Preloading><count>seven");
  EXPECT_THROW(reader.ImportXMLDataInEditorMode(), std::runtime_error);
  reader.DeleteXMLData();
  EXPECT_FALSE(reader.ImportXMLDataInEditorMode());
}

}  // namespace
}  // namespace game
