#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/VelkarInstance.h"

namespace game {

class LogPage final : public Component {  // gives a page its ID for analytics; not used yet
 public:
  COMPONENT(LogPage, Component, pageId, CN_Name)
  int pageId = 0;
  std::string CN_Name;
};

// Holds the ID of the topmost page. Nothing sets it yet.
class LogPageManager final : public VelkarInstanceMono<LogPageManager> {
 public:
  COMPONENT(LogPageManager, Component, curTopPage)
  static Ref<LogPageManager> Instance() { return instance(); }
  int curTopPage = -1;
  int TopPageId() const { return curTopPage; }
  void OnInstance() override { object().keepOnLoad(); }
};

}  // namespace game
