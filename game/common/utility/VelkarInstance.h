// Singletons that are components.
#pragma once
#include "game/common/Common.h"

namespace game {

// Base class for singletons. `instance` looks for an active component in the scene, and creates one if there is none.
template <class T> class VelkarInstanceMono : public Component {
 public:
  static Ref<T> instance() {
    if (m_instance) return m_instance;
    if (auto found = world.findFirst<T>())
      found->become(found);
    else
      SceneObject::create(std::string(nameOf<T>()))->template add<T>();  // `onCreate` calls `become`
    return m_instance;
  }
  void onCreate() override {
    if (!m_instance) become(static_cast<T*>(this));
  }
  virtual void OnInstance() {}     // called when the component has become the singleton
  virtual void OnDestroyMono() {}  // not called automatically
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

// Returns the scene's only component of this class. If it hasn't been found yet, searches the scene, which is slow, and
// returns null if there is no active one.
template <class T> Ref<T> sceneInstance() {
  static Ref<T> found;
  if (!found) found = world.findFirst<T>();
  return found;
}

}  // namespace game
