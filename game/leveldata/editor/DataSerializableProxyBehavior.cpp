/*
 * Shows a record's lists and elements as scene objects and turns those objects back into records.
 * CreateDataSerializableProxy makes the object for one record, and a list object calls it for its
 * elements. The order of the elements is kept in the number at the start of their names, so
 * renumbering, sorting and saving all depend on those names. When a list notices in onFrame that
 * its children have changed, it renumbers them, lets the component with the whole record collect
 * its data again and then has the encoded text updated.
 */
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"

#include <algorithm>
#include <charconv>

#include "engine/core/Program.h"
#include "game/leveldata/editor/DataFactories.h"
#include "game/leveldata/records/BuildGroupData.h"
#include "game/leveldata/records/ObstacleGroupData.h"

namespace game {

REGISTER(DataSerializableProxyBehavior)
REGISTER(DataSerializableArrayBehavior)

// Returns 12 for "12-TrackChunk", and 0 if the name doesn't start with a number.
static int leadingNumber(std::string_view name) {
  // Without a dash, find returns npos and the whole name is parsed, so "7" gives 7.
  name = name.substr(0, name.find('-'));
  int number = 0;
  auto r = std::from_chars(name.data(), name.data() + name.size(), number);
  // Everything before the dash must belong to the number: "12a-X" gives 0, and so does a number
  // too large for an int.
  return r.ec == std::errc() && r.ptr == name.data() + name.size() ? number : 0;
}

// Layouts of obstacles and scenery get an additional component. Its `build` function reads the layout from the record,
// and its `gather` function stores the placed objects in the record.
struct LayoutHandler {
  const char *component, *build, *gather;
};
// A null record fails both casts and gives null, so callers needn't check the record first.
static const LayoutHandler* layoutHandlerFor(const IDataSerializable* record) {
  static constexpr LayoutHandler obstacles{"ObstacleGroup", "TransObstacleGroup", "SerializeObstacles"},
      builds{"BuildGroup", "TransBuildGroup", "SerializeBuilds"};
  if (dynamic_cast<const ObstacleGroupData*>(record)) return &obstacles;
  return dynamic_cast<const BuildGroupData*>(record) ? &builds : nullptr;
}

// ---- Elements of lists and nested records ----------------------------------------------------------
Ref<DataSerializableProxyBehavior> DataSerializableProxyBehavior::CreateDataSerializableProxy(
    Ref<SceneObject> parent, std::shared_ptr<IDataSerializable> record, const IDataSerializableFactory& factory,
    const std::string& name) {
  // Fields that the record lacks, or a null record, leave the object with the default position,
  // unit scale and default rotation.
  auto o = SceneObject::create(name, parent);
  o->setLocalPosition(ReflectionUtils::GetFieldValue(record.get(), "position", Vec3()));
  o->setLocalScale(ReflectionUtils::GetFieldValue(record.get(), "scale", Vec3::one));
  o->setLocalRotation(ReflectionUtils::GetFieldValue(record.get(), "rotation", Quat()));
  auto proxy = o->add<DataSerializableProxyBehavior>();
  proxy->dataSerializable = record;
  proxy->factoryReflectionType = DataFactories::NameOf(factory);
  // GetFactory finds the factory by its stored name, so the record and that name are set before
  // anything is encoded.
  proxy->encodedData = proxy->SaveEncodedData();
  proxy->UpdateName();
  if (record) proxy->DataSerializableBehavior::CreateProxyObjects();
  // The component must be added before the build message is sent, since it is the one that handles
  // it. If no type with this name is registered, the object simply gets no layout.
  auto* content = layoutHandlerFor(record.get());
  Type* component = content ? Type::find(content->component) : nullptr;
  if (component) {
    o->add(component);
    o->send(content->build, Need::None);
  }
  return proxy;
}
const IDataSerializableFactory* DataSerializableProxyBehavior::GetFactory() {
  return DataFactories::Find(factoryReflectionType);
}
// Only the direct parent counts, so a nested record below an element isn't itself inside the list.
bool DataSerializableProxyBehavior::IsInsideArray() const {
  return object().parent() && object().parent()->get<DataSerializableArrayBehavior>();
}
// Keeps the number and replaces the rest: "3" becomes "3-TrackChunk", or "3-null" while the
// element has no record. Init comes first because the record may not have been decoded yet.
// Outside a list, the name stays as it is.
void DataSerializableProxyBehavior::UpdateName() {
  if (!IsInsideArray()) return;
  Init();
  object().name = std::to_string(leadingNumber(object().name)) + "-" +
                  (dataSerializable ? ReflectionUtils::ToString(*dataSerializable) : "null");
}

// Resets the parts of the object's transform that the record doesn't use, even while the game is running.
void DataSerializableProxyBehavior::onFrame() {
  UpdateInEditor();
  if (!dataSerializable) return;
  auto custom = GetCustomDataSerializableBehavior();
  auto record = dataSerializable.get();
  // If there is a custom behavior, it decides. Otherwise a part of the transform counts as used
  // when the record has a field with exactly this name and type.
  bool usesPosition = custom ? custom->UseTransformPosition() : !!ReflectionUtils::GetField<Vec3>(record, "position");
  bool usesScale = custom ? custom->UseTransformScale() : !!ReflectionUtils::GetField<Vec3>(record, "scale");
  bool usesRotation = custom ? custom->UseTransformRotation() : !!ReflectionUtils::GetField<Quat>(record, "rotation");
  if (!usesPosition && !(object().localPosition() == Vec3())) object().setLocalPosition({});
  if (!usesScale && !(object().localScale() == Vec3::one)) object().setLocalScale(Vec3::one);
  if (!usesRotation && !(object().localRotation() == Quat())) object().setLocalRotation({});
}

// ---- Lists and rows --------------------------------------------------------------------------------
Ref<DataSerializableArrayBehavior> DataSerializableArrayBehavior::CreateDataSerializableArray(
    Ref<SceneObject> parent, const IDataSerializableFactory& factory, const std::string& name, bool isArray2) {
  auto array = SceneObject::create(name, parent)->add<DataSerializableArrayBehavior>();
  array->factoryReflectionType = DataFactories::NameOf(factory);
  array->isArray2 = isArray2;
  return array;
}
// Proxies are passed over because they hold only parts of a record, so the search also works from
// deeply nested elements. It starts at the parent and never returns a component of the given
// object.
Ref<DataSerializableBehavior> DataSerializableArrayBehavior::FindRecordHolder(const SceneObject& below) {
  for (auto o = below.parent(); o; o = o->parent())
    if (auto b = o->get<DataSerializableBehavior>(); b && !b->IsProxy()) return b;
  return nullptr;
}

std::vector<Ref<DataSerializableProxyBehavior>> DataSerializableArrayBehavior::GetSortedProxies() const {
  std::vector<Ref<DataSerializableProxyBehavior>> proxies;
  for (auto child : object().children())
    if (auto p = child->get<DataSerializableProxyBehavior>()) proxies.push_back(p);
  // The sort is stable, so elements with equal numbers, such as a copy beside its source, stay in
  // the order of the children. Names without a number count as 0 and move to the front.
  std::stable_sort(proxies.begin(), proxies.end(),
                   [](auto& a, auto& b) { return leadingNumber(a->objectName()) < leadingNumber(b->objectName()); });
  return proxies;
}
// The result can differ from the number in the name: for elements named 0, 2 and 5, the last one
// has index 2.
int DataSerializableArrayBehavior::IndexOf(const Component& proxy) const {
  auto proxies = GetSortedProxies();
  for (size_t i = 0; i < proxies.size(); ++i)
    if (proxies[i].get() == &proxy) return int(i);
  return -1;
}
// The order is fixed before the first name changes, so renaming can't disturb it. Each name is
// first cut down to the new number, because UpdateName takes the number from the current name:
// "1-A" and "4-B" become "0-A" and "1-B".
void DataSerializableArrayBehavior::RenameProxyObjects() {
  int number = 0;
  for (auto proxy : GetSortedProxies()) {
    proxy->object().name = std::to_string(number++);
    proxy->UpdateName();
  }
}

// Renumbering first makes the child count a free number at the end: with elements 0 to 2, the new
// one gets 3.
Ref<DataSerializableProxyBehavior> DataSerializableArrayBehavior::AddEmptyProxy() {
  RenameProxyObjects();
  auto* factory = DataFactories::Find(factoryReflectionType);
  if (!factory) return nullptr;
  auto types = factory->GetTypes();  // if there are several types, the element has no record at first
  auto record = types.size() == 1 ? factory->GetInstance(types[0].first) : nullptr;
  return DataSerializableProxyBehavior::CreateDataSerializableProxy(&object(), record, *factory,
                                                                    std::to_string(object().childCount()));
}
// The row uses the same factory as the list around it. In a list named "Chunks" with two rows, the
// new row is called "2-Chunks".
Ref<DataSerializableArrayBehavior> DataSerializableArrayBehavior::AddEmptyArray() {
  auto name = std::to_string(object().childCount()) + "-" + object().name;
  auto row = SceneObject::create(name, &object())->add<DataSerializableArrayBehavior>();
  row->factoryReflectionType = factoryReflectionType;
  return row;
}

// The factory is looked up before anything is removed, so an unknown name leaves the present
// objects alone. Null records get no object but still use up their number: the second of three
// being null gives 0 and 2.
void DataSerializableArrayBehavior::CreateProxyObjects(const DataRecordField::Row& records) {
  auto* factory = DataFactories::Find(factoryReflectionType);
  if (!factory) return;
  RemoveProxyObjects();
  for (size_t i = 0; i < records.size(); ++i)
    if (records[i])
      DataSerializableProxyBehavior::CreateDataSerializableProxy(&object(), records[i], *factory, std::to_string(i));
}
void DataSerializableArrayBehavior::RemoveProxyObjects() {
  for (auto child : object().children()) destroyNow(child);
}
// Elements without a record are left out, so the result can be shorter than the list of objects.
DataRecordField::Row DataSerializableArrayBehavior::SaveProxyObjects(bool saveButton) {
  DataRecordField::Row records;
  for (auto proxy : GetSortedProxies()) {
    proxy->Init();
    auto record = proxy->GetDataSerializable();
    if (!record) continue;
    auto* content = layoutHandlerFor(record.get());
    // Gathering comes before the record is saved below, so the placed objects are included. An
    // object without children sends nothing, and its record keeps the layout it has.
    if (saveButton && content && proxy->object().childCount()) proxy->object().send(content->gather, Need::None);
    proxy->DataSerializableBehavior::SaveProxyObjects(saveButton);
    // The record is fetched again in case saving has replaced it through SetDataSerializable.
    records.push_back(proxy->GetDataSerializable());
  }
  return records;
}

void DataSerializableArrayBehavior::onFrame() {
  if (Program::isPlaying) return;
  auto& o = object();
  // Elements keep their poses relative to the list, so the list itself is held at the neutral
  // transform.
  if (!(o.localPosition() == Vec3())) o.setLocalPosition({});
  if (!(o.localScale() == Vec3::one)) o.setLocalScale(Vec3::one);
  if (!(o.localRotation() == Quat())) o.setLocalRotation({});

  std::vector<Ref<SceneObject>> children;
  for (auto child : o.children())
    if (child->get<DataSerializableProxyBehavior>() || child->get<DataSerializableArrayBehavior>())
      children.push_back(child);
  // The order is compared too, so moving a child counts as a change. As knownChilds starts out
  // empty, a list with children also gets here on its first frame.
  if (children == knownChilds) return;
  knownChilds = children;
  if (auto holder = GetParentDataSerializableBehavior()) {
    // The names must be right before saving, which reads the elements in the order of their
    // numbers. The encoded text comes last because it is made from the saved record.
    RenameProxyObjects();
    holder->SaveProxyObjects(false);
    holder->UpdateEncodedDataThroughSerializedObject();
  }
  // Rows get their number from their place among the children, whereas the number of an element
  // decides its place.
  for (size_t i = 0; i < children.size(); ++i)
    if (!children[i]->get<DataSerializableProxyBehavior>()) children[i]->name = std::to_string(i) + "-" + o.name;
}

}  // namespace game
