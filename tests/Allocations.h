// Counts how often a thread asks for memory. It replaces the operator for the whole program: one of its files includes this.
#pragma once
#include <dlfcn.h>

#include <cstddef>

inline thread_local size_t allocations = 0;

// The operator that was there goes on giving the memory, since the sanitizers have one of their own.
void* operator new(size_t size) {
  static auto* give = reinterpret_cast<void* (*)(size_t)>(dlsym(RTLD_NEXT, "_Znwm"));
  ++allocations;
  return give(size);
}
