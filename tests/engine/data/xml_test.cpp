#include "engine/data/Xml.h"

#include "Support.h"

namespace {
using namespace engine;

ENUM(Currency, Gold, Jewel = 5)

struct Price {
  RECORD(Price, currency, amount)
  Currency currency = Currency::Gold;
  int amount = 1;
};
struct Ware {
  RECORD(Ware, id, name, weight, isNew, prices, tags, levels, flags, best, (note, "unstored"), (inner, "name=Inner"))
  int id = 7;
  std::string name = "none";
  float weight = 0.5f;
  bool isNew = true;
  std::vector<Price> prices;
  std::vector<std::string> tags;
  std::vector<int> levels;
  std::vector<bool> flags;
  std::shared_ptr<Price> best;
  std::string note = "kept";
  std::vector<Ware> inner;
};
struct Sound {
  RECORD(Sound, (name, "attribute"), (volume, "attribute", "name=Vol"))
  std::string name;
  float volume = 1;
};
struct Sounds {
  RECORD(Sounds, (Items, "flat", "item=item"))
  std::vector<Sound> Items;
};
REGISTER(Price)
REGISTER(Ware)
REGISTER(Sound)
REGISTER(Sounds)

TEST(Xml, WrittenTablesCanBeReadAgain) {
  std::vector<Ware> wares(1);
  auto& w = wares[0];
  w.name = "<金 & 币>";
  w.weight = 0.1f;
  w.prices = {{Currency::Jewel, -3}};
  w.tags = {" a ", ""};
  w.levels = {1, 2};
  w.flags = {true, false};
  w.best = std::make_shared<Price>();
  std::string text = writeXml(wares);
  EXPECT_EQ(text, R"(<?xml version="1.0" encoding="utf-8"?>
<ArrayOfWare>
  <Ware>
    <id>7</id>
    <name>&lt;金 &amp; 币&gt;</name>
    <weight>0.1</weight>
    <isNew>true</isNew>
    <prices>
      <Price>
        <currency>Jewel</currency>
        <amount>-3</amount>
      </Price>
    </prices>
    <tags>
      <string> a </string>
      <string />
    </tags>
    <levels>
      <int>1</int>
      <int>2</int>
    </levels>
    <flags>
      <boolean>true</boolean>
      <boolean>false</boolean>
    </flags>
    <best>
      <currency>Gold</currency>
      <amount>1</amount>
    </best>
    <Inner />
  </Ware>
</ArrayOfWare>
)");
  std::vector<Ware> back;
  ASSERT_TRUE(readXml(back, text));
  EXPECT_EQ(writeXml(back), text);
}

TEST(Xml, MissingElementsKeepTheirValuesAndUnknownOnesAreIgnored) {
  Ware w;
  w.id = 9;
  w.levels = {4};
  const char* text =
      "\xEF\xBB\xBF<?xml version='1.0'?><Ware xmlns:xsi='x' note='no'><!-- c --><other><id>1</id></other>"
      "<note>no</note><weight>2</weight><best xsi:nil='true'/>"
      "<prices><Price><amount>2</amount></Price></prices></Ware>";
  ASSERT_TRUE(readXml(w, text));
  EXPECT_EQ(w.id, 9);
  EXPECT_EQ(w.weight, 2);
  EXPECT_EQ(w.note, "kept");
  EXPECT_EQ(w.levels, std::vector<int>{4});
  ASSERT_EQ(w.prices.size(), 1u);
  EXPECT_EQ(w.prices[0].amount, 2);
  EXPECT_FALSE(w.best);
}

TEST(Xml, FieldsCanBeAttributes) {
  const char* text = "<items><item name='跳' Vol='0.5'/><item name='run'/></items>";
  Sounds record;
  std::vector<Sound> list;
  ASSERT_TRUE(readXml(record, text));
  ASSERT_TRUE(readXml(list, text));
  ASSERT_EQ(record.Items.size(), 2u);
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[0].name, "跳");
  EXPECT_EQ(record.Items[0].volume, 0.5f);
  EXPECT_EQ(record.Items[1].volume, 1);
  EXPECT_NE(writeXml(record).find(R"(<item name="run" Vol="1" />)"), std::string::npos);
}

TEST(Xml, UnknownNamesAreReportedInOwnFiles) {
  Errors errors;
  Sounds record;
  ASSERT_TRUE(readXmlStrictly(record, "<items><item name='run' Vol='0.5'/></items>", "Good"));
  EXPECT_TRUE(errors.lines.empty());
  ASSERT_TRUE(readXmlStrictly(record, "<items><item nam='run' Vol='0.5'/><itme/></items>", "Bad"));
  ASSERT_EQ(errors.lines.size(), 2u);
  EXPECT_EQ(errors.lines[0], "Bad: item has no 'nam' (did you mean 'name'?)");
  EXPECT_EQ(errors.lines[1], "Bad: items has no 'itme' (did you mean 'item'?)");
  EXPECT_EQ(record.Items.at(0).volume, 0.5f) << "the other fields must still be read";
}

TEST(Xml, InvalidTextsDontChangeTheValue) {
  std::string deep, end;
  for (int i = 0; i < 100000; ++i) deep += "<Inner><Ware>", end += "</Ware></Inner>";
  const std::string cases[] = {
      "",
      "no xml",
      "<ArrayOfWare><Ware><id>1</id>",
      "<!DOCTYPE a><ArrayOfWare/>",
      "<html><body/></html>",
      "<ArrayOfWare><Ware><id>1</id></Ware><Ware><id>x</id></Ware></ArrayOfWare>",
      "<ArrayOfWare><Ware><id>99999999999</id></Ware></ArrayOfWare>",
      "<ArrayOfWare><Ware><isNew>yes</isNew></Ware></ArrayOfWare>",
      "<ArrayOfWare><Ware><prices><Price><currency>Silver</currency></Price></prices></Ware></ArrayOfWare>",
      "<ArrayOfWare><Ware>" + deep + end + "</Ware></ArrayOfWare>"};
  for (auto& text : cases) {
    std::vector<Ware> wares(3);
    Errors errors;
    EXPECT_FALSE(readXml(wares, text, "wares.xml")) << text.substr(0, 90);
    EXPECT_EQ(wares.size(), 3u) << text.substr(0, 90);
    ASSERT_EQ(errors.lines.size(), 1u);
    EXPECT_EQ(errors.lines[0].find("wares.xml: "), 0u);
  }
}

}  // namespace
