// Base class of components that hold a record. The scene file contains the record as text, which is decoded when the
// component is created.
//
// In edit mode, the record's lists and their elements can be shown as scene objects. To edit the record, move, add or
// remove the elements' objects.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/editor/CustomDataSerializableBehavior.h"

namespace game {

class DataSerializableArrayBehavior;

class DataSerializableBehavior : public Component {
 public:
  COMPONENT(DataSerializableBehavior, Component, encodedData, isShowGizmos, UpdateData, SaveEncodedData,
            CreateProxyObjects, RemoveProxyObjects, SaveProxyObjects)
  std::string encodedData;  // the record, encoded in Base64
  bool isShowGizmos = false;
  // Called after the record has changed. The level editor must set this function, which should store the result of
  // `SaveEncodedData` in `encodedData` and in the scene.
  static inline std::function<void(Ref<DataSerializableBehavior>)> editorEvent;

  void onCreate() override { Init(); }
  void onFrame() override { UpdateInEditor(); }
  void onLateFrame() override;

  virtual const IDataSerializableFactory* GetFactory() { return nullptr; }
  virtual std::shared_ptr<IDataSerializable> GetDataSerializable() { return nullptr; }
  virtual void SetDataSerializable(std::shared_ptr<IDataSerializable>) {}
  virtual bool IsProxy() const { return false; }

  void Init();  // decodes `encodedData`, unless the record has already been loaded
  void LoadEncodedData(const std::string& text);
  void UpdateData() { LoadEncodedData(encodedData); }
  std::string SaveEncodedData();  // first updates the record from its scene objects; doesn't change `encodedData`
  void UpdateEncodedDataThroughSerializedObject();

  void CreateProxyObjects();
  void RemoveProxyObjects();
  // Updates the record from its scene objects. If `saveButton` is true, this includes the obstacles and scenery that
  // have been placed in layouts.
  void SaveProxyObjects(bool saveButton);

  template <class T> T GetFieldValue(std::string_view name, T defaultValue) {
    Init();
    return ReflectionUtils::GetFieldValue(GetDataSerializable().get(), name, defaultValue);
  }
  // Returns the component that holds the whole record, or null if this component holds it itself.
  Ref<DataSerializableBehavior> GetParentDataSerializableBehavior() const;
  // Returns the closest ancestor that holds a record of type T.
  template <class T> Ref<DataSerializableBehavior> FindParentWithDataOfType() const {
    for (auto o = object().parent(); o; o = o->parent())
      if (auto b = o->get<DataSerializableBehavior>(); b && std::dynamic_pointer_cast<T>(b->GetDataSerializable()))
        return b;
    return nullptr;
  }
  template <class T> std::shared_ptr<T> FindParentDataWithDataOfType() const {
    auto b = FindParentWithDataOfType<T>();
    return b ? std::dynamic_pointer_cast<T>(b->GetDataSerializable()) : nullptr;
  }
  // Returns the component that represents the list in this field, or null if the list isn't shown as an object.
  Ref<DataSerializableArrayBehavior> GetArrayBehavior(std::string_view fieldName);
  std::shared_ptr<CustomDataSerializableBehavior> GetCustomDataSerializableBehavior();

 protected:
  void UpdateInEditor();  // does nothing while the game is running

 private:
  friend class DataSerializableArrayBehavior;
  bool CopyPoseIntoRecord(IDataSerializable&);
  void UpdateCustomDataSerializableBehavior();

  // The record that was used to choose `lastCustomDataSerializableBehavior`.
  std::shared_ptr<IDataSerializable> lastCustomDataSerializableBehaviorData;
  std::shared_ptr<CustomDataSerializableBehavior> lastCustomDataSerializableBehavior;
};

}  // namespace game
