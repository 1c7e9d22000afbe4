// `Object` is the base class of scene objects, components, assets, running routines and everything else that a `Ref<T>`
// can refer to. A Ref becomes null when its object is destroyed.
#pragma once
#include <concepts>
#include <vector>

#include "engine/core/Type.h"

namespace engine {

// Every object has a slot. A Ref stores the index and the `life` of the slot. When the object is destroyed, `life` is
// incremented, which makes the Ref null.
struct Slot {
  Object* object;
  uint32_t life, nextFree;
};
inline constexpr uint32_t maxObjects = 1u << 21;
extern Slot slots[maxObjects];      // the operating system provides memory only for the part that has been used
extern uint32_t slotHighWaterMark;  // number of slots that have ever been used, including slot 0, which stands for null
[[noreturn, gnu::cold]] void throwNullReference(std::string_view type);
// Allocate and free memory, using free lists for small blocks. Main thread only.
void* allocateBlock(size_t);
void freeBlock(void*, size_t);

class Object {
 public:
  using Super = Object;
  // For each per-frame method, such as `onFrame`, components with a lower order are called first. Derived classes may
  // define their own value.
  static constexpr int order = 0;

  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();
  virtual Type* classType() const = 0;
  uint32_t slot() const { return slot_; }
  static void* operator new(size_t n) { return allocateBlock(n); }
  static void operator delete(void* p, size_t n) { freeBlock(p, n); }

 private:
  friend class World;
  friend class Component;
  friend class SceneObject;
  friend class Copier;
  friend void destroyNow(RefBase);
  void release();  // makes all references to this object null
  uint32_t slot_;
  bool isDying_ = false, isReleased_ = false;
  Object* copy_ = nullptr;  // the copy of this object; set only while its tree is being copied
};

template <class T> class Ref : public RefBase {
 public:
  using Target = T;
  Ref(std::nullptr_t = nullptr) {}
  Ref(T* p) {
    if (!p) return;
    const Object* o = objectOf(p);
    if (slots[o->slot()].object != o) return;  // already destroyed, but its memory hasn't been freed yet
    index = o->slot();
    life = slots[index].life;
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(Ref<U> r) : RefBase(r) {}
  T* get() const {  // null if the object has been destroyed; the pointer must not be stored
    const Slot& s = slots[index];
    if (s.life != life || !s.object) return nullptr;
    if constexpr (std::is_base_of_v<Object, T>)
      return static_cast<T*>(s.object);
    else
      return dynamic_cast<T*>(s.object);  // T is an interface that isn't derived from Object
  }
  explicit operator bool() const { return index && slots[index].life == life; }
  T* operator->() const {
    if (T* p = get()) [[likely]]
      return p;
    throwNullReference(nameOf<T>());
  }
  T& operator*() const { return *operator->(); }
  template <class U> bool operator==(const Ref<U>& o) const { return (*this ? index : 0) == (o ? o.index : 0); }
  template <class U> bool operator==(U* p) const { return *this == Ref<U>(p); }
  bool operator==(std::nullptr_t) const { return !*this; }

 private:
  static const Object* objectOf(const T* p) {
    if constexpr (std::is_base_of_v<Object, T>)
      return p;
    else
      return dynamic_cast<const Object*>(p);
  }
};

inline Object* objectOf(RefBase r) {
  return r.index && slots[r.index].life == r.life ? slots[r.index].object : nullptr;
}
template <class T> T* cast(Object* o) {  // returns null if the object isn't a T
  if (!o) return nullptr;
  if constexpr (std::is_same_v<T, Object>)
    return o;
  else if constexpr (Reflected<T>)
    return o->classType()->isA(typeOf<T>()) ? static_cast<T*>(o) : nullptr;
  else
    return dynamic_cast<T*>(o);
}
template <class T> Ref<T> as(RefBase r) { return cast<T>(objectOf(r)); }
inline RefBase refTo(Object* o) { return Ref<Object>(o); }

// Wraps a callback so that it does nothing if its owner has been destroyed in the meantime:
//   advert.play(whileAlive(this, &Shop::onSeen));     or     whileAlive(this, [this, price](bool wasSeen) { … })
// Don't use it for anything that must always happen, such as granting what the player has earned.
template <class Owner, class Answer> auto whileAlive(Owner o, Answer answer) {
  return [owner = Ref(o), answer]<class... A>(A&&... a) -> void {
    auto* alive = owner.get();
    if (!alive) return;
    if constexpr (std::is_member_function_pointer_v<Answer>)
      (alive->*answer)(std::forward<A>(a)...);
    else
      answer(std::forward<A>(a)...);
  };
}

// Destroys an object just before the scene is next drawn, or after `delay` scaled seconds.
void destroy(RefBase, double delay = 0);
void destroyNow(RefBase);

// Base class of content that components share, such as meshes, materials, sounds, clips and state graphs. Asset classes
// have a method `static Ref<T> load(std::string_view path)`, which returns the same object for the same path.
class Asset : public Object {
 public:
  COMPONENT(Asset, Object, name)
  std::string name;
};

}  // namespace engine
