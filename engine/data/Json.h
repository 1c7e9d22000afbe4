// JSON that never throws: a value of another type, a missing member or item reads as the default.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Type.h"

namespace engine {

class Json {
 public:
  Json();  // null
  Json(bool);
  Json(int);
  Json(int64_t);
  Json(double);
  Json(const char*);
  Json(std::string);
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(Json);
  ~Json();
  static Json object();
  static Json array();
  static Json parse(std::string_view, bool* good = nullptr);  // null if it is no JSON
  std::string write(int indent = -1) const;

  bool isNull() const;
  bool isBool() const;
  bool isNumber() const;
  bool isText() const;
  bool isArray() const;
  bool isObject() const;
  bool truth(bool otherwise = false) const;
  int whole(int otherwise = 0) const;  // also from text that is a number
  int64_t longWhole(int64_t otherwise = 0) const;
  double real(double otherwise = 0) const;
  std::string text(std::string otherwise = {}) const;  // of a number or truth value: how it is written

  size_t size() const;
  bool has(std::string_view key) const;
  Json operator[](std::string_view key) const;
  Json operator[](size_t i) const;
  std::vector<std::string> keys() const;
  Json& set(std::string_view key, Json value);  // makes this an object
  Json& add(Json value);                        // makes this an array

 private:
  struct Value;
  std::unique_ptr<Value> value_;
};

// Any listed value: enumerations by name, vectors and colours as arrays, references as the object's path or null.
Json toJson(const Type&, const void* value);
bool fromJson(Type&, void* value, const Json&, std::string* problem = nullptr);

}  // namespace engine
