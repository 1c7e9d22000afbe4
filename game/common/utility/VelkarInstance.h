// Singletons: plain ones, and components that are found in the scene or made when first asked for.
#pragma once
#include "game/common/Common.h"

namespace game {

template <class T> class VelkarInstanceMono : public Component {
 public:
  static Ref<T> instance() {
    if (m_instance) return m_instance;
    if (auto found = world.findFirst<T>())
      found->become(found);
    else
      SceneObject::create(std::string(nameOf<T>()))->template add<T>();  // becomes it when created
    return m_instance;
  }
  void onCreate() override {
    if (!m_instance) become(static_cast<T*>(this));
  }
  virtual void OnInstance() {}
  virtual void OnDestroyMono() {}  // for whoever tears the singleton down
  void DestroyMono() {
    if (m_instance) destroy(refTo(&object()));
  }

 protected:
  static inline Ref<T> m_instance;

 private:
  void become(Ref<T> self) {
    m_instance = self;
    OnInstance();
  }
};

// The scene's only component of a class, found when first asked for; none if the scene lacks it, which costs
// a search at each call.
template <class T> Ref<T> sceneInstance() {
  static Ref<T> found;
  if (!found) found = world.findFirst<T>();
  return found;
}

}  // namespace game
