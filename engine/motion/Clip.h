// Motion by keys: values of an object and of what lies below it over time, and operations called on the way.
//
//   <Clip length="0.8" wrap="Loop">
//     <track place="Body/Arm:rotation" x="0 0; 0.4 35; 0.8 0"/>
//     <track place="Lid:active" x="0 1 inf inf; 0.4 0 inf inf"/>
//     <track place="Icon:Image.colour" w="0 1; 0.8 0"/>
//     <event time="0.4" call="DoAttack" argument="2"/> <event time="0.5" call="say 'two words' 3"/>
//   </Clip>
//
// A place is "path:what", without a path the object itself that plays the clip. What is `position`,
// `rotation` (degrees) or `scale` within the parent, `active`, or "Class.field" for a listed field: a number,
// a truth value, a vector or a colour. x, y, z and w are its parts in order, a colour's red, green, blue and
// alpha; parts without keys are left alone. A key is "time value", passed smoothly, or "time value inTangent
// outTangent" (inf: a step).
#pragma once
#include <array>

#include "engine/core/Curve.h"
#include "engine/core/Message.h"

namespace engine {

class Clip final : public Asset {
 public:
  COMPONENT(Clip, Asset, length, wrap)
  static Ref<Clip> load(std::string_view path);  // its name is the path's last part
  static Ref<Clip> create(std::string name);     // its maker destroys it

  struct Track {
    std::string place;
    std::array<Curve, 4> parts;  // x, y, z, w
  };
  struct Event {  // sent to the components of the object that plays the clip
    float time = 0;
    Binding call;
  };
  float length = 0;                   // seconds; 0 in a file: up to the last key or event
  WrapMode wrap = WrapMode::Default;  // Default: once
  std::vector<Track> tracks;
  std::vector<Event> events;  // in the order of time
};

}  // namespace engine
