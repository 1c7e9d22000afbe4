#include "engine/core/Component.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

REGISTER(Component)
REGISTER(RunningRoutine)

std::string_view Component::objectName() const { return object_->name; }

void Component::setEnabled(bool on) {
  isEnabled_ = on;
  if (object_) world.update(this);
}

// ---- Routines ------------------------------------------------------------------------------------
Ref<RunningRoutine> Component::startRoutine(Routine routine) {
  if (!routine.handle || isDying_) return nullptr;
  if (!object_->isActive()) {
    Log::error("cannot start the routine '" + std::string(routine.handle.promise().name) + "', because '" +
               object_->path() + "' is inactive");
    return nullptr;
  }
  auto* r = new RunningRoutine;
  r->root_ = std::move(routine);
  r->leaf_ = r->root_.handle;
  r->leaf_.promise().running = r;
  r->owner_ = this;
  r->next_ = routines_;
  routines_ = r;
  world.routines_.push_back(r);
  Ref<RunningRoutine> started = r;
  world.resume(r);
  return started;
}
static const Method* findMethod(Component& c, std::string_view name) {
  c.classType()->link();
  auto* m = c.classType()->method(name);
  if (!m) Log::error("method '" + std::string(name) + "' not found in " + std::string(c.classType()->name));
  return m;
}
Ref<RunningRoutine> Component::startRoutineByName(std::string_view name, std::initializer_list<Argument> arguments) {
  auto* m = findMethod(*this, name);
  if (!m) return nullptr;
  Ref<RunningRoutine> started;
  callMethod(this, *classType(), *m, {arguments.begin(), arguments.size()}, m->isRoutine ? &started : nullptr);
  return started;
}
void Component::stopRoutine(Ref<RunningRoutine> r) {
  if (r && r->owner_ == this) world.end(r.get());
}
void Component::stopRoutine(std::string_view name) {
  std::vector<Ref<RunningRoutine>> named;  // collected first, because stopping a routine may start or stop others
  for (auto* r = routines_; r; r = r->next_)
    if (r->root_.handle.promise().name == name) named.push_back(r);
  for (auto& r : named) stopRoutine(r);
}
void Component::stopRoutines() {
  std::vector<Ref<RunningRoutine>> all;
  for (auto* r = routines_; r; r = r->next_) all.push_back(r);
  for (auto& r : all) stopRoutine(r);
}

// ---- Delayed calls -------------------------------------------------------------------------------
void Component::callLater(std::string_view operation, double delay, double every) {
  if (isDying_) return;
  constexpr double minInterval = 0.001;
  if (every > 0) every = std::max(every, minInterval);
  if (auto* m = findMethod(*this, operation)) world.delayedCalls_.push_back({this, m, Time::now + delay, every});
}
void Component::cancelCalls(std::string_view operation) {
  for (auto& d : world.delayedCalls_)
    if (d.owner == this && d.method && (operation.empty() || d.method->name == operation)) d.method = nullptr;
}
bool Component::isCallPending(std::string_view operation) const {
  for (auto& d : world.delayedCalls_)
    if (d.owner == this && d.method && d.method->name == operation) return true;
  return false;
}

}  // namespace engine
