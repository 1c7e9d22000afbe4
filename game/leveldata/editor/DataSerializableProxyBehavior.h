// Objects that stand for parts of a record while it is edited: an element or nested record, a list or a row.
#pragma once
#include "game/leveldata/editor/DataSerializableBehavior.h"

namespace game {

class DataSerializableProxyBehavior final : public DataSerializableBehavior {
 public:
  COMPONENT(DataSerializableProxyBehavior, DataSerializableBehavior, factoryReflectionType)
  std::string factoryReflectionType;  // the name of its factory

  void onFrame() override;

  // Its name becomes the given one, with the record's class if it is an element of a list.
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
  bool isArray2 = false;  // its children are rows

  void onFrame() override;

  static Ref<DataSerializableArrayBehavior> CreateDataSerializableArray(Ref<SceneObject> parent,
                                                                        const IDataSerializableFactory&,
                                                                        const std::string& name, bool isArray2);
  // The nearest object above that holds a whole record.
  static Ref<DataSerializableBehavior> HolderAbove(const SceneObject&);
  Ref<DataSerializableBehavior> GetParentDataSerializableBehavior() const { return HolderAbove(object()); }

  // By the number that begins their name.
  std::vector<Ref<DataSerializableProxyBehavior>> GetSortedProxies() const;
  int IndexOf(const Component& proxy) const;  // among them, or -1
  void RenameProxyObjects();                  // numbers them anew
  Ref<DataSerializableProxyBehavior> AddEmptyProxy();
  Ref<DataSerializableArrayBehavior> AddEmptyArray();

  void CreateProxyObjects(const DataRecordField::Row&);
  void RemoveProxyObjects();
  DataRecordField::Row SaveProxyObjects(bool saveButton);

 private:
  std::vector<Ref<SceneObject>> knownChilds;
};

}  // namespace game
