#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "game/leveldata/format/DataSerializer.h"
#include "game/leveldata/format/DataSerializerPool.h"

namespace game {
namespace {

std::string bytes(std::initializer_list<int> values) { return {values.begin(), values.end()}; }
std::string inlineText(std::string text) { return char(text.size()) + text; }
std::string whole(int32_t v) { return {reinterpret_cast<char*>(&v), 4}; }
int errors(const std::string& start) {  // number of recent log messages that start with this text
  int count = 0;
  for (auto& line : Log::last(20)) count += line.text.starts_with(start);
  return count;
}

ENUM(Fruit, 苹果, 梨 = 5)

struct Point {
  Vec3 position;
  float width = 5;
  void Serialize(DataSerializer& s) {
    s.Serialize("position", position);
    s.Serialize("width", width);
  }
};
struct Leaf : IDataSerializable {
  int type = 0, number = 3;
  explicit Leaf(int type = 0) : type(type) {}
  void Serialize(DataSerializer& s) override { s.Serialize("number", number); }
};
struct LeafFactory : IDataSerializableFactory {  // can create only types 0 and 1, but leaves may have other types
  int GetSerializableType(const IDataSerializable& r) const override { return dynamic_cast<const Leaf&>(r).type; }
  std::shared_ptr<IDataSerializable> GetInstance(int type) const override {
    return type < 2 ? std::make_shared<Leaf>(type) : nullptr;
  }
  std::vector<std::pair<int, std::string>> GetTypes() const override { return {{0, "无"}, {1, "叶"}}; }
};
struct Tree : IDataSerializable {
  bool flag = false;
  int number = 1;
  float real = 0.5f;
  DataText text;
  Fruit fruit = Fruit::梨;
  Vec2 v2;
  Vec3 v3{1, 1, 1};
  Quat rotation{0, 0, 0, 0};
  Colour colour;
  Colour8 colour8;
  DataList<float> floats;
  DataList<int> ints;
  DataList<std::string> texts;
  DataList<Vec3> points;
  DataList<Quat> turns;
  Point start;
  std::vector<Point> way;
  std::shared_ptr<Leaf> leaf;
  DataRecords<Leaf> leaves;
  std::vector<std::vector<std::shared_ptr<Leaf>>> chunks;

  void Serialize(DataSerializer& s) override {
    static const LeafFactory factory;
    s.Serialize("flag", flag);
    s.Serialize("number", number);
    s.Serialize("real", real);
    s.Serialize("text", text);
    s.Serialize("fruit", fruit);
    s.Serialize("v2", v2);
    s.Serialize("v3", v3);
    s.Serialize("rotation", rotation);
    s.Serialize("colour", colour);
    s.Serialize("colour8", colour8);
    s.Serialize("floats", floats);
    s.Serialize("ints", ints);
    s.Serialize("texts", texts);
    s.Serialize("points", points);
    s.Serialize("turns", turns);
    s.Serialize("start", start);
    s.Serialize("way", way);
    s.Serialize("leaf", leaf, factory);
    s.Serialize("leaves", leaves, factory);
    s.Serialize("chunks", chunks, factory);
  }
};
std::shared_ptr<Tree> readTree(const std::string& file) {
  return std::dynamic_pointer_cast<Tree>(
      DataSerializer::Deserialize(file, DefaultDataSerializableFactory<Tree>::Instance()));
}
std::shared_ptr<Tree> readTree(const DataObject& tree) { return readTree(DataObject::ToBytes(tree)); }
template <class T> std::shared_ptr<std::vector<T>> array(std::vector<T> v) {
  return std::make_shared<std::vector<T>>(v);
}
std::shared_ptr<std::string> text(std::string s) { return std::make_shared<std::string>(s); }
DataObjectRef object(int type) {
  auto o = std::make_shared<DataObject>();
  o->type = type;
  return o;
}

TEST(DataFile, HasExpectedBytes) {
  DataObject tree;
  EXPECT_EQ(DataObject::ToBytes(tree), bytes({1, 0x10, 0, 0, 0, 0, 0, 0, 0, 0, 0xe7, 3}));
  tree.SetInt("a", 1);
  EXPECT_EQ(DataObject::ToBytes(tree), bytes({1, 0x10, 0, 0, 1, 0, 0, 0, 1, 'a', 0, 0, 0x65, 0, 0, 0, 0xe7, 3}));
  tree.data[0].iValue = 5;
  EXPECT_EQ(DataObject::ToBytes(tree),
            bytes({1, 0x10, 0, 0, 1, 0, 0, 0, 1, 'a', 0, 0, 0, 0, 0, 0, 5, 0, 0, 0, 0xe7, 3}));
}

TEST(DataFile, SharesStringsInOrderOfFirstUse) {
  auto child = object(0);
  child->SetString("name", text("key"));
  DataObject tree;
  tree.SetString("none", nullptr);  // the value is omitted, but its key stays in the table
  tree.SetDataObject("name", child);
  tree.SetString("key", text("name"));
  auto file = DataObject::ToBytes(tree);
  EXPECT_EQ(file.substr(0, 8 + 14),
            whole(4097) + whole(3) + inlineText("none") + inlineText("name") + inlineText("key"));
  auto back = DataObject::FromBytes(file);
  EXPECT_EQ(back->FindValue("none"), nullptr);
  EXPECT_EQ(*back->GetString("key", nullptr), "name");
  EXPECT_EQ(*back->GetDataObject("name", nullptr)->GetString("name", nullptr), "key");
}

TEST(DataFile, OldFormatLoadsChunksAsOneTrack) {
  auto leaf = whole(0) + whole(100) + inlineText("number") + whole(999);
  auto file = whole(4096) + whole(0) + whole(2) + inlineText("text") + inlineText("old") + whole(7) +
              inlineText("chunks") + whole(2) + leaf + leaf + whole(999);
  auto tree = readTree(file);
  EXPECT_EQ(tree->text, "old");
  ASSERT_EQ(tree->chunks.size(), 1u);
  ASSERT_EQ(tree->chunks[0].size(), 2u);
  EXPECT_EQ(tree->chunks[0][1]->number, 0);
  EXPECT_EQ(readTree(whole(4098) + file.substr(4)), nullptr);
}

TEST(DataFile, SkipsUnknownCodesAndReportsDuplicateKeys) {
  auto file = whole(4097) + whole(1) + inlineText("number") +
              bytes({0, 0, 9, 0, 0xe6, 3, 0x65, 0, 0, 0, 0x64, 0, 0, 0, 0xe7, 3});
  int before = errors("Duplicated key: number");
  EXPECT_EQ(readTree(file)->number, 1);
  EXPECT_EQ(errors("Duplicated key: number"), before + 1);
}

TEST(DataFile, WithTooManyStringsIsNotWritten) {
  std::vector<std::string> texts;
  for (int i = 0; i < 9999; ++i) texts.push_back(std::to_string(i));
  DataObject tree;
  tree.SetStringArray("key", array(texts));
  EXPECT_FALSE(DataObject::ToBytes(tree).empty());
  tree.SetInt("one more", 1);
  EXPECT_TRUE(DataObject::ToBytes(tree).empty());
  EXPECT_EQ(errors("TOO MANY KEYS!!!! 10001"), 1);
}

TEST(DataFile, CorruptDataIsRejectedAndNextFileLoads) {
  auto table = whole(4097) + whole(1) + inlineText("ints");
  std::string nested = table + bytes({0, 0});
  for (int i = 0; i < 100000; ++i) nested += bytes({3, 0, 0, 0, 0, 0});
  std::string named = whole(4097) + whole(2) + inlineText("texts") + bytes({0x80, 0x80, 0x40}) +
                      std::string(1 << 20, 'x') + bytes({0, 0, 6, 0, 0, 0}) + whole(1000);
  for (int i = 0; i < 1000; ++i) named += bytes({1, 0});
  struct {
    const char* what;
    std::string file;
  } cases[] = {
      {"nothing", ""},
      {"no end", table + bytes({0, 0})},
      {"a huge list", table + bytes({0, 0, 4, 0, 0, 0}) + whole(0x7fffffff)},
      {"a negative list", table + bytes({0, 0, 7, 0, 0, 0}) + whole(-1)},
      {"a huge table", whole(4097) + whole(0x7fffffff)},
      {"a text longer than the file", whole(4097) + whole(1) + bytes({0xff, 0xff, 0xff, 0xff, 7})},
      {"a text out of the table", table + bytes({0, 0, 0x65, 0, 1, 0, 0xe7, 3})},
      {"a negative text", table + bytes({0, 0, 0x65, 0, 0xff, 0xff, 0xe7, 3})},
      {"endless nesting", nested},
      {"one long text a thousand times", named + bytes({0xe7, 3})},
  };
  Tree good;
  good.number = 77;
  auto file = DataSerializer::Serialize(good);
  for (auto& c : cases) {
    EXPECT_THROW(readTree(c.file), DataError) << c.what;
    EXPECT_EQ(readTree(file)->number, 77) << c.what;
  }
  EXPECT_EQ(errors("Nested"), 0);
}

TEST(Serializer, KeepsAllFieldTypes) {
  Tree t;
  t.flag = true;
  t.number = -7;
  t.text = "路";
  t.fruit = Fruit::苹果;
  t.v2 = {1, 2};
  t.rotation = {1, 2, 3, 4};
  t.colour = {0.5f, 0, 1, 0};
  t.colour8 = {1, 2, 3, 255};
  t.floats = {1, 2, 3};
  t.ints = emptyValue;
  t.texts = {"a", ""};
  t.points = {{1, 2, 3}, {4, 5, 6}};
  t.turns = {{1, 2, 3, 4}};
  t.start.position = {7, 8, 9};
  t.way = {t.start, Point()};
  t.leaf = std::make_shared<Leaf>(1);
  t.leaves = {t.leaf, std::make_shared<Leaf>()};
  t.chunks = {{t.leaf}, {}};
  auto file = DataSerializer::Serialize(t);
  auto back = readTree(file);
  EXPECT_EQ(DataSerializer::Serialize(*back), file);
  EXPECT_EQ(back->text, "路");
  EXPECT_EQ(back->fruit, Fruit::苹果);
  EXPECT_EQ(back->colour8, t.colour8);
  EXPECT_TRUE(back->ints.IsPresent());
  EXPECT_EQ(back->texts[1], "");
  EXPECT_EQ(back->points[1].z, 6);
  EXPECT_EQ(back->way[0].position.x, 7);
  EXPECT_EQ(back->leaves[0]->type, 1);
  EXPECT_EQ(back->chunks.size(), 2u);
}

TEST(Serializer, KeepsFieldsWithMissingKeysOrWrongTypes) {
  DataObject tree;
  tree.SetInt("flag", 5);
  tree.SetInt("real", 2);
  tree.SetFloatArray("v3", array<float>({1, 2, 3, 4}));
  tree.SetFloatArray("points", array<float>({1, 2, 3, 4, 5, 6, 7}));
  tree.SetFloatArray("turns", array<float>({1, 2}));
  auto start = object(0);
  start->SetFloatArray("position", array<float>({1, 2, 3}));
  tree.SetDataObject("start", start);
  auto t = readTree(tree);
  EXPECT_TRUE(t->flag);
  EXPECT_EQ(t->number, 1);
  EXPECT_EQ(t->real, 0.5f);
  EXPECT_EQ(t->v3, Vec3(1, 1, 1));
  EXPECT_EQ(t->points.size(), 2u);
  EXPECT_TRUE(t->turns.IsPresent() && t->turns.empty());
  EXPECT_EQ(t->start.width, 5);
  EXPECT_FALSE(t->leaves.IsPresent() || t->text.IsPresent());

  t->floats = {1};
  t->ints = {1};
  t->start.width = 9;
  DataSerializer::Deserialize(*t, DataObject::ToBytes(tree));
  EXPECT_FALSE(t->floats.IsPresent());  // a missing key clears this list, but not lists of integers
  EXPECT_EQ(t->ints.size(), 1u);
  EXPECT_EQ(t->start.width, 5);  // nested records are replaced as a whole
}

TEST(Serializer, ReportsUnknownRecordTypes) {
  DataObject tree;
  tree.SetDataObject("leaf", object(7));
  tree.SetDataObjectArray("leaves", array<DataObjectRef>({object(1), object(8), object(0)}));
  tree.SetInt("number", 2);
  auto t = readTree(tree);
  EXPECT_EQ(t->leaf, nullptr);
  ASSERT_EQ(t->leaves.size(), 3u);
  EXPECT_EQ(t->leaves[1], nullptr);
  EXPECT_EQ(t->leaves[0]->type, 1);
  EXPECT_EQ(t->number, 2);
  EXPECT_EQ(errors("Unable to build IDataSerializableObject of type 7"), 1);
  EXPECT_EQ(errors("Unable to build IDataSerializableObject of type 8"), 1);
  EXPECT_EQ(readTree(DataSerializer::Serialize(*t))->leaves.size(), 3u);  // the other records keep their indices

  DataObject wrong;
  wrong.SetString("fruit", text("西瓜"));
  EXPECT_THROW(readTree(wrong), DataError);
}

TEST(Serializer, KeepsPositionRotationAndScale) {
  struct Pose : IDataSerializable {
    Ref<SceneObject> object = SceneObject::create("Posed");
    void Serialize(DataSerializer& s) override { s.Serialize("pose", *object); }
  } a, b;
  a.object->setLocalPosition({1, 2, 3});
  a.object->setLocalScale({4, 5, 6});
  a.object->setLocalEulerAngles({0, 90, 0});
  DataSerializer::Deserialize(b, DataSerializer::Serialize(a));
  EXPECT_EQ(b.object->localScale(), Vec3(4, 5, 6));
  EXPECT_EQ(b.object->localRotation(), a.object->localRotation());
  DataObject wrong;
  wrong.SetFloatArray("pose", array<float>({9, 9, 9}));
  DataSerializer::Deserialize(b, DataObject::ToBytes(wrong));
  EXPECT_EQ(b.object->localPosition(), Vec3(1, 2, 3));
  world.clear();
}

TEST(Serializer, ReusesPooledObjectsAndSmallArrays) {
  auto first = DataSerializerPool::GetDataObject();
  first->SetInt("a", 1);
  auto small = DataSerializerPool::GetFloatArray(3);
  EXPECT_NE(DataSerializerPool::GetFloatArray(3), small);
  EXPECT_NE(DataSerializerPool::GetFloatArray(5), DataSerializerPool::GetFloatArray(5));
  DataSerializerPool::ReturnAllAllocatedObjects();
  EXPECT_TRUE(first->data.empty());
  EXPECT_EQ(DataSerializerPool::GetDataObject(), first);
  EXPECT_EQ(DataSerializerPool::GetFloatArray(3), small);
  DataSerializerPool::ReturnAllAllocatedObjects();

  DataObjectPool pool(2);
  for (int i = 0; i < 3; ++i) pool.GetNew();
  EXPECT_EQ(pool.AllocatedCount(), 3);

  Tree a, b;
  a.floats = {1, 2, 3};
  b.floats = {4, 5, 6};
  auto one = readTree(DataSerializer::Serialize(a)), two = readTree(DataSerializer::Serialize(b));
  EXPECT_EQ(one->floats[0], 1);
  EXPECT_EQ(two->floats[0], 4);
}

}  // namespace
}  // namespace game
