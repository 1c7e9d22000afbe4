#include "engine/core/Object.h"

#include <algorithm>
#include <cstdlib>
#include <new>
#include <stdexcept>

namespace engine {

REGISTER(Asset)

Slot slots[maxObjects];
uint32_t slotHighWaterMark = 1;
static uint32_t firstFreeSlot = 0;

#if defined(__SANITIZE_ADDRESS__)  // the sanitizer can only check blocks that are allocated separately
void* allocateBlock(size_t n) { return std::malloc(n); }
void freeBlock(void* p, size_t) { std::free(p); }
#else
namespace {
struct FreeBlock {
  FreeBlock* next;
};
constexpr size_t grain = 32, classes = 64;
FreeBlock* freeBlocks[classes + 1];
}  // namespace
void* allocateBlock(size_t n) {
  size_t c = (n + grain - 1) / grain;
  if (c > classes) return ::operator new(n);
  if (!freeBlocks[c]) {
    size_t each = c * grain, many = std::max<size_t>(1, 65536 / each), all = each * many;
    char* p = static_cast<char*>(::operator new(all));
    for (size_t i = many; i--;) freeBlocks[c] = new (p + i * each) FreeBlock{freeBlocks[c]};
  }
  return std::exchange(freeBlocks[c], freeBlocks[c]->next);
}
void freeBlock(void* p, size_t n) {
  size_t c = (n + grain - 1) / grain;
  if (c > classes) return ::operator delete(p);
  freeBlocks[c] = new (p) FreeBlock{freeBlocks[c]};
}
#endif

Object::Object() {
  if (firstFreeSlot) {
    slot_ = firstFreeSlot;
    firstFreeSlot = slots[slot_].nextFree;
  } else if (slotHighWaterMark < maxObjects) {
    slot_ = slotHighWaterMark++;
  } else {
    throw std::runtime_error("too many objects");
  }
  slots[slot_].object = this;
}
Object::~Object() { release(); }
void Object::release() {
  if (std::exchange(isReleased_, true)) return;
  Slot& s = slots[slot_];
  s = {nullptr, s.life + 1, firstFreeSlot};
  firstFreeSlot = slot_;
}
void throwNullReference(std::string_view type) {
  throw std::logic_error("used a null reference to " + std::string(type));
}

}  // namespace engine
