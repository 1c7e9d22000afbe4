// The world contains the objects of the scene and calls the per-frame methods of their components.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace engine {

class World {
 public:
  void frame(double realSeconds);  // advances the game by one frame

  // ---- Finding objects. The `find` functions only find active ones unless stated otherwise. ----
  // "Lock" finds an object with this name anywhere in the scene, and "Lid/Lock" one whose parent is called "Lid".
  Ref<SceneObject> find(std::string_view path) const;
  // Also finds inactive objects, but prefers active ones.
  Ref<SceneObject> findIncludingInactive(std::string_view path) const;
  Ref<SceneObject> findByTag(std::string_view tag) const;
  template <class T> Ref<T> findFirst(bool includeInactive = false) const {
    for (auto* o : roots_)
      if (auto t = o->getInChildren<T>(includeInactive)) return t;
    return nullptr;
  }
  template <class T> std::vector<Ref<T>> findAll(bool includeInactive = false) const {
    std::vector<Ref<T>> all;
    for (auto* o : roots_) o->collect<T>(all, includeInactive);
    return all;
  }
  std::vector<Ref<SceneObject>> roots() const { return {roots_.begin(), roots_.end()}; }

  // ---- Pausing the scene ----
  // Pauses or resumes all objects that a scene load would destroy. Paused objects are still drawn (this includes
  // `onImmediateDraw`), and other code can still call their methods. But their other per-frame methods aren't called,
  // and their routines, delayed calls, delayed destructions, animations, tweens, behaviour graphs and sounds wait,
  // except for animations and tweens that use unscaled time.
  void setScenePaused(bool shouldPause) { isScenePaused_ = shouldPause; }
  bool isPaused(Object& o) const { return isScenePaused_ && isDestroyedOnLoad(o); }

  // ---- Copying a template or a live object. The copy's name ends with "(Clone)". ----
  Ref<SceneObject> copy(Ref<SceneObject>, Ref<SceneObject> parent = nullptr);
  Ref<SceneObject> copy(Ref<SceneObject>, Vec3 position, Quat rotation, Ref<SceneObject> parent = nullptr);

  // ---- For other parts of the engine ----
  // The stages of a frame, in this order:
  // - Begin: before all per-frame methods of components
  // - FixedStep: after `onFixedStep`, in every fixed step
  // - Animate: before `onLateFrame`
  // - Draw: after destroyed objects have been removed
  // - DrawOver: after `onImmediateDraw`
  // - End: after everything else, including the `afterFrame` calls
  enum Stage { Begin, FixedStep, Animate, Draw, DrawOver, End, StageCount };
  // Calls the function every time the stage is reached. Functions with a lower `order` are called first.
  void addStageCallback(Stage, std::function<void()>, int order = 0);
  enum class Contact { Enter, Stay, Exit };
  // These functions call the matching event methods of components, such as `onTriggerEnter` or `onBecameVisible`.
  void notifyContact(Contact, Ref<Collider> receiver, Ref<Collider> other);
  void notifyVisibility(SceneObject&, bool visible);
  void notifyBonesPosed(SceneObject&, int layer);
  void notifyPause(bool paused);
  void notifyQuit();
  void clear() { empty(false); }  // immediately destroys all objects that a scene load would destroy
  // Called at the end of the program. Destroys all objects, including templates, assets and objects that survive scene
  // loads. Must not be called from one of their methods.
  void shutDown();
  // Adds trees from content files to the scene. `onCreate` is called only after all trees have been added, so that
  // their objects can find each other.
  void addTrees(const std::vector<Ref<SceneObject>>& trees);
  // Calls the function once, at the end of the current frame. If `isUpdatingFrame()` is false, calls it at the end of
  // the next frame.
  void afterFrame(std::function<void()>);
  bool isUpdatingFrame() const { return isUpdatingFrame_; }
  size_t objectCount() const;  // number of scene objects, not counting templates
  size_t componentCount() const;

 private:
  friend class Component;
  friend class SceneObject;
  friend class Copier;
  friend struct Routine::promise_type;
  friend void destroy(RefBase, double);
  friend void destroyNow(RefBase);
  struct DelayedCall {
    Component* owner;
    const Method* method;  // null if the call has been cancelled, or made for the last time
    double at;             // scaled time of the next call
    double every;          // interval in scaled seconds; 0 if the call isn't repeated
  };
  struct Destruction {
    RefBase object;
    double at;
  };
  struct StageCallback {
    int order;
    std::function<void()> call;
  };
  // Calls `onCreate`, `onEnable` or `onDisable` if the state of the component or its object requires it.
  void update(Component*);
  void setInCallLists(Component*, bool on);  // adds the component to the call lists, or removes it
  CallList* callListFor(size_t which, int order);
  void updateAll(const std::vector<Component*>& changed);
  template <auto Call> void callAll(int list, const char* name);
  static bool isDestroyedOnLoad(Object&);  // whether a scene load would destroy the object
  void delayPausedTimers(double seconds);  // delays the routines, scheduled calls and destruction of paused objects
  void startNewComponents();
  void empty(bool includeKept);
  void run(Stage);
  void destroyObject(Object*);
  void destroyDueObjects();
  void freeDestroyed();
  void resume(RunningRoutine*);
  void end(RunningRoutine*);
  void resumeRoutines(Wait::Kind);
  void runDelayedCalls();

  std::vector<SceneObject*> roots_;
  std::vector<Component*> unstarted_;  // waiting for `onStart`
  std::array<std::vector<CallList*>, 4> callLists_;
  std::vector<RunningRoutine*> routines_;
  std::vector<DelayedCall> delayedCalls_;
  std::vector<Destruction> pendingDestructions_;  // scheduled by `destroy`
  std::vector<Object*> destroyed_;                // destroyed objects whose memory hasn't been freed yet
  std::array<std::vector<StageCallback>, StageCount> stageCallbacks_;
  std::vector<std::function<void()>> afterFrameCalls_;
  bool isUpdatingFrame_ = false, isScenePaused_ = false;
  double fixedStepAccumulator_ = 0;  // scaled seconds that fixed steps haven't covered yet
};
extern World world;

inline Ref<SceneObject> copy(Ref<SceneObject> o, Ref<SceneObject> parent = nullptr) { return world.copy(o, parent); }

}  // namespace engine
