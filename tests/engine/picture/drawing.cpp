// Checks what is drawn, and where.
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "engine/data/Files.h"
#include "engine/picture/DebugScreen.h"
#include "engine/picture/FrameFilter.h"
#include "engine/picture/Immediate.h"
#include "engine/picture/Light.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/OffScreen.h"
#include "engine/picture/Outline.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/Shaders.h"
#include "tests/engine/picture/Stage.h"

using namespace engine;

class Drawn : public Stage {
 protected:
  Colour seen(Vec3 place) { return at(Camera::main()->worldToScreen(place)); }
};

TEST_F(Drawn, TheCoordinateSystemIsLeftHanded) {
  camera();
  shape("Quad", {1, 0, 0}, Colour::red);
  shape("Quad", {0, 1, 0}, Colour::green);
  shape("Quad", {0, 0, 2}, Colour::blue);
  shape("Quad", {0, 0, 5}, Colour::white)->object().setLocalScale({2, 0.5f, 1});
  take();
  EXPECT_TRUE(alike(at({96, 60, 0}), Colour::red)) << "x must point to the right";
  EXPECT_TRUE(alike(at({80, 80, 0}), Colour::green)) << "y must point up";
  EXPECT_TRUE(alike(at({80, 60, 0}), Colour::blue))
      << "z must point ahead, so that the nearer square hides the farther one";
}

TEST_F(Drawn, MirroredObjectsShowTheirFront) {
  Ambient::colour = {0.2f, 0.2f, 0.2f, 1};
  auto sun = SceneObject::create("Sun");
  sun->add<Light>();  // shines forwards, so surfaces that face the camera are bright
  camera();
  for (float x : {-1.5f, 1.5f})
    shape("Box", {x, 0, 0}, {0.5f, 0.5f, 0.5f, 1}, "Lit")->object().setLocalScale({x / 1.5f, 1, 1});
  auto back = shape("Quad", {0, 0, 0}, Colour::red);
  back->object().setLocalEulerAngles({0, 180, 0});
  take();
  for (float x : {-1.5f, 1.5f}) EXPECT_TRUE(alike(seen({x, 0, -0.5f}), {0.6f, 0.6f, 0.6f, 1})) << x;
  EXPECT_TRUE(alike(seen({0, 0, 0}), Colour::black)) << "the back of a surface must be invisible";
}

TEST_F(Drawn, TheBrightestLightShines) {
  Ambient::colour = Colour::black;
  auto moon = SceneObject::create("Moon")->add<Light>(), sun = SceneObject::create("Sun")->add<Light>();
  moon->colour = Colour::blue, moon->intensity = 0.9f;
  sun->colour = Colour::red;
  camera();
  shape("Box", {}, Colour::white, "Lit");
  auto isLitBy = [&](Colour c) {
    take();
    Colour lit = seen({0, 0, -0.5f});
    return c.r > c.b ? lit.r > lit.b : lit.b > lit.r;
  };
  EXPECT_TRUE(isLitBy(Colour::red));
  sun->setEnabled(false);
  EXPECT_TRUE(isLitBy(Colour::blue));
  sun->setEnabled(true);
  EXPECT_TRUE(isLitBy(Colour::red));
}

TEST_F(Drawn, TransparentObjectsAreDrawnFromBackToFront) {
  camera();
  auto near = shape("Quad", {0, 0, 0}, {1, 0, 0, 0.5f}, "Unlit/Transparent");
  shape("Quad", {0, 0, 1}, {0, 1, 0, 0.5f}, "Unlit/Transparent");
  shape("Quad", {0, 0, 2}, Colour::blue);
  take();
  EXPECT_TRUE(alike(seen({0, 0, 0}), {0.5f, 0.25f, 0.25f, 1}));
  near->material->renderQueue = 2900;  // now it is drawn before the green square, although it is closer
  take();
  EXPECT_TRUE(alike(seen({0, 0, 0}), {0.25f, 0.5f, 0.25f, 1}));
}

TEST_F(Drawn, ObjectsAtTheSameDepthAreDrawnInTreeOrder) {
  camera();
  auto low = shape("Quad", {0, 0, 0}, {1, 0, 0, 0.5f}, "Unlit/Transparent");
  auto high = shape("Quad", {0, 0, 0}, {0, 1, 0, 0.5f}, "Unlit/Transparent");
  auto aside = shape("Quad", {3, 0, 0}, Colour::blue, "Unlit/Transparent");
  auto expectOrder = [&](Colour c) {
    take();
    EXPECT_TRUE(alike(seen({0, 0, 0}), c));
  };
  const Colour greenAbove{0.25f, 0.5f, 0, 1}, redAbove{0.5f, 0.25f, 0, 1};
  expectOrder(greenAbove);
  for (auto& r : {low, high, aside}) {
    r->object().setActive(false);
    r->object().setActive(true);
    expectOrder(greenAbove);
  }
  high->object().setSiblingIndex(0);
  expectOrder(redAbove);
  high->object().setParent(&low->object());  // children are drawn over their parents
  expectOrder(greenAbove);
}

TEST_F(Drawn, AHitEffectNeedsNoExtraDrawCall) {
  camera();
  Ref<Material> material;
  for (float x : {-1.f, 0.f, 1.f}) {
    auto r = shape("Quad", {x, 0, 0}, Colour::red);
    if (material) r->material = material;
    material = r->material;
    if (x == 0) r->flash = {1, 1, 1, 0.5f};
  }
  take();
  EXPECT_EQ(Picture::statistics.drawCalls, 1);
  EXPECT_TRUE(alike(seen({0, 0, 0}), {1, 0.5f, 0.5f, 1}));
  EXPECT_TRUE(alike(seen({1, 0, 0}), Colour::red));
}

TEST_F(Drawn, TheSkyDoesntMoveWhenItsMeshRotates) {
  std::vector<Colour8> rows(8, Colour8(0, 255, 0, 255));  // from bottom to top; blue above the horizon
  std::fill(rows.begin() + 4, rows.end(), Colour8(0, 0, 255, 255));
  auto view = Texture::create(1, 8, rows);
  auto eye = camera();
  auto sky = shape("Sphere", eye->object().position(), Colour::white, "Sky");
  sky->object().setLocalScale({20, 20, 20});
  sky->material->texture = view;
  for (Vec3 turn : {Vec3::zero, Vec3{180, 0, 0}, Vec3{0, 70, 90}}) {
    sky->object().setLocalEulerAngles(turn);
    take();
    EXPECT_TRUE(alike(at({80, 110, 0}), Colour::blue)) << turn.x;
    EXPECT_TRUE(alike(at({80, 10, 0}), Colour::green)) << turn.x;
  }
  destroy(view);
}

TEST_F(Drawn, MeshesCanBeChanged) {
  camera();
  auto r = shape("Quad", {}, Colour::white);
  auto mesh = Mesh::create("own");
  mesh->vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
  mesh->colours.assign(4, Colour8(255, 0, 255, 255));
  mesh->triangles = {0, 1, 2, 0, 2, 3, 0, 1, 77};  // the last triangle is invalid and ignored
  mesh->changed();
  r->get<MeshFilter>()->mesh = mesh;
  take();
  EXPECT_TRUE(alike(seen({0.8f, 0.8f, 0}), Colour::magenta));
  for (auto& v : mesh->vertices) v.x += 3;
  mesh->changed();
  take();
  EXPECT_TRUE(alike(seen({0.8f, 0.8f, 0}), Colour::black));
  EXPECT_TRUE(alike(seen({2.5f, 0.8f, 0}), Colour::magenta));
  destroy(mesh);
}

TEST_F(Drawn, LightMapsAndFogChangeTheColours) {
  camera();
  LightMaps::maps = {nullptr, Texture::create(2, 1, {Colour8(255, 0, 0, 255), Colour8(0, 255, 0, 255)})};
  LightMaps::maps[1]->wrap = TextureWrap::Clamp;
  auto r = shape("Quad", {}, Colour::white, "Lit");
  r->lightMapIndex = 1;
  r->lightMapScaleOffset = {0.1f, 1, 0.9f, 0};  // the right part of the light map
  take();
  EXPECT_TRUE(alike(seen({}), Colour::green));
  r->lightMapIndex = 7;  // this light map doesn't exist, so the object is lit normally
  take();
  EXPECT_TRUE(alike(seen({}), Colour::white));

  Fog::isOn = true;
  Fog::colour = Colour::blue;
  struct {
    FogMode mode;
    float clear;
  } cases[] = {
      {FogMode::Linear, 0.5f}, {FogMode::Exponential, std::exp(-1.f)}, {FogMode::ExponentialSquared, std::exp(-1.f)}};
  Fog::start = 0, Fog::end = 10, Fog::density = 0.2f;
  for (auto [mode, clear] : cases) {
    Fog::mode = mode;
    take();
    EXPECT_TRUE(alike(seen({}), {clear, clear, 1, 1})) << int(mode);
  }
}

TEST_F(Drawn, CamerasShareTheScreen) {
  camera();
  auto second = camera();
  second->object().tag = "";
  second->depth = 1;
  second->viewport = {0.5f, 0, 0.5f, 1};
  second->background = Colour::blue;
  second->cullingMask = ~(1u << Layer::Monster);
  second->isOrthographic = true;
  second->orthographicSize = 1;
  shape("Quad", {0, 0, 0}, Colour::red);
  shape("Quad", {0, 0, -1}, Colour::green)->object().layer = Layer::Monster;
  take();
  EXPECT_TRUE(alike(at({78, 60, 0}), Colour::green));
  EXPECT_TRUE(alike(at({10, 60, 0}), Colour::black));
  EXPECT_TRUE(alike(at({120, 60, 0}), Colour::red)) << "the second camera must not draw the layer Monster";
  EXPECT_TRUE(alike(at({120, 85, 0}), Colour::red)) << "one unit must be half the height of the picture";
  EXPECT_TRUE(alike(at({120, 95, 0}), Colour::blue));
}

TEST_F(Drawn, AFilterChangesTheWholeFrame) {
  auto c = camera();
  c->background = Colour::white;
  shape("Quad", {-1, 1, 0}, Colour::red);
  auto filter = c->object().add<FrameFilter>();
  take();
  EXPECT_TRUE(alike(seen({-1, 1, 0}), Colour::red)) << "a filter without a material must not change the picture";
  filter->material = Material::create("Screen/Blur");
  filter->material->setFloat("_fNoEffectRange", 0.8f);
  filter->material->setColour("_Color", {0, 0, 1, 0.5f});
  take();
  EXPECT_TRUE(alike(seen({-1, 1, 0}), Colour::red)) << "the picture must be upright, and its centre unchanged";
  EXPECT_TRUE(alike(at({1, 1, 0}), {0.5f, 0.5f, 1, 1}, 0.1f)) << "the edges must be tinted";
}

TEST_F(Drawn, OutlinesShowOnlyWithTheHighlight) {
  auto c = camera();
  auto box = shape("Box", {}, Colour::red);
  auto outline = box->object().add<Outline>();
  outline->colour = Colour::green;
  outline->width = 4;
  take();
  EXPECT_EQ(count(Colour::green, {0, 0, width, height}), 0);
  c->object().add<HighlightEffect>();
  take();
  float edge = c->worldToScreen({-0.5f, 0, -0.5f}).x;
  EXPECT_TRUE(alike(at({edge - 2, 60, 0}, 0), Colour::green));
  EXPECT_TRUE(alike(at({edge + 4, 60, 0}), Colour::red)) << "the outline must be around the object, not on it";
  EXPECT_TRUE(alike(at({edge - 8, 60, 0}), Colour::black));
}

TEST_F(Drawn, BarsAreFilledPartlyAndDistantObjectsAreShifted) {
  camera();
  auto r = shape("Quad", {}, Colour::red, "Custom/Bar");
  r->material->setFloat("_FillAmount", 0.25f);
  take();
  EXPECT_TRUE(alike(seen({-0.3f, 0, 0}), Colour::red));
  EXPECT_TRUE(alike(seen({0, 0, 0}), Colour::black));
  r->material->shader = "Custom/Curve";
  r->material->setFloat("_Dist", 5);
  r->material->setVector("_QOffset", {1, 0, 0, 0});  // at a distance of 5, moves everything to the right by one unit
  take();
  EXPECT_TRUE(alike(seen({0, 0, 0}), Colour::black));
  EXPECT_TRUE(alike(seen({1, 0, 0}), Colour::red));
}

TEST_F(Drawn, WaterFadesAtItsShores) {
  camera();
  auto r = shape("Quad", {}, Colour::white, "Custom/Water");
  r->object().setLocalScale({4, 4, 1});
  take();
  EXPECT_TRUE(alike(seen({0, 1.9f, 0}), Colour::white)) << "must not fade without a shore";
  r->material->setFloat("_Shore", 0.25f);
  take();
  EXPECT_TRUE(alike(seen({0, 0, 0}), Colour::white));
  EXPECT_TRUE(alike(seen({1.9f, 0, 0}), Colour::white)) << "must fade only at its start and its end";
  for (float y : {-1.9f, 1.9f}) EXPECT_TRUE(alike(seen({0, y, 0}), Colour::black, 0.1f)) << y;
}

TEST_F(Drawn, LinesRunFromPointToPoint) {
  camera();
  auto line = SceneObject::create("Line")->add<LineRenderer>();
  line->material = Material::create("Unlit/Transparent");
  line->setPoint(1, {2, 1, 0});
  line->setPoint(0, {-2, 1, 0});
  line->setWidth(0.4f, 0.4f);
  line->startColour = Colour::red;
  line->endColour = Colour::blue;
  take();
  EXPECT_TRUE(alike(seen({-1.9f, 1, 0}), Colour::red, 0.1f));
  EXPECT_TRUE(alike(seen({1.9f, 1.1f, 0}), Colour::blue, 0.1f));
  EXPECT_TRUE(alike(seen({0, 1.4f, 0}), Colour::black));
}

namespace {
struct Banner : Component {
  COMPONENT(Banner, Component)
  Ref<Texture> picture;
  void onImmediateDraw() override {
    Immediate::rectangle({0, 0, 40, 30}, Colour::red);
    Immediate::image({100, 80, 40, 40}, picture);
    Immediate::text({60, 0, 60, 20}, "中文", Colour::green, 20);
  }
};
REGISTER(Banner)
}  // namespace

TEST_F(Drawn, ImmediateCoordinatesStartAtTheTop) {
  camera();
  auto banner = SceneObject::create("Banner")->add<Banner>();
  // The upper pixel is white.
  banner->picture = Texture::create(1, 2, {Colour8(0, 0, 255, 255), Colour8(255, 255, 255, 255)});
  banner->picture->wrap = TextureWrap::Clamp;
  world.frame(0.01);
  world.frame(0.01);
  take();
  EXPECT_TRUE(alike(at({20, 105, 0}), Colour::red));
  EXPECT_TRUE(alike(at({20, 80, 0}), Colour::black));
  EXPECT_TRUE(alike(at({120, 38, 0}), Colour::white));
  EXPECT_TRUE(alike(at({120, 3, 0}), Colour::blue));
  EXPECT_GT(count(Colour::green, {60, 95, 42, 25}), 60);
  take(width * 2, height * 2);
  EXPECT_TRUE(alike(at({40, 210, 0}), Colour::red)) << "a larger picture must show the same";
}

namespace {
struct Developer : Component {
  COMPONENT(Developer, Component)
  bool isOn = true;
  float speed = 25;
  std::string name = "天天";
  void onImmediateDraw() override {
    if (DebugScreen::begin("调试 Debug", {10, 10, 300, 180})) {
      DebugScreen::text("当前等级：3");
      DebugScreen::button("召唤机甲");
      DebugScreen::toggle("on", isOn);
      DebugScreen::slider("speed", speed, 0, 50);
      DebugScreen::input("name", name);
    }
    DebugScreen::end();
    Immediate::button({330, 20, 100, 50}, "全屏炸弹");
  }
};
REGISTER(Developer)
}  // namespace

TEST_F(Drawn, DebugScreensAreVisible) {
  Picture::resize(480, 270);
  camera()->background = Colour::blue;
  SceneObject::create("Developer")->add<Developer>();
  for (int i = 0; i < 3; ++i) world.frame(0.01);
  take(480, 270);
  EXPECT_FALSE(alike(at({150, 200, 0}, 20), Colour::blue));
  EXPECT_TRUE(alike(at({150, 20, 0}), Colour::blue));
  EXPECT_GT(count(Colour::white, {10, 180, 300, 80}), 200) << "the letters must be visible";
}

TEST_F(Drawn, PicturesAreLoadedOnOtherThreads) {
  auto before = std::exchange(Files::contentFolder, testing::TempDir() + "pictures" + std::to_string(getpid()));
  const std::string file = Files::contentFolder + "/Blue.png";
  auto eye = camera();
  eye->background = Colour::blue;
  ASSERT_TRUE(Picture::shot(file, 300, 200));
  Files::write(Files::contentFolder + "/Torn.png", Files::read(file)->substr(0, 60));
  eye->background = Colour::black;
  for (bool isHalved : {false, true}) {
    auto blue = Texture::load("Blue");
    blue->isHalfSize = isHalved;
    EXPECT_EQ(blue->width, 300);
    EXPECT_TRUE(Texture::areLoading());
    for (int i = 0; i < 2000 && Texture::areLoading(); ++i) {  // loading finishes even if the texture isn't drawn
      world.frame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(Texture::areLoading());
    auto quad = shape("Quad", {}, Colour::white);
    quad->material->texture = blue;
    take();
    EXPECT_TRUE(alike(at({80, 60, 0}), Colour::blue));
    destroyNow(Ref<SceneObject>(&quad->object()));
    destroyNow(blue);
  }
  EXPECT_EQ(errors, "");
  auto torn = Texture::load("Torn");
  take();
  EXPECT_FALSE(Texture::areLoading());
  EXPECT_NE(std::exchange(errors, "").find("'Torn'"), std::string::npos);
  destroyNow(torn);
  std::filesystem::remove_all(std::exchange(Files::contentFolder, before));
}

TEST_F(Drawn, EveryShaderWorksWithBothKindsOfContext) {
  for (bool embedded : {true, false}) {
    Picture::stop();
    ASSERT_TRUE(OffScreen::open(embedded));
    ASSERT_TRUE(Picture::start(Picture::Mode::Window, width, height));
    camera();
    for (auto& s : Shader::all()) shape("Quad", {0, 0, 0}, Colour::white, std::string(s.name));
    take();
    EXPECT_FALSE(alike(seen({}), Colour::black));
    EXPECT_GE(Picture::statistics.drawCalls, int(Shader::all().size()));
    world.clear();
    Picture::stop();
    OffScreen::close();
  }
}

TEST_F(Drawn, ACoveredCameraDrawsNothing) {
  auto covered = camera(), later = camera({0, 0, -10});
  later->depth = 1;
  shape("Quad", {0, 0, 0}, Colour::red);
  auto expectDraws = [&](int count) {
    take();
    EXPECT_EQ(Picture::statistics.drawCalls, count);
    EXPECT_TRUE(alike(seen({0, 0, 0}), Colour::red));
  };
  expectDraws(1);
  covered->depth = 2;  // now this camera draws last
  expectDraws(1);
  covered->clearFlags = ClearFlags::Depth;
  expectDraws(2);
  covered->clearFlags = ClearFlags::Colour;
  covered->viewport = {0.25f, 0.25f, 0.5f, 0.5f};
  expectDraws(2);
}

TEST_F(Drawn, ParticleRangesCanBeASingleNumber) {
  auto p = SceneObject::create("Effect")->add<ParticleSystem>();
  for (std::string text : {"3", "3 4", ""}) ASSERT_TRUE(readText(p->startSpeed, text)) << text;
  EXPECT_EQ(toString(p->startSpeed), "3 4") << "an empty string must not change the value";
  ASSERT_TRUE(readText(p->startSpeed, "0"));
  EXPECT_EQ(toString(p->startSpeed), "0 0");
}

TEST_F(Drawn, EqualObjectsAreDrawnTogether) {
  camera({0, 0, -20});
  auto red = Material::create("Lit"), blue = Material::create("Lit");
  for (int i = 0; i < 100; ++i)
    shape("Box", {float(i % 10) - 5, float(i / 10) - 5, 0}, Colour::white)->material = i % 2 ? red : blue;
  take();
  EXPECT_EQ(Picture::statistics.objects, 100);
  EXPECT_EQ(Picture::statistics.drawCalls, 2);
}
