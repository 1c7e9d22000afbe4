// The field or method that a console command refers to, such as "Player:CapsuleMover.height", "Master.GameState" or
// "Time.now". The object ("Player") isn't needed if the member is static, or if it belongs to a singleton or to the
// first component of that class in the scene. Components of active objects take precedence. Additional names select a
// field of a record, an item of a list or a member of a referenced object: "EquipManagerV2.attributeList.0.m_EvoLevel".
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"

// Like `World::findIncludingInactive`, but first looks for an active object with this complete path, as printed by the
// console. Throws if there is no such object.
engine::Ref<engine::SceneObject> findObject(std::string_view path);

struct Place {
  explicit Place(std::string_view text);  // throws if the text is malformed or names an unknown class or object

  engine::Json get() const;
  void set(const engine::Json& value) const;
  engine::Json call(const engine::Json& arguments) const;

 private:
  void* owner() const;      // returns the object or singleton that has the member; throws if there is none
  engine::RefBase object_;  // the component or scene object, if there is one
  engine::Type* type_ = nullptr;
  // For "EquipManagerV2.attributeList.0.m_EvoLevel", these are "attributeList" and {"0", "m_EvoLevel"}.
  std::string memberName_;
  std::vector<std::string> nestedNames_;
};
