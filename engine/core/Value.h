// Values of any listed type: fields that are read through calls and lists of truth values look like the others.
#pragma once
#include <algorithm>
#include <new>

#include "engine/core/Type.h"

namespace engine {

class AnyValue {  // one of its own, with the type's defaults
 public:
  explicit AnyValue(const Type& t) : type_(t), place_(::operator new(std::max<size_t>(t.size, 1))) {
    t.construct(place_);
  }
  AnyValue(const AnyValue&) = delete;
  AnyValue& operator=(const AnyValue&) = delete;
  ~AnyValue() {
    type_.destruct(place_);
    ::operator delete(place_);
  }
  void* get() const { return place_; }

 private:
  const Type& type_;
  void* place_;
};

template <class F> auto useField(const Field& f, const void* owner, F use) {
  if (!f.isProperty()) return use(f.in(owner));
  AnyValue value(*f.type);
  f.read(owner, value.get());
  return use(static_cast<const void*>(value.get()));
}
template <class F> bool changeField(const Field& f, void* owner, F change) {  // `change` tells whether it went well
  if (!f.isProperty()) return change(f.in(owner));
  AnyValue value(*f.type);
  f.read(owner, value.get());
  if (!change(value.get())) return false;
  f.write(owner, value.get());
  return true;
}

template <class F> auto useItem(const Type& list, const void* p, size_t i, F use) {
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
