// Small records and constants for the user interface.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

using PageChangeEvent = Binding;
using KvuiIntEvent = Binding;

// An entry in a list of heroes.
struct RoleModel {
  // The ids have defaults because plain integers would otherwise start out undefined; the strings
  // start empty by themselves.
  int ID = 0, payConfigId = 0;
  std::string name, skill, description, attr1, attr2, attr3, attr4, attr5;
};

struct WordConfig {
  static constexpr const char *RESURRECTUI_UPGRADE_TIP = "人家需要更厉害的船啦！",
                              *RESURRECTUI_RESURRECT_TIP = "快来帮帮我！", *GAMERUNUI_BINGGANHE_SPRITENAME = "binggan",
                              *GAMERUNUI_HANBAO_SPRITENAME = "hanbao", *GAMERUNUI_XUEGAO_SPRITENAME = "xuegao";
};
struct UILib_Version {
  // These are compile-time constants, so code that uses them must be rebuilt after a change.
  static constexpr int version = 2, engineVersion = 2;
  static constexpr const char *channel = "", *desc = "The UI library that goes with the server and common libraries";
};
struct UISpriteTools {
  // Returns an empty name for every quality, so callers must be able to handle one.
  static std::string GetQualitySprite(int /*quality*/) { return {}; }
};
struct ReflectionUtils {};

// ---- Empty components ----
class UIPKModelShowPanel final : public Component {
 public:
  // `Name` lacks the `UI` prefix of the class name, so the two can't be interchanged.
  COMPONENT(UIPKModelShowPanel, Component)
  static constexpr const char* Name = "PKModelShowPanel";
};
class RewardAnnounceItem final : public Component {
 public:
  COMPONENT(RewardAnnounceItem, Component)
};
class RoleEventListener final : public Component {
 public:
  COMPONENT(RoleEventListener, Component)
};
class UIMusicManager final : public Component {
 public:
  COMPONENT(UIMusicManager, Component)
};

}  // namespace game
