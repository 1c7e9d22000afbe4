#include "game/leveldata/editor/DataSerializableBehavior.h"

#include <typeindex>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/data/Base64.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"

namespace game {

REGISTER(DataSerializableBehavior)

// ---- Encoding and decoding the record --------------------------------------------------------------
void DataSerializableBehavior::Init() {
  if (!GetDataSerializable()) LoadEncodedData(encodedData);
}
void DataSerializableBehavior::LoadEncodedData(const std::string& text) {
  auto* factory = GetFactory();
  if (text.empty() || !factory) return SetDataSerializable(nullptr);
  auto bytes = fromBase64(text);
  if (!bytes) throw DataError("the data of '" + object().path() + "' isn't valid Base64");
  SetDataSerializable(DataSerializer::Deserialize(*bytes, *factory));
}
std::string DataSerializableBehavior::SaveEncodedData() {
  auto* factory = GetFactory();
  auto record = GetDataSerializable();
  if (!factory || !record) return {};
  SaveProxyObjects(false);
  return toBase64(DataSerializer::Serialize(*record, *factory));
}
void DataSerializableBehavior::UpdateEncodedDataThroughSerializedObject() {
  if (editorEvent)
    editorEvent(this);
  else
    Log::error("Editor event is not exist!!");
}

// ---- Showing the record as objects -----------------------------------------------------------------
void DataSerializableBehavior::RemoveProxyObjects() {
  for (auto child : object().children()) destroyNow(child);
}

void DataSerializableBehavior::CreateProxyObjects() {
  RemoveProxyObjects();
  auto record = GetDataSerializable();
  Ref<SceneObject> self = &object();
  for (auto& list : ReflectionUtils::GetArrayFields(record)) {
    auto rows = list.field.get();
    bool isEmpty = !rows || rows->empty() || (rows->size() == 1 && rows->at(0).empty());
    auto& options = list.field.options;
    if (!options.isVisible || (isEmpty && !options.isEditable)) continue;
    bool hasRows = list.field.type == DataType::ObjectArray2;
    auto array = DataSerializableArrayBehavior::CreateDataSerializableArray(self, list.field.factory,
                                                                            list.niceFieldName, hasRows);
    if (!rows) continue;
    if (!hasRows) {
      array->CreateProxyObjects(rows->at(0));
      continue;
    }
    for (size_t i = 0; i < rows->size(); ++i)
      DataSerializableArrayBehavior::CreateDataSerializableArray(&array->object(), list.field.factory,
                                                                 std::to_string(i) + "-" + list.niceFieldName, false)
          ->CreateProxyObjects(rows->at(i));
  }
  for (auto& nested : ReflectionUtils::GetNonInlineFields(record))
    DataSerializableProxyBehavior::CreateDataSerializableProxy(self, nested.field.get()->at(0).at(0),
                                                               nested.field.factory, nested.niceFieldName);
}

void DataSerializableBehavior::SaveProxyObjects(bool saveButton) {
  auto record = GetDataSerializable();
  for (auto& list : ReflectionUtils::GetArrayFields(record)) {
    auto child = object().find(list.niceFieldName);
    auto array = child ? child->get<DataSerializableArrayBehavior>() : nullptr;
    if (!array) continue;
    DataRecordField::Rows rows;
    if (!array->isArray2)
      rows.push_back(array->SaveProxyObjects(saveButton));
    else
      for (auto row : child->children())
        if (auto a = row->get<DataSerializableArrayBehavior>()) rows.push_back(a->SaveProxyObjects(saveButton));
    bool isEmpty = rows.empty() || (!array->isArray2 && rows[0].empty());
    // If the list was absent and there are no objects, it stays absent.
    if (!isEmpty || list.field.get()) list.field.set(rows);
  }
  for (auto& nested : ReflectionUtils::GetNonInlineFields(record)) {
    auto child = object().find(nested.niceFieldName);
    auto proxy = child ? child->get<DataSerializableProxyBehavior>() : nullptr;
    if (!proxy) continue;
    proxy->UpdateData();
    if (!proxy->GetDataSerializable()) continue;
    proxy->SaveProxyObjects(saveButton);
    nested.field.set({{proxy->GetDataSerializable()}});
  }
}

Ref<DataSerializableBehavior> DataSerializableBehavior::GetParentDataSerializableBehavior() const {
  return IsProxy() ? DataSerializableArrayBehavior::FindRecordHolder(object()) : nullptr;
}
Ref<DataSerializableArrayBehavior> DataSerializableBehavior::GetArrayBehavior(std::string_view fieldName) {
  for (auto& list : ReflectionUtils::GetArrayFields(GetDataSerializable())) {
    if (list.fieldName != fieldName) continue;
    if (auto child = object().find(list.niceFieldName)) return child->get<DataSerializableArrayBehavior>();
  }
  return nullptr;
}

// ---- Editing ---------------------------------------------------------------------------------------
void DataSerializableBehavior::UpdateCustomDataSerializableBehavior() {
  Init();
  auto record = GetDataSerializable();
  auto& last = lastCustomDataSerializableBehaviorData;
  auto kindOf = [](auto* data) { return std::type_index(data ? typeid(*data) : typeid(void)); };
  if (kindOf(record.get()) == kindOf(last.get())) return;
  last = record;
  lastCustomDataSerializableBehavior = CustomDataSerializableBehaviorFactory::GetCustomBehavior(record.get());
  if (lastCustomDataSerializableBehavior) lastCustomDataSerializableBehavior->Init(this, record);
}
std::shared_ptr<CustomDataSerializableBehavior> DataSerializableBehavior::GetCustomDataSerializableBehavior() {
  UpdateCustomDataSerializableBehavior();
  return lastCustomDataSerializableBehavior;
}

bool DataSerializableBehavior::CopyPoseIntoRecord(IDataSerializable& record) {
  bool hasChanged = false;
  auto take = [&](auto* field, auto value) {
    if (!field || *field == value) return;
    *field = value;
    hasChanged = true;
  };
  take(ReflectionUtils::GetField<Vec3>(&record, "position"), object().localPosition());
  take(ReflectionUtils::GetField<Vec3>(&record, "scale"), object().localScale());
  take(ReflectionUtils::GetField<Quat>(&record, "rotation"), object().localRotation());
  return hasChanged;
}

void DataSerializableBehavior::UpdateInEditor() {
  if (Program::isPlaying) return;
  UpdateCustomDataSerializableBehavior();
  auto record = GetDataSerializable();
  if (!record) return;
  bool hasChanged = CopyPoseIntoRecord(*record);
  if (auto custom = lastCustomDataSerializableBehavior) record = custom->Update(this, record, hasChanged);
  if (!hasChanged) return;
  SetDataSerializable(record);
  UpdateEncodedDataThroughSerializedObject();
  if (auto holder = GetParentDataSerializableBehavior()) holder->UpdateEncodedDataThroughSerializedObject();
}

void DataSerializableBehavior::onLateFrame() {
  if (Program::isPlaying || !isShowGizmos) return;
  auto custom = GetCustomDataSerializableBehavior();
  if (custom && GetDataSerializable()) custom->OnDrawGizmos(this, GetDataSerializable());
}

}  // namespace game
