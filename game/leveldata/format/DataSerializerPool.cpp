/*
 * Hands out scratch objects and short arrays from lists that grow on demand and shrink only when
 * emptied. Each pool keeps an index: entries before it are in use, those from it onwards are free.
 * Returning everything moves the index back to 0, so the next read or write reuses the same
 * allocations.
 */
#include "game/leveldata/format/DataSerializerPool.h"

#include "engine/core/Log.h"
#include "game/common/Common.h"

namespace game {

DataObjectPool::DataObjectPool(int startingSize) {
  for (; allocatedCount < startingSize; ++allocatedCount) allocated.push_back(std::make_shared<DataObject>());
}
DataObjectRef DataObjectPool::GetNew() {
  // With all entries in use, the pool grows by one: after 1024 data objects, the 1025th request
  // allocates another.
  if (allocatedIndex == allocatedCount) {
    allocated.push_back(std::make_shared<DataObject>());
    ++allocatedCount;
  }
  return allocated[allocatedIndex++];
}
// Clears just the entries in use, from last to first, so that GetNew doesn't hand out objects with
// old fields.
void DataObjectPool::ReturnAllAllocatedObjects() {
  while (allocatedIndex > 0) allocated[--allocatedIndex]->Clear();
}
void DataObjectPool::Clear() {
  allocated.clear();
  // GetNew compares and indexes with these, so they must be reset together with the list.
  // Afterwards the pool refills one entry at a time.
  allocatedCount = allocatedIndex = 0;
}

namespace {
struct Pools {
  DataObjectPool dataObjectPool{1024};
  GenericDataSerializerArrayPool<float> float2Pool{256, 2}, float3Pool{2048, 3}, float4Pool{1024, 4};
  GenericDataSerializerArrayPool<int32_t> int4Pool{128, 4};
};
Pools& pools() {
  static Pools all;
  return all;
}
}  // namespace

DataObjectRef DataSerializerPool::GetDataObject() { return pools().dataObjectPool.GetNew(); }
DataArrayRef<int32_t> DataSerializerPool::GetIntArray(int size) {
  // A new vector is zeroed, but a pooled one may hold old values, so callers must write all four
  // elements.
  return size == 4 ? pools().int4Pool.GetNew(4) : std::make_shared<std::vector<int32_t>>(size);
}
DataArrayRef<float> DataSerializerPool::GetFloatArray(int size) {
  auto& p = pools();
  switch (size) {
    case 2: return p.float2Pool.GetNew(2);
    case 3: return p.float3Pool.GetNew(3);
    case 4: return p.float4Pool.GetNew(4);
    default: return std::make_shared<std::vector<float>>(size);
  }
}
DataArrayRef<std::string> DataSerializerPool::GetStringArray(int size) {
  return std::make_shared<std::vector<std::string>>(size);
}
DataArrayRef<DataObjectRef> DataSerializerPool::GetDataObjectArray(int size) {
  return std::make_shared<std::vector<DataObjectRef>>(size);
}

void DataSerializerPool::ReturnAllAllocatedObjects() {
  auto& p = pools();
  // A pool left out here would never reuse its entries and would keep growing.
  p.dataObjectPool.ReturnAllAllocatedObjects();
  p.float2Pool.ReturnAllAllocatedObjects();
  p.float3Pool.ReturnAllAllocatedObjects();
  p.float4Pool.ReturnAllAllocatedObjects();
  p.int4Pool.ReturnAllAllocatedObjects();
}
void DataSerializerPool::EmptyAllPools() {
  auto& p = pools();
  p.dataObjectPool.Clear();
  p.float2Pool.Clear();
  p.float3Pool.Clear();
  p.float4Pool.Clear();
  p.int4Pool.Clear();
}
void DataSerializerPool::LogStats() {
  auto& p = pools();
  auto log = [](const char* what, int count) { Log::info(what + std::to_string(count)); };
  log("Allocated DataObject: ", p.dataObjectPool.AllocatedCount());
  log("Allocated float[2]: ", p.float2Pool.AllocatedCount());
  log("Allocated float[3]: ", p.float3Pool.AllocatedCount());
  log("Allocated float[4]: ", p.float4Pool.AllocatedCount());
  log("Allocated int[4]: ", p.int4Pool.AllocatedCount());
}

}  // namespace game
