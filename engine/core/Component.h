// What gives a scene object its behaviour.
#pragma once
#include "engine/core/Message.h"
#include "engine/core/Routine.h"

namespace engine {

class Collider;
class SceneObject;

class Component : public Object {
 public:
  using Super = Object;
  Type* classType() const override { return &reflectedType; }
  REFLECTED(Component)
  template <class D> static void reflect(D&& d) {
    d.template property<&Component::isEnabled, &Component::setEnabled>("enabled");
  }

  // ---- Life, overridden as needed: a class that leaves a frame call alone costs nothing for it ----
  virtual void onCreate() {}  // once, when first on an active object
  virtual void onEnable() {}
  virtual void onStart() {}  // once, before its first frame call
  virtual void onFixedStep() {}
  virtual void onFrame() {}
  virtual void onLateFrame() {}      // after animation, before drawing
  virtual void onImmediateDraw() {}  // after everything else is drawn; draw with `Immediate`
  virtual void onDisable() {}
  virtual void onDestroy() {}

  virtual void onTriggerEnter(Ref<Collider>) {}
  virtual void onTriggerStay(Ref<Collider>) {}
  virtual void onTriggerExit(Ref<Collider>) {}
  virtual void onBecameVisible() {}           // to a first camera; disabled components are told too
  virtual void onBecameInvisible() {}         // it left every camera
  virtual void onTurnBones(int /*layer*/) {}  // the state graph has posed them and may be corrected
  virtual void onProgramPause(bool /*paused*/) {}
  virtual void onProgramQuit() {}
  virtual void onFieldsChanged() {}  // content, an animation or the console wrote listed fields

  // ---- For others ----
  SceneObject& object() const { return *object_; }
  bool isEnabled() const { return isEnabled_; }
  void setEnabled(bool);
  bool isLive() const { return isLive_; }  // enabled, on an active object, not destroyed

  Ref<RunningRoutine> startRoutine(Routine);  // runs to its first wait at once
  template <class... A> Ref<RunningRoutine> startRoutine(std::string_view name, const A&... a) {
    return startNamed(name, {Carried(a).argument...});
  }
  void stopRoutine(std::string_view name);  // every one of that name
  void stopRoutine(Ref<RunningRoutine>);
  void stopRoutines();
  // In scaled seconds, also while the object is inactive; stopping routines leaves these calls alone.
  void callLater(std::string_view operation, double seconds, double every = 0);
  void cancelCalls(std::string_view operation = {});  // all of them without a name
  bool hasCall(std::string_view operation) const;

  // The object's own, for short.
  template <class T> Ref<T> get() const;
  std::string_view objectName() const;

 private:
  friend class World;
  friend class SceneObject;
  friend class Copier;
  Ref<RunningRoutine> startNamed(std::string_view name, std::initializer_list<Argument>);
  SceneObject* object_ = nullptr;
  RunningRoutine* routines_ = nullptr;
  std::array<uint32_t, 4> place_{};  // in the call lists, from 1
  bool isEnabled_ = true, isCreated_ = false, isLive_ = false, isStarted_ = false, isQueued_ = false;
};

}  // namespace engine
