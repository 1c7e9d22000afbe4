// All live objects, and the order in which a frame calls them.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace engine {

class World {
 public:
  void frame(double realSeconds);

  // ---- Finding: active objects only ----
  Ref<SceneObject> find(std::string_view path) const;          // "name" anywhere, or "root/child"
  Ref<SceneObject> findAnywhere(std::string_view path) const;  // an inactive one if no active one fits
  Ref<SceneObject> findTagged(std::string_view tag) const;
  template <class T> Ref<T> findFirst(bool inactiveToo = false) const {
    for (auto* o : roots_)
      if (auto t = o->getInChildren<T>(inactiveToo)) return t;
    return nullptr;
  }
  template <class T> std::vector<Ref<T>> findAll(bool inactiveToo = false) const {
    std::vector<Ref<T>> all;
    for (auto* o : roots_) o->collect<T>(all, inactiveToo);
    return all;
  }
  std::vector<Ref<SceneObject>> roots() const { return {roots_.begin(), roots_.end()}; }

  // ---- The scene's rest: whatever a scene load would end stands still until this is taken back. It is drawn, and calls
  // from outside still reach it; its frame calls, clips, routines, delayed calls and ends wait.
  void letSceneRest(bool rests) { sceneRests_ = rests; }
  bool rests(Object& o) const { return sceneRests_ && goesWithScene(o); }

  // ---- Copying a template or a live object; named like it, with "(Clone)" ----
  Ref<SceneObject> copy(Ref<SceneObject>, Ref<SceneObject> parent = nullptr);
  Ref<SceneObject> copy(Ref<SceneObject>, Vec3 position, Quat rotation, Ref<SceneObject> parent = nullptr);

  // ---- For the engine's other parts ----
  // Within a frame, in this order: Begin (before anything else), FixedStep (after each step's onFixedStep), Animate
  // (before onLateFrame), Draw (after the destroyed are gone), DrawOver (after onImmediateDraw),
  // End (after all else, also what was put off until the frame is over).
  enum Stage { Begin, FixedStep, Animate, Draw, DrawOver, End, StageCount };
  void at(Stage, std::function<void()>, int order = 0);
  enum class Contact { Enter, Stay, Exit };
  void tell(Contact, Ref<Collider> receiver, Ref<Collider> other);  // calls the receiver's object's components
  void tellVisible(SceneObject&, bool visible);
  void tellTurnBones(SceneObject&, int layer);
  void tellPause(bool paused);
  void tellQuit();
  void clear() { empty(false); }  // destroys all but what survives scene loads, at once
  // At the program's end, from within no call of theirs: all objects go, also what survives loads, templates and assets.
  void shutDown();
  // Trees read from content enter the scene together: all can be found before the first `onCreate`.
  void enter(const std::vector<Ref<SceneObject>>& trees);
  void afterFrame(std::function<void()>);  // once, when this frame is over; outside one, after the next
  bool isInFrame() const { return isInFrame_; }
  size_t objectCount() const;  // live scene objects, without templates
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
    const Method* method;  // null: cancelled
    double at, every;
  };
  struct Doomed {
    RefBase object;
    double at;
  };
  struct StageCall {
    int order;
    std::function<void()> call;
  };
  void update(Component*);  // brings its life in line with its object's
  void enlist(Component*, bool on);
  CallList* listOf(size_t which, int order);
  void follow(const std::vector<Component*>& changed);
  template <auto Call> void callAll(int list, const char* name);
  static bool goesWithScene(Object&);
  void postpone(double seconds);  // what the resting scene has planned
  void startNew();
  void empty(bool keptToo);
  void run(Stage);
  void bury(Object*);
  void buryDue();
  void emptyGrave();
  void resume(RunningRoutine*);
  void end(RunningRoutine*);
  void resumeRoutines(Wait::Kind);
  void callDelayed();

  std::vector<SceneObject*> roots_;
  std::vector<Component*> fresh_;  // wait for onStart
  std::array<std::vector<CallList*>, 4> callLists_;
  std::vector<RunningRoutine*> routines_;
  std::vector<DelayedCall> delayed_;
  std::vector<Doomed> doomed_;
  std::vector<Object*> grave_;  // destroyed; memory lives on until no call can be inside
  std::array<std::vector<StageCall>, StageCount> stages_;
  std::vector<std::function<void()>> afterFrame_;
  bool isInFrame_ = false, sceneRests_ = false;
  double owed_ = 0;  // time for fixed steps not yet taken
};
extern World world;

inline Ref<SceneObject> copy(Ref<SceneObject> o, Ref<SceneObject> parent = nullptr) { return world.copy(o, parent); }

}  // namespace engine
