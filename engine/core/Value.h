// Access to fields and list items whose type is only known at run time.
//
// Properties and the items of a `std::vector<bool>` have no address of their own. For them, these functions pass a
// temporary copy to the callback, and `changeField` and `changeItem` write it back afterwards.
#pragma once
#include <algorithm>
#include <new>

#include "engine/core/Type.h"

namespace engine {

class AnyValue {  // owns a value whose type is only known at run time, initialised with the type's default
 public:
  explicit AnyValue(const Type& t) : type_(t), storage_(::operator new(std::max<size_t>(t.size, 1))) {
    t.construct(storage_);
  }
  AnyValue(const AnyValue&) = delete;
  AnyValue& operator=(const AnyValue&) = delete;
  ~AnyValue() {
    type_.destruct(storage_);
    ::operator delete(storage_);
  }
  void* get() const { return storage_; }

 private:
  const Type& type_;
  void* storage_;
};

// Calls `use` with a pointer to the field's value, and returns its result.
template <class F> auto visitField(const Field& f, const void* owner, F use) {
  if (!f.isProperty()) return use(f.in(owner));
  AnyValue value(*f.type);
  f.read(owner, value.get());
  return use(static_cast<const void*>(value.get()));
}
// Calls `change` with a pointer to the field's value, and returns its result. If the result is false, the setter of a
// property isn't called.
template <class F> bool changeField(const Field& f, void* owner, F change) {
  if (!f.isProperty()) return change(f.in(owner));
  AnyValue value(*f.type);
  f.read(owner, value.get());
  if (!change(value.get())) return false;
  f.write(owner, value.get());
  return true;
}

// Call `use` or `change` with a pointer to an item of a list, and return the result.
template <class F> auto visitItem(const Type& list, const void* p, size_t i, F use) {
  if (list.at) return use(static_cast<const void*>(list.at(const_cast<void*>(p), i)));
  bool flag = (*static_cast<const std::vector<bool>*>(p))[i];
  return use(static_cast<const void*>(&flag));
}
template <class F> bool changeItem(const Type& list, void* p, size_t i, F change) {
  if (list.at) return change(list.at(p, i));
  auto& flags = *static_cast<std::vector<bool>*>(p);
  bool flag = flags[i], good = change(static_cast<void*>(&flag));
  flags[i] = flag;
  return good;
}

}  // namespace engine
