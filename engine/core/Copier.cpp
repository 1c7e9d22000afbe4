// Copying of trees: listed fields are copied, references into the tree lead into the copy.
#include <list>

#include "engine/core/Log.h"
#include "engine/core/Value.h"
#include "engine/core/World.h"

namespace engine {

class Copier {
 public:
  template <class Place> static Ref<SceneObject> copy(Ref<SceneObject> source, Ref<SceneObject> parent, Place place) {
    if (parent && parent->isDying_)
      throw std::logic_error("'" + parent->path() + "' is being destroyed and takes no copy");
    static Copier copier;  // keeps its lists: a copy allocates nothing of its own
    std::list<Property> properties;
    Ref<SceneObject> o = copier.copy(*source, parent.get(), properties);
    o->name += "(Clone)";
    o->siblings().push_back(o.get());
    for (auto& p : properties) guarded(*p.to, [&] { p.field.write(p.to, p.value.get()); });
    place(*o);
    o->updateActive();
    return o;
  }

 private:
  struct Property {  // set when all fields are there: setters may look at any of them
    Component* to;
    const Field& field;
    AnyValue value;
    Property(Component* c, const Field& f) : to(c), field(f), value(*f.type) {}
  };

  SceneObject* copy(SceneObject& source, SceneObject* parent, std::list<Property>& properties) {
    parts_.clear();
    objects_.clear();
    SceneObject* root = copyTree(source, parent);
    for (auto [from, to] : parts_) copyFields(from, to);
    for (auto [from, to] : parts_) readProperties(from, to, properties);
    for (auto [from, to] : parts_) from->twin_ = nullptr;
    for (auto* from : objects_) from->twin_ = nullptr;
    return root;
  }
  template <class F> static bool guarded(const Component& c, F f) {
    try {
      return f(), true;
    } catch (...) {
      Log::exception("copying a " + std::string(c.classType()->name) + " of '" + c.object().path() + "'");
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
    to->isActiveSelf_ = from.isActiveSelf_;
    to->isStale_ = true;
    to->isActive_ = false;
    to->parent_ = parent;
    from.twin_ = to;
    objects_.push_back(&from);
    to->components_.reserve(from.components_.size());
    for (auto* c : from.components_) {
      auto* d = static_cast<Component*>(c->classType()->make());
      d->object_ = to;
      d->isEnabled_ = c->isEnabled_;
      c->twin_ = d;
      to->components_.push_back(d);
      parts_.push_back({c, d});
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
    if (type.hasRefs) redirect(type, to);
  }

  static void readProperties(Component* from, Component* to, std::list<Property>& properties) {
    Type& type = *from->classType();
    for (uint32_t i : type.properties) {
      auto& p = properties.emplace_back(to, type.fields[i]);
      if (!guarded(*from, [&] { p.field.read(from, p.value.get()); }))
        properties.pop_back();
      else if (p.field.type->hasRefs)
        redirect(*p.field.type, p.value.get());
    }
  }

  static void redirect(Type& type, void* p) {
    if (type.kind == Kind::Ref) {
      auto& r = *static_cast<RefBase*>(p);
      if (Object* o = objectOf(r); o && o->twin_) r = refTo(o->twin_);
    } else if (type.item) {
      for (size_t i = 0, n = type.at ? type.count(p) : 0; i < n; ++i) redirect(*type.item, type.at(p, i));
    } else {
      for (auto& f : type.fields)
        if (f.type->hasRefs && !f.fixed && !f.isProperty()) redirect(*f.type, f.in(p));
    }
  }

  std::vector<std::pair<Component*, Component*>> parts_;
  std::vector<SceneObject*> objects_;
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
