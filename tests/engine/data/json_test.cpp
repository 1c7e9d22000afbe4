#include "engine/data/Json.h"

#include "Support.h"
#include "engine/core/World.h"

namespace {
using namespace engine;

ENUM(Side, Left, Right)
struct Step {
  RECORD(Step, side, at, tint, who, lengths, next)
  Side side = Side::Left;
  Vec3 at;
  Colour tint;
  Ref<SceneObject> who;
  std::vector<float> lengths;
  std::shared_ptr<Step> next;
};
REGISTER(Step)

TEST(Json, OtherTypesGiveTheDefault) {
  bool good = false;
  Json j =
      Json::parse(R"({"n": 3.7, "s": "12", "big": 5000000000, "t": true, "a": [1, {"x": "y"}], "no": null})", &good);
  ASSERT_TRUE(good);
  EXPECT_EQ(j["n"].toInt(), 3);
  EXPECT_EQ(j["s"].toInt(), 12);
  EXPECT_EQ(j["big"].toInt(-1), -1);
  EXPECT_EQ(j["big"].toInt64(), 5000000000);
  EXPECT_EQ(j["t"].toInt(4), 4);
  EXPECT_EQ(j["t"].toText(), "true");
  EXPECT_EQ(j["a"][1]["x"].toText(), "y");
  EXPECT_EQ(j["a"][7]["x"]["deeper"].toText("none"), "none");
  EXPECT_EQ(j["n"]["x"].size() + j["no"].size(), 0u);
  EXPECT_EQ(j["a"].toBool(true), true);
  std::string deep(1000000, '[');
  for (auto& text : {std::string("{"), std::string("{} x"), std::string(), deep}) {
    EXPECT_TRUE(Json::parse(text, &good).isNull());
    EXPECT_FALSE(good);
  }
  EXPECT_EQ(Json("\xff").write(), "\"\xEF\xBF\xBD\"");
}

TEST(Json, ChangingACopyOrAPartDoesntChangeTheOriginal) {
  Json a = Json::parse(R"({"list": [1]})"), b = a, part = a["list"];
  part.add(2);
  b.set("list", part).set("self", b);
  EXPECT_EQ(a.write(), R"({"list":[1]})");
  EXPECT_EQ(b.write(), R"({"list":[1,2],"self":{"list":[1,2]}})");
  Json moved = std::move(a);
  a.add(1);
  EXPECT_EQ(a.write() + moved.write(), R"([1]{"list":[1]})");
}

TEST(Json, RecordsAreConvertedAndErrorsAreReported) {
  auto root = SceneObject::create("Root"), child = SceneObject::create("Child", root);
  child->setActive(false);
  Step s;
  std::string problem;
  Json j = Json::parse(
      R"({"side": "Right", "at": [1, 2, 0.1], "who": "Root/Child", "lengths": [1.5], "next": {"tint": [0, 0, 0]}})");
  ASSERT_TRUE(fromJson(*typeOf<Step>(), &s, j, &problem)) << problem;
  EXPECT_EQ(s.who, child);
  EXPECT_EQ(s.next->tint, Colour::black);
  EXPECT_EQ(toJson(*typeOf<Step>(), &s).write(),
            R"({"side":"Right","at":[1,2,0.1],"tint":[1,1,1,1],"who":"Root/Child","lengths":[1.5],)"
            R"("next":{"side":"Left","at":[0,0,0],"tint":[0,0,0,1],"who":null,"lengths":[],"next":null}})");
  for (auto text : {R"({"sid": 1})", R"({"side": "Up"})", R"({"at": [1, 2, 3, 4]})", R"({"who": "Root/None"})",
                    R"({"lengths": {}})", "5x"}) {
    problem.clear();
    EXPECT_FALSE(fromJson(*typeOf<Step>(), &s, Json::parse(text), &problem)) << text;
    EXPECT_NE(problem, "") << text;
  }
  destroyNow(root);
}

}  // namespace
