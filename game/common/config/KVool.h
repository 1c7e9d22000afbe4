// Records to and from XML text and files; a file may be scrambled as a whole.
#pragma once
#include <optional>
#include <string>

#include "engine/core/Type.h"

namespace game {

class KVool {
 public:
  // These give false, and leave `result` alone, when the text cannot be read.
  template <class T> static bool OpenSerializedInfo(const std::string& path, T& result) {
    return open(path, *engine::typeOf<T>(), &result);
  }
  template <class T> static bool OpenSerializedInfoByContent(const std::string& content, T& result) {
    return parse(content, *engine::typeOf<T>(), &result);
  }
  template <class T> static bool SerializeInfo(const T& info, const std::string& path, bool encrypt) {
    return save(*engine::typeOf<T>(), &info, path, encrypt);
  }
  static bool EncryptFile(const std::string& filePath);  // a plain file, in place
  // The file's text, scrambled or not; empty without a file.
  static std::string DecryptFile(const std::string& filePath);

  // The scrambled form in memory: a marker, two fillers and the scrambled text with its length.
  static std::string scrambled(std::string_view text);
  // None if the bytes bear no marker; throws if they are damaged.
  static std::optional<std::string> unscrambled(std::string_view bytes);

  static bool open(const std::string& path, engine::Type&, void* result);
  static bool parse(const std::string& content, engine::Type&, void* result, const std::string& name = "a text");
  static bool save(const engine::Type&, const void* info, const std::string& path, bool encrypt);
};

}  // namespace game
