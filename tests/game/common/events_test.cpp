#include "game/common/gamedata/GameEventDispatcher.h"
#include "tests/game/common/Fixture.h"

namespace game {

static std::string heard;  // names of the listeners that were called, in order

struct Bell : GameEvent {
  Bell() : GameEvent("Bell") {}
};
class Ear final : public Component {
 public:
  COMPONENT(Ear, Component)
  std::function<void()> then;
  void OnBell(Ref<Object>, const GameEvent&) {
    heard += objectName();
    if (then) then();
  }
  void add() { GameEventDispatcher::addListener("Bell", {this, &Ear::OnBell}); }
  void remove() { GameEventDispatcher::removeListener("Bell", {this, &Ear::OnBell}); }
};
REGISTER(Ear)

struct EventBus : Game {
  Ref<Ear> a = make<Ear>("a"), b = make<Ear>("b"), c = make<Ear>("c");
  void SetUp() override {
    Game::SetUp();
    for (auto& ear : {a, b, c}) ear->add();
  }
  void TearDown() override {
    Game::TearDown();
    ring();
  }
  static std::string ring() {
    heard.clear();
    GameEventDispatcher::dispatcherEvent(nullptr, Bell());
    return heard;
  }
};

TEST_F(EventBus, CallsEachListenerOnceInOrder) {
  a->add();
  EXPECT_EQ(ring(), "abc");
  a->remove();
  a->add();
  EXPECT_EQ(ring(), "bca");
}

TEST_F(EventBus, AppliesChangesAfterTheDispatch) {
  a->then = [&] { a->remove(), c->remove(); };
  auto d = make<Ear>("d");
  b->then = [&] { d->add(); };
  EXPECT_EQ(ring(), "abc");
  EXPECT_EQ(ring(), "bd");
}

TEST_F(EventBus, RemovesImmediatelyAfterNestedDispatch) {
  a->then = [&] {
    GameEventDispatcher::dispatcherEvent(nullptr, G_HealthEvent());
    a->remove();
  };
  EXPECT_EQ(ring(), "ac");  // b has taken a's place in the list and is skipped
  EXPECT_EQ(ring(), "bc");
}

TEST_F(EventBus, SkipsDestroyedListeners) {
  destroyNow(refTo(&b->object()));
  EXPECT_EQ(ring(), "ac");
  a->then = [&] { destroyNow(refTo(&c->object())); };
  EXPECT_EQ(ring(), "a");
}

TEST_F(EventBus, RecoversFromThrowingListener) {
  b->then = [&] { c->remove(), throw std::runtime_error("b"); };
  EXPECT_THROW(ring(), std::runtime_error);
  b->then = nullptr;
  EXPECT_EQ(ring(), "ab");
  b->remove();  // takes effect immediately, because no dispatch is running
  EXPECT_EQ(ring(), "a");
}

}  // namespace game
