// Trees and small arrays lent to a read or write, and all taken back at its end: a lent object is valid until then.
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
  int allocatedCount = 0, allocatedIndex = 0;  // the index: of the next one to lend
};

template <class T> class GenericDataSerializerArrayPool {
 public:
  GenericDataSerializerArrayPool() = default;
  GenericDataSerializerArrayPool(int startingSize, int length) {
    for (; allocatedCount < startingSize; ++allocatedCount)
      allocated.push_back(std::make_shared<std::vector<T>>(length));
  }
  DataArray<T> GetNew(int length) {  // with the contents its last borrower left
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
  std::vector<DataArray<T>> allocated;
  int allocatedCount = 0, allocatedIndex = 0;
};

class DataSerializerPool {
 public:
  static DataObjectRef GetDataObject();
  static DataArray<int32_t> GetIntArray(int size);  // of 4: lent, others are the caller's own
  static DataArray<float> GetFloatArray(int size);  // of 2, 3 and 4: lent
  static DataArray<std::string> GetStringArray(int size);
  static DataArray<DataObjectRef> GetDataObjectArray(int size);
  static void ReturnAllAllocatedObjects();
  static void EmptyAllPools();
  static void LogStats();
};

}  // namespace game
