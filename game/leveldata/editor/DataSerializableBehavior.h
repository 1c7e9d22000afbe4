// A scene object that holds a record: its file as text, decoded when the component is created.
//
// In edit mode the record unfolds into objects: one for each list, below it one for each element, and one for
// each nested record that stands on its own. Moving, adding and removing them changes the record.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/editor/CustomDataSerializableBehavior.h"

namespace game {

class DataSerializableArrayBehavior;

class DataSerializableBehavior : public Component {
 public:
  COMPONENT(DataSerializableBehavior, Component, encodedData, isShowGizmos, UpdateData, SaveEncodedData,
            CreateProxyObjects, RemoveProxyObjects, SaveProxyObjects)
  std::string encodedData;  // Base64
  bool isShowGizmos = false;
  // Installed by the editing tools: puts what `SaveEncodedData` gives into the component's text and the scene.
  static inline std::function<void(Ref<DataSerializableBehavior>)> editorEvent;

  void onCreate() override { Init(); }
  void onFrame() override { EditorFrame(); }
  void onLateFrame() override;

  virtual const IDataSerializableFactory* GetFactory() { return nullptr; }
  virtual std::shared_ptr<IDataSerializable> GetDataSerializable() { return nullptr; }
  virtual void SetDataSerializable(std::shared_ptr<IDataSerializable>) {}
  virtual bool IsProxy() const { return false; }

  void Init();  // decodes the text unless a record is held already
  void LoadEncodedData(const std::string& text);
  void UpdateData() { LoadEncodedData(encodedData); }
  std::string SaveEncodedData();  // gathers the objects first; the text stays as it was
  void UpdateEncodedDataThroughSerializedObject();

  void CreateProxyObjects();
  void RemoveProxyObjects();
  void SaveProxyObjects(bool saveButton);  // gathers the objects into the record; true: placed content too

  template <class T> T GetFieldValue(std::string_view name, T otherwise) {
    Init();
    return ReflectionUtils::GetFieldValue(GetDataSerializable().get(), name, otherwise);
  }
  // Of a proxy: the holder of the whole record.
  Ref<DataSerializableBehavior> GetParentDataSerializableBehavior() const;
  // The nearest above that holds a T.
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
  Ref<DataSerializableArrayBehavior> GetArrayBehavior(std::string_view fieldName);  // a list field's object
  std::shared_ptr<CustomDataSerializableBehavior> GetCustomDataSerializableBehavior();

 protected:
  void EditorFrame();  // nothing while the game plays

 private:
  friend class DataSerializableArrayBehavior;
  bool CopyPoseIntoRecord(IDataSerializable&);
  void UpdateCustomDataSerializableBehavior();

  // The record that the rules were chosen for.
  std::shared_ptr<IDataSerializable> lastCustomDataSerializableBehaviorData;
  std::shared_ptr<CustomDataSerializableBehavior> lastCustomDataSerializableBehavior;
};

}  // namespace game
