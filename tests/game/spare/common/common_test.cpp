/*
 * Covers small helpers that share little but the fixture: stored settings, texts, animated
 * materials, camera fades, splines and sounds. Most tests set up a scene or write content files,
 * advance the world by frames of known length and compare the result with values worked out by
 * hand. Static state such as the time scale, the channel and the loaded languages outlives a
 * scene, so it is reset explicitly.
 */
#include "engine/physics/Collider.h"
#include "engine/picture/Immediate.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "game/common/text/LanguageManager.h"
#include "game/spare/common/LanguageItem.h"
#include "game/spare/common/LocalizeManager.h"
#include "game/spare/common/RenderQueue.h"
#include "game/spare/common/VelkarCameraFade.h"
#include "game/spare/common/VelkarEncryptSettings.h"
#include "game/spare/common/VelkarMonoRotation.h"
#include "game/spare/common/VelkarObjectUtil.h"
#include "game/spare/common/VelkarSoundManager.h"
#include "game/spare/common/VelkarSpline.h"
#include "game/spare/common/VelkarUVAnim.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct SpareCommon : Game {
  void TearDown() override {
    Time::scale = 1;
    Game::TearDown();
  }
};

TEST_F(SpareCommon, LoadKeepsDefaultsOfMissingElements) {
  VelkarEncryptSettings::Save("volume", {0.25f, 1});
  // Longer than the saved list on purpose: the third element has no stored value and must keep its
  // 9.
  std::vector<float> volume{9, 9, 9};
  VelkarEncryptSettings::Load("volume", volume);
  EXPECT_EQ(volume, (std::vector<float>{0.25f, 1, 9}));
  // The plain value must not be readable under the plain name.
  EXPECT_NE(Settings::getFloat("volume_0"), 0.25f);
}

// LanguageItem can't know this class, so it has to find `text` through the registered fields.
class Caption final : public Component {
 public:
  COMPONENT(Caption, Component, text)
  std::string text = "unset";
};
REGISTER(Caption)

TEST_F(SpareCommon, GetComponentAddsMissingComponentOnce) {
  auto object = SceneObject::create("Label");
  auto added = VelkarObjectUtil::GetComponent<Caption>(object);
  EXPECT_EQ(VelkarObjectUtil::GetComponent<Caption>(object), added);
  EXPECT_EQ(object->getAll<Caption>(), std::vector{added});
}

TEST_F(SpareCommon, LanguageItemSetsText) {
  writeContent("Language/LanguageConfig.txt", "lines=/none/ntwo/n\n");
  // Forces the texts to be read again from the file just written. The same line at the end keeps
  // them out of later tests.
  LanguageManager::isInit = false;
  auto object = SceneObject::create("Button");
  auto caption = SceneObject::create("Label", object)->add<Caption>();
  auto item = object->add<LanguageItem>();
  world.frame(0.01);
  EXPECT_EQ(caption->text, "unset");  // there is no key yet
  item->key = "lines";
  // The key was empty when the item started, so the text must be requested again. "/n" stands for
  // a line break, and breaks at both ends are dropped.
  item->SetValue();
  EXPECT_EQ(caption->text, "one\ntwo");
  LanguageManager::isInit = false;
}

TEST_F(SpareCommon, MissingTextsComeFromDefaultChannel) {
  // Channel 9999999 is the default. It supplies `b`, which is empty in channel 42, but `c` exists
  // only in a foreign channel and so falls back to the caller's text.
  writeContent("data/localize.xml", R"(<ArrayOfLocalize>
    <Localize><channel>42</channel><items><LocalizeItem><key>a</key><value>mine</value></LocalizeItem>
      <LocalizeItem><key>b</key><value></value></LocalizeItem></items></Localize>
    <Localize><channel>9999999</channel><items><LocalizeItem><key>a</key><value>all</value></LocalizeItem>
      <LocalizeItem><key>b</key><value>all</value></LocalizeItem></items></Localize>
    <Localize><channel>43</channel><items><LocalizeItem><key>c</key><value>other</value></LocalizeItem></items></Localize>
  </ArrayOfLocalize>)");
  GameDataManager::setVal(G_DataType::Channel_ID, "42");
  EXPECT_EQ(LocalizeManager::GetString("a", ""), "mine");
  EXPECT_EQ(LocalizeManager::GetString("b", ""), "all");
  EXPECT_EQ(LocalizeManager::GetString("c", "own"), "own");
  GameDataManager::setVal(G_DataType::Channel_ID, "");
}

TEST_F(SpareCommon, ComponentsAnimateObjectsAndMaterials) {
  auto turning = make<VelkarMonoRotation>();
  turning->rotSpeed = {0, 90, 0};
  auto shown = SceneObject::create("Shown");
  auto renderer = shown->add<MeshRenderer>();
  renderer->material = Material::create("Lit");
  renderer->material->texture = Texture::create(1, 1);
  renderer->material->offset = {0.9f, 0.25f};
  auto flow = shown->add<VelkarUVAnim>();
  flow->offsetSpeed = {2, 0};
  auto queue = shown->add<VelkarRenderQueue>();
  world.frame(0.1);
  EXPECT_NEAR(turning->object().eulerAngles().y, 9, 1e-3);
  // 0.9 + 2 * 0.1 = 1.1, which wraps around to 0.1 so that the offset stays small.
  EXPECT_NEAR(renderer->material->offset.x, 0.1f, 1e-5);
  EXPECT_EQ(renderer->material->offset.y, 0.25f);
  EXPECT_EQ(renderer->material->renderQueue, 3000);
  // The queue has to be set only once, so the component switches itself off.
  EXPECT_FALSE(queue->isEnabled());
  auto shared = renderer->material;
  // The animation has moved the offset of a shared material, so it must put back the initial 0.9
  // when it goes.
  destroyNow(flow);
  EXPECT_EQ(shared->offset.x, 0.9f);
  auto own = shown->add<RenderQ>();
  own->renderQueue = 3200;
  world.frame(0.1);
  // RenderQ changes a copy that belongs to this renderer. Other users of the shared material keep
  // 3000.
  EXPECT_EQ(renderer->ownMaterial()->renderQueue, 3200);
  EXPECT_EQ(shared->renderQueue, 3000);
}

TEST_F(SpareCommon, CameraFadesInAndOut) {
  int calls = 0;
  VelkarCameraFade::FadeInOut(1, [&](VelkarCameraFadeType) { ++calls; });
  auto fade = VelkarCameraFade::instance();
  auto pass = [&](float seconds) {
    world.frame(seconds);
    return fade->fadeAction->alpha;
  };
  // The duration covers both directions: half a second up to 1 and half a second back to 0.
  for (float wanted : {0.5f, 1.f, 0.5f, 0.f}) EXPECT_NEAR(pass(0.25f), wanted, 1e-4);
  EXPECT_EQ(calls, 1);
  // The fade is still enabled in the frame that ends it and goes off in the next one.
  pass(0.25f);
  EXPECT_FALSE(fade->isEnabled());

  // Starts the second fade from within the callback of the first, which must not be wiped out when
  // the first one finishes.
  VelkarCameraFade::FadeIn(
      0.5f, [&](VelkarCameraFadeType) { VelkarCameraFade::FadeOut(0.5f, [&](VelkarCameraFadeType) { ++calls; }); });
  Time::scale = 0;
  // Fades follow the game's time, so nothing moves while it is stopped.
  EXPECT_EQ(pass(0.25f), 0);
  Time::scale = 1;
  pass(0.25f);
  EXPECT_EQ(pass(0.25f), 1);
  EXPECT_NEAR(pass(0.25f), 0.5f, 1e-4);
  EXPECT_EQ(pass(0.25f), 0);
  EXPECT_EQ(calls, 2);
  // A duration of zero must end within one frame and still call back.
  VelkarCameraFade::FadeOut(0, [&](VelkarCameraFadeType) { ++calls; });
  pass(0.25f);
  EXPECT_EQ(calls, 3);

  VelkarCameraFade::FadeIn(1, {});
  fade->guiRect = {0, 0, 1, 1};  // as if the window had been resized
  pass(0.25f);
  EXPECT_EQ(fade->guiRect.width, Immediate::screenSize().x);
  // A size set by hand is kept from now on and no longer follows the window.
  fade->SetRect(5, 6);
  pass(0.25f);
  EXPECT_EQ(fade->guiRect.width, 5);
}

static Ref<VelkarSpline> path(std::initializer_list<Vec3> anchors) {
  auto spline = SceneObject::create("Path")->add<VelkarSpline>();
  for (Vec3 place : anchors) {
    auto anchor = SceneObject::create("Anchor", &spline->object());
    anchor->setPosition(place);
    spline->transList.push_back(anchor);
  }
  return spline;
}

TEST_F(SpareCommon, SplineFollowsOpenPath) {
  auto spline = path({{0, 0, 0}, {0, 0, 10}});
  spline->duration = 2;
  // Init() builds the point list from the anchors. Before that there is nothing to look up.
  EXPECT_THROW(spline->GetPos(0), std::out_of_range);
  spline->Init();
  // Each section adds two control points and its end to the first anchor: 1 + 3 * 1 = 4. The
  // closed path below has three sections and thus 10.
  ASSERT_EQ(spline->logic.pointList.size(), 4u);
  EXPECT_EQ(spline->GetPos(1), (Vec3{0, 0, 5}));
  // Without a loop, times outside 0 to 2 are clamped to the ends.
  EXPECT_EQ(spline->GetPos(-1), (Vec3{0, 0, 0}));
  EXPECT_EQ(spline->GetPos(5), (Vec3{0, 0, 10}));
  Vec3 early = spline->GetPos(0.5f);
  spline->isLoop = true;
  spline->Init();
  // 2.5 is one full duration of 2 plus 0.5.
  EXPECT_EQ(spline->GetPos(2.5f), early);
}

TEST_F(SpareCommon, SplineFollowsClosedPathSmoothly) {
  auto spline = path({{0, 0, 0}, {10, 0, 0}, {0, 0, 20}});
  spline->isClose = true;
  spline->Init();
  ASSERT_EQ(spline->logic.pointList.size(), 10u);
  EXPECT_EQ(spline->GetPos(0), spline->GetPos(1));
  Vec3 last = spline->GetPos(0);
  for (int i = 1; i <= 1000; ++i) {
    Vec3 next = spline->GetPos(float(i) / 1000);
    // The straight sides add up to about 52, so an average step is near 0.05. The limit allows for
    // curves and uneven speed, but not for a jump at an anchor.
    EXPECT_LT(distance(last, next), 0.2f) << i;
    last = next;
  }
}

TEST_F(SpareCommon, SplineTimeDependsOnType) {
  auto spline = path({{0, 0, 0}, {1, 0, 0}, {5, 0, 0}, {10, 0, 0}});
  auto times = [&](VelkarSplineTimeType type) {
    spline->timeType = type;
    spline->duration = 3;
    spline->Init();
    std::vector<float> t;
    // Every third point is an anchor, and the ones between are control points.
    for (size_t i = 0; i < spline->logic.pointList.size(); i += 3) t.push_back(spline->logic.pointList[i].time);
    return t;
  };
  EXPECT_EQ(times(VelkarSplineTimeType::点), (std::vector<float>{0, 1, 2, 3}));
  // The anchors lie at 0, 1, 5 and 10 of 10, and these shares are multiplied by the duration: 0.1
  // * 3 = 0.3 and 0.5 * 3 = 1.5.
  EXPECT_EQ(times(VelkarSplineTimeType::距离), (std::vector<float>{0, 0.3f, 1.5f, 3}));
  EXPECT_EQ(times(VelkarSplineTimeType::空), (std::vector<float>{0, 0, 0, 3}));
  EXPECT_EQ(spline->GetPos(0.001f).x > 4.9f, true);  // only the last section takes time
}

// Group 0 has two channels and group 2 has one, while group 1 is left out. Sounds 0 to 2 differ in
// priority (3, 5, 7) and share one clip, so the choice of a channel depends on the table alone.
struct Sounds : SpareCommon {
  void SetUp() override {
    SpareCommon::SetUp();
    writeContent("Audios/groups.xml",
                 R"(<items><item id="0" count="2" name="effects"/><item id="2" count="1" name="voices"/></items>)");
    writeContent("Audios/sounds.xml", R"(<items>
      <item id="0" path="Audios/coin" priority="3" volume="50"/><item id="1" path="Audios/coin" priority="5" volume="100"/>
      <item id="2" path="Audios/coin" priority="7" volume="100" loop="true"/><item id="4" path="Audios/absent" priority="9"/></items>)");
    writeContent("Audios/coin.ogg", *Files::read(content + "/Audios/run/coin1.ogg"));
    // The files must exist before this call, which reads both tables.
    load();
  }
  void load() { VelkarSoundManager::instance()->LoadConfig("Audios/groups", "Audios/sounds"); }
  static VelkarSoundManager& sounds() { return *VelkarSoundManager::instance(); }
};

TEST_F(Sounds, GetChannelsByPriority) {
  auto *first = sounds().Play(0, 1), *second = sounds().Play(0, 1);
  ASSERT_TRUE(first && second && first != second);
  world.frame(10);  // both clips have ended, but keep their channels
  // Priority 3 can't replace priority 5, even though the clips have ended.
  EXPECT_FALSE(sounds().Play(0, 0));
  // Equal priority is enough to take over a channel. The first suitable one is used, not the
  // oldest, so the next call gets `first` again.
  EXPECT_EQ(sounds().Play(0, 1), first);
  EXPECT_EQ(sounds().Play(0, 2), first);  // this sound loops, so it is never replaced
  EXPECT_EQ(sounds().Play(0, 2), second);
  // Both channels now hold the looping sound, so even an equal priority is refused.
  EXPECT_FALSE(sounds().Play(0, 2));
  EXPECT_TRUE(sounds().IsPlaying(0, 2));
  EXPECT_FALSE(sounds().IsPlaying(2, 3));  // this sound isn't in the table
  // Stops the sound on both channels, not just on the first one found.
  sounds().Stop(0, 2);
  EXPECT_FALSE(sounds().IsPlaying(0));
}

TEST_F(Sounds, PauseByGroup) {
  sounds().Play(2, 1);
  sounds().Pause();
  // Nothing new may start during a pause, but a paused sound still counts as playing.
  EXPECT_FALSE(sounds().Play(0, 1));
  EXPECT_TRUE(sounds().IsPlaying(2));
  sounds().Resume();
  EXPECT_TRUE(sounds().Play(0, 1));
  EXPECT_THROW(sounds().Play(1, 1), std::out_of_range);  // sound group 1 isn't in the table
  EXPECT_THROW(sounds().Play(7, 1), std::out_of_range);
}

TEST_F(Sounds, RememberTheirVolumes) {
  sounds().SetVolume(2, 0.25f);
  sounds().SetVolume(7, 0.5f);  // a group ID that is out of range is treated as 0
  clearWorld();                 // simulates a restart
  // Reads the settings from disk again, so the volumes below can't come from memory.
  Settings::open(Files::dataFolder);
  load();
  EXPECT_EQ(sounds().GetVolume(), 0.5f);
  EXPECT_EQ(sounds().GetVolume(2), 0.25f);
  sounds().Play(0, 0);
  EXPECT_EQ(world.findFirst<AudioSource>()->volume, 0.25f);  // 50% (the sound's volume) of 0.5 (the group's volume)
}

}  // namespace game
