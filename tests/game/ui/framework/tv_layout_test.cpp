/*
 * Checks how arrangeForTv turns panels made for an upright screen into ones for a wide screen.
 * arrange() builds a panel from text on a screen 1280 high and of the given width, and seen()
 * measures where its parts end up. The tests repeat this for several screen shapes and compare
 * halves, edges and scales.
 */
#include "engine/data/Templates.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "game/ui/framework/TvLayout.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct TvLayout : Game {
  static constexpr float height = 1280;
  float width = 0;
  Ref<SceneObject> panel;
  // `frameSize` replaces the size of the part named Frame and has to be set before arrangeForTv,
  // which depends on it. An x of 0 leaves the part as it is, and a panel without a Frame must use
  // that default.
  void arrange(float screenWidth, const std::string& parts, float templateScale = 1, Vec2 frameSize = {}) {
    width = screenWidth;
    auto screen = SceneObject::create("Screen");
    screen->add<Box>()->size = {width, height};
    panel = copy(readTree("<object name='Panel'><Box anchor='All'/>" + parts + "</object>", "test"), screen);
    if (frameSize.x > 0) panel->find("Frame")->get<Box>()->setExtent(frameSize);
    arrangeForTv(*panel, templateScale);
  }
  // Converts two opposite corners to world coordinates, so that the scales of all parents are
  // included. This holds for boxes that aren't rotated.
  Rect seen(const char* part) const {  // the part's rectangle on the screen, measured from the middle
    auto box = panel->find(part)->get<Box>();
    box->position();  // moves the box to its anchor
    box->extent();
    Rect r = box->rect();
    Vec3 low = box->object().toWorld({r.x, r.y, 0}), high = box->object().toWorld({r.x + r.width, r.y + r.height, 0});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }
  void expectOnScreen(const char* part) const {
    Rect r = seen(part);
    EXPECT_TRUE(r.x >= -width / 2 && r.x + r.width <= width / 2 && r.y >= -height / 2 && r.y + r.height <= height / 2)
        << part << " on a screen of width " << width << ": " << r.x << " " << r.y << " " << r.width << " " << r.height;
  }
};

// The widths follow from the height of 1280, for example 1280 * 4 / 3 = 1707.
static constexpr float screenWidths[] = {1707, 2275, 2987};  // 4:3, 16:9 and 21:9

TEST_F(TvLayout, PagesAreCutInTwo) {
  for (float screenWidth : screenWidths) {
    arrange(screenWidth, R"(<object name='Dark'><Image anchor='All'/><Shield/></object>
        <object name='Title' position='0 -150 0'><Box anchor='Top' size='400 96'/></object>
        <object name='Group'><Box anchor='All'/>
          <object name='Stage' position='0 -150 0'><Box size='440 151'/></object></object>
        <object name='Frame' position='0 350 0'><Box anchor='Bottom' size='660 500'/></object>
        <object name='Start' position='0 94 0'><Box anchor='Bottom' size='460 132'/></object>
        <object name='Close' position='-60 -60 0'><Box anchor='TopRight' size='88 92'/></object>)");
    for (auto part : {"Title", "Group/Stage", "Frame", "Start", "Close"}) expectOnScreen(part);
    // Title and stage belong in the left half, that is at x 0 or less, and the frame with its
    // button in the right half.
    for (auto part : {"Title", "Group/Stage"}) EXPECT_LE(seen(part).x + seen(part).width, 0) << part;
    for (auto part : {"Frame", "Start"}) EXPECT_GE(seen(part).x, 0) << part;
    // Half of the 4:3 screen is about 853 wide. The frame would need 990 at a scale of 1.5, so
    // there just 1.15, or 759, is demanded.
    EXPECT_GE(seen("Frame").width, 660 * (screenWidth < 2000 ? 1.15f : 1.5f));
  }
}

TEST_F(TvLayout, DialogsAreEnlargedAsFarAsTheyFit) {
  // The lowest scale to accept depends on the size. The small dialog has room for 1.6, but 800 *
  // 1.6 would already take the whole height of 1280 and leave none for the button below the frame.
  // The dialog of width 1500 nearly fills the narrowest screen, so it merely must not shrink.
  for (float screenWidth : screenWidths)
    for (auto [size, least] : {std::pair{Vec2{620, 320}, 1.6f}, {{660, 800}, 1.05f}, {{1500, 300}, 1.f}}) {
      arrange(screenWidth, R"(<object name='Dark'><Image anchor='All'/><Shield/></object>
          <object name='Frame'><Box/>
          <object name='Confirm' position='0 -100 0'><Box anchor='Bottom' size='400 132'/></object>
          </object>)",
              1, size);
      for (auto part : {"Frame", "Frame/Confirm"}) expectOnScreen(part);
      EXPECT_GE(panel->localScale().x, least) << size.x << " x " << size.y;
    }
}

TEST_F(TvLayout, PanelsBesideTheStageFillTheRightHalf) {
  arrange(2275, "<object name='Back'><Box anchor='Left' size='2 2'/></object>", 1.5f);
  EXPECT_NEAR(seen("Back").x, -2275 / 2.f, 2);
  panel->get<Box>()->pivot.x = 1;
  // Undoes the scale of the first call, so that the second starts from a fresh panel. With the
  // pivot at the right edge, the panel must fill the right half: its extent times 1.5 is 2275 / 2.
  panel->setLocalScale(Vec3::one);
  arrangeForTv(*panel, 1.5f);
  EXPECT_NEAR(panel->get<Box>()->extent().x * 1.5f, 2275 / 2.f, 2);
}

}  // namespace game
