// A JSON value. Reading it never throws an exception. If the value is missing or can't be converted, functions such as
// `toInt` return `fallback`.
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
  static Json parse(std::string_view, bool* good = nullptr);  // returns null if the text can't be parsed
  std::string write(int indent = -1) const;

  bool isNull() const;
  bool isBool() const;
  bool isNumber() const;
  bool isText() const;
  bool isArray() const;
  bool isObject() const;
  bool toBool(bool fallback = false) const;
  int toInt(int fallback = 0) const;  // the numeric functions also accept strings such as "12"
  int64_t toInt64(int64_t fallback = 0) const;
  double toDouble(double fallback = 0) const;
  std::string toText(std::string fallback = {}) const;  // also accepts numbers and booleans

  size_t size() const;
  bool has(std::string_view key) const;
  Json operator[](std::string_view key) const;
  Json operator[](size_t i) const;
  std::vector<std::string> keys() const;
  Json& set(std::string_view key, Json value);  // sets a member; turns `*this` into an object if it isn't one
  Json& add(Json value);                        // appends an item; turns `*this` into an array if it isn't one

 private:
  struct Value;
  std::unique_ptr<Value> value_;
};

// These functions convert a value to JSON and back. Enumerations are usually written as names, vectors and colours as
// arrays, and references as the path of the object, the name of the asset or null.
Json toJson(const Type&, const void* value);
bool fromJson(Type&, void* value, const Json&, std::string* problem = nullptr);

}  // namespace engine
