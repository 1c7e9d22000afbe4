// Checks some pixels of the sample scene and of a saved picture.
#include <unistd.h>

#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "tests/engine/picture/Stage.h"

using namespace engine;

class Sample : public Stage {};

// Colours are taken from the rendered picture at points given in each object's own space, so a
// mirrored, flipped or wrongly turned object puts another colour at the tested place.
TEST_F(Sample, EverythingHasTheRightOrientation) {
  Scenes::load("PictureSample");
  // 90 steps of 1/60 s advance the world by 1.5 s, which gives the moving effects time to build up
  // before the picture is taken.
  for (int i = 0; i < 90; ++i) world.frame(1 / 60.);
  constexpr int w = 960, h = 540;
  Picture::resize(w, h);  // so that screen positions match the pixels of the picture
  take(w, h);
  auto camera = Camera::main();
  ASSERT_TRUE(camera);
  // Turns a point from the object's space into a world position, then a screen position, and reads
  // the colour there.
  auto seen = [&](std::string_view object, Vec3 local) {
    return at(camera->worldToScreen(world.find(object)->toWorld(local)));
  };

  Colour left = seen("Road/Piece1", {-4.9f, 0, 0}), right = seen("Road/Piece1", {4.9f, 0, 0});
  EXPECT_GT(left.r, 2 * left.b) << "the road's left edge must be red";
  EXPECT_GT(right.b, 2 * right.r) << "the road's right edge must be blue";
  Colour lamp = seen("Road/Piece1", {0, 0, 0}), dark = seen("Road/Piece1", {0, 0, 4.7f});
  EXPECT_GT(lamp.g, 1.8f * dark.g) << "the light map must brighten the middle of a piece";
  EXPECT_TRUE(alike(seen("Road/Piece10", {0, 0, 0}), {0.6f, 0.7f, 0.8f, 1}, 0.1f)) << "fog must hide the far end";

  EXPECT_TRUE(alike(seen("Monitor", {-0.1f, 0.1f, 0}), {0.9f, 0.2f, 0.16f, 1}, 0.1f));
  EXPECT_TRUE(alike(seen("Monitor", {0.1f, 0.1f, 0}), {0.2f, 0.75f, 0.24f, 1}, 0.1f));
  EXPECT_TRUE(alike(seen("Monitor", {-0.1f, -0.45f, 0}), {0.1f, 0.1f, 0.3f, 1}, 0.1f));
  EXPECT_TRUE(alike(seen("Monitor", {-0.23f, -0.22f, 0}), {0.98f, 0.94f, 0.78f, 1}, 0.1f)) << "the arrow must point up";

  Vec3 title = camera->worldToScreen(world.find("Title")->position());
  // The rectangle is centred on the title: 150 pixels to either side and 25 up and down.
  Rect letters{title.x - 150, title.y - 25, 300, 50};
  EXPECT_GT(count({1, 0.95f, 0.3f, 1}, letters), 1500);
  EXPECT_GT(count({0.3f, 0.05f, 0.05f, 1}, letters), 1500) << "the letters must have an outline";

  Vec3 comet = camera->worldToScreen(world.find("Comet")->position());
  // Only x from comet.x to comet.x + 100 is searched, so a trail on the wrong side is not counted.
  EXPECT_GT(count({1, 0.75f, 0.3f, 1}, {comet.x, comet.y - 60, 100, 80}), 300) << "the comet must have a trail";
  Vec3 fountain = camera->worldToScreen(world.find("Fountain")->position());
  EXPECT_GT(count({1, 0.75f, 0.3f, 1}, {fountain.x - 30, fountain.y, 60, 100}), 20);
}

TEST_F(Sample, AShotIsSavedAsAPicture) {
  camera();
  shape("Quad", {-1, 1, 0}, Colour::red);
  // The process id keeps test processes that run at the same time from using the same file.
  std::string file = testing::TempDir() + "shot" + std::to_string(getpid()) + ".png";
  ASSERT_TRUE(Picture::shot(file, 80, 60));
  auto picture = Texture::decode(*Files::read(file));
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->width, 80);
  EXPECT_EQ(picture->height, 60);
  // Row 0 is the bottom one: row 40 of 60 lies above the middle and column 29 of 80 left of it.
  EXPECT_EQ(picture->pixels[40 * 80 + 29], Colour8(255, 0, 0, 255))
      << "the red square must be above and to the left of the centre";
  // Row 20 mirrors row 40 about the middle, so a picture saved upside down would fail here.
  EXPECT_EQ(picture->pixels[20 * 80 + 29], Colour8(0, 0, 0, 255));
  Files::remove(file);
}
