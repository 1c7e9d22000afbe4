#include "engine/data/Templates.h"

#include "Support.h"
#include "engine/core/Curve.h"
#include "engine/core/Mesh.h"
#include "engine/core/Text.h"

namespace {
using namespace engine;

ENUM(种类, 金币 = 1, 道具, 珠宝)
struct Loot {
  RECORD(Loot, id, kind, share)
  int id = 0;
  种类 kind = 种类::金币;
  float share = 0;
};
std::string life;  // records which components were created and started

struct Probe : Component {
  COMPONENT(Probe, Component, label, value, kind, tint, size, next, friends, home, asset, curve, flags, drops, onOpen,
            actions, hit, touched, join)
  std::string label;
  int value = 0;
  种类 kind = 种类::金币;
  Colour tint;
  Vec3 size;
  Ref<Probe> next;
  std::vector<Ref<SceneObject>> friends;
  Ref<SceneObject> home;
  Ref<Mesh> asset;
  Curve curve;
  std::vector<bool> flags;
  std::vector<Loot> drops;
  Binding onOpen;
  std::vector<Binding> actions;
  static inline std::string told;

  void hit(int n, const std::string& words) { told += label + " " + std::to_string(n) + " " + words + ";"; }
  void touched() { told += label + " touched;"; }
  void join(Ref<SceneObject> o, float share) { told += o->name + " " + std::to_string(int(share * 100)) + ";"; }
  void onCreate() override { life += label + (next ? ">" + next->label : "") + " "; }
  void onStart() override { life += label + "! "; }
};
REGISTER(Loot)
REGISTER(Probe)

struct Content : testing::Test {
  std::string before = std::exchange(Files::contentFolder, "tests/engine/data/content");
  Content() { life.clear(), Probe::told.clear(); }
  ~Content() override {
    world.clear();
    world.frame(0);
    Files::contentFolder = before;
  }
};
struct Templates : Content {};
struct SceneLoading : Content {};

TEST_F(Templates, ReadsEveryKindOfField) {
  Errors errors;
  size_t objects = world.objectCount();
  auto chest = spawn("Props/Chest");
  for (auto& line : errors.lines) ADD_FAILURE() << line;
  ASSERT_TRUE(chest);
  EXPECT_EQ(chest->name, "Chest(Clone)");
  EXPECT_EQ(world.objectCount(), objects + 4);  // the template itself isn't part of the scene
  EXPECT_EQ(chest->position(), (Vec3{1, 2, 3}));
  EXPECT_EQ(chest->forward(), Vec3::right);
  auto gate = chest->find("Gate");
  ASSERT_TRUE(gate);
  EXPECT_EQ(gate->position(), (Vec3{1, 4, 3}));
  EXPECT_EQ(gate->layer, Layer::Item);
  EXPECT_EQ(gate->tag, "Lock");
  EXPECT_TRUE(gate->find("Extra"));

  auto p = chest->get<Probe>();
  EXPECT_EQ(p->kind, 种类::道具);
  EXPECT_EQ(p->tint, (Colour{1, 0.5f, 0, 1}));
  EXPECT_EQ(p->asset, Mesh::load("Box"));
  EXPECT_EQ(p->home, loadTemplate("Props/Lock"));
  EXPECT_EQ(p->next, gate->find("Bolt")->get<Probe>());
  EXPECT_EQ(p->flags, (std::vector<bool>{true, false}));
  EXPECT_EQ(toString(p->flags), "true false");
  ASSERT_EQ(p->drops.size(), 2u);
  EXPECT_EQ(p->drops[1].kind, 种类::珠宝);
  EXPECT_EQ(p->drops[1].share, 1);
  ASSERT_EQ(p->curve.keys.size(), 2u);
  EXPECT_EQ(p->curve.at(1), 2);

  // Fields of the nested template keep their values unless they are overridden. Inside it, "/" refers to its own root.
  EXPECT_EQ(gate->getAll<Probe>().size(), 2u);
  EXPECT_EQ(gate->get<Probe>()->friends, (std::vector<Ref<SceneObject>>{gate->find("Bolt"), gate}));
  EXPECT_EQ(gate->find("Bolt")->getAll<Probe>().size(), 1u);
  EXPECT_EQ(gate->find("Bolt")->get<Probe>()->value, 7);
  EXPECT_EQ(gate->find("Bolt")->get<Probe>()->next, gate->get<Probe>());
  EXPECT_EQ(life, "chest>bolt gate>bolt second bolt>gate ");

  p->onOpen.call();
  for (auto& action : p->actions) action.call();
  EXPECT_EQ(Probe::told, "gate 3 two words;gate 1 a b;chest touched;");
}

TEST_F(Templates, APartIsCreatedWhenItIsMovedIntoTheScene) {
  auto chest =
      readTree("<object name='a'><object name='b'><Probe label='p'/><object name='c'/></object></object>", "x");
  auto part = chest->child(0);
  life.clear();
  part->setParent(nullptr);
  EXPECT_TRUE(part->isActive() && part->child(0)->isActive());
  EXPECT_NE(life, "");
  EXPECT_EQ(world.find("b/c"), part->child(0));
  part->setParent(chest);
  EXPECT_FALSE(part->isActive() || world.find("b"));
  part->child(0)->setParent(nullptr);
  EXPECT_TRUE(world.find("c"));
  destroyNow(chest);
}

TEST_F(Templates, BindingsFindObjectsAndPassOnValues) {
  auto tree = readTree("<object name='a'><Probe onOpen=':join Lid'/><object name='Lid'/></object>", "x");
  auto twin = copy(tree);
  twin->child(0)->name = "Lid of the copy";
  twin->get<Probe>()->onOpen.call(0.25);
  EXPECT_EQ(Probe::told, "Lid of the copy 25;");
  destroyNow(tree);
}

TEST_F(Templates, TreesThatAreTooDeepAreReportedAndCutOff) {
  std::string text, end;
  for (int i = 0; i < 100000; ++i) text += "<object name='o'>", end += "</object>";
  Errors errors;
  auto tree = readTree(text + end, "x");
  ASSERT_EQ(errors.lines.size(), 1u);
  EXPECT_LT(errors.lines[0].size(), 3000u);
  EXPECT_TRUE(copy(tree)->isActive());
  destroyNow(tree);
}

TEST_F(Templates, UnknownNamesAreReportedAndTheRestIsLoaded) {
  Errors errors;
  auto faulty = loadTemplate("Props/Faulty");
  ASSERT_EQ(errors.lines.size(), 4u);
  const char* expected[] = {
      "Props/Faulty.xml:2: object 'Faulty', component 'Prob' not found (did you mean 'Probe'?)",
      "Props/Faulty.xml:3: object 'Faulty', Probe.valu: unknown field (did you mean 'value'?)",
      "Props/Faulty.xml:5: object 'Faulty/Inner', Probe.kind: '道真' is not a value of 种类 (did you mean '道具'?)",
      "Props/Faulty.xml:6: object 'Faulty/Inner', Probe.next: Probe '/Iner' not found (did you mean 'Inner'?)"};
  for (size_t i = 0; i < 4; ++i) EXPECT_EQ(errors.lines[i], expected[i]);
  EXPECT_EQ(faulty->get<Probe>()->label, "still read");
  auto inner = faulty->find("Inner")->getAll<Probe>();
  EXPECT_EQ(inner[0]->value + inner[1]->value, 13);
}

TEST_F(Templates, EachErrorIsReported) {
  const std::pair<const char*, const char*> cases[] = {
      {"<object><Probe label='a'>", "x.xml: line 1: "},
      {"<thing/>", "unexpected element 'thing'"},
      {"<object nam='a'/>", "(did you mean 'name'?)"},
      {"<object position='1 2 b'/>", "'b' is not a number"},
      {"<object layer='-1'/>", "'-1' is not a layer"},
      {"<object><template source='Props/Lok'/></object>",
       "template 'Props/Lok' not found (did you mean 'Props/Lock'?)"},
      {"<object><template source='../Props/Lock'/></object>", "template '../Props/Lock' not found"},
      {"<object><Probe friends='.; .'><friends><a>.</a></friends></Probe></object>", "the field is set twice"},
      {"<object><Probe next='..'/></object>", "Probe '..' not found"},
      {"<object name='a'><Probe next='/'/><object name='b'><Probe next='..:Component'/></object></object>", ""},
      {"<scene><object><Probe friends='..'/></object></scene>", "'..' is outside the scene"},
      {"<object><Probe asset='Bocks'/></object>", "Mesh 'Bocks' not found"},
      {"<object><Probe onOpen=':hitt 1'/></object>", "Probe.onOpen: method 'hitt' not found (did you mean 'hit'?)"},
      {"<object><Probe onOpen='hit 1'/></object>", "is not a binding"},
      {"<object><Probe><drops><l id='1'/><l id='x'/></drops></Probe></object>",
       "Probe.drops[1].id: 'x' is not a whole number"},
  };
  for (auto& [text, problem] : cases) {
    Errors errors;
    auto tree = readTree(text, "x.xml");
    if (*problem) {
      bool isMeshMissing = std::string_view(text).find("Bocks") != std::string::npos;  // Mesh also reports an error
      ASSERT_EQ(errors.lines.size(), isMeshMissing ? 2u : 1u) << text;
      EXPECT_NE(errors.lines.back().find(problem), std::string::npos) << errors.lines.back();
    } else {
      EXPECT_TRUE(errors.lines.empty()) << errors.lines[0];
    }
    if (tree) destroyNow(tree);
  }
  Errors errors;
  EXPECT_TRUE(loadTemplate("Props/Loop"));
  EXPECT_FALSE(loadTemplate("Props/None"));
  EXPECT_FALSE(spawn("Props/None"));
  EXPECT_EQ(errors.lines.size(), 3u);
}

TEST_F(SceneLoading, ReplacesAllObjectsExceptKeptOnes) {
  auto kept = SceneObject::create("Kept"), gone = SceneObject::create("Gone");
  kept->keepOnLoad();
  kept->add<Probe>()->label = "kept";
  static Ref<Probe> remembered;
  remembered = gone->add<Probe>();
  life.clear();
  Scenes::load(0);
  EXPECT_FALSE(remembered);
  EXPECT_TRUE(kept);
  EXPECT_EQ(life, "host>inner inner>host ");  // all components exist before the first onCreate call
  EXPECT_EQ(Scenes::current, 0);
  EXPECT_EQ(Scenes::currentName, "First");
  destroyNow(kept);
}

struct Leaver : Component {
  COMPONENT(Leaver, Component)
  void onFrame() override {
    Scenes::load("Second");
    EXPECT_TRUE(world.find("Host"));  // the old scene exists until the end of the frame
  }
  void onLateFrame() override { life += "late "; }
};
REGISTER(Leaver)

TEST_F(SceneLoading, WaitsForTheEndOfTheFrame) {
  Scenes::load("First");
  SceneObject::create("Leaver")->add<Leaver>();
  life.clear();
  world.frame(0.01);
  EXPECT_FALSE(world.find("Host"));
  EXPECT_FALSE(world.find("Leaver"));
  EXPECT_TRUE(world.find("Gate/Bolt"));
  EXPECT_EQ(life, "host! inner! late lock>bolt bolt>lock ");
  EXPECT_EQ(Scenes::current, 1);
  Errors errors;
  Scenes::load(7);
  Scenes::load("Secnd");
  EXPECT_EQ(errors.lines.size(), 2u);
  EXPECT_TRUE(world.find("Gate"));
}

struct Waiter : Component {
  COMPONENT(Waiter, Component, go)
  Routine go() {
    auto loading = Scenes::startLoading("Second");
    co_await loading;
    life += "arrived ";
  }
};
REGISTER(Waiter)

TEST_F(SceneLoading, CanTakeSeveralFramesAndWaitForPermission) {
  Scenes::load("First");
  auto waiter = SceneObject::create("Waiter");
  waiter->keepOnLoad();
  waiter->add<Waiter>()->startRoutine("go");
  auto held = Scenes::startLoading(0);
  held->allowsEntry = false;
  for (int i = 0; i < 20; ++i) world.frame(0.01);
  EXPECT_EQ(Scenes::currentName, "Second");
  EXPECT_NE(life.find("arrived"), std::string::npos);
  EXPECT_EQ(held->progress, 0.9f);
  EXPECT_FALSE(held->isDone());
  held->allowsEntry = true;
  world.frame(0.01);
  EXPECT_TRUE(held->isDone());
  EXPECT_EQ(held->progress, 1);
  EXPECT_TRUE(world.find("Host"));
  Errors errors;
  EXPECT_TRUE(Scenes::startLoading("None")->isDone()) << "a routine that awaits the scene must continue";
  EXPECT_EQ(errors.lines.size(), 1u);
  destroyNow(waiter);
}

TEST_F(Templates, TheCheckerCountsProblems) {
  TemporaryFolder folder;
  Files::contentFolder = folder.path;
  Files::write(folder.path + "/Good.xml", "<object><Probe next='.'/></object>");
  Files::write(folder.path + "/data/table.xml", "<ArrayOfItem/>");
  EXPECT_EQ(checkContent(), 0);
  Files::write(folder.path + "/Bad.xml", "<object><Probe next='Here'/><Prob/></object>");
  Files::write(folder.path + "/Scenes/Bad.xml", "<scene><object><Probe valu=''/></object></scene>");
  Files::write(folder.path + "/Torn.xml", "<object>");
  EXPECT_EQ(checkContent(), 4);
}

}  // namespace
