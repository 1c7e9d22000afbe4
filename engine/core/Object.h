// Everything that can die, and the handles that hold it.
#pragma once
#include <concepts>
#include <vector>

#include "engine/core/Type.h"

namespace engine {

struct Slot {  // a handle is good while its life is the slot's
  Object* object;
  uint32_t life, nextFree;
};
inline constexpr uint32_t maxObjects = 1u << 21;
extern Slot slots[maxObjects];  // zero pages until touched
extern uint32_t usedSlots;      // so many have ever held an object; the first is none's
[[noreturn, gnu::cold]] void throwNone(std::string_view type);
void* takeBlock(size_t);  // free lists by size, main thread only
void giveBlock(void*, size_t);

class Object {
 public:
  using Super = Object;
  static constexpr int order = 0;  // lower runs earlier; a class may redefine it

  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();
  virtual Type* classType() const = 0;
  uint32_t slot() const { return slot_; }
  static void* operator new(size_t n) { return takeBlock(n); }
  static void operator delete(void* p, size_t n) { giveBlock(p, n); }

 private:
  friend class World;
  friend class Component;
  friend class SceneObject;
  friend class Copier;
  friend void destroyNow(RefBase);
  void release();  // from here on, handles read as none
  uint32_t slot_;
  bool isDying_ = false, isReleased_ = false;
  Object* twin_ = nullptr;  // its copy, while a tree is copied
};

template <class T> class Ref : public RefBase {
 public:
  using Target = T;
  Ref(std::nullptr_t = nullptr) {}
  Ref(T* p) {
    if (!p) return;
    const Object* o = objectOf(p);
    if (slots[o->slot()].object != o) return;  // destroyed, and still running its last call
    index = o->slot();
    life = slots[index].life;
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(Ref<U> r) : RefBase(r) {}
  T* get() const {  // for the moment: never kept
    const Slot& s = slots[index];
    if (s.life != life || !s.object) return nullptr;
    if constexpr (std::is_base_of_v<Object, T>)
      return static_cast<T*>(s.object);
    else
      return dynamic_cast<T*>(s.object);  // an interface beside the class's base
  }
  explicit operator bool() const { return index && slots[index].life == life; }
  T* operator->() const {
    if (T* p = get()) [[likely]]
      return p;
    throwNone(nameOf<T>());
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
template <class T> T* cast(Object* o) {  // null if it is something else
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

// An answer that comes later reaches its owner, or nobody once he is gone:
//   film.play(whileAlive(this, &Shop::onSeen));     or     whileAlive(this, [this, price](bool wasSeen) { … })
// What is owed to the player whether or not the owner is still there is given outside of it.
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

void destroy(RefBase, double delay = 0);  // at the end of the frame, or after scaled seconds
void destroyNow(RefBase);

// Content that components share and refer to: meshes, materials, sounds, clips, state graphs. An asset class
// has `static Ref<T> load(std::string_view path)`, which gives the same one for the same path.
class Asset : public Object {
 public:
  COMPONENT(Asset, Object, name)
  std::string name;
};

}  // namespace engine
