// Templates and scenes: trees of objects in XML files under content/.
//
//   <object name="Chest" tag="Box" layer="Item" position="1 2 3" rotation="0 90 0" scale="1 1 1" active="true">
//     <Coin value="5" target="Lid/Lock" drops="1 金币 0.5; 2 珠宝 1" material="Materials/Gold"/>
//     <template source="Props/Lock" name="Lock" position="0 1 0"> <Lock strength="3"/> </template>
//     <object name="Lid"/>
//   </object>
//
// Places are relative to the parent. A field is an attribute or a child element; a component's `enabled` too.
// A reference to an object or component is a path from the object it stands on ("Lid/Lock", "..", "." ) or from
// the tree's root ("/Lid"); "@Props/Lock" is the template of that name; an asset is named by its path. A nested
// <template> copies another one in; components inside it are set over the copy's, objects by the name of its
// children. In a scene the root element is <scene> and "/" starts at its objects. A wrong name is a log line
// with file, object, class and field, with the nearest right name; the rest is loaded.
//
// A reference means the object's first component that fits; "Lid/Lock:Hinge" names its class. What a button or a
// clip calls is written "PATH:operation arguments" or "PATH:Class.operation arguments", with up to three of them:
// onClick="Door/Hinge:Door.open 3", say=":Say 'Good day' 2" with an empty PATH for the object itself. Records that
// short forms don't suit are elements: <drops><Drop id="1" name="a; b"/><Drop id="2"/></drops>.
#pragma once
#include <memory>

#include "engine/core/World.h"

namespace engine {

Ref<SceneObject> loadTemplate(std::string_view path);  // the same one each time; none, logged, if it is missing
bool hasTemplate(std::string_view path);
Ref<SceneObject> spawn(std::string_view path, Ref<SceneObject> parent = nullptr);
Ref<SceneObject> spawn(std::string_view path, Vec3 position, Quat rotation = {}, Ref<SceneObject> parent = nullptr);
// Reads a tree without entering it into the scene; the same text twice gives two trees.
Ref<SceneObject> readTree(std::string_view text, std::string_view file);

// An asset's listed fields out of content/<path>.xml, whatever its root element is called: attributes and elements
// as a component's, with references to other assets. False if something in it was wrong, which is logged.
bool readAsset(Type&, void* value, std::string_view path);
template <class T> bool readAsset(T& value, std::string_view path) { return readAsset(*typeOf<T>(), &value, path); }

// Reads every template and scene of the content; gives the number of problems, each of which is logged.
int checkContent();

// Scenes lie in content/Scenes and are numbered, from 0, by content/scenes.xml:
// <scenes><scene name="Loader"/> … </scenes>
class Scenes {
 public:
  struct Loading {  // co_await it, or watch it
    RECORD(Loading, progress, allowsEntry)
    float progress = 0;  // reaches 0.9 and waits there until entry is allowed
    bool allowsEntry = true;
    bool isDone() const { return hasEntered; }
    bool hasEntered = false;
  };
  RECORD(Scenes, current, currentName)
  static int current;
  static std::string currentName;
  // At the end of the frame (outside one: at once) all that does not survive loads is destroyed, and the new
  // scene's objects enter together. False, logged, if there is no such scene.
  static bool load(int number);
  static bool load(const std::string& name);
  static std::shared_ptr<Loading> start(std::string_view name);  // over several frames
  static std::shared_ptr<Loading> start(int number);
  static std::string nameOf(int number);
};

}  // namespace engine
