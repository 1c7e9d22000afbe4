#include "engine/motion/Animator.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/motion/Pose.h"

namespace engine {

REGISTER(Animator)

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::onDisable() {
  if (!object().isActive()) begin();
}

void Animator::onContentCheck() {
  if (!graph) return;
  for (auto& l : graph->layers)
    for (auto& s : l.states) checkClip(object(), s.clip);
}

// ---- Parameters ----------------------------------------------------------------------------------
bool Animator::prepare() const {
  if (graph != preparedGraph_) begin();
  return bool(preparedGraph_);
}
void Animator::begin() const {
  preparedGraph_ = graph;
  parameterValues_.clear();
  layers_.clear();
  if (!graph) return;
  for (auto& p : graph->parameters) parameterValues_.push_back(p.value);
  for (auto& l : graph->layers) {
    Layer& layer = layers_.emplace_back();
    if (!l.states.empty()) layer.present.state = 0;
  }
}
float* Animator::value(HashedName name) const {
  int i = prepare() ? graph->parameter(name) : -1;
  return i < 0 ? nullptr : &parameterValues_[size_t(i)];
}
void Animator::setFloat(HashedName name, float v) {
  if (float* p = value(name)) *p = v;
}
void Animator::setInt(HashedName name, int v) { setFloat(name, float(v)); }
void Animator::setBool(HashedName name, bool v) { setFloat(name, v); }
void Animator::setTrigger(HashedName name) { setFloat(name, 1); }
void Animator::resetTrigger(HashedName name) { setFloat(name, 0); }
float Animator::getFloat(HashedName name) const {
  float* p = value(name);
  return p ? *p : 0;
}
int Animator::getInt(HashedName name) const { return int(std::lround(getFloat(name))); }
bool Animator::getBool(HashedName name) const { return getFloat(name) != 0; }

// ---- What is playing -----------------------------------------------------------------------------
Animator::Playing Animator::describe(int layer, Run Layer::* which) const {
  if (!prepare() || layer < 0 || size_t(layer) >= layers_.size()) return {};
  const Run& run = layers_[size_t(layer)].*which;
  if (run.state < 0) return {};
  auto& s = graph->layers[size_t(layer)].states[size_t(run.state)];
  return {s.name, s.tag, run.time, s.clip ? s.clip->length : 1, s.hashedName, s.hashedTag};
}
Animator::Playing Animator::current(int layer) const { return describe(layer, &Layer::present); }
Animator::Playing Animator::next(int layer) const { return describe(layer, &Layer::next); }

void Animator::play(HashedName state, int layer, float normalizedTime) {
  if (!prepare() || layer < 0 || size_t(layer) >= layers_.size()) return;
  auto& states = graph->layers[size_t(layer)].states;
  auto i = std::ranges::find(states, state, &StateGraph::State::hashedName);
  if (i == states.end()) return;
  layers_[size_t(layer)].present = {int(i - states.begin()), normalizedTime};
  layers_[size_t(layer)].next = {};
}

// ---- Transitions ---------------------------------------------------------------------------------
static bool holds(const StateGraph::Condition& c, const std::vector<float>& values) {
  using C = StateGraph::Condition;
  float v = values[size_t(c.parameter)];
  switch (c.test) {
    case C::Set: return v != 0;
    case C::Unset: return v == 0;
    case C::Equal: return v == c.value;
    case C::Unequal: return v != c.value;
    case C::Above: return v > c.value;
    case C::Below: return v < c.value;
  }
  return false;
}
const StateGraph::Transition* Animator::findTransition(const std::vector<StateGraph::Transition>& ways, const Run& from,
                                                       bool fromAny) const {
  for (auto& w : ways) {
    if (fromAny && w.to == from.state && !w.again) continue;
    if (from.time < w.exit) continue;
    if (std::ranges::all_of(w.when, [&](auto& c) { return holds(c, parameterValues_); })) return &w;
  }
  return nullptr;
}
// A state can be left while it is still being blended in. Otherwise, a parameter that is set for only one frame might
// have no effect.
void Animator::startTransition(size_t index) {
  Layer& layer = layers_[index];
  auto& stored = graph->layers[index];
  bool isBlending = layer.next.state >= 0;
  const Run& from = isBlending ? layer.next : layer.present;
  if (from.state < 0) return;
  auto* way = findTransition(stored.any, from, true);
  if (!way) way = findTransition(stored.states[size_t(from.state)].ways, from, false);
  if (!way) return;
  for (auto& c : way->when)
    if (graph->parameters[size_t(c.parameter)].kind == StateGraph::Kind::Trigger) usedTriggers_.push_back(c.parameter);
  if (way->blend <= 0) {
    layer.present = {way->to, 0};
    layer.next = {};
    return;
  }
  layer.isFromSavedPose = isBlending;
  if (isBlending) pose_->save();
  layer.next = {way->to, 0};
  layer.blended = 0;
  layer.blend = way->blend;
}

// ---- Updates -------------------------------------------------------------------------------------
void Animator::move(size_t layer, Run& run, float seconds) {
  if (run.state < 0) return;
  auto& s = graph->layers[layer].states[size_t(run.state)];
  float length = s.clip && s.clip->length > 0 ? s.clip->length : 1;
  float from = run.time;
  run.time += seconds * s.speed * (s.speedBy < 0 ? 1 : parameterValues_[size_t(s.speedBy)]) / length;
  if (run.time != from && s.clip) DueEvents::add(s.clip, s.clip->wrap, from * length, run.time * length, false);
}
void Animator::mix(size_t index) {
  Layer& layer = layers_[index];
  auto add = [&](const Run& run, float weight) {
    auto& clip = graph->layers[index].states[size_t(run.state)].clip;
    if (clip)
      pose_->mix(clipIndices_[index][size_t(run.state)], wrapTime(*clip, clip->wrap, run.time * clip->length), weight);
  };
  if (layer.next.state >= 0) {
    float share = layer.blended / layer.blend;
    if (layer.isFromSavedPose)
      pose_->mixSaved(1 - share);
    else
      add(layer.present, 1 - share);
    add(layer.next, share);
  } else if (layer.present.state >= 0) {
    add(layer.present, 1);
  }
  pose_->finishLayer(graph->layers[index].weight);
}

void Animator::bind() {
  poseGraph_ = preparedGraph_;
  pose_ = std::make_shared<Pose>(object(), true);
  clipIndices_.clear();
  for (auto& l : graph->layers) {
    auto& ids = clipIndices_.emplace_back();
    for (auto& s : l.states) ids.push_back(s.clip ? pose_->add(s.clip) : -1);
  }
}

void Animator::update(float seconds) {
  if (!prepare()) return;
  if (poseGraph_ != preparedGraph_) bind();
  DueEvents events(object());
  seconds *= speed;
  usedTriggers_.clear();
  for (size_t i = 0; i < layers_.size(); ++i) startTransition(i);
  // Used triggers are reset after the loop, so that they work in all layers.
  for (int parameter : usedTriggers_) parameterValues_[size_t(parameter)] = 0;
  for (size_t i = 0; i < layers_.size(); ++i) {
    Layer& layer = layers_[i];
    move(i, layer.present, seconds);
    move(i, layer.next, seconds);
    layer.blended += seconds;
    if (layer.next.state >= 0 && layer.blended >= layer.blend) layer.present = std::exchange(layer.next, {});
    mix(i);
  }
  size_t layers = layers_.size();
  auto pose = pose_;  // a copy: `write` may run code that sets a new state graph and calls `update`, replacing `pose_`
  pose->write();
  for (size_t i = 0; i < layers; ++i) world.notifyBonesPosed(object(), int(i));
  if (leftHand.hand) reach(leftHand);
  events.call();
}

// ---- Inverse kinematics --------------------------------------------------------------------------
void Animator::reach(const ReachTarget& r) {
  Ref<SceneObject> hand = r.hand, elbow = hand->parent(), shoulder = elbow ? elbow->parent() : nullptr;
  if (!shoulder) return;
  Quat turned = slerp(hand->rotation(), r.rotation, r.rotationWeight);
  if (r.positionWeight > 0) {
    Vec3 s = shoulder->position(), e = elbow->position(), goal = lerp(hand->position(), r.position, r.positionWeight);
    Vec3 upper = s - e, lower = hand->position() - e;
    float a = upper.length(), b = lower.length(), wanted = clamp(distance(s, goal), std::abs(a - b), a + b);
    if (a > 0 && b > 0) {
      float bend = std::acos(clamp((a * a + b * b - wanted * wanted) / (2 * a * b), -1.f, 1.f)) * degreesPerRadian;
      Vec3 axis = cross(upper, lower).normalized();
      if (axis == Vec3::zero) axis = elbow->right();  // the arm is straight
      elbow->setRotation(Quat::around(axis, bend - angle(upper, lower)) * elbow->rotation());
      shoulder->setRotation(Quat::between(hand->position() - s, goal - s) * shoulder->rotation());
    }
  }
  if (r.rotationWeight > 0) hand->setRotation(turned);
}

}  // namespace engine
