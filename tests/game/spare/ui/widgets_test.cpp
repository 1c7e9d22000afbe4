#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/picture/Material.h"
#include "engine/picture/Picture.h"
#include "game/spare/ui/AutoSort.h"
#include "game/spare/ui/ButtonClickEffect.h"
#include "game/spare/ui/KVRotateGUI.h"
#include "game/spare/ui/KVTextSlideIn.h"
#include "game/spare/ui/ParentMoveAni.h"
#include "game/spare/ui/ShaderPropertyAni.h"
#include "game/spare/ui/SimpleTweenAni_Curve.h"
#include "game/spare/ui/SmallBehaviours.h"
#include "game/spare/ui/UIMaskHide.h"
#include "game/spare/ui/UI_SpriteLabel.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct SpareWidgets : Game {
  static void play(double seconds, int rate = 50) {
    for (int i = 0, n = int(std::lround(seconds * rate)); i < n; ++i) world.frame(1.0 / rate);
  }
};

TEST_F(SpareWidgets, WheelsStopAtTheirAngle) {
  auto a = make<KVRotateGUI>();
  a->RotateTo(90);
  play(0.5);
  EXPECT_NEAR(a->angle, 50, 0.1);
  play(1);
  EXPECT_EQ(a->angle, 90);
  EXPECT_EQ(a->object().localRotation(), Quat::fromEuler(0, 0, 90));
  EXPECT_EQ(a->RotateToAtLeastRound(30, 400), 390);
  play(2);
  EXPECT_LT(angle(a->object().localRotation(), Quat::fromEuler(0, 0, 30)), 0.1f);
  a->RotateFree();
  play(0.5);
  EXPECT_EQ(a->Speed, 100);
}

TEST_F(SpareWidgets, TextSlideDoesntDependOnFrameRate) {
  auto run = [](KVTextSlideIn::SLIDEMODE mode, int rate) {
    auto o = SceneObject::create("Text");
    o->setActive(false);
    auto picture = o->add<Image>();
    auto a = o->add<KVTextSlideIn>();
    a->mSlideMode = mode;
    a->endPos = {100, 0, 0}, a->startOnEnable = true;
    a->timeCount = 1, a->startSpeed = 0.2f, a->maxSpeed = 0.22f;
    o->setActive(true);
    play(0.5, rate);
    float half = o->localPosition().x;
    EXPECT_NEAR(picture->renderAlpha, half / 100, 1e-4);
    play(3, rate);
    EXPECT_EQ(o->localPosition(), a->endPos);
    EXPECT_FALSE(a->isEnabled());
    return half;
  };
  for (auto mode : {KVTextSlideIn::SLIDEMODE::TIME, KVTextSlideIn::SLIDEMODE::DISTANCE})
    EXPECT_NEAR(run(mode, 30), run(mode, 144), 1);
}

TEST_F(SpareWidgets, CurveTweensRotateInWorldSpace) {
  auto parent = SceneObject::create("Parent");
  parent->setEulerAngles({0, 0, 90});
  auto o = SceneObject::create("Hand", parent);
  o->setActive(false);
  auto a = o->add<SimpleTweenAni_Curve>();
  a->aniType = StaType::旋转, a->to = {0, 0, 180}, a->duration = 0.5f;
  a->curve = Curve::constant(0.5f);
  o->setActive(true);
  play(0.2);
  EXPECT_EQ(o->rotation(), Quat::fromEuler(0, 0, 135));
}

TEST_F(SpareWidgets, SpriteLabelsUseOneImagePerCharacter) {
  auto label = make<UI_SpriteLabel>();
  label->imagePrefab = SceneObject::create("Letter");
  label->imagePrefab->add<Image>()->size = {40, 50};
  label->xSpace = 4, label->spriteName = "big_";
  struct Case {
    AlignmentType alignment;
    std::vector<float> places;
  } cases[] = {{AlignmentType::left, {0, 44}}, {AlignmentType::center, {-55, -11}}, {AlignmentType::right, {-44, 0}}};
  for (auto& c : cases) {
    label->alignment = c.alignment;
    label->ShowContent("1万");
    world.frame(0.01);
    std::vector<float> places;
    for (auto& letter : label->object().children()) places.push_back(letter->localPosition().x);
    EXPECT_EQ(places, c.places);
  }
  EXPECT_EQ(label->object().child(1)->get<Image>()->sprite, "big_万");
}

TEST_F(SpareWidgets, ListClosesGapsOfHiddenItems) {
  auto row = SceneObject::create("Row");
  row->setActive(false);
  for (float y : {50, -30, 200}) SceneObject::create("Item", row)->setLocalPosition({0, y, 0});
  row->add<AutoSort>();
  row->setActive(true);
  auto height = [&](int i) { return row->child(i)->localPosition().y; };
  EXPECT_EQ((std::array{height(0), height(1), height(2)}), (std::array{130.f, -30.f, 290.f}));
  row->child(0)->setActive(false);
  row->send("GOPositionAdaption");
  EXPECT_EQ(height(2), 130);
}

TEST_F(SpareWidgets, MaskGrowsAndRestarts) {
  auto o = SceneObject::create("Mask");
  o->setActive(false);
  auto box = o->add<Box>();
  box->size = {10, 80};
  auto mask = o->add<UIMaskHide>();
  mask->m_final = 300, mask->m_duration = 1, mask->m_delay = 0.2f, mask->m_auto = true;
  o->setActive(true);
  EXPECT_EQ(box->size, (Vec2{1, 80}));
  play(0.2);
  EXPECT_EQ(box->size.x, 1);
  play(0.5);
  EXPECT_GT(box->size.x, 100);
  o->setActive(false);  // halfway through the mask's animation
  EXPECT_EQ(box->size.x, 1);
  play(0.5);
  EXPECT_EQ(box->size.x, 1);
  o->setActive(true);
  play(1.3);
  EXPECT_EQ(box->size.x, 300);
  mask->init(false);
  play(0.1);
  EXPECT_LT(box->size.x, 300) << "there must be no delay on the way back";
  EXPECT_TRUE(o->localPosition().z == 0 || o->localPosition().z == 1);
}

TEST_F(SpareWidgets, MaterialPropertiesCanBeIntegers) {
  auto a = make<ShaderPropertyAni>();
  a->curMaterial = Material::create("Lit");
  a->PropertyName = "_Steps";
  a->SType = ShaderPropertyType::整数变化, a->ITo = 10;
  a->Play();
  play(0.58);
  EXPECT_EQ(a->curMaterial->getFloat("_Steps"), 5);
  play(0.5);
  EXPECT_EQ(a->curMaterial->getFloat("_Steps"), 10);
  a->SType = ShaderPropertyType::颜色变化, a->PropertyName = "_Color", a->CTo = {1, 0.5f, 0, 1};
  a->Play();
  play(1.1);
  EXPECT_EQ(a->curMaterial->colour, a->CTo);
  destroyNow(a->curMaterial);
}

TEST_F(SpareWidgets, ChildStaysInPlaceWhileParentMoves) {
  auto parent = SceneObject::create("Window"), child = SceneObject::create("Picture", parent);
  child->setPosition({5, 6, 0});
  auto a = make<ParentMoveAni>();
  a->parentTran = parent, a->childTran = child, a->to = {100, 0, 0}, a->dely = 0.5f;
  play(0.5);
  EXPECT_EQ(parent->position(), Vec3());
  play(0.5);
  EXPECT_NEAR(parent->position().x, 50, 5);
  EXPECT_EQ(child->position(), Vec3(5, 6, 0));
}

TEST_F(SpareWidgets, ClickShowsEffectForLimitedTime) {
  Picture::start(Picture::Mode::None, 720, 1280);
  auto canvas = make<Canvas>("Canvas");
  auto o = SceneObject::create("Button", &canvas->object()), effect = SceneObject::create("Effect", o);
  o->setActive(false);
  o->add<Box>()->size = {100, 100};
  auto a = o->add<ButtonClickEffect>();
  a->clickPar = effect;
  o->setActive(true);
  EXPECT_FALSE(effect->isActive());
  play(0.04);
  auto press = [&](Vec2 place) {
    Input::touch(1, TouchPhase::Began, place);
    play(0.02);
    Input::touch(1, TouchPhase::Ended, place);
    play(0.04);
  };
  press({100, 100});
  EXPECT_FALSE(effect->isActive());
  press({360, 640});
  EXPECT_TRUE(effect->isActive());
  play(0.6);
  press({360, 640});
  play(0.8);
  EXPECT_TRUE(effect->isActive()) << "the second press must restart the effect";
  play(0.3);
  EXPECT_FALSE(effect->isActive());
  auto dialog = SceneObject::create("Dialog", &canvas->object());
  dialog->add<Box>()->size = {720, 1280};
  dialog->add<Shield>();
  play(0.04);
  press({360, 640});
  EXPECT_FALSE(effect->isActive()) << "must not react while a dialog covers the button";
  Input::releaseAll();
  Picture::stop();
}

TEST_F(SpareWidgets, ObjectAppearsAfterDelayOfLastActivation) {
  auto o = SceneObject::create("Opening");
  o->setActive(false);
  auto a = o->add<AniActiveAnimation>();
  a->aniObj = SceneObject::create("Late");
  a->delyTime = 0.5f;
  o->setActive(true);
  EXPECT_FALSE(a->aniObj->isActive());
  play(0.3);
  o->setActive(false), o->setActive(true);
  play(0.3);
  EXPECT_FALSE(a->aniObj->isActive());
  play(0.3);
  EXPECT_TRUE(a->aniObj->isActive());
}

}  // namespace game
