// Copying of trees: listed fields are copied, references into the tree lead into the copy.
#include "engine/core/World.h"

namespace engine {

class Copier {
 public:
  static SceneObject* copy(SceneObject& source, SceneObject* parent) {
    static Copier copier;                         // keeps its lists: a copy allocates nothing of its own
    copier.parts_.clear();
    copier.objects_.clear();
    SceneObject* root = copier.copyTree(source, parent);
    for (auto [from, to] : copier.parts_) copyFields(from, to);
    for (auto [from, to] : copier.parts_) from->twin_ = nullptr;
    for (auto* from : copier.objects_) from->twin_ = nullptr;
    return root;
  }

 private:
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
      if (c.copy) c.copy(at, source);
      else std::memcpy(at, source, c.size);
    }
    if (type.hasRefs) redirect(type, to);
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

static SceneObject* copyNamed(Ref<SceneObject> source, Ref<SceneObject> parent) {
  auto* o = Copier::copy(*source, parent.get());
  o->name += "(Clone)";
  return o;
}

Ref<SceneObject> World::copy(Ref<SceneObject> source, Ref<SceneObject> parent) {
  if (parent && parent->isDying_) throw std::logic_error("'" + parent->path() + "' is being destroyed and takes no copy");
  Ref<SceneObject> o = copyNamed(source, parent);
  o->siblings().push_back(o.get());
  o->updateActive();
  return o;
}
Ref<SceneObject> World::copy(Ref<SceneObject> source, Vec3 position, Quat rotation, Ref<SceneObject> parent) {
  if (parent && parent->isDying_) throw std::logic_error("'" + parent->path() + "' is being destroyed and takes no copy");
  Ref<SceneObject> o = copyNamed(source, parent);
  o->siblings().push_back(o.get());
  o->setPosition(position);
  o->setRotation(rotation);
  o->updateActive();
  return o;
}

}  // namespace engine
