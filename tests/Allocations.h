// Counts the memory allocations of each thread. Include this header in only one file of a program, because it replaces
// `operator new` for the whole program.
#pragma once
#include <dlfcn.h>

#include <cstddef>

inline thread_local size_t allocations = 0;

// The memory still comes from the original operator, because the sanitizers use their own.
void* operator new(size_t size) {
  static auto* original = reinterpret_cast<void* (*)(size_t)>(dlsym(RTLD_NEXT, "_Znwm"));
  ++allocations;
  return original(size);
}
