// Counts each thread's calls to `operator new`. Include this header in only one file of a program, because it replaces
// the operator for the whole program.
#pragma once
#include <dlfcn.h>

#include <cstddef>

inline thread_local size_t allocations = 0;

// Allocates with the operator that this one replaces, so that the sanitizers can still track the memory.
void* operator new(size_t size) {
  static auto* original = reinterpret_cast<void* (*)(size_t)>(dlsym(RTLD_NEXT, "_Znwm"));
  ++allocations;
  return original(size);
}
