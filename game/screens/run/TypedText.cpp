#include "game/screens/run/TypedText.h"

#include "engine/core/Time.h"
#include "engine/interface/Label.h"
#include "engine/picture/Font.h"

namespace game {

Routine typeOut(Ref<Label> label, std::string page, float letterTime, bool& isBreak) {
  label->text.clear();
  for (std::string_view rest = page; !rest.empty() && !isBreak;) {
    nextCodePoint(rest);
    label->text = page.substr(0, page.size() - rest.size());
    co_await (Time::scale > 0 ? realSeconds(letterTime) : nextFrame());
  }
  label->text = page;
  isBreak = false;
}

}  // namespace game
