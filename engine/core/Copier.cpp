// Copies trees of scene objects, including all fields in the COMPONENT lists of their components. References to objects
// inside the tree are replaced by references to their copies.
#include <list>

#include "engine/core/Log.h"
#include "engine/core/Value.h"
#include "engine/core/World.h"

namespace engine {

// The constructors, getters and setters of components may themselves copy other trees. So `copy_`, which points to the
// copy of an object, must be null during these calls.
class Copier {
 public:
  template <class Place> static Ref<SceneObject> copy(Ref<SceneObject> source, Ref<SceneObject> parent, Place place) {
    if (parent && parent->isDying_)
      throw std::logic_error("'" + parent->path() + "' is being destroyed, so nothing can be copied into it");
    SceneObject::checkDepth(parent.get(), source->height());
    Copier copier;
    Ref<SceneObject> o = copier.copy(*source, parent.get());
    o->name += "(Clone)";
    o->siblings().push_back(o.get());
    for (auto& p : copier.properties_) guarded(*p.to, [&] { p.field.write(p.to, p.value.get()); });
    place(*o);
    o->updateActiveState();
    return o;
  }

 private:
  struct Property {  // set after all fields have been copied, because setters may read any of them
    Component* to;
    const Field& field;
    AnyValue value;
    Property(Component* c, const Field& f) : to(c), field(f), value(*f.type) {}
  };
  struct Pairs {
    std::vector<std::pair<Component*, Component*>> parts;
    std::vector<std::pair<SceneObject*, SceneObject*>> objects;
  };
  static inline Pairs spare;  // the next copy reuses the memory of these lists

  Copier() : pairs_(std::exchange(spare, {})) {}
  ~Copier() {
    pairs_.parts.clear(), pairs_.objects.clear();
    spare = std::move(pairs_);
  }

  SceneObject* copy(SceneObject& source, SceneObject* parent) {
    SceneObject* root = nullptr;
    try {
      root = copyTree(source, parent);
    } catch (...) {  // a constructor has thrown an exception
      for (auto& [from, to] : pairs_.parts) delete to;
      for (auto& [from, to] : pairs_.objects) delete to;
      throw;
    }
    setCopyLinks(true);
    for (auto& [from, to] : pairs_.parts) copyFields(from, to);
    setCopyLinks(false);
    for (auto& [from, to] : pairs_.parts) readProperties(from, to);
    if (properties_.empty()) return root;
    setCopyLinks(true);
    for (auto& p : properties_)
      if (p.field.type->hasRefs) redirectRefs(*p.field.type, p.value.get());
    setCopyLinks(false);
    return root;
  }
  void setCopyLinks(bool on) {
    for (auto& [from, to] : pairs_.parts) from->copy_ = on ? to : nullptr;
    for (auto& [from, to] : pairs_.objects) from->copy_ = on ? to : nullptr;
  }
  template <class F> static bool guarded(const Component& c, F f) {
    try {
      return f(), true;
    } catch (...) {
      Log::exception("copying the component " + std::string(c.classType()->name) + " of '" + c.object().path() + "'");
      return false;
    }
  }

  SceneObject* copyTree(SceneObject& from, SceneObject* parent) {
    auto* to = new SceneObject;
    to->name = from.name;
    to->tag = from.tag;
    to->layer = from.layer;
    to->position_ = from.position_;
    to->rotation_ = from.rotation_;
    to->scale_ = from.scale_;
    to->isSelfActive_ = from.isSelfActive_;
    to->isStale_ = true;
    to->isActive_ = false;
    to->parent_ = parent;
    pairs_.objects.push_back({&from, to});
    to->components_.reserve(from.components_.size());
    for (auto* c : from.components_) {
      auto* d = static_cast<Component*>(c->classType()->create());
      d->object_ = to;
      d->isEnabled_ = c->isEnabled_;
      to->components_.push_back(d);
      pairs_.parts.push_back({c, d});
    }
    to->children_.reserve(from.children_.size());
    for (auto* c : from.children_) to->children_.push_back(copyTree(*c, to));
    return to;
  }

  static void copyFields(Component* from, Component* to) {
    Type& type = *from->classType();
    for (auto& c : type.copies) {
      void* at = reinterpret_cast<char*>(to) + c.at;
      const void* source = reinterpret_cast<const char*>(from) + c.at;
      if (c.copy)
        c.copy(at, source);
      else
        std::memcpy(at, source, c.size);
    }
    if (type.hasRefs) redirectRefs(type, to);
  }

  void readProperties(Component* from, Component* to) {
    Type& type = *from->classType();
    for (uint32_t i : type.properties) {
      auto& p = properties_.emplace_back(to, type.fields[i]);
      if (!guarded(*from, [&] { p.field.read(from, p.value.get()); })) properties_.pop_back();
    }
  }

  static void redirectRefs(Type& type, void* p) {
    if (type.kind == Kind::Ref) {
      auto& r = *static_cast<RefBase*>(p);
      if (Object* o = objectOf(r); o && o->copy_) r = refTo(o->copy_);
    } else if (type.item) {
      for (size_t i = 0, n = type.at ? type.count(p) : 0; i < n; ++i) redirectRefs(*type.item, type.at(p, i));
    } else {
      for (auto& f : type.fields)
        if (f.type->hasRefs && !f.staticAddress && !f.isProperty()) redirectRefs(*f.type, f.in(p));
    }
  }

  Pairs pairs_;  // pairs of an original and its copy
  std::list<Property> properties_;
};

Ref<SceneObject> World::copy(Ref<SceneObject> source, Ref<SceneObject> parent) {
  return Copier::copy(source, parent, [](SceneObject&) {});
}
Ref<SceneObject> World::copy(Ref<SceneObject> source, Vec3 position, Quat rotation, Ref<SceneObject> parent) {
  return Copier::copy(source, parent, [&](SceneObject& o) {
    o.setPosition(position);
    o.setRotation(rotation);
  });
}

}  // namespace engine
