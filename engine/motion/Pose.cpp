/*
 * Blends clips into values and writes these to objects and their fields. `add` resolves each track
 * to a slot, and clips that animate the same value share one. `mix` adds weighted samples to the
 * slots, `finishLayer` turns the sums into averages and lays them over the layers below, and
 * `write` applies the result and ends the round, so the next layer is a base layer again. The rest
 * maps clip times and collects animation events in one list that all `DueEvents` share.
 */
#include "engine/motion/Pose.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace engine {

// ---- Finding the animated values -----------------------------------------------------------------
int Pose::add(Ref<Clip> clip) {
  for (size_t i = 0; i < clips_.size(); ++i)
    if (clips_[i].clip == clip) return int(i);
  BoundClip boundClip{clip, {}};
  // A track that can't be bound is logged and skipped, and the others still play. Channels point
  // into `clip->tracks`, so that list must not be reallocated while the pose uses the clip.
  for (auto& track : clip->tracks) {
    std::string problem;
    int slot = findOrAddSlot(track.place, problem);
    if (slot >= 0)
      boundClip.channels.push_back({slot, &track});
    else
      Log::error("clip '" + clip->name + "' on '" + root_->path() + "', " + track.place + ": " + problem);
  }
  clips_.push_back(std::move(boundClip));
  return int(clips_.size()) - 1;
}

int Pose::findOrAddSlot(std::string_view place, std::string& problem) {
  // "Arm:position" is split into the path "Arm" and the value "position". Without a colon the path
  // is empty.
  auto colon = place.find(':');
  auto path = colon == place.npos ? std::string_view() : place.substr(0, colon);
  auto what = colon == place.npos ? place : place.substr(colon + 1);
  Ref<SceneObject> object = root_->find(path);
  if (!object) {
    problem = "object not found";
    return -1;
  }
  Slot slot;
  if (!bind(slot, *object, what, problem)) return -1;
  // Compares what was found, not the text, since a component can be named by its own class or a
  // base class. With two slots for one value, the later write would replace the earlier instead of
  // being blended with it.
  for (size_t i = 0; i < slots_.size(); ++i)
    if (slots_[i].target == slot.target && slots_[i].what == slot.what && slots_[i].field == slot.field) return int(i);
  read(slot, slot.initial);
  slot.value = slot.initial;
  // A track may have keys for only some of the axes. `mix` takes the other angles from here.
  if (slot.what == What::Rotation) slot.initialAngles = object->localEulerAngles();
  slots_.push_back(slot);
  return int(slots_.size()) - 1;
}

static bool isNumber(const Type& t) { return t.kind <= Kind::Real || t.kind == Kind::Enum; }

bool Pose::bind(Slot& s, SceneObject& o, std::string_view what, std::string& problem) {
  static constexpr std::pair<std::string_view, What> own[] = {
      {"position", What::Position}, {"rotation", What::Rotation}, {"scale", What::Scale}, {"active", What::Active}};
  s.target = &o;
  for (auto& [name, w] : own)
    if (name == what) {
      s.what = w;
      s.parts = w == What::Active ? 1 : w == What::Rotation ? 4 : 3;
      return true;
    }
  auto dot = what.find('.');
  Type* type = dot == what.npos ? nullptr : Type::find(what.substr(0, dot));
  if (!type) {
    problem = "expected position, rotation, scale, active or Class.field";
    return false;
  }
  // For SceneObject itself the target stays the object. For any other class it is the first
  // component of that class or of a class derived from it.
  if (type != typeOf<SceneObject>()) {
    s.target = nullptr;
    for (auto& c : o.getAll<Component>())
      if (!s.target && c->classType()->isA(type)) s.target = c;
  }
  if (!s.target) {
    problem = "the object has no " + std::string(type->name);
    return false;
  }
  // Continues with the component's actual class, so a place that names a base class can reach the
  // fields of the derived class.
  type = s.target->classType();
  type->link();
  s.field = type->field(what.substr(dot + 1));
  if (!s.field) {
    std::vector<std::string_view> names;
    for (auto& f : type->fields) names.push_back(f.name);
    problem = "unknown field" + didYouMean(what.substr(dot + 1), names);
    return false;
  }
  if (findParts(s)) return true;
  problem = "a field of type " + std::string(s.field->type->name) + " can't be animated";
  return false;
}
bool Pose::findParts(Slot& s) {
  Type& value = *s.field->type;
  value.link();
  // `read` and `write` copy the field through buffers of this size, so a larger type would overrun
  // them.
  if (value.size > sizeof(Numbers) || (s.field->isProperty() && !s.field->write)) return false;
  if (isNumber(value)) {
    s.places[0] = {0, &value};
    return true;
  }
  // Records are copied as raw bytes and must fit the four numbers of a slot. A record of three
  // floats gets the offsets 0, 4 and 8.
  if (value.kind != Kind::Record || !value.isTriviallyCopyable || value.fields.empty() || value.fields.size() > 4)
    return false;
  for (size_t i = 0; i < value.fields.size(); ++i) {
    auto& part = value.fields[i];
    if (!isNumber(*part.type) || part.isProperty() || part.staticAddress) return false;
    s.places[i] = {part.offset, part.type};
  }
  s.parts = int(value.fields.size());
  return true;
}

void checkClip(SceneObject& o, Ref<Clip> clip) {
  if (!clip) return;
  // This temporary pose is never written. It is built only for the errors that `add` logs.
  Pose(o, false).add(clip);
  // Searches all classes for the method, because the game may add components to the object later.
  for (auto& e : clip->events) {
    auto takes = [&](Type* t) { return t->link(), t->method(e.call.operation); };
    if (std::ranges::none_of(Type::all(), takes))
      Log::error("clip '" + clip->name + "' on '" + o.path() + "': no class has a method called '" + e.call.operation +
                 "'");
  }
}

// ---- Values --------------------------------------------------------------------------------------
static float readNumber(const Type& t, const void* p) {
  if (t.kind != Kind::Real) return float(readInteger(t, p));
  return t.size == 4 ? *static_cast<const float*>(p) : float(*static_cast<const double*>(p));
}
static void writeNumber(const Type& t, void* p, float v) {
  if (t.kind == Kind::Bool)
    *static_cast<bool*>(p) = v >= 0.5f;
  else if (t.kind != Kind::Real)
    writeInteger(t, p, std::llround(v));
  else if (t.size == 4)
    *static_cast<float*>(p) = v;
  else
    *static_cast<double*>(p) = double(v);
}

void Pose::read(const Slot& s, Numbers& n) {
  Object* target = s.target.get();
  if (!target) return;
  if (s.what == What::Field) {
    alignas(16) char copy[sizeof(Numbers)];
    const void* value = s.field->isProperty() ? copy : s.field->in(target);
    if (s.field->isProperty()) s.field->read(target, copy);
    for (size_t i = 0; i < size_t(s.parts); ++i)
      n[i] = readNumber(*s.places[i].second, static_cast<const char*>(value) + s.places[i].first);
    return;
  }
  auto& o = *static_cast<SceneObject*>(target);
  auto set = [&](Vec3 v) { n = {v.x, v.y, v.z, 0}; };
  if (s.what == What::Position)
    set(o.localPosition());
  else if (s.what == What::Scale)
    set(o.localScale());
  else if (s.what == What::Active)
    n[0] = o.isSelfActive();
  else
    n = {o.localRotation().x, o.localRotation().y, o.localRotation().z, o.localRotation().w};
}

void Pose::write(const Slot& s) {
  Object* target = s.target.get();
  if (!target) return;
  Numbers n = s.value;
  // Rotations need no such check, because `finishLayer` always sets all four of their numbers
  // together.
  if (s.what != What::Rotation &&
      !std::all_of(s.isAnimated.begin(), s.isAnimated.begin() + s.parts, [](bool b) { return b; })) {
    read(s, n);  // numbers that aren't animated keep their current values
    for (size_t i = 0; i < 4; ++i)
      if (s.isAnimated[i]) n[i] = s.value[i];
  }
  if (s.what == What::Field) {
    alignas(16) char value[sizeof(Numbers)], before[sizeof(Numbers)];
    size_t size = s.field->type->size;
    // Store this now, because writing the value may run code that adds a clip, which invalidates `s`.
    Ref<Component> component = as<Component>(s.target);
    if (s.field->isProperty())
      s.field->read(target, value);
    else
      std::memcpy(value, s.field->in(target), size);
    // Both buffers start with the same bytes, padding included, so the comparison below finds only
    // numbers that changed. An integer that is 3 and animated to 3.2 stays 3, and neither the
    // property's setter nor `onFieldsChanged` is called.
    std::memcpy(before, value, size);
    for (size_t i = 0; i < size_t(s.parts); ++i) writeNumber(*s.places[i].second, value + s.places[i].first, n[i]);
    if (!std::memcmp(before, value, size)) return;
    if (s.field->isProperty())
      s.field->write(target, value);
    else
      std::memcpy(s.field->in(target), value, size);
    if (component) component->onFieldsChanged();
    return;
  }
  auto& o = *static_cast<SceneObject*>(target);
  if (s.what == What::Position)
    o.setLocalPosition({n[0], n[1], n[2]});
  else if (s.what == What::Scale)
    o.setLocalScale({n[0], n[1], n[2]});
  else if (s.what == What::Rotation)
    o.setLocalRotation({n[0], n[1], n[2], n[3]});
  else
    o.setActive(n[0] >= 0.5f);
}

// ---- Mixing --------------------------------------------------------------------------------------
// Adds a quaternion to the sum. q and -q are the same rotation, so the one that is closer to the sum is added.
void Pose::addRotation(Slot& s, const Numbers& n, float weight) {
  // Without this, equal weights of (0, 0, 0, 1) and (0, 0, 0, -1) would cancel out, although both
  // are the same rotation. The first rotation of a layer meets a sum of zero and is added as it
  // is.
  bool shouldNegate = s.sum[0] * n[0] + s.sum[1] * n[1] + s.sum[2] * n[2] + s.sum[3] * n[3] < 0;
  for (size_t i = 0; i < 4; ++i) {
    s.sum[i] += shouldNegate ? -n[i] * weight : n[i] * weight;
    s.weight[i] += weight;
  }
}
void Pose::mix(int clip, float time, float weight) {
  // The channels point into the clip's tracks, so they must not be used once the clip is gone.
  if (clip < 0 || weight <= 0 || !clips_[size_t(clip)].clip) return;
  for (auto [index, track] : clips_[size_t(clip)].channels) {
    Slot& s = slots_[size_t(index)];
    auto& parts = track->parts;
    if (s.what == What::Rotation) {
      Vec3 angles = s.initialAngles;
      if (!parts[0].keys.empty()) angles.x = parts[0].at(time);
      if (!parts[1].keys.empty()) angles.y = parts[1].at(time);
      if (!parts[2].keys.empty()) angles.z = parts[2].at(time);
      Quat q = Quat::fromEuler(angles);
      addRotation(s, {q.x, q.y, q.z, q.w}, weight);
      continue;
    }
    for (size_t i = 0; i < size_t(s.parts); ++i) {
      // The weight of a number without keys stays 0, which `finishLayer` takes as not animated by
      // this clip.
      if (parts[i].keys.empty()) continue;
      s.sum[i] += parts[i].at(time) * weight;
      s.weight[i] += weight;
    }
  }
}
void Pose::save() {
  for (auto& s : slots_) s.saved = s.value;
}
// The saved values take part in the current layer like another clip. `isAnimated` still tells what
// the last update animated, so this has to run before `finishLayer` ends the base layer, which may
// clear it.
void Pose::mixSaved(float weight) {
  for (auto& s : slots_) {
    if (s.what == What::Rotation) {
      if (s.isAnimated[0]) addRotation(s, s.saved, weight);
      continue;
    }
    for (size_t i = 0; i < 4; ++i) {
      if (!s.isAnimated[i]) continue;
      s.sum[i] += s.saved[i] * weight;
      s.weight[i] += weight;
    }
  }
}

void Pose::finishLayer(float layerWeight) {
  bool isBaseLayer = !std::exchange(hasBaseLayer_, true);
  for (auto& s : slots_) {
    if (isBaseLayer) {
      // When initial values are restored, `isAnimated` stays set, so `write` also returns values
      // that no clip animates any more. Otherwise it is cleared, and such values are left alone.
      if (shouldRestoreInitial_)
        s.value = s.initial;
      else
        s.isAnimated = {};
    }
    // If `shouldRestoreInitial_` is false, `s.value` is left over from the last update, so the base layer replaces it
    // completely.
    auto shareOf = [&](float weight) {
      // If initial values are restored, a base layer with a total weight of 0.3 gives 30% of the
      // clip and 70% of the initial value. In a later layer, a total of 0.5 and a layer weight of
      // 0.5 give a share of 0.25.
      return isBaseLayer && !shouldRestoreInitial_ ? 1 : std::min(1.f, weight) * (isBaseLayer ? 1 : layerWeight);
    };
    if (s.what == What::Rotation) {
      if (s.weight[0] > 0) {
        // Normalizing replaces the division by the total weight, since only the direction of the
        // sum matters.
        Quat q = Quat{s.sum[0], s.sum[1], s.sum[2], s.sum[3]}.normalized();
        if (float share = shareOf(s.weight[0]); share < 1)
          q = lerp({s.value[0], s.value[1], s.value[2], s.value[3]}, q, share);
        s.value = {q.x, q.y, q.z, q.w};
        s.isAnimated.fill(true);
      }
    } else {
      for (size_t i = 0; i < size_t(s.parts); ++i) {
        if (s.weight[i] <= 0) continue;
        // With a value of 4 from below, a sum of 5 and a weight of 0.5, the average is 10, and a
        // share of 0.5 gives 4 + (10 - 4) * 0.5 = 7.
        s.value[i] += (s.sum[i] / s.weight[i] - s.value[i]) * shareOf(s.weight[i]);
        s.isAnimated[i] = true;
      }
    }
    // The next layer, or the next update, must start from empty sums.
    s.sum = s.weight = {};
  }
}
void Pose::write() {
  hasBaseLayer_ = false;
  for (size_t i = 0; i < slots_.size(); ++i) {  // uses an index, because `write` may run code that adds a clip
    Slot& s = slots_[i];
    if (s.isAnimated[0] || s.isAnimated[1] || s.isAnimated[2] || s.isAnimated[3]) write(s);
  }
}

// ---- Time and events -----------------------------------------------------------------------------
float wrapTime(const Clip& c, WrapMode wrap, float time) {
  if (c.length <= 0) return 0;
  if (wrap == WrapMode::Loop) return repeat(time, c.length);
  if (wrap == WrapMode::PingPong) return pingPong(time, c.length);
  return clamp(time, 0.f, c.length);
}

// Each `DueEvents` uses the entries from its `first_` on and removes them when it is destroyed. An
// event handler can therefore update another player, whose entries are stacked on top, without
// disturbing the outer loop.
std::vector<std::pair<Ref<Clip>, size_t>> DueEvents::due_;

void DueEvents::add(Ref<Clip> clip, WrapMode wrap, float before, float now, bool last) {
  if (!clip || clip->events.empty()) return;
  double from = double(std::min(before, now)), to = double(std::max(before, now));
  auto& events = clip->events;
  auto addIfDue = [&](double time, size_t event) {
    // An event exactly at `to` is left for the next update, where the same time is `from`, so it
    // isn't triggered twice. A clip that has just finished has no next update, hence `last`.
    if (time >= from && (time < to || (last && time <= to))) due_.push_back({clip, event});
  };
  double length = double(clip->length), cycle = wrap == WrapMode::PingPong ? 2 * length : length;
  bool repeats = (wrap == WrapMode::Loop || wrap == WrapMode::PingPong) && length > 0;
  if (!repeats) {
    for (size_t i = 0; i < events.size(); ++i) addIfDue(double(events[i].time), i);
    return;
  }
  // With a cycle of 2 seconds, a step from 0 to 5 is shortened to 3 to 5.
  from = std::max(from, to - cycle);  // a long frame triggers the events of only one cycle
  // With a length of 2 and an event at 0.5, a looping step from 3.9 to 4.6 starts at turn 1. The
  // event falls at 2.5, 4.5 and 6.5, and only 4.5 is due.
  double first = std::floor(from / cycle);
  for (double turn = first; turn < first + 3; ++turn) {
    for (size_t i = 0; i < events.size(); ++i) addIfDue(turn * cycle + double(events[i].time), i);
    // On the way back events are mirrored: with a length of 2, the one at 0.5 comes again at 3.5.
    // The list runs backwards, because its later events are then reached first.
    if (wrap == WrapMode::PingPong)
      for (size_t i = events.size(); i--;) addIfDue((turn + 1) * cycle - double(events[i].time), i);
  }
}
void DueEvents::call() {
  for (size_t i = first_; i < due_.size(); ++i) {
    // Copies the entry, because a handler may add events and so reallocate `due_`.
    auto [clip, number] = due_[i];
    // Checked for each event, since an earlier handler may have deactivated or destroyed the
    // object.
    if (!clip || !object_ || !object_->isActive()) continue;
    auto& call = clip->events[number].call;
    if (call.arguments.empty()) {
      object_->send(call.operation);
    } else {
      // The clip can be shared by several objects, so the target is set on a copy and not in the
      // clip.
      Binding bound = call;
      bound.target = object_;
      bound.call();
    }
  }
}

}  // namespace engine
