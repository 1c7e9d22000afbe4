// Blends the values of several clips and writes the result to the animated objects.
//
//   pose.mix(run, 0.2f, 0.7f), pose.mix(jump, 0.1f, 0.3f);  // blends two clips
//   pose.finishLayer();                                     // ends the layer; the next layer is blended over it
//   pose.write();
//
// The animated objects and fields are looked up only once, when a clip is added.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/motion/Clip.h"

namespace engine {

class Pose {
 public:
  // If `returns` is true, values that are no longer animated return to their initial values.
  Pose(SceneObject& root, bool returns) : root_(&root), shouldRestoreInitial_(returns) {}
  int add(Ref<Clip>);  // returns the index for `mix`

  void mix(int clip, float time, float weight);  // `time` must be between 0 and the length of the clip
  void mixSaved(float weight);                   // blends in the values saved by `save`
  void save();                                   // saves the current blended values for `mixSaved`
  void finishLayer(float layerWeight = 1);       // ends a layer; the next layer is blended over it
  void write();

 private:
  using Numbers = std::array<float, 4>;
  enum class What : uint8_t { Position, Rotation, Scale, Active, Field };
  struct Slot {  // an animated value of an object
    Ref<Object> target;
    What what = What::Field;
    const Field* field = nullptr;
    int parts = 1;
    std::array<std::pair<uint32_t, Type*>, 4> places{};  // offset and type of each number in the field
    Numbers value{};
    Numbers initial{};
    Numbers saved{};          // saved by `save`
    Numbers sum{}, weight{};  // weighted sum and sum of the weights in the current layer
    Vec3 initialAngles;
    std::array<bool, 4> isAnimated{};  // whether `write` has to write the number
  };
  struct Channel {
    int slot;
    const Clip::Track* track;
  };
  struct BoundClip {
    Ref<Clip> clip;
    std::vector<Channel> channels;
  };
  int findOrAddSlot(std::string_view place, std::string& problem);
  bool bind(Slot&, SceneObject&, std::string_view what, std::string& problem);
  static bool findParts(Slot&);  // fills `parts` and `places`; returns false if the field can't be animated
  static void read(const Slot&, Numbers&);
  static void write(const Slot&);
  static void addRotation(Slot&, const Numbers&, float weight);
  Ref<SceneObject> root_;
  std::vector<Slot> slots_;
  std::vector<BoundClip> clips_;
  bool shouldRestoreInitial_, hasBaseLayer_ = false;
};

void checkClip(SceneObject&, Ref<Clip>);  // logs errors for values that can't be animated and methods that don't exist

float wrapTime(const Clip&, WrapMode, float time);  // maps any time to a time within the clip

// Collects the animation events triggered by the playing clips. The event handlers run after the object has been
// posed, because they may change anything.
class DueEvents {
 public:
  explicit DueEvents(SceneObject& o) : object_(&o), first_(due_.size()) {}
  ~DueEvents() { due_.resize(std::min(first_, due_.size())); }
  // Adds the events between two times. An event exactly at the later time is added only if `last` is true.
  static void add(Ref<Clip>, WrapMode, float from, float to, bool last);
  void call();

 private:
  static std::vector<std::pair<Ref<Clip>, size_t>> due_;
  Ref<SceneObject> object_;
  size_t first_;
};

}  // namespace engine
