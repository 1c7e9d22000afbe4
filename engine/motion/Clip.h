// A keyframe animation. It animates values of an object and of the objects below it, and calls methods at certain
// times.
//
//   <Clip length="0.8" wrap="Loop">
//     <track place="Body/Arm:rotation" x="0 0; 0.4 35; 0.8 0"/>
//     <track place="Lid:active" x="0 1 inf inf; 0.4 0 inf inf"/>
//     <track place="Icon:Image.colour" w="0 1; 0.8 0"/>
//     <event time="0.4" call="DoAttack" argument="2"/> <event time="0.5" call="say 'two words' 3"/>
//   </Clip>
//
// `place` names the animated value. It is "path:value", or just "value" for the object that plays the clip. The value
// is one of these:
// - `position`, `rotation` (in degrees) or `scale`, relative to the parent
// - `active`
// - "Class.field" for a field in the COMPONENT list of a class; it must be a number, a bool, an enum or a record of up
//   to four of these, such as a vector or a colour
//
// `x`, `y`, `z` and `w` contain the keys for the components of the value, which are red, green, blue and alpha for a
// colour. Components without keys aren't changed, except that the angles of a `rotation` are reset to their initial
// values. A key is "time value" for a smooth curve or "time value inTangent outTangent". The tangent `inf` makes the
// value jump.
#pragma once
#include <array>

#include "engine/core/Curve.h"
#include "engine/core/Message.h"

namespace engine {

class Clip final : public Asset {
 public:
  COMPONENT(Clip, Asset, length, wrap)
  static Ref<Clip> load(std::string_view path);  // the clip is named after the last part of the path
  static Ref<Clip> create(std::string name);     // the clip exists until the caller destroys it

  struct Track {
    std::string place;
    std::array<Curve, 4> parts;  // curves for x, y, z and w
  };
  struct Event {  // calls a method of the components on the object that plays the clip
    float time = 0;
    Binding call;
  };
  float length = 0;                   // seconds; if it is 0 in the file, the clip ends with the last key or event
  WrapMode wrap = WrapMode::Default;  // `Default` means `Once`
  std::vector<Track> tracks;
  std::vector<Event> events;  // sorted by time
};

}  // namespace engine
