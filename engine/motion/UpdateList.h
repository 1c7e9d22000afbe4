// A list of components that are updated every frame while `Component::isLive` is true, in the order in which they
// were added.
#pragma once
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

namespace engine {

template <class T> class UpdateList {  // T must have a field `bool isListed_`
 public:
  // Call this in `onEnable`. Components are removed automatically after they have been disabled or destroyed.
  void add(T& t) {
    if (!std::exchange(t.isListed_, true)) components_.push_back(&t);
  }
  template <class F> void each(F call) {  // includes components that are added during the loop
    size_t left = 0;
    for (size_t i = 0; i < components_.size(); ++i) {
      Ref<T> t = components_[i];
      if (!t) continue;
      if (!t->isLive()) {
        t->isListed_ = false;
        continue;
      }
      components_[left++] = t;
      try {
        call(*t);
      } catch (...) {
        Log::exception("updating " + std::string(t ? t->classType()->name : "a component") + " on '" +
                       (t ? t->object().path() : "") + "'");
      }
    }
    components_.resize(left);
  }

 private:
  std::vector<Ref<T>> components_;
};

}  // namespace engine
