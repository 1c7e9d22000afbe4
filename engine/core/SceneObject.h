// A thing in the scene: a name, a place in the tree and in space, and components.
#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layer.h"
#include "engine/core/Math.h"

namespace engine {

class SceneObject final : public Object {
 public:
  static Ref<SceneObject> create(std::string name, Ref<SceneObject> parent = nullptr);

  // ---- Itself ----
  std::string name, tag;
  int layer = 0;
  bool isActive() const { return isActive_; }  // with all its parents
  bool isActiveSelf() const { return isActiveSelf_; }
  void setActive(bool);
  bool isTemplate() const { return isTemplate_; }  // loaded from content, to be copied: never in the scene
  void keepOnLoad();                               // it and its children survive scene loads; moves to the root
  std::string path() const;                        // "Grounds/Ground_1/Track"

  // ---- Tree ----
  Ref<SceneObject> parent() const { return parent_; }
  Ref<SceneObject> root() const;
  // Keeps its pose in the world, or with `keepLocal` the numbers of its pose within the parent.
  void setParent(Ref<SceneObject>, bool keepLocal = false);
  int childCount() const { return int(children_.size()); }
  Ref<SceneObject> child(int i) const { return i >= 0 && i < childCount() ? children_[size_t(i)] : nullptr; }
  std::vector<Ref<SceneObject>> children() const { return {children_.begin(), children_.end()}; }  // a copy
  int siblingIndex() const;
  void setSiblingIndex(int);
  bool isChildOf(const SceneObject&) const;                // itself included
  Ref<SceneObject> find(std::string_view path) const;      // "arm/hand", ".." goes up; inactive ones too
  Ref<SceneObject> findDeep(std::string_view name) const;  // anywhere below, depth first

  // ---- Components ----
  template <class T> Ref<T> add() { return static_cast<T*>(add(typeOf<T>()).get()); }
  Ref<Component> add(Type*);
  template <class T> Ref<T> get() const {  // the first of this class, a class of its kind or interface
    for (auto* c : components_)
      if (T* t = cast<T>(c)) return t;
    return nullptr;
  }
  template <class T> Ref<T> getOrAdd() {
    if (auto t = get<T>()) return t;
    return add<T>();
  }
  template <class T> std::vector<Ref<T>> getAll() const {
    std::vector<Ref<T>> all;
    for (auto* c : components_)
      if (T* t = cast<T>(c)) all.push_back(t);
    return all;
  }
  template <class T> Ref<T> getInParents() const {  // itself first
    for (auto* o = this; o; o = o->parent_)
      if (auto t = o->get<T>()) return t;
    return nullptr;
  }
  template <class T> Ref<T> getInChildren(bool inactiveToo = false) const {  // itself first, depth first
    if (!inactiveToo && !isActive_) return nullptr;
    if (auto t = get<T>()) return t;
    for (auto* o : children_)
      if (auto t = o->getInChildren<T>(inactiveToo)) return t;
    return nullptr;
  }
  template <class T> void collect(std::vector<Ref<T>>& into, bool inactiveToo = false) const {
    if (!inactiveToo && !isActive_) return;
    for (auto* c : components_)
      if (T* t = cast<T>(c)) into.push_back(t);
    for (auto* o : children_) o->collect<T>(into, inactiveToo);
  }
  template <class T> std::vector<Ref<T>> getAllInChildren(bool inactiveToo = false) const {
    std::vector<Ref<T>> all;
    collect<T>(all, inactiveToo);
    return all;
  }

  // ---- Messages: to disabled components too, not to inactive objects; true if somebody took it ----
  bool send(std::string_view message, Need need = Need::Receiver) { return sendArgument(Here, message, {}, need); }
  bool sendUp(std::string_view message, Need need = Need::Receiver) { return sendArgument(Up, message, {}, need); }
  bool sendDown(std::string_view message, Need need = Need::Receiver) { return sendArgument(Down, message, {}, need); }
  template <class A>
  requires(!std::is_same_v<A, Need>) bool send(std::string_view message, const A& a, Need need = Need::Receiver) {
    return sendArgument(Here, message, Carried(a).argument, need);
  }
  template <class A>
  requires(!std::is_same_v<A, Need>) bool sendUp(std::string_view message, const A& a, Need need = Need::Receiver) {
    return sendArgument(Up, message, Carried(a).argument, need);
  }
  template <class A>
  requires(!std::is_same_v<A, Need>) bool sendDown(std::string_view message, const A& a, Need need = Need::Receiver) {
    return sendArgument(Down, message, Carried(a).argument, need);
  }

  // ---- Pose: in the world, and within the parent ----
  Vec3 position() const { return matrix().p; }
  Quat rotation() const;
  Vec3 eulerAngles() const { return rotation().toEuler(); }
  Vec3 scale() const;  // of the world, as far as a turned parent leaves one
  void setPosition(Vec3);
  void setRotation(Quat);
  void setEulerAngles(Vec3 degrees) { setRotation(Quat::euler(degrees)); }
  Vec3 localPosition() const { return position_; }
  Quat localRotation() const { return rotation_; }
  Vec3 localEulerAngles() const { return rotation_.toEuler(); }
  Vec3 localScale() const { return scale_; }
  void setLocalPosition(Vec3 v) {
    position_ = v;
    moved();
  }
  void setLocalRotation(Quat q) {
    rotation_ = q;
    moved();
  }
  void setLocalEulerAngles(Vec3 degrees) { setLocalRotation(Quat::euler(degrees)); }
  void setLocalScale(Vec3 v) {
    scale_ = v;
    moved();
  }
  Vec3 right() const { return rotation() * Vec3::right; }
  Vec3 up() const { return rotation() * Vec3::up; }
  Vec3 forward() const { return rotation() * Vec3::forward; }
  void setForward(Vec3 direction) { lookAlong(direction); }
  void lookAlong(Vec3 direction, Vec3 up = {0, 1, 0});  // along zero: nothing changes
  void lookAt(Vec3 point, Vec3 up = {0, 1, 0}) { lookAlong(point - position(), up); }
  void translate(Vec3 by, bool inWorld = false);
  void rotate(Vec3 degrees, bool inWorld = false);
  void rotateAround(Vec3 point, Vec3 axis, float degrees);
  Vec3 toWorld(Vec3 point) const { return matrix().point(point); }
  Vec3 toLocal(Vec3 point) const { return matrix().inverse().point(point); }
  Vec3 directionToWorld(Vec3 v) const { return rotation() * v; }
  Vec3 directionToLocal(Vec3 v) const { return rotation().inverse() * v; }
  const Matrix& matrix() const {  // from here to the world
    if (isStale_) refresh();
    return world_;
  }
  uint32_t moves() const {  // changes whenever the pose in the world may have
    matrix();
    return moves_;
  }
  // For the collision world: the object's next move, or one of its parents', puts its slot on this list, once.
  static inline std::vector<uint32_t> movedSlots;
  void listNextMove() { matrix(), isFollowed_ = true; }

  Type* classType() const override { return &reflectedType; }
  REFLECTED(SceneObject)
  template <class D> static void reflect(D&& d);

 private:
  friend class World;
  friend class Component;
  friend class Copier;
  friend class TreeReader;
  enum Way { Here, Up, Down };
  bool sendArgument(Way, std::string_view message, Argument, Need);
  int deliver(std::string_view message, uint32_t hash, Argument);
  void moved() {  // below a stale object all is stale
    if (!isStale_) spreadStale();
  }
  void spreadStale();
  void refresh() const;
  void updateActive();
  void findChanged(std::vector<Component*>& into);  // its components whose object was switched on or off
  std::vector<SceneObject*>& siblings() const;

  SceneObject* parent_ = nullptr;
  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  Vec3 position_, scale_{1, 1, 1};
  Quat rotation_;
  mutable Matrix world_;
  mutable uint32_t moves_ = 0;
  mutable bool isStale_ = false;
  bool isFollowed_ = false;
  bool isActiveSelf_ = true, isActive_ = true, isKept_ = false, isTemplate_ = false;
};

template <class D> void SceneObject::reflect(D&& d) {
  d("name", &SceneObject::name);
  d("tag", &SceneObject::tag);
  d("layer", &SceneObject::layer);
  d.template property<&SceneObject::isActiveSelf, &SceneObject::setActive>("active");
  d.template property<&SceneObject::isActive, nullptr>("activeInTree");
  d.template property<&SceneObject::position, &SceneObject::setPosition>("position");
  d.template property<&SceneObject::eulerAngles, &SceneObject::setEulerAngles>("rotation");
  d.template property<&SceneObject::scale, nullptr>("worldScale");
  d.template property<&SceneObject::localPosition, &SceneObject::setLocalPosition>("localPosition");
  d.template property<&SceneObject::localEulerAngles, &SceneObject::setLocalEulerAngles>("localRotation");
  d.template property<&SceneObject::localScale, &SceneObject::setLocalScale>("scale");
  d.template property<&SceneObject::childCount, nullptr>("childCount");
  d.template property<&SceneObject::parent, nullptr>("parent");
}
template <class T> Ref<T> Component::get() const { return object_->get<T>(); }

}  // namespace engine
