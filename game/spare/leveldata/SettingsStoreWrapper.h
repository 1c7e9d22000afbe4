// A wrapper around `Settings` that can also store byte arrays, as Base64.
#pragma once
#include "engine/data/Settings.h"
#include "game/spare/leveldata/StringUtil.h"

namespace game {

// Has no state of its own and passes calls straight to `Settings`. Byte arrays share their keys
// with strings, so `GetString` on such a key returns the Base64 text.
struct SettingsStoreWrapper {
  static void SetString(std::string_view key, std::string_view value) { Settings::setText(key, value); }
  static void SetInt(std::string_view key, int value) { Settings::setInt(key, value); }
  static void SetFloat(std::string_view key, float value) { Settings::setFloat(key, value); }
  static std::string GetString(std::string_view key, std::string otherwise = {}) {
    return Settings::getText(key, std::move(otherwise));
  }
  static int GetInt(std::string_view key, int otherwise = 0) { return Settings::getInt(key, otherwise); }
  static float GetFloat(std::string_view key, float otherwise = 0) { return Settings::getFloat(key, otherwise); }
  static void SetByteArray(std::string_view key, std::string_view bytes) {
    // Base64 makes any bytes, including zeros, storable as text, at the cost of four characters
    // for every three bytes.
    SetString(key, StringUtil::EncodeTo64(bytes));
  }
  static std::string GetByteArray(std::string_view key, std::string otherwise = {}) {
    auto text = GetString(key);
    // Text that can't be decoded gives `otherwise`, just like a missing entry. An array stored
    // empty can't be told apart from a missing one, so it gives `otherwise` too.
    return text.empty() ? otherwise : StringUtil::DecodeFrom64ToByteArray(text).value_or(otherwise);
  }
  static void DeleteAll() { Settings::clear(); }
  static void DeleteKey(std::string_view key) { Settings::remove(key); }
  static bool HasKey(std::string_view key) { return Settings::has(key); }
  static void Save() { Settings::flush(); }
};

}  // namespace game
