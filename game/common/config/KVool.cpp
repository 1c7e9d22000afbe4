#include "game/common/config/KVool.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Value.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"
#include "game/common/log/Log.h"
#include "game/common/settings/MD5Code.h"

namespace game {

static constexpr int32_t marker = 5;  // the first four bytes of a scrambled file

static void appendInt(std::string& bytes, int32_t v) {  // little-endian
  for (int i = 0; i < 4; ++i) bytes += char(uint32_t(v) >> 8 * i);
}
static int32_t intAt(std::string_view bytes, size_t at) {
  uint32_t v = 0;
  for (size_t i = 0; i < 4; ++i) v |= uint32_t(uint8_t(bytes[at + i])) << 8 * i;
  return int32_t(v);
}

std::string KVool::scrambled(std::string_view text) {
  std::string code = MD5Code::Encode(text), bytes;
  appendInt(bytes, marker);
  appendInt(bytes, Random::range(0, 1000));
  appendInt(bytes, Random::range(0, 1000));
  size_t length = code.size();
  for (; length > 127; length >>= 7) bytes += char(length | 128);
  return bytes += char(length), bytes += code;
}

std::optional<std::string> KVool::unscrambled(std::string_view bytes) {
  if (bytes.size() < 4) throw std::runtime_error("the file is too short");
  if (intAt(bytes, 0) != marker) return std::nullopt;
  size_t at = 12, length = 0;
  for (int shift = 0;; shift += 7) {
    if (at >= bytes.size() || shift > 28) throw std::runtime_error("invalid length of the scrambled text");
    auto part = uint8_t(bytes[at++]);
    length |= size_t(part & 127) << shift;
    if (part < 128) break;
  }
  if (length > bytes.size() - at) throw std::runtime_error("the scrambled text is incomplete");
  return MD5Code::Decode(bytes.substr(at, length));
}

bool KVool::EncryptFile(const std::string& filePath) {
  auto text = Files::read(filePath);
  if (!text) return false;
  if (Files::write(filePath, scrambled(*text))) return true;
  Log::d("EncryptFile --- " + filePath + " cannot be written");
  return false;
}

std::string KVool::DecryptFile(const std::string& filePath) {
  auto bytes = Files::read(filePath);
  if (!bytes) return {};
  try {
    return unscrambled(*bytes).value_or(*bytes);
  } catch (const std::exception& x) {
    Log::e(filePath + "_____DecryptFile Error : " + x.what());
    return bytes->size() < 4 ? *bytes : std::string();
  }
}

bool KVool::open(const std::string& path, Type& type, void* result) {
  return parse(DecryptFile(path), type, result, path);
}

// Parses into a new value, so that fields missing from the XML get their defaults and `result` stays as it is after
// an error.
bool KVool::parse(const std::string& content, Type& type, void* result, const std::string& name) {
  if (content.find("!DOCTYPE") != content.npos) return false;
  AnyValue fresh(type);
  std::string problem;
  if (!parseXml(type, fresh.get(), content, problem)) {
    // Use the engine's log, because `Log` may be switched off and a broken table should always be reported.
    engine::Log::error("OpenSerializedInfoByContent error : " + name + ": " + problem);
    return false;
  }
  type.copy(result, fresh.get());
  return true;
}

bool KVool::save(const Type& type, const void* info, const std::string& path, bool encrypt) {
  std::string text = writeXml(type, info);
  return Files::write(path, encrypt ? scrambled(text) : text);
}

}  // namespace game
