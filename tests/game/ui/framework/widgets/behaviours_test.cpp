// Labels of several pieces, rows, and the small behaviours of templates.
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Material.h"
#include "engine/picture/Picture.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/AutoSort.h"
#include "game/ui/framework/widgets/ButtonClickEffect.h"
#include "game/ui/framework/widgets/FlashUI.h"
#include "game/ui/framework/widgets/ParentMoveAni.h"
#include "game/ui/framework/widgets/ShaderPropertyAni.h"
#include "game/ui/framework/widgets/SmallBehaviours.h"
#include "game/ui/framework/widgets/TextureLabel.h"
#include "game/ui/framework/widgets/UIMaskHide.h"
#include "game/ui/framework/widgets/UI_SpriteLabel.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Behaviours : Game {
  static void play(double seconds) {
    for (int i = 0, n = int(std::lround(seconds * 50)); i < n; ++i) world.frame(0.02);
  }
  static std::vector<float> places(const SceneObject& o) {  // along x
    std::vector<float> all;
    for (auto& child : o.children()) all.push_back(child->localPosition().x);
    return all;
  }
};

TEST_F(Behaviours, DamageNumbersStandInARowDriftAndHide) {
  auto label = make<TextureLabel>();
  for (int i = 0; i < 11; ++i) label->nums.push_back(SceneObject::create("Digit"));
  label->xSpace = 2;
  struct Case {
    AlignmentType alignment;
    const char* text;
    std::vector<float> places;
  } cases[] = {{AlignmentType::left, "-12", {0, -2, -4}},
               {AlignmentType::center, "12", {2.5f, 0.5f}},
               {AlignmentType::right, "1:2", {4, 0}}};
  for (auto& c : cases) {
    label->alignment = c.alignment;
    label->ShowContent(c.text);
    world.frame(0.01);
    EXPECT_EQ(places(label->object()), c.places) << c.text;
  }
  EXPECT_EQ(label->object().child(1)->localRotation(), Quat::euler(0, -180, 0));
  Vec3 before = label->object().position();
  play(0.5);
  EXPECT_FALSE(label->object().position() == before);
  EXPECT_LE(distance(label->object().position(), before), 3);
  play(0.6);
  EXPECT_TRUE(label->isHiden);
  EXPECT_FALSE(label->object().isActive());
  label->object().setActive(true);
  EXPECT_FALSE(label->isHiden);
}

TEST_F(Behaviours, WordsAreMadeOfOneImageACharacter) {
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
    EXPECT_EQ(places(label->object()), c.places);
  }
  EXPECT_EQ(label->object().child(1)->get<Image>()->sprite, "big_万");
}

TEST_F(Behaviours, RowsCloseTheGapsOfHiddenOnes) {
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

TEST_F(Behaviours, ListsAreFilledAnewWithinAFrame) {
  auto root = SceneObject::create("List");
  for (int i = 0; i < 3; ++i) SceneObject::create("Child", root);
  UI_TransformExtension::DeleteAllChild(root);
  auto added = UI_TransformExtension::AddChild(root, SceneObject::create("Source"), 0.5f);
  EXPECT_EQ(root->childCount(), 4);
  world.frame(0.01);
  EXPECT_EQ(root->childCount(), 1);
  EXPECT_EQ(added->localScale(), Vec3::one * 0.5f);
}

TEST_F(Behaviours, PicturesKeepTheirProportions) {
  struct Case {
    int width, height;
    Vec2 size;
  };
  for (Case c : {Case{200, 100, {80, 40}}, Case{100, 200, {40, 80}}, Case{64, 64, {80, 80}}}) {
    auto image = make<Image>();
    image->texture = Texture::create(c.width, c.height);
    UI_ImageExtension::SetSizeByScale(image, 80);
    EXPECT_EQ(image->size, c.size);
    destroyNow(image->texture);
  }
}

TEST_F(Behaviours, MasksUncoverAndStartAgain) {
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
  o->setActive(false);  // half-way
  EXPECT_EQ(box->size.x, 1);
  play(0.5);
  EXPECT_EQ(box->size.x, 1);
  o->setActive(true);
  play(1.3);
  EXPECT_EQ(box->size.x, 300);
  mask->init(false);
  play(0.1);
  EXPECT_LT(box->size.x, 300) << "no wait on the way back";
  EXPECT_TRUE(o->localPosition().z == 0 || o->localPosition().z == 1);
}

TEST_F(Behaviours, MaterialsChangeByWholeNumbersToo) {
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

TEST_F(Behaviours, ChildrenStayWhereTheyAreWhileParentsMove) {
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

TEST_F(Behaviours, LightSweepsOverAPictureThatStays) {
  auto root = SceneObject::create("Button"), strip = SceneObject::create("Strip", root);
  auto picture = SceneObject::create("Light", strip)->add<Image>();
  root->setPosition({50, 0, 0});
  strip->setLocalEulerAngles({0, 0, -20});
  picture->size = {100, 40};
  root->setActive(false);
  auto a = root->add<FlashUI>();
  a->objRoot = root, a->imageMask = strip, a->imageTexture = picture;
  root->setActive(true);
  EXPECT_FLOAT_EQ(strip->localPosition().x, -120);
  EXPECT_FALSE(picture->object().isActive());
  play(0.5);
  EXPECT_TRUE(picture->object().isActive());
  EXPECT_NEAR(strip->localPosition().x, 0, 0.1);
  EXPECT_EQ(picture->object().position(), root->position());
  EXPECT_EQ(picture->object().rotation(), Quat());
  play(0.6);
  EXPECT_LT(strip->localPosition().x, -90);
}

TEST_F(Behaviours, PressesShowAnEffectForAWhile) {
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
  EXPECT_TRUE(effect->isActive()) << "the second press counts";
  play(0.3);
  EXPECT_FALSE(effect->isActive());
  auto dialog = SceneObject::create("Dialog", &canvas->object());
  dialog->add<Box>()->size = {720, 1280};
  dialog->add<Shield>();
  play(0.04);
  press({360, 640});
  EXPECT_FALSE(effect->isActive()) << "a dialog lies above";
  Input::releaseAll();
  Picture::stop();
}

TEST_F(Behaviours, ThingsAppearAWhileAfterTheLastOpening) {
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
