// Runs every component for a few frames and destroys it. Logged errors are ignored. The sanitizers report crashes and
// most memory leaks.
#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "engine/picture/Picture.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Master.h"
#include "tests/game/common/Fixture.h"

namespace game {
namespace {

bool isComponent(const Type* type) { return type && type->create && type->isA(typeOf<Component>()); }

std::vector<Type*> components() {
  auto types = Type::all();
  std::erase_if(types, std::not_fn(isComponent));
  return types;
}
std::vector<Ref<Component>> inScene(const Type* type) {
  auto all = world.findAll<Component>(true);
  std::erase_if(all, [&](auto& c) { return !c->classType()->isA(type); });
  return all;
}
// Counts all objects, including meshes and materials. The sanitizers can't detect leaks of these, because all of them
// are freed when the program ends.
auto countObjects() {
  return std::count_if(slots, slots + slotHighWaterMark, [](Slot& slot) { return slot.object; });
}
void play(int frames) {
  while (frames--) world.frame(0.1);
}

// ---- References that a template would set -----------------------------------------------------------
RefBase part(std::string_view className, Ref<SceneObject> owner) {
  if (className == "SceneObject") return SceneObject::create("Part", owner);
  Type* type = Type::find(className);
  if (!isComponent(type)) return {};
  // Use the existing component if there is exactly one, because a second hero, for example, would replace the first.
  if (auto there = inScene(type); there.size() == 1) return there[0];
  return SceneObject::create("Part", owner)->add(type);
}
void furnish(const Type& type, void* value, Ref<SceneObject> owner) {
  if (type.kind == Kind::Ref) *static_cast<RefBase*>(value) = part(type.targetTypeName, owner);
  if (type.kind != Kind::List || type.item->kind != Kind::Ref) return;
  type.resize(value, 2);
  for (size_t i : {0, 1}) furnish(*type.item, type.at(value, i), owner);
}

Ref<Component> bare(Type* type) {
  auto object = SceneObject::create(std::string(type->name));
  object->setActive(false);
  return object->add(type);
}
Ref<Component> furnished(Type* type) {
  auto component = bare(type);
  for (auto& field : type->fields)
    if (!field.isProperty() && !field.staticAddress)
      furnish(*field.type, field.in(component.get()), &component->object());
  return component;
}

struct Components : Game {
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;
    Picture::start(Picture::Mode::None);
    Random::seed(1);
    ASSERT_FALSE(components().empty());
  }

  static void live(Ref<Component> component) {
    Ref<SceneObject> object = &component->object();
    object->setActive(true);
    play(5);
    destroy(object);
    play(1);
    EXPECT_FALSE(component);
  }
  static void liveAlone(Ref<Component> component) {
    live(component);
    clearWorld();
    play(1);
  }

  static bool isRunning() { return Master::GameState == GameState::Running && Time::scale == 1; }
  static void haveARun() {  // starts a run unless one is in progress
    if (isRunning()) return;
    ASSERT_TRUE(Scenes::load("Game"));
    world.findFirst<TutorialManager>()->skipTotorial = true;
    for (int i = 0; i < 200 && !isRunning(); ++i) play(1);
    ASSERT_TRUE(isRunning());
  }
};

TEST_F(Components, WorkAloneAndFreeTheirObjects) {
  for (Type* type : components()) {
    SCOPED_TRACE(type->name);
    liveAlone(bare(type));
    liveAlone(furnished(type));
    auto before = countObjects();  // includes everything that is loaded only once
    liveAlone(furnished(type));
    EXPECT_LE(countObjects(), before);
  }
}

// Many components do nothing without a hero, a road and the services.
TEST_F(Components, WorkInRunningGame) {
  for (Type* type : components()) {
    SCOPED_TRACE(type->name);
    ASSERT_NO_FATAL_FAILURE(haveARun());
    if (inScene(type).empty()) live(furnished(type));
  }
}

}  // namespace
}  // namespace game
