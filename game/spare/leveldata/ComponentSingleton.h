// Base class for a component that exists only once in a scene. `Instance` returns it.
//
//   struct Referee : ComponentSingleton<Referee> { COMPONENT(Referee, Component, …) … };
#pragma once
#include "engine/core/Log.h"
#include "game/common/Common.h"

namespace game {
// The static fields exist separately for each `T`. `Initialize` runs once in the life of an
// instance, triggered by `onCreate` or by an earlier call to `Instance`, and `onDestroy` makes it
// due again for a successor.
template <class T> class ComponentSingleton : public Component {
 public:
  // If this is false, the pointer is kept after destruction and only `destroyed` marks it as
  // unusable.
  static inline bool setToNullAfterDestroy = true;

  virtual void Initialize() {}
  virtual void Destroy() {}

  static Ref<T> Instance() {
    if (IsInitialized() && !needInitialization) return instance;
    if (!IsInitialized()) {
      // Finds a component whose `onCreate` hasn't run yet, so callers don't depend on the order of
      // creation.
      if (auto found = world.findFirst<T>()) {
        instance = found;
        destroyed = false;
      }
    }
    if (IsInitialized())
      initializeOnce(*instance);
    else if (!initializedAtLeastOnce)
      Log::error("Missing Singleton '" + std::string(nameOf<T>()) + "'");
    return instance;
  }
  static void Dispose() {
    if (!IsInitialized()) return;
    destroy(Ref<SceneObject>(&instance->object()));
    instance = nullptr;
  }
  static bool IsInitialized() { return instance && !destroyed; }
  static bool IsAvailable() { return IsInitialized() || world.findFirst<T>(); }
  static bool Destroyed() { return destroyed; }

  void onCreate() override {
    T* self = static_cast<T*>(this);
    if (!instance || destroyed) {
      instance = self;
      destroyed = false;
    } else if (!(instance == self)) {
      // The first instance stays in place; the second is reported but not removed.
      Log::error("Two instances of the same singleton '" + std::string(objectName()) + "'");
    }
    initializeOnce(*self);
  }
  void onDestroy() override {
    Destroy();
    destroyed = needInitialization = true;
    if (setToNullAfterDestroy) instance = nullptr;
  }

 private:
  static void initializeOnce(T& t) {
    if (!needInitialization) return;
    // Cleared before the call, so that `Initialize` may itself use `Instance` without being
    // started again.
    needInitialization = false;
    initializedAtLeastOnce = true;
    t.Initialize();
  }
  static inline Ref<T> instance;
  static inline bool destroyed = true, initializedAtLeastOnce = false, needInitialization = true;
};

}  // namespace game
