#include "engine/core/World.h"

#include <algorithm>
#include <iterator>

#include "engine/core/Log.h"

namespace engine {

constinit World world;  // constinit, because static initialisers in other files call `addStageCallback`

struct CallList {  // components with the same order that override the same per-frame method
  int order;
  std::vector<Component*> components;  // null where a component has been removed; `callAll` removes these entries
  int holes = 0;                       // number of null entries
};
enum : int { FrameCalls, LateCalls, FixedCalls, DrawCalls };  // indices into `Type::overrides`

template <class F> static void guarded(const Component* c, const char* call, F f) {
  try {
    f();
  } catch (...) { Log::exception(std::string(c->classType()->name) + " on '" + c->object().path() + "', " + call); }
}

// ---- Per-frame methods ---------------------------------------------------------------------------
CallList* World::callListFor(size_t which, int order) {
  auto& lists = callLists_[which];
  auto i = std::ranges::lower_bound(lists, order, {}, &CallList::order);
  if (i == lists.end() || (*i)->order != order) i = lists.insert(i, new CallList{order, {}});
  return *i;
}
void World::setInCallLists(Component* c, bool on) {
  Type* t = c->classType();
  for (size_t w = 0; w < callLists_.size(); ++w) {
    uint32_t& place = c->callListIndices_[w];
    if (!t->overrides[w] || on == (place != 0)) continue;
    CallList*& l = t->callLists[w];
    if (!l) l = callListFor(w, t->order);
    if (on) {
      l->components.push_back(c);
      place = uint32_t(l->components.size());
    } else {
      l->components[place - 1] = nullptr;
      place = 0;
      ++l->holes;
    }
  }
}
template <auto Call> void World::callAll(int which, const char* name) {
  startNewComponents();
  auto& lists = callLists_[size_t(which)];
  // Finds the next list by its order, not by its index, because a call may insert a new list before the current one.
  for (int64_t done = INT64_MIN;;) {
    auto next = std::ranges::upper_bound(lists, done, {}, &CallList::order);
    if (next == lists.end()) break;
    CallList& l = **next;
    done = l.order;
    if (l.holes) {
      size_t to = 0;
      for (auto* c : l.components)
        if (c) {
          l.components[to++] = c;
          c->callListIndices_[size_t(which)] = uint32_t(to);
        }
      l.components.resize(to);
      l.holes = 0;
    }
    // Components that are added to this list during the loop aren't called until the next frame or fixed step.
    for (size_t i = 0, n = l.components.size(); i < n;) {
      Component* c = nullptr;
      try {
        for (; i < n; ++i)
          if ((c = l.components[i]) && (which == DrawCalls || !isPaused(*c))) (c->*Call)();
      } catch (...) {
        Log::exception(std::string(c->classType()->name) + " on '" + c->object().path() + "', " + name);
        ++i;
      }
    }
  }
}

// ---- Creating and enabling components ------------------------------------------------------------
void World::update(Component* c) {
  SceneObject* o = c->object_;
  if (o->isActive_ && !c->isCreated_ && !c->isDying_) {
    c->isCreated_ = true;
    guarded(c, "onCreate", [&] { c->onCreate(); });
  }
  bool shouldBeLive = c->isCreated_ && c->isEnabled_ && o->isActive_ && !c->isDying_;
  if (shouldBeLive == c->isLive_) return;
  c->isLive_ = shouldBeLive;
  if (!shouldBeLive) {
    setInCallLists(c, false);
    guarded(c, "onDisable", [&] { c->onDisable(); });
    return;
  }
  guarded(c, "onEnable", [&] { c->onEnable(); });
  if (!c->isLive_) return;
  if (c->isStarted_)
    setInCallLists(c, true);
  else if (!std::exchange(c->isQueued_, true))
    unstarted_.push_back(c);
}
void World::updateAll(const std::vector<Component*>& changed) {
  for (auto* c : changed) {
    update(c);
    if (!c->object_->isActive_) c->stopRoutines();
  }
}
void World::startNewComponents() {
  size_t n = unstarted_.size();
  for (size_t i = 0; i < n; ++i) {
    Component* c = unstarted_[i];
    c->isQueued_ = false;
    if (!c->isLive_ || c->isStarted_) continue;
    c->isStarted_ = true;
    guarded(c, "onStart", [&] { c->onStart(); });
    if (c->isLive_) setInCallLists(c, true);
  }
  unstarted_.erase(unstarted_.begin(), unstarted_.begin() + std::ptrdiff_t(n));
}
void World::addTrees(const std::vector<Ref<SceneObject>>& trees) {
  std::vector<Component*> changed;
  for (auto& t : trees) {
    std::erase(t->siblings(), t.get());
    t->setIsTemplate(false);
    t->siblings().push_back(t.get());
  }
  for (auto& t : trees) t->propagateActiveState(changed);
  updateAll(changed);
}

// ---- Destruction ---------------------------------------------------------------------------------
void destroy(RefBase r, double delay) {
  if (objectOf(r)) world.pendingDestructions_.push_back({r, Time::now + delay});
}
void destroyNow(RefBase r) {
  if (Object* o = objectOf(r)) world.destroyObject(o);
}
void World::destroyObject(Object* o) {
  if (o->isDying_) return;  // an onDestroy method may destroy its own object again
  std::vector<SceneObject*> objects;
  std::vector<Component*> parts;
  if (auto* c = cast<Component>(o)) {
    parts.push_back(c);
    std::erase(c->object_->components_, c);
  } else if (auto* s = cast<SceneObject>(o)) {
    std::erase(s->siblings(), s);
    objects.push_back(s);
    for (size_t i = 0; i < objects.size(); ++i) {
      auto isAlive = [](Object* part) { return !part->isDying_; };
      std::ranges::copy_if(objects[i]->components_, std::back_inserter(parts), isAlive);
      std::ranges::copy_if(std::vector(objects[i]->children_), std::back_inserter(objects), isAlive);
    }
  } else {
    o->release();
    destroyed_.push_back(o);
    return;
  }
  for (auto* s : objects) s->isDying_ = true;
  for (auto* c : parts) c->isDying_ = true;
  for (auto* c : parts) update(c);
  for (auto* c : parts) {
    c->stopRoutines();
    if (c->isCreated_) guarded(c, "onDestroy", [&] { c->onDestroy(); });
    c->stopRoutines();
  }
  for (auto* c : parts) c->release();
  for (auto* s : objects) s->release();
  destroyed_.insert(destroyed_.end(), parts.begin(), parts.end());
  destroyed_.insert(destroyed_.end(), objects.begin(), objects.end());
}
void World::destroyDueObjects() {
  for (int round = 0; round < 8 && !pendingDestructions_.empty(); ++round) {  // onDestroy may destroy more objects
    auto due = std::stable_partition(pendingDestructions_.begin(), pendingDestructions_.end(),
                                     [](auto& d) { return d.at > Time::now; });
    if (due == pendingDestructions_.end()) break;
    std::vector<Destruction> now(due, pendingDestructions_.end());
    pendingDestructions_.erase(due, pendingDestructions_.end());
    for (auto& d : now) destroyNow(d.object);
  }
}
void World::freeDestroyed() {
  if (destroyed_.empty()) return;
  std::erase_if(unstarted_, [](Component* c) { return c->isDying_; });
  std::erase_if(delayedCalls_, [](DelayedCall& d) { return d.owner->isDying_; });
  for (auto* o : std::exchange(destroyed_, {})) delete o;
}
// Destroys objects but doesn't free their memory yet, because the caller may be one of them.
void World::empty(bool includeKept) {
  auto leaving = [&] {
    std::vector<Ref<SceneObject>> all;
    for (auto* o : roots_)
      if (includeKept || !o->isKept_) all.push_back(o);
    return all;
  };
  for (int round = 0; round < 100; ++round)  // onDestroy may create new objects
    for (auto& o : leaving()) destroyNow(o);
  for (auto& o : leaving()) {
    Log::error("'" + o->name +
               "' is created again each time it is destroyed, so the last one is destroyed without calling onDestroy");
    for (auto& c : o->getAllInChildren<Component>(true)) c->isCreated_ = false;
    destroyNow(o);
  }
}
void World::shutDown() {
  empty(true);
  for (uint32_t i = 1; i < slotHighWaterMark; ++i) {
    Object* o = slots[i].object;
    if (o && !cast<Component>(o)) destroyObject(o);  // components are destroyed with their objects
  }
  while (!destroyed_.empty()) freeDestroyed();  // destructors may destroy more objects
  for (auto* r : std::exchange(routines_, {})) delete r;
  pendingDestructions_.clear();
  afterFrameCalls_.clear();
}

// ---- Pausing the scene ---------------------------------------------------------------------------
bool World::isDestroyedOnLoad(Object& object) {
  auto* part = cast<Component>(&object);
  auto* o = part ? part->object_ : cast<SceneObject>(&object);
  return o && !o->isDying_ && !o->root()->isKept_;
}
void World::delayPausedTimers(double seconds) {
  for (auto& d : pendingDestructions_)  // objects that are already due are still destroyed
    if (auto* o = objectOf(d.object); o && d.at + seconds > Time::now && isPaused(*o)) d.at += seconds;
  for (auto& d : delayedCalls_)
    if (isPaused(*d.owner)) d.at += seconds;
  for (auto* r : routines_)
    if (!r->isStopped_ && r->wait_.kind == Wait::Scaled && isPaused(*r->owner_)) r->wait_.time += seconds;
}

// ---- The frame -----------------------------------------------------------------------------------
void World::addStageCallback(Stage stage, std::function<void()> call, int order) {
  auto& calls = stageCallbacks_[stage];
  auto i = std::find_if(calls.begin(), calls.end(), [&](auto& c) { return c.order > order; });
  calls.insert(i, {order, std::move(call)});
}
void World::run(Stage stage) {
  for (auto& c : stageCallbacks_[stage]) {
    try {
      c.call();
    } catch (...) { Log::exception("running stage " + std::to_string(stage) + " of a frame"); }
  }
}
void World::frame(double real) {
  isUpdatingFrame_ = true;
  ++Time::frames;
  Time::realNow += real;
  Time::realDelta = float(real);
  bool isSkipped = Time::realDelta > 0.2f && Time::areStallsSkipped && Time::areStallsSkipped();
  double unscaled = isSkipped ? 0.016 : std::min(real, double(Time::longestDelta));
  Time::unscaledDelta = float(unscaled);
  double delta = unscaled * double(Time::scale);
  Time::now += delta;
  fixedStepAccumulator_ += delta;
  Time::delta = float(delta);
  if (isScenePaused_) delayPausedTimers(delta);
  run(Begin);
  const double step = double(Time::step);
  Time::delta = Time::step;
  for (; fixedStepAccumulator_ >= step; fixedStepAccumulator_ -= step) {
    callAll<&Component::onFixedStep>(FixedCalls, "onFixedStep");
    run(FixedStep);
    resumeRoutines(Wait::FixedStep);
  }
  Time::delta = float(delta);
  callAll<&Component::onFrame>(FrameCalls, "onFrame");
  runDelayedCalls();
  resumeRoutines(Wait::Frame);
  run(Animate);
  callAll<&Component::onLateFrame>(LateCalls, "onLateFrame");
  destroyDueObjects();
  freeDestroyed();
  run(Draw);
  callAll<&Component::onImmediateDraw>(DrawCalls, "onImmediateDraw");
  run(DrawOver);
  resumeRoutines(Wait::EndOfFrame);
  isUpdatingFrame_ = false;
  for (auto& call : std::exchange(afterFrameCalls_, {})) {
    try {
      call();
    } catch (...) { Log::exception("running a call after the frame"); }
  }
  run(End);
}
void World::afterFrame(std::function<void()> call) { afterFrameCalls_.push_back(std::move(call)); }

// ---- Events from other parts of the engine -------------------------------------------------------
void World::notifyContact(Contact contact, Ref<Collider> receiver, Ref<Collider> other) {
  auto* c = static_cast<Component*>(objectOf(receiver));
  if (!c) return;
  c->object_->forEachComponent([&](Component& part) {
    if (!part.isLive_) return;
    guarded(&part, "onTrigger", [&] {
      if (contact == Contact::Enter)
        part.onTriggerEnter(other);
      else if (contact == Contact::Stay)
        part.onTriggerStay(other);
      else
        part.onTriggerExit(other);
    });
  });
}
void World::notifyVisibility(SceneObject& o, bool visible) {
  o.forEachComponent([&](Component& c) {
    if (!c.isCreated_ || c.isDying_) return;
    guarded(&c, "onBecameVisible", [&] { visible ? c.onBecameVisible() : c.onBecameInvisible(); });
  });
}
void World::notifyBonesPosed(SceneObject& o, int layer) {
  o.forEachComponent([&](Component& c) {
    if (c.isLive_) guarded(&c, "onBonesPosed", [&] { c.onBonesPosed(layer); });
  });
}
void World::notifyPause(bool paused) {
  for (auto& c : findAll<Component>())
    if (c) guarded(c.get(), "onProgramPause", [&] { c->onProgramPause(paused); });
}
void World::notifyQuit() {
  for (auto& c : findAll<Component>())
    if (c) guarded(c.get(), "onProgramQuit", [&] { c->onProgramQuit(); });
}

// ---- Routines and delayed calls ------------------------------------------------------------------
void Routine::promise_type::Nested::await_suspend(Handle from) noexcept {
  auto& p = child.handle.promise();
  p.caller = from;
  p.running = from.promise().running;
  p.running->leaf_ = child.handle;  // World::resume continues with the child, so nesting doesn't use up the stack
}
Routine::promise_type::Pause Routine::promise_type::await_transform(Wait w) {
  w.time += w.kind == Wait::Real ? Time::realNow : Time::now;
  running->wait_ = std::move(w);
  running->waitStartFrame_ = Time::frames;
  return {};
}
void World::resume(RunningRoutine* r) {
  r->isBusy_ = true;
  for (;;) {
    auto h = r->leaf_;
    h.resume();
    if (r->isStopped_) break;
    if (r->leaf_ != h) continue;  // this routine is waiting for a nested one
    if (!h.done()) {
      r->isBusy_ = false;
      return;
    }
    if (auto caller = h.promise().caller) {
      r->leaf_ = caller;
      continue;
    }
    if (h.promise().error) guarded(r->owner_, h.promise().name, [&] { std::rethrow_exception(h.promise().error); });
    break;
  }
  r->isBusy_ = false;
  end(r);
}
// Destroys the local variables of the routine, either immediately or, if the routine is running, as soon as it waits or
// returns. `resumeRoutines` deletes the RunningRoutine later.
void World::end(RunningRoutine* r) {
  r->isStopped_ = true;
  if (r->isBusy_) return;
  auto** p = &r->owner_->routines_;
  while (*p && *p != r) p = &(*p)->next_;
  if (!*p) return;
  *p = r->next_;
  r->release();
  Routine gone = std::move(r->root_);
}
void World::resumeRoutines(Wait::Kind now) {
  for (size_t i = 0, n = routines_.size(); i < n; ++i) {
    RunningRoutine* r = routines_[i];
    if (r->isStopped_ || r->isBusy_ || isPaused(*r->owner_)) continue;
    const Wait& w = r->wait_;
    bool isLater = r->waitStartFrame_ != Time::frames;
    bool isDue = false;
    switch (w.kind) {
      case Wait::FixedStep:
      case Wait::EndOfFrame: isDue = w.kind == now; break;
      case Wait::Frame: isDue = now == Wait::Frame && isLater; break;
      case Wait::Scaled: isDue = now == Wait::Frame && isLater && Time::now >= w.time; break;
      case Wait::Real: isDue = now == Wait::Frame && isLater && Time::realNow >= w.time; break;
      case Wait::Until:
        if (now != Wait::Frame) break;
        r->isBusy_ = true;  // the condition may stop its own routine
        guarded(r->owner_, "until", [&] { isDue = w.until(); });
        r->isBusy_ = false;
        if (r->isStopped_) end(r);
        isDue &= !r->isStopped_;
        break;
    }
    if (isDue) resume(r);
  }
  std::erase_if(routines_, [](RunningRoutine* r) {
    if (!r->isReleased_) return false;
    delete r;
    return true;
  });
}
// Makes all calls that are due, earliest first. A repeated call may be due several times in one frame.
void World::runDelayedCalls() {
  const size_t n = delayedCalls_.size();  // calls that are added during the loop have to wait for the next frame
  for (;;) {
    DelayedCall* next = nullptr;
    for (size_t i = 0; i < n; ++i) {
      DelayedCall& d = delayedCalls_[i];
      if (d.method && d.at <= Time::now && !d.owner->isDying_ && (!next || d.at < next->at)) next = &d;
    }
    if (!next) break;
    DelayedCall call = *next;  // copied, because the call may add others, which reallocates the list
    if (call.every > 0)
      next->at += call.every;
    else
      next->method = nullptr;
    callMethod(call.owner, *call.owner->classType(), *call.method, {});
  }
  std::erase_if(delayedCalls_, [](DelayedCall& d) { return !d.method; });
}

// ---- Finding -------------------------------------------------------------------------------------
template <class F>
static Ref<SceneObject> search(const std::vector<Ref<SceneObject>>& all, bool includeInactive, F&& fits) {
  for (auto& o : all) {
    if (!includeInactive && !o->isActive()) continue;
    if (auto found = fits(*o)) return found;
    if (o->childCount())
      if (auto found = search(o->children(), includeInactive, fits)) return found;
  }
  return nullptr;
}
static Ref<SceneObject> findByPath(const std::vector<Ref<SceneObject>>& roots, bool includeInactive,
                                   std::string_view path) {
  if (!path.empty() && path[0] == '/') path.remove_prefix(1);
  auto cut = std::min(path.find('/'), path.size());
  auto head = path.substr(0, cut), rest = path.substr(std::min(cut + 1, path.size()));
  return search(roots, includeInactive, [&](SceneObject& o) -> Ref<SceneObject> {
    if (o.name != head) return nullptr;
    auto found = o.find(rest);
    return found && (includeInactive || found->isActive()) ? found : nullptr;
  });
}
Ref<SceneObject> World::find(std::string_view path) const { return findByPath(roots(), false, path); }
Ref<SceneObject> World::findIncludingInactive(std::string_view path) const {
  auto active = find(path);
  return active ? active : findByPath(roots(), true, path);
}
Ref<SceneObject> World::findByTag(std::string_view tag) const {
  return search(roots(), false, [&](SceneObject& o) { return Ref<SceneObject>(o.tag == tag ? &o : nullptr); });
}
size_t World::objectCount() const {
  auto count = [](auto& self, const std::vector<SceneObject*>& all) -> size_t {
    size_t n = all.size();
    for (auto* o : all) n += self(self, o->children_);
    return n;
  };
  return count(count, roots_);
}
size_t World::componentCount() const { return findAll<Component>(true).size(); }

}  // namespace engine
