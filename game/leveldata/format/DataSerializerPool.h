// Pools for temporary objects that are needed while a record is read or written. Afterwards, all of them are returned
// to the pools and must no longer be used.
#pragma once
#include "game/leveldata/format/DataObject.h"

namespace game {

class DataObjectPool {
 public:
  explicit DataObjectPool(int startingSize);
  DataObjectRef GetNew();
  void ReturnAllAllocatedObjects();
  void Clear();
  int AllocatedCount() const { return allocatedCount; }

 private:
  std::vector<DataObjectRef> allocated;
  int allocatedCount = 0;
  int allocatedIndex = 0;  // index of the next unused object
};

template <class T> class GenericDataSerializerArrayPool {
 public:
  GenericDataSerializerArrayPool() = default;
  GenericDataSerializerArrayPool(int startingSize, int length) {
    for (; allocatedCount < startingSize; ++allocatedCount)
      allocated.push_back(std::make_shared<std::vector<T>>(length));
  }
  DataArrayRef<T> GetNew(int length) {  // the array may still contain old values
    if (allocatedIndex == allocatedCount) {
      allocated.push_back(std::make_shared<std::vector<T>>(length));
      ++allocatedCount;
    }
    return allocated[allocatedIndex++];
  }
  void ReturnAllAllocatedObjects() { allocatedIndex = 0; }
  void Clear() {
    allocated.clear();
    allocatedCount = allocatedIndex = 0;
  }
  int AllocatedCount() const { return allocatedCount; }

 private:
  std::vector<DataArrayRef<T>> allocated;
  int allocatedCount = 0, allocatedIndex = 0;
};

class DataSerializerPool {
 public:
  static DataObjectRef GetDataObject();
  static DataArrayRef<int32_t> GetIntArray(int size);  // pooled if the size is 4, otherwise newly allocated
  static DataArrayRef<float> GetFloatArray(int size);  // pooled if the size is 2, 3 or 4, otherwise newly allocated
  static DataArrayRef<std::string> GetStringArray(int size);
  static DataArrayRef<DataObjectRef> GetDataObjectArray(int size);
  static void ReturnAllAllocatedObjects();
  static void EmptyAllPools();
  static void LogStats();
};

}  // namespace game
