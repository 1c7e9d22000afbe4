// Reads and writes C++ objects as XML. The files may be scrambled.
#pragma once
#include <optional>
#include <string>

#include "engine/core/Type.h"

namespace game {

class KVool {
 public:
  // The first two functions return false and leave `result` unchanged if the XML can't be parsed.
  template <class T> static bool OpenSerializedInfo(const std::string& path, T& result) {
    return open(path, *engine::typeOf<T>(), &result);
  }
  template <class T> static bool OpenSerializedInfoByContent(const std::string& content, T& result) {
    return parse(content, *engine::typeOf<T>(), &result);
  }
  template <class T> static bool SerializeInfo(const T& info, const std::string& path, bool encrypt) {
    return save(*engine::typeOf<T>(), &info, path, encrypt);
  }
  static bool EncryptFile(const std::string& filePath);  // scrambles a plain file
  // Returns the text of a scrambled or plain file. Returns an empty string if the file doesn't exist or its scrambled
  // text is incomplete.
  static std::string DecryptFile(const std::string& filePath);

  // Returns `text` in the format of scrambled files: a marker, two random numbers, the length of the scrambled text,
  // and the scrambled text itself.
  static std::string scrambled(std::string_view text);
  // Returns the original text, or std::nullopt if the bytes don't start with the marker. Throws an exception if there
  // are fewer than four bytes or the text is incomplete. Most other damage isn't detected.
  static std::optional<std::string> unscrambled(std::string_view bytes);

  static bool open(const std::string& path, engine::Type&, void* result);
  static bool parse(const std::string& content, engine::Type&, void* result, const std::string& name = "a text");
  static bool save(const engine::Type&, const void* info, const std::string& path, bool encrypt);
};

}  // namespace game
