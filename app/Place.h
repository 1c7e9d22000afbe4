// What the console's words for places mean: "Player/Model:Healthy.blood", "Master.GameState", "Time.now". A class alone
// stands for its static members and for the first live one in the scene; further dots go into records and lists.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"

// As `World::findAnywhere`, but a whole path, such as the console tells, goes first. Throws if there is none.
engine::Ref<engine::SceneObject> findObject(std::string_view path);

struct Place {
  explicit Place(std::string_view text);  // throws std::runtime_error, with what is wrong

  engine::Json get() const;
  void set(const engine::Json& value) const;
  engine::Json call(const engine::Json& arguments) const;

 private:
  void* owner() const;      // throws if there is none
  engine::RefBase object_;  // the component or scene object, if the place names one
  engine::Type* type_ = nullptr;
  std::string name_;                  // of the member
  std::vector<std::string> further_;  // into it
};
