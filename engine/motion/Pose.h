// Values that clips move, gathered by weight and written to their objects at once. Places are looked up when
// a clip is added, never later.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

namespace engine {

class Pose {
 public:
  // `returns`: what no clip moves any more goes back to where it was at first.
  Pose(SceneObject& root, bool returns) : root_(&root), returns_(returns) {}
  int add(Ref<Clip>);  // gives the number by which `mix` knows it

  void mix(int clip, float time, float weight);  // time within the clip
  void mixHeld(float weight);
  void hold();                         // keeps the present values for `mixHeld`
  void settle(float layerWeight = 1);  // ends a layer; the next one covers it
  void write();

 private:
  using Numbers = std::array<float, 4>;
  enum class What : uint8_t { Position, Rotation, Scale, Active, Field };
  struct Slot {  // one value of one object
    Ref<Object> target;
    What what = What::Field;
    const Field* field = nullptr;
    int parts = 1;
    std::array<std::pair<uint32_t, Type*>, 4> places{};  // of the field's parts within it
    Numbers value{}, first{}, held{}, sum{}, weight{};
    Vec3 firstAngles;
    std::array<bool, 4> isMoved{};  // to be written
  };
  struct Channel {
    int slot;
    const Clip::Track* track;
  };
  struct Moves {
    Ref<Clip> clip;
    std::vector<Channel> channels;
  };
  int slotOf(std::string_view place, std::string& problem);
  bool bind(Slot&, SceneObject&, std::string_view what, std::string& problem);
  static bool findParts(Slot&);  // the numbers that its field consists of; false if it isn't made of numbers
  static void read(const Slot&, Numbers&);
  static void write(const Slot&);
  static void turn(Slot&, const Numbers&, float weight);
  Ref<SceneObject> root_;
  std::vector<Slot> slots_;
  std::vector<Moves> clips_;
  bool returns_, isCovering_ = false;
};

void checkClip(SceneObject&, Ref<Clip>);  // logs places and operations that aren't there

float timeWithin(const Clip&, WrapMode, float time);  // unwraps a time that went on past the end

// Events that clips pass are noted while objects are posed and called after it: they may change anything.
class DueEvents {
 public:
  explicit DueEvents(SceneObject& o) : object_(&o), first_(due_.size()) {}
  ~DueEvents() { due_.resize(std::min(first_, due_.size())); }
  // Those from one time up to another; with `last` the latter included.
  static void note(Ref<Clip>, WrapMode, float from, float to, bool last);
  void call();

 private:
  static std::vector<std::pair<Ref<Clip>, size_t>> due_;
  Ref<SceneObject> object_;
  size_t first_;
};

}  // namespace engine
