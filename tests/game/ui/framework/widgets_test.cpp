/*
 * Tests single interface parts with the game's own content: item icons, the coin display, swipe
 * detection and tweens. Some parts are called directly. Others react to an inventory change or to
 * simulated touches, which take effect in world.frame() and come back as events to the listeners
 * registered here.
 */
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/Item.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/widgets/ItemPrefab.h"
#include "game/ui/framework/widgets/PlayerAssetUI.h"
#include "game/ui/framework/widgets/UIInputManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Widgets : Game {
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;
    // The flag is static, so it is cleared to make ImageUtil load its pictures from the folder set
    // above.
    ImageUtil::HasLoaded = false;
    make<ItemManager>();
  }
};

TEST_F(Widgets, ItemShowsItsTypeAndFliesAway) {
  auto thing = spawn("UI/Item/Reward")->get<ItemPrefab>();
  Item item(999);
  item.tag = "armorFrag";
  item.spriteName = "xr_jinbi";
  thing->Init(item);
  // The longer side of the icon depends on the tag: 110 for an armour fragment, 100 for a prop.
  // Calling Init again on the same object must also hide the fragment mark.
  EXPECT_EQ(std::max(thing->icon->size.x, thing->icon->size.y), 110);
  EXPECT_TRUE(thing->fragObj->isActive());
  EXPECT_EQ(thing->count->text, "x0");
  item.tag = "prop";
  thing->Init(item);
  EXPECT_EQ(std::max(thing->icon->size.x, thing->icon->size.y), 100);
  EXPECT_FALSE(thing->fragObj->isActive());

  thing->ShowGetRewardAni({0, 100, 0});
  thing->ShowGetRewardAni({200, 100, 0});  // before the first animation has ended
  // aniObj now belongs to the second call, whose target is x 200. The first flying object must
  // already be gone, because `parts` may include just one that disappears later.
  Ref<SceneObject> flying = thing->aniObj;
  int parts = thing->icon->object().childCount();
  for (int i = 0; i < 59; ++i) world.frame(0.01);
  EXPECT_GT(flying->localPosition().x, 180);
  EXPECT_LT(flying->localScale().x, 0.5f);
  // A copy flies, the item itself must stay where it is.
  EXPECT_EQ(thing->object().localPosition(), Vec3());
  for (int i = 0; i < 5; ++i) world.frame(0.01);
  EXPECT_FALSE(flying);
  EXPECT_EQ(thing->icon->object().childCount(), parts - 1);
}

TEST_F(Widgets, CoinDisplayFollowsInventory) {
  auto purses = spawn("UI/Parts/Purses")->get<PlayerAssetUI>();
  // The inventory may already hold coins, so the test compares with the count before. The text
  // must change at once, without a frame in between.
  int coins = ItemManager::instance->GetItem(ItemID::Coin)->Count();
  ItemManager::instance->AddItem(ItemID::Coin, 25);
  EXPECT_EQ(purses->textCoin->text, std::to_string(coins + 25));
}

static std::string pages;
static int littleEvents = 0;
// The cast relies on this function being registered for UISliderEvent's tag alone.
static void onPage(Ref<Object>, const GameEvent& e) {
  pages += static_cast<const UISliderEvent&>(e).isRight ? "R" : "L";
}
static void onWay(Ref<Object>, const GameEvent&) { ++littleEvents; }

TEST_F(Widgets, SwipeTurnsOnePage) {
  GameEventDispatcher::addListener(UISliderEvent::EvtTag, &onPage);
  GameEventDispatcher::addListener(UILittleSliderEvent::EvtTag, &onWay);
  make<UIInputManager>();
  struct Case {
    std::vector<Vec2> way;
    std::string pages;
    int littleEvents;
  };
  // All touches begin at (300, 200). Moving 39 to the left isn't enough for a page, 40 is, and
  // going on to x 100 must not turn a second one. The last way goes 50 to the left but 100 in y,
  // so it doesn't count as a sideways swipe at all.
  const Case cases[] = {
      {{{261, 200}}, "", 1},
      {{{280, 200}, {260, 200}, {100, 200}}, "R", 2},
      {{{345, 205}}, "L", 1},
      {{{250, 300}}, "", 0},  // an upward swipe
  };
  for (auto& c : cases) {
    pages.clear();
    littleEvents = 0;
    Input::touch(1, TouchPhase::Began, {300, 200});
    world.frame(0.01);
    for (auto& p : c.way) {
      Input::touch(1, TouchPhase::Moved, p);
      world.frame(0.01);
    }
    // Ends the touch and lets two frames pass, so that the next case starts without a finger on
    // the screen.
    Input::touch(1, TouchPhase::Cancelled, c.way.back());
    world.frame(0.01);
    world.frame(0.01);
    EXPECT_EQ(pages, c.pages) << "case " << &c - cases;
    // The number of small events may exceed the expected one, but there must be none exactly when
    // none is expected.
    EXPECT_GE(littleEvents, c.littleEvents);
    EXPECT_EQ(littleEvents == 0, c.littleEvents == 0);
  }
  GameEventDispatcher::removeListener(UISliderEvent::EvtTag, &onPage);
  GameEventDispatcher::removeListener(UILittleSliderEvent::EvtTag, &onWay);
}

// Positions must be relative to the anchor, even if the tween starts before the element has been laid out.
TEST_F(Widgets, TweensAreRelativeToAnchor) {
  auto canvas =
      copy(readTree("<object name='Canvas'><Canvas/><object name='Box'><Box anchor='TopRight' size='10 10'/>"
                    "<SimpleTweenAni from='-100 0 0' to='-20 -30 0' duration='0.2'/></object></object>",
                    "test"));
  auto box = canvas->find("Box")->get<Box>();
  auto ani = box->get<SimpleTweenAni>();
  // 25 frames are 0.25 s, a little longer than the tween's 0.2 s, so it has reached its end.
  auto play = [] {
    for (int i = 0; i < 25; ++i) world.frame(0.01);
  };
  play();
  EXPECT_NEAR(box->position().x, -20, 1e-3);
  EXPECT_NEAR(box->position().y, -30, 1e-3);
  // The transform itself includes the distance to the top right corner, whereas Box::position() is
  // measured from the anchor. This shows that the tween didn't write its values straight into the
  // transform.
  EXPECT_GT(box->object().localPosition().x, 300);
  ani->PlayReverse();
  play();
  EXPECT_NEAR(box->position().x, -100, 1e-3);
}

}  // namespace game
