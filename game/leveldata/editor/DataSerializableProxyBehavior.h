// Components of the scene objects that represent parts of a record in the level editor. A DataSerializableProxyBehavior
// represents an element of a list or a nested record. A DataSerializableArrayBehavior represents a list, or a row in a
// list of rows.
#pragma once
#include "game/leveldata/editor/DataSerializableBehavior.h"

namespace game {

class DataSerializableProxyBehavior final : public DataSerializableBehavior {
 public:
  COMPONENT(DataSerializableProxyBehavior, DataSerializableBehavior, factoryReflectionType)
  std::string factoryReflectionType;  // name of the record's factory, see DataFactories.h

  void onFrame() override;

  // If the record is an element of a list, the name of its class is appended to the name of the object.
  static Ref<DataSerializableProxyBehavior> CreateDataSerializableProxy(Ref<SceneObject> parent,
                                                                        std::shared_ptr<IDataSerializable>,
                                                                        const IDataSerializableFactory&,
                                                                        const std::string& name);
  const IDataSerializableFactory* GetFactory() override;
  std::shared_ptr<IDataSerializable> GetDataSerializable() override { return dataSerializable; }
  void SetDataSerializable(std::shared_ptr<IDataSerializable> record) override { dataSerializable = std::move(record); }
  bool IsProxy() const override { return true; }
  bool IsInsideArray() const;
  void UpdateName();

 private:
  std::shared_ptr<IDataSerializable> dataSerializable;
};

class DataSerializableArrayBehavior final : public Component {
 public:
  COMPONENT(DataSerializableArrayBehavior, Component, factoryReflectionType, obstaclesCount, isArray2, AddEmptyProxy,
            AddEmptyArray, RenameProxyObjects, RemoveProxyObjects)
  std::string factoryReflectionType;
  int obstaclesCount = 0;
  bool isArray2 = false;  // true for a list of rows

  void onFrame() override;

  static Ref<DataSerializableArrayBehavior> CreateDataSerializableArray(Ref<SceneObject> parent,
                                                                        const IDataSerializableFactory&,
                                                                        const std::string& name, bool isArray2);
  // Returns the closest ancestor that holds a whole record.
  static Ref<DataSerializableBehavior> FindRecordHolder(const SceneObject&);
  Ref<DataSerializableBehavior> GetParentDataSerializableBehavior() const { return FindRecordHolder(object()); }

  // Returns the elements, sorted by the number at the start of their names.
  std::vector<Ref<DataSerializableProxyBehavior>> GetSortedProxies() const;
  int IndexOf(const Component& proxy) const;  // returns the position in the sorted list, or -1
  void RenameProxyObjects();                  // renumbers the elements, starting at 0
  Ref<DataSerializableProxyBehavior> AddEmptyProxy();
  Ref<DataSerializableArrayBehavior> AddEmptyArray();

  void CreateProxyObjects(const DataRecordField::Row&);
  void RemoveProxyObjects();
  DataRecordField::Row SaveProxyObjects(bool saveButton);

 private:
  std::vector<Ref<SceneObject>> knownChilds;
};

}  // namespace game
