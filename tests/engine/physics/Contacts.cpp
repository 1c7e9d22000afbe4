#include "tests/engine/physics/Stage.h"

using namespace engine;

static std::vector<std::string> told;

struct Ear : Component {
  COMPONENT(Ear, Component)
  void onTriggerEnter(Ref<Collider> other) override { hear("+", other); }
  void onTriggerStay(Ref<Collider> other) override { hear("=", other); }
  void onTriggerExit(Ref<Collider> other) override { hear("-", other); }
  void hear(const char* what, Ref<Collider> other) {
    told.push_back(std::string(objectName()) + what + std::string(other->objectName()));
    if (onHear) onHear();
  }
  std::function<void()> onHear;
};
REGISTER(Ear)
// Activates a pooled shot, then moves it to its starting position. The shot begins to fly in the next frame.
struct Gun : Component {
  COMPONENT(Gun, Component)
  Ref<Collider> shot;
  bool isLoaded = false;
  void onFrame() override {
    if (shot->object().isActive()) shot->object().translate({0, 0, 100 * Time::delta});
    if (!std::exchange(isLoaded, false)) return;
    shot->object().setActive(true);
    shot->object().setPosition({});
  }
};
REGISTER(Gun)

struct Contacts : Stage {
  using Lines = std::vector<std::string>;
  Contacts() { told.clear(); }
  static Ref<Collider> volume(std::string name, Vec3 at, Vec3 size = {1, 1, 1}) {
    auto b = put<BoxCollider>(std::move(name), at);
    b->size = size, b->isTrigger = true;
    b->object().add<Ear>();
    return b;
  }
  static Ref<CapsuleMover> runner(Vec3 at) {
    auto m = put<CapsuleMover>("hero", at);
    m->object().add<Ear>();
    return m;
  }
  static Lines heard(int steps = 1) {
    step(steps);
    return std::exchange(told, {});
  }
};

TEST_F(Contacts, AreReportedToBothSidesOncePerStep) {
  volume("gate", {0, 0, 5});
  auto hero = runner({});
  EXPECT_EQ(heard(), Lines{});
  hero->object().setPosition({0, 0, 5});
  EXPECT_EQ(heard(), (Lines{"gate+hero", "hero+gate"}));
  EXPECT_EQ(heard(), (Lines{"gate=hero", "hero=gate"}));
  hero->object().setPosition({0.1f, 0, 5});
  EXPECT_EQ(heard(), (Lines{"gate=hero", "hero=gate"}));
  hero->object().setPosition({0, 0, 9});
  EXPECT_EQ(heard(), (Lines{"gate-hero", "hero-gate"}));
  EXPECT_EQ(heard(), Lines{});
  box({0, 0, 9}, {1, 1, 1})->object().add<Ear>();  // contacts need at least one trigger
  EXPECT_EQ(heard(), Lines{});
}

TEST_F(Contacts, AreNotMissedByFastObjects) {
  struct Case {
    float speed, frame, thin, offset;
  };
  for (Case c : {Case{80, 0.02f, 0.2f, 0},
                 {80, 0.02f, 0.2f, 0.77f},
                 {80, 1 / 60.f, 0.2f, 0.3f},
                 {80, 1 / 144.f, 0.2f, 0.3f},
                 {80, 0.3f, 0.2f, 0.5f},
                 {150, 0.02f, 0.01f, 1.1f}})
    for (bool byPose : {false, true}) {
      SCOPED_TRACE(testing::Message() << c.speed << " " << c.frame << " " << c.offset << " " << byPose);
      world.clear();
      volume("gate", {0, 0, 30 + c.offset}, {4, 4, c.thin});
      auto hero = runner({});
      hero->radius = 0.3f;
      heard();
      for (float way = 0; way < 60; way += c.speed * c.frame) {
        Vec3 by{0, 0, c.speed * c.frame};
        if (byPose)
          hero->object().setPosition(hero->object().position() + by);
        else
          hero->move(by);
        world.frame(double(c.frame));
      }
      step(2);
      Lines all = std::exchange(told, {});
      EXPECT_EQ(std::count(all.begin(), all.end(), "gate+hero"), 1);
      EXPECT_EQ(std::count(all.begin(), all.end(), "hero+gate"), 1);
      EXPECT_EQ(std::count(all.begin(), all.end(), "gate-hero"), 1);
    }
}

TEST_F(Contacts, AreFoundBetweenTwoFastObjects) {
  auto shot = volume("shot", {0, 0, 0}, {0.1f, 0.1f, 0.1f}), monster = volume("monster", {0, 0, 2}, {0.1f, 0.1f, 0.1f});
  heard();
  shot->object().setPosition({0, 0, 3.5f});
  monster->object().setPosition({0, 0, -1.5f});
  EXPECT_EQ(heard(), (Lines{"shot+monster", "monster+shot"}));
  EXPECT_EQ(heard(), (Lines{"shot-monster", "monster-shot"}));
}

TEST_F(Contacts, AreFoundForPointBlankShots) {
  for (double rate : {50, 60, 144, 240}) {
    SCOPED_TRACE(rate);
    world.clear();
    volume("monster", {0, 0, 0.6f}, {1, 1, 0.1f});
    volume("behind", {0, 0, -2}, {9, 9, 0.1f});
    auto gun = SceneObject::create("gun")->add<Gun>();
    gun->shot = volume("shot", {0, 0, -4}, {0.1f, 0.1f, 0.1f});
    gun->shot->object().setActive(false);
    for (int shots = 0; shots < 10; ++shots) {
      told.clear();
      gun->isLoaded = true;
      for (int i = 0; i < 30; ++i) world.frame(1.013 / rate);
      gun->shot->object().setActive(false);
      world.frame(0.03);
      EXPECT_EQ(std::count(told.begin(), told.end(), "monster+shot"), 1);
      EXPECT_EQ(std::count(told.begin(), told.end(), "behind+shot"), 0);
    }
  }
}

TEST_F(Contacts, AreNotReportedAlongATeleport) {
  runner({0, 5000, 0});
  auto piece = SceneObject::create("piece");
  piece->setPosition({0, 10000, 0});
  auto gate = volume("gate", {0, 10000, 0});
  gate->object().setParent(piece);
  auto coin = volume("coin", {0, 10000.5f, 0});
  coin->object().setParent(piece);
  heard();
  coin->object().setPosition({0, 10000, 0});
  EXPECT_EQ(heard(), (Lines{"gate+coin", "coin+gate"}));
  piece->setPosition({});
  EXPECT_EQ(heard(), (Lines{"gate=coin", "coin=gate"}));
}

TEST_F(Contacts, BeginOnlyWithMovingObjects) {
  auto piece = SceneObject::create("piece"), road = SceneObject::create("road");
  piece->setPosition({0.3f, 0, 0.7f});
  auto ground = put<MeshCollider>("ground", piece->position());
  ground->object().setParent(piece);
  auto gate = volume("gate", piece->position(), {4, 1, 4});
  gate->object().setParent(piece);
  EXPECT_EQ(heard(), Lines{});
  ground->mesh = Mesh::load("Plane");  // road pieces also set their mesh later
  EXPECT_EQ(heard(2), Lines{});
  for (Vec3 at : {Vec3{0, 10000, 0}, Vec3{0.3f, 0, 1234.567f}, Vec3{7, 0, 2000.1f}}) {
    piece->setPosition(at);
    piece->setRotation(Quat::fromEuler({0, at.x * 10, 0}));
    EXPECT_EQ(heard(), Lines{});
    piece->setParent(road);
    EXPECT_EQ(heard(), Lines{});
    piece->setParent(nullptr);
    gate->object().rotate({0, 30, 0});
    EXPECT_EQ(heard(2), Lines{});
  }

  auto monster = put<BoxCollider>("monster", piece->position());
  EXPECT_EQ(heard(2), Lines{});
  for (int i = 0; i < 20; ++i) {  // moves slowly, like a lift
    monster->object().translate({0, 0.002f, 0});
    step();
  }
  EXPECT_EQ(heard().front(), "gate+monster");
  EXPECT_EQ(heard(), (Lines{"gate=monster"}));  // the contact continues, although the monster has stopped
  monster->setEnabled(false);
  monster->setEnabled(true);
  EXPECT_EQ(heard(2), (Lines{"gate-monster"}));

  auto hero = runner(piece->position() + Vec3{0, 1, 0});
  EXPECT_EQ(heard(), (Lines{"gate+hero", "hero+gate"}));
  volume("coin", hero->object().position());
  EXPECT_EQ(heard(), (Lines{"gate=hero", "hero=gate", "hero+coin", "coin+hero"}));
}

TEST_F(Contacts, EndWithTheirCollider) {
  auto gate = volume("gate", {});
  runner({});
  heard();
  gate->setEnabled(false);
  EXPECT_EQ(heard(), (Lines{"gate-hero", "hero-gate"}));
  gate->setEnabled(true);
  EXPECT_EQ(heard(), (Lines{"gate+hero", "hero+gate"}));
  gate->setEnabled(false);
  gate->setEnabled(true);
  EXPECT_EQ(heard(), (Lines{"gate-hero", "hero-gate", "gate+hero", "hero+gate"}));
  destroy(refTo(&gate->object()));
  EXPECT_EQ(heard(), (Lines{"gate=hero", "hero=gate", "hero-gate"}));  // reported while the object still exists
  EXPECT_EQ(heard(), Lines{});

  auto zone = volume("zone", {});
  heard();
  zone->isTrigger = false;
  EXPECT_EQ(heard(), (Lines{"hero-zone", "zone-hero"}));
}

TEST_F(Contacts, MayBeHandledByDestroyingAndDisabling) {
  auto hero = runner({});
  std::vector<Ref<Collider>> coins;
  for (int i = 0; i < 4; ++i) {
    coins.push_back(volume("coin" + std::to_string(i), {}));
    coins.back()->object().layer = Layer::Item;
  }
  Physics::ignore(Layer::Item, Layer::Item);
  coins[0]->get<Ear>()->onHear = [&] { destroyNow(refTo(&coins[0]->object())); };
  coins[1]->get<Ear>()->onHear = [&] { coins[1]->object().setActive(false); };
  hero->get<Ear>()->onHear = [&] {
    if (coins[3]) destroyNow(refTo(&coins[3]->object()));
  };
  EXPECT_EQ(heard(),
            (Lines{"hero+coin0", "coin0+hero", "hero-coin0", "hero+coin1", "coin1+hero", "hero+coin2", "coin2+hero"}));
  EXPECT_EQ(heard(), (Lines{"hero-coin1", "hero=coin2", "coin2=hero"}));
  Physics::ignore(Layer::Item, Layer::Item, false);
}

TEST_F(Contacts, HappenAtTheSurfaceOfMeshes) {
  auto road = put<MeshCollider>("road", {});
  road->mesh = Mesh::load("Plane");
  auto gate = volume("gate", {0, 0.4f, -1}), high = volume("high", {0, 0.6f, 2});
  heard();
  for (auto& v : {gate, high}) v->object().translate({0, 0, 1});
  EXPECT_EQ(heard(), (Lines{"gate+road"}));
}
