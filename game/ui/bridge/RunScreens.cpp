/*
 * Shows gestures and tips as plain text in the panel's TextMesh, where each new text replaces the
 * last. A tip schedules its own Hide; a gesture sets no time limit.
 */
#include "game/ui/bridge/RunScreens.h"

#include "engine/picture/TextMesh.h"

namespace game {

REGISTER(TutorialUI)
REGISTER(ShootCanvas)

static void write(SceneObject& panel, const std::string& text) {
  if (auto line = panel.getInChildren<TextMesh>(true)) line->text = text;
}
void TutorialUI::ShowWithDuration(Gesture gesture, Ref<SceneObject>, float) {
  static constexpr const char* texts[] = {"向左滑动", "向右滑动", "向上滑动", "向下滑动", "点击"};
  cancelCalls("Hide");  // of a tip before it
  // The values 0 to 4 have a text; others, even negative ones, clear the line.
  write(object(), size_t(gesture) < std::size(texts) ? texts[size_t(gesture)] : "");
}
void TutorialUI::Hide() { write(object(), ""); }
void TutorialUI::ShowTip(std::string text, float seconds) {
  write(object(), text);
  callLater("Hide", seconds);
}

void ShootCanvas::onCreate() { instance = this; }

}  // namespace game
