#include "engine/core/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

REGISTER(SceneObject)

static void mustLast(const SceneObject* o, bool isDying) {
  if (isDying)
    throw std::logic_error("'" + o->path() + "' is being destroyed: it takes and leaves no place in the tree");
}

Ref<SceneObject> SceneObject::create(std::string name, Ref<SceneObject> parent) {
  if (parent) mustLast(parent.get(), parent->isDying_);
  auto* o = new SceneObject;
  o->name = std::move(name);
  o->parent_ = parent.get();
  o->siblings().push_back(o);
  if (!o->parent_) return o;
  o->isActive_ = o->parent_->isActive_;
  o->isTemplate_ = o->parent_->isTemplate_;
  o->isStale_ = true;
  return o;
}

// ---- Itself --------------------------------------------------------------------------------------
void SceneObject::setActive(bool on) {
  if (isActiveSelf_ == on) return;
  isActiveSelf_ = on;
  updateActive();
}
void SceneObject::findChanged(std::vector<Component*>& into) {
  bool is = isActiveSelf_ && !isTemplate_ && (!parent_ || parent_->isActive_);
  if (is == isActive_) return;
  isActive_ = is;
  into.insert(into.end(), components_.begin(), components_.end());
  for (auto* c : children_) c->findChanged(into);
}
void SceneObject::updateActive() {
  std::vector<Component*> changed;
  findChanged(changed);
  world.follow(changed);
}
void SceneObject::keepOnLoad() {
  if (parent_) setParent(nullptr);
  isKept_ = true;
}
std::string SceneObject::path() const { return (parent_ ? parent_->path() + "/" : "") + name; }

// ---- Tree ----------------------------------------------------------------------------------------
std::vector<SceneObject*>& SceneObject::siblings() const {
  static std::vector<SceneObject*> templates;  // roots of templates stand outside the scene
  return parent_ ? parent_->children_ : isTemplate_ ? templates : world.roots_;
}
Ref<SceneObject> SceneObject::root() const {
  auto* o = this;
  while (o->parent_) o = o->parent_;
  return const_cast<SceneObject*>(o);
}
bool SceneObject::isChildOf(const SceneObject& other) const {
  for (auto* o = this; o; o = o->parent_)
    if (o == &other) return true;
  return false;
}
void SceneObject::setParent(Ref<SceneObject> to, bool keepLocal) {
  if (to == parent_) return;
  mustLast(this, isDying_);
  if (to) {
    mustLast(to.get(), to->isDying_);
    if (to->isChildOf(*this)) return Log::error("'" + path() + "' cannot stand below itself");
  }
  Vec3 p, s;
  Quat q;
  if (!keepLocal) p = position(), q = rotation(), s = scale();
  std::erase(siblings(), this);
  parent_ = to.get();
  siblings().push_back(this);
  moved();
  if (!keepLocal) {
    setPosition(p);
    setRotation(q);
    Vec3 above = parent_ ? parent_->scale() : Vec3::one;
    auto ratio = [](float own, float of) { return of == 0 ? own : own / of; };
    setLocalScale({ratio(s.x, above.x), ratio(s.y, above.y), ratio(s.z, above.z)});
  }
  updateActive();
}
int SceneObject::siblingIndex() const {
  auto& all = siblings();
  return int(std::find(all.begin(), all.end(), this) - all.begin());
}
void SceneObject::setSiblingIndex(int i) {
  auto& all = siblings();
  std::erase(all, this);
  all.insert(all.begin() + std::clamp(i, 0, int(all.size())), this);
}
Ref<SceneObject> SceneObject::find(std::string_view path) const {
  const SceneObject* o = this;
  while (o && !path.empty()) {
    auto cut = std::min(path.find('/'), path.size());
    auto part = path.substr(0, cut);
    path.remove_prefix(std::min(cut + 1, path.size()));
    if (part == "." || part.empty()) continue;
    if (part == "..") {
      o = o->parent_;
      continue;
    }
    auto i = std::find_if(o->children_.begin(), o->children_.end(), [&](auto* c) { return c->name == part; });
    o = i == o->children_.end() ? nullptr : *i;
  }
  return const_cast<SceneObject*>(o);
}
Ref<SceneObject> SceneObject::findDeep(std::string_view wanted) const {
  for (auto* c : children_) {
    if (c->name == wanted) return c;
    if (auto found = c->findDeep(wanted)) return found;
  }
  return nullptr;
}

// ---- Components ----------------------------------------------------------------------------------
Ref<Component> SceneObject::add(Type* t) {
  mustLast(this, isDying_);
  if (!t->make || !t->isA(typeOf<Component>())) {
    Log::error("a " + std::string(t->name) + " cannot be added to '" + path() + "'");
    return nullptr;
  }
  t->link();
  auto* c = static_cast<Component*>(t->make());
  c->object_ = this;
  components_.push_back(c);
  Ref<Component> added = c;
  world.update(c);
  return added;
}

// ---- Messages ------------------------------------------------------------------------------------
int SceneObject::deliver(std::string_view message, uint32_t hash, Argument a) {
  int taken = 0;
  for (size_t i = 0; isActive_ && i < components_.size(); ++i) {
    Component* c = components_[i];
    Type& type = *c->classType();
    type.link();
    if (auto* m = type.method(message, hash)) {
      callMethod(c, type, *m, {&a, a.type ? 1u : 0u});
      ++taken;
    }
  }
  return taken;
}
bool SceneObject::sendArgument(Way way, std::string_view message, Argument a, Need need) {
  int taken = 0;
  uint32_t hash = hashName(message);
  Ref<SceneObject> self = this;  // a receiver may change the tree
  if (way == Here) taken = deliver(message, hash, a);
  if (way == Up)
    for (Ref<SceneObject> o = this; o; o = o ? o->parent() : nullptr) taken += o->deliver(message, hash, a);
  if (way == Down) {
    std::vector<Ref<SceneObject>> all{this};
    for (size_t i = 0; i < all.size(); ++i) {
      auto o = all[i];
      if (o) taken += o->deliver(message, hash, a);
      if (o) all.insert(all.end(), o->children_.begin(), o->children_.end());
    }
  }
  if (!taken && need == Need::Receiver)
    Log::error("nobody on '" + (self ? path() : "a destroyed object") + "' takes the message '" + std::string(message) +
               "'");
  return taken;
}

// ---- Pose ----------------------------------------------------------------------------------------
void SceneObject::spreadStale() {
  isStale_ = true;
  if (std::exchange(isFollowed_, false)) movedSlots.push_back(slot());
  for (auto* c : children_) c->moved();
}
void SceneObject::refresh() const {
  Matrix own = Matrix::of(position_, rotation_, scale_);
  world_ = parent_ ? parent_->matrix() * own : own;
  isStale_ = false;
  ++moves_;
}
Quat SceneObject::rotation() const {
  Quat q = rotation_;
  for (auto* o = parent_; o; o = o->parent_) q = o->rotation_ * q;
  return q;
}
Vec3 SceneObject::scale() const {
  if (!parent_) return scale_;
  Quat back = rotation().inverse();
  const Matrix& m = matrix();
  return {(back * m.x).x, (back * m.y).y, (back * m.z).z};
}
void SceneObject::setPosition(Vec3 v) { setLocalPosition(parent_ ? parent_->toLocal(v) : v); }
void SceneObject::setRotation(Quat q) { setLocalRotation(parent_ ? parent_->rotation().inverse() * q : q); }
void SceneObject::lookAlong(Vec3 direction, Vec3 up) {
  if (direction.length() > 1e-5f) setRotation(Quat::looking(direction, up));
}
void SceneObject::translate(Vec3 by, bool inWorld) { setPosition(position() + (inWorld ? by : rotation() * by)); }
void SceneObject::rotate(Vec3 degrees, bool inWorld) {
  Quat turn = Quat::euler(degrees);
  if (inWorld)
    setRotation(turn * rotation());
  else
    setLocalRotation(rotation_ * turn);
}
void SceneObject::rotateAround(Vec3 point, Vec3 axis, float degrees) {
  Quat turn = Quat::around(axis, degrees);
  setPosition(point + turn * (position() - point));
  setRotation(turn * rotation());
}

}  // namespace engine
