#include "game/ui/framework/TvLayout.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

static constexpr Vec2 phone{720, 1280}, middle{0.5f, 0.5f};  // `phone` is the size of a phone's screen in design units

static void enlarge(SceneObject& panel, float factor) {
  auto box = panel.get<Box>();
  panel.setLocalScale(panel.localScale() * factor);
  box->expectScale(factor);
  box->setExtent(box->extent() / factor);  // the enlarged panel fills the screen exactly
  // The panel's own animations would undo the enlargement.
  for (auto& ani : panel.getAll<SimpleTweenAni>())
    if (ani->aniType == StaType::缩放) ani->from = ani->from * factor, ani->to = ani->to * factor;
}

// ---- Dialogs -------------------------------------------------------------------------------------
// A dialog is a panel that consists of a `Frame` in front of a dark background.
static bool isDialog(SceneObject& panel) {
  auto frame = panel.find("Frame");
  return frame && frame->get<Box>() && std::ranges::all_of(panel.children(), [&](auto& part) {
           return part == frame || part->name == "Dark" || part->name == "Rays" || !part->template get<Box>();
         });
}
// Returns how far the dialog extends from the middle of the screen, horizontally and vertically.
static Vec2 reachOfDialog(SceneObject& frame) {
  Vec2 reach;
  auto add = [&](Box& box, Vec2 place) {
    box.extent();  // measures the box
    Rect r = box.rect();
    reach.x = std::max({reach.x, std::fabs(place.x + r.x), std::fabs(place.x + r.x + r.width)});
    reach.y = std::max({reach.y, std::fabs(place.y + r.y), std::fabs(place.y + r.y + r.height)});
  };
  auto whole = frame.get<Box>();
  Vec2 place = whole->position();
  add(*whole, place);
  for (auto& part : frame.children())  // buttons and titles may extend beyond the frame
    if (auto box = part->get<Box>()) add(*box, place + box->position() + box->anchorPoint);
  return reach;
}

// ---- Pages ---------------------------------------------------------------------------------------
static bool isBackground(const Box& box) { return Box::isStretched(box.anchor, 0) || Box::isStretched(box.anchor, 1); }
static bool isPage(SceneObject& panel) {
  return std::ranges::any_of(panel.children(), [](auto& part) {
    auto image = part->template get<Image>();
    return image && isBackground(*image) && part->template get<Shield>();
  });
}
struct Part {  // all positions are relative to the middle of a phone's screen
  Ref<Box> box;
  Vec2 place;
  float low, high;  // lower and upper edge
  bool isLight;     // whether the part is the glow behind another one; it may extend beyond the screen
  bool isUpper;     // whether the part belongs to the upper half
};
// Finds the parts that have to be moved. Backgrounds and the buttons in the upper corners stay where they are.
static void collectParts(SceneObject& group, std::vector<Part>& parts) {
  // A part belongs to the upper half if its position is above `cut` and its lower edge is above `lowest`. The lowest
  // parts of the upper half are the heroes' stages.
  constexpr float cut = -170, lowest = -250;
  for (auto& part : group.children()) {
    auto box = part->get<Box>();
    if (!box || box->anchor == Anchor::TopLeft || box->anchor == Anchor::TopRight) continue;
    if (isBackground(*box)) {
      if (!cast<Image>(box.get())) collectParts(*part, parts);
      continue;
    }
    Vec2 place = box->anchorIn(phone, middle) + box->position();
    float low = place.y - box->extent().y * box->pivot.y, high = low + box->extent().y;
    bool isLight = part->name == "Rays" || part->name == "Glow";
    parts.push_back({box, place, low, high, isLight, place.y > cut && (isLight || low > lowest)});
  }
}
static void placeSideBySide(SceneObject& panel) {
  constexpr float height = 810;  // height that each half needs, in design units
  std::vector<Part> parts;
  collectParts(panel, parts);
  auto isUpper = [](auto& part) { return part.isUpper; };
  if (std::ranges::all_of(parts, isUpper) || std::ranges::none_of(parts, isUpper)) return;
  auto box = panel.get<Box>();
  Vec2 screen = box->extent();
  enlarge(panel, std::min(screen.x / (2 * phone.x), screen.y / height));
  screen = box->extent();
  // The upper half keeps its distance from the top of the screen, unless its lowest part would be hidden. The lower half
  // keeps its distance from the bottom.
  constexpr float margin = 30;
  float hidden = 0, room = phone.y;
  for (auto& part : parts) {
    if (!part.isUpper || part.isLight) continue;
    hidden = std::max(hidden, phone.y / 2 - screen.y + margin - part.low);
    room = std::min(room, phone.y / 2 - part.high);
  }
  Vec2 right{phone.x / 2, (phone.y - screen.y) / 2}, left{-right.x, std::min(hidden, room) - right.y};
  for (auto& part : parts)
    part.box->setPosition(part.place + (part.isUpper ? left : right) - part.box->anchorIn(screen, middle));
}

void arrangeForTv(SceneObject& panel, float templateScale) {
  constexpr float most = 1.6f, margin = 40, usualWidth = phone.y * 16 / 9;  // width of a TV's screen in design units
  auto box = panel.get<Box>();
  if (!box) return;
  Vec2 screen = box->extent();
  if (templateScale != 1) {
    enlarge(panel, templateScale * std::min(screen.x / usualWidth, 1.f));
    // The panel is in the right half of the screen, beside the showroom's stage.
    if (box->pivot.x == 1) box->setExtent({box->extent().x / 2, box->extent().y});
  } else if (isDialog(panel)) {
    Vec2 reach = reachOfDialog(*panel.find("Frame"));
    float room = std::min((screen.x / 2 - margin) / reach.x, (screen.y / 2 - margin) / reach.y);
    enlarge(panel, std::clamp(room, 1.f, most));
  } else if (isPage(panel)) {
    placeSideBySide(panel);
  }
}

}  // namespace game
