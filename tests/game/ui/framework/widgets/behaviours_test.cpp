// Tests damage numbers, lists, picture sizes and the light that sweeps across buttons.
#include "engine/interface/Image.h"
#include "engine/motion/Tween.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/FlashUI.h"
#include "game/ui/framework/widgets/TextureLabel.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Behaviours : Game {
  // Rounds to whole frames of 0.02 s, so 0.5 s is 25 frames.
  static void play(double seconds) {
    for (int i = 0, n = int(std::lround(seconds * 50)); i < n; ++i) world.frame(0.02);
  }
  static std::vector<float> places(const SceneObject& o) {  // x coordinates of the children
    std::vector<float> all;
    for (auto& child : o.children()) all.push_back(child->localPosition().x);
    return all;
  }
};

TEST_F(Behaviours, DamageNumbersFormRowDriftAndDisappear) {
  auto label = make<TextureLabel>();
  for (int i = 0; i < 11; ++i) label->nums.push_back(SceneObject::create("Digit"));
  label->xSpace = 2;
  struct Case {
    AlignmentType alignment;
    const char* text;
    // Successive characters are xSpace apart, towards smaller x. The colon gets no object but
    // keeps its place: "1:2" would take 4, 2 and 0, and the 2 stays free.
    std::vector<float> places;
  } cases[] = {{AlignmentType::left, "-12", {0, -2, -4}},
               {AlignmentType::center, "12", {2.5f, 0.5f}},
               {AlignmentType::right, "1:2", {4, 0}}};
  for (auto& c : cases) {
    label->alignment = c.alignment;
    label->ShowContent(c.text);
    // The digits of the previous case are still children until the frame ends, so the places can't
    // be compared earlier.
    world.frame(0.01);
    EXPECT_EQ(places(label->object()), c.places) << c.text;
  }
  EXPECT_EQ(label->object().child(1)->localRotation(), Quat::fromEuler(0, -180, 0));
  Vec3 before = label->object().position();
  play(0.5);
  EXPECT_FALSE(label->object().position() == before);
  // The number drifts in a direction that the test doesn't know, so it checks just that it has
  // moved, and by no more than 3.
  EXPECT_LE(distance(label->object().position(), before), 3);
  play(0.6);
  EXPECT_TRUE(label->isHiden);
  EXPECT_FALSE(label->object().isActive());
  // Activating the object again must also clear the flag, or the label couldn't be used for
  // another number.
  label->object().setActive(true);
  EXPECT_FALSE(label->isHiden);
}

TEST_F(Behaviours, ListsCanBeRefilledWithinFrame) {
  auto root = SceneObject::create("List");
  for (int i = 0; i < 3; ++i) SceneObject::create("Child", root);
  UI_TransformExtension::DeleteAllChild(root);
  auto added = UI_TransformExtension::AddChild(root, SceneObject::create("Source"), 0.5f);
  // Deleted children stay until the end of the frame, so 3 old ones and the new one are counted
  // here. The deletion must not catch the child that was added after it.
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
  // The longer side becomes 80 and the other one follows: 200 x 100 is scaled by 80 / 200 = 0.4 to
  // 80 x 40.
  for (Case c : {Case{200, 100, {80, 40}}, Case{100, 200, {40, 80}}, Case{64, 64, {80, 80}}}) {
    auto image = make<Image>();
    image->texture = Texture::create(c.width, c.height);
    UI_ImageExtension::SetSizeByScale(image, 80);
    EXPECT_EQ(image->size, c.size);
    destroyNow(image->texture);
  }
}

TEST_F(Behaviours, LightSweepsAcrossStillPicture) {
  auto root = SceneObject::create("Button"), strip = SceneObject::create("Strip", root);
  auto picture = SceneObject::create("Light", strip)->add<Image>();
  root->setPosition({50, 0, 0});
  strip->setLocalEulerAngles({0, 0, -20});
  picture->size = {100, 40};
  // Keeps FlashUI from being enabled before its three references are set below. Activating the
  // root afterwards starts the sweep.
  root->setActive(false);
  auto a = root->add<FlashUI>();
  a->objRoot = root, a->imageMask = strip, a->imageTexture = picture;
  root->setActive(true);
  EXPECT_FLOAT_EQ(strip->localPosition().x, -120);
  EXPECT_FALSE(picture->object().isActive());
  play(0.5);
  EXPECT_TRUE(picture->object().isActive());
  EXPECT_NEAR(strip->localPosition().x, 0, 0.1);
  // The picture is a child of the tilted, moving strip, yet it must stay in place and upright on
  // the button. So the strip works as a window that passes over a still picture.
  EXPECT_EQ(picture->object().position(), root->position());
  EXPECT_EQ(picture->object().rotation(), Quat());
  play(0.6);
  // The strip needed 0.5 s from -120 to the middle. At 1.1 s it is at the far left again, so a new
  // sweep has begun.
  EXPECT_LT(strip->localPosition().x, -90);
}

}  // namespace game
