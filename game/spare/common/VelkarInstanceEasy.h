#pragma once
#include "game/common/Common.h"

namespace game {

// Base class for singletons that aren't components. `Instance` creates the object when it is first called.
template <class T> class VelkarInstanceEasy {
 public:
  static T& Instance() {
    if (m_instance) return *m_instance;
    m_instance = std::make_unique<T>();
    m_instance->OnInstance();
    return *m_instance;
  }
  virtual ~VelkarInstanceEasy() = default;
  virtual void OnInstance() {}

 protected:
  static inline std::unique_ptr<T> m_instance;
};

}  // namespace game
