#include "game/common/config/FileUtil.h"

#include <gcrypt.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/Value.h"
#include "engine/data/Base64.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "engine/picture/Texture.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/log/Log.h"

namespace game {

REGISTER(ReplaceCfgItem)
REGISTER(FileUtil)
Ref<FileUtil> FileUtil::instance;
std::map<std::string, CallBack_Void_S> FileUtil::updateCallbacks;
std::map<std::string, Type*> FileUtil::loadedTableTypes;

void FileUtil::onCreate() {
  object().keepOnLoad();
  instance = this;
  for (auto& item : replaceCfgNames)
    if (item.enable && !item.oriFileName.empty() && !item.replacedFileName.empty())
      replaceCfgMap.emplace(item.oriFileName, item);
}

static std::string decodeResource(const std::string& name, const std::string& bytes) {
  try {
    auto text = KVool::unscrambled(bytes);
    Log::w(name + (text ? " 文件启用加密" : " 文件没有加密"));
    if (text && !text->empty()) return *text;
  } catch (const std::exception& x) { Log::e(name + " 解析出错 : " + x.what()); }
  return bytes;
}

// Loads an updated table. A damaged file is deleted. An update without rows is rejected.
static bool readUpdatedTable(const std::string& name, const std::string& path, Type& type, void* result) {
  AnyValue updated(type);
  if (!KVool::open(path, type, updated.get())) {
    Log::d(name + " 更新配置文件损坏");
    Files::remove(path);
    return false;
  }
  if (type.kind == Kind::List && !type.count(updated.get())) {
    engine::Log::error("ignoring the update of table " + name + ", which has no rows");
    return false;
  }
  type.copy(result, updated.get());
  return true;
}

bool FileUtil::load(const std::string& fileName, Type& type, void* result, CallBack_Void_S onUpdateCallback,
                    bool isDefault) {
  std::string name = CheckReplaceFile(fileName);
  if (onUpdateCallback) updateCallbacks[name] = std::move(onUpdateCallback);
  loadedTableTypes[name] = &type;
  std::string path = PathConfig::getFilePath(ConfigType::XML, name, true);
  bool isDeleted = false;
  if (!isDefault && Files::exists(path)) {
    if (readUpdatedTable(name, path, type, result)) return false;
    isDeleted = !Files::exists(path);
  }
  auto bytes = Resources::text("data/" + name);
  if (!bytes) engine::Log::warning("table 'data/" + name + "' not found");
  if (bytes && !bytes->empty()) KVool::parse(decodeResource(name, *bytes), type, result, "data/" + name);
  return isDeleted;
}

bool FileUtil::write(const char* what, const std::string& path, const Type& type, const void* info, bool encrypt) {
  Log::d(what + path);
  return KVool::save(type, info, path, encrypt);
}
bool FileUtil::writeToFile(std::string_view data, const std::string& filePath) {
  return Files::write(filePath, KVool::scrambled(data));
}

void FileUtil::makesureFileExist(const std::string& path, bool isDir) {
  std::error_code ignored;
  std::filesystem::create_directories(isDir ? path : path.substr(0, path.rfind('/')), ignored);
}
bool FileUtil::MoveFile(const std::string& scrPath, const std::string& destPath) {
  return !Files::exists(destPath) && Files::move(scrPath, destPath);
}

std::string FileUtil::CheckReplaceFile(const std::string& oriFileName) {
  if (!instance) return oriFileName;
  auto found = instance->replaceCfgMap.find(oriFileName);
  if (found == instance->replaceCfgMap.end()) return oriFileName;
  Log::d("replaceFile : " + oriFileName + " to " + found->second.replacedFileName);
  return found->second.replacedFileName;
}
bool FileUtil::hasInstalledUpdate(const std::string& fileName) {
  return Files::exists(PathConfig::getFilePath(ConfigType::XML, CheckReplaceFile(fileName), true));
}
bool FileUtil::HasCfg(const std::string& cfgName) {
  return Files::exists(PathConfig::getFilePath(ConfigType::XML, cfgName, true)) ||
         Resources::text("data/" + cfgName).has_value();
}
std::string FileUtil::GetRootDir() { return PathConfig::getDirPath(ConfigType::XML); }

void FileUtil::ReloadConfig(const std::string& fileName) {
  auto found = updateCallbacks.find(fileName);
  if (found == updateCallbacks.end()) return;
  auto callback = found->second;  // a copy, because the callback may replace itself
  try {
    callback(fileName);
    TablesEvent::publish();
  } catch (...) { Log::e(std::current_exception()); }
}

bool FileUtil::canReload(const std::string& fileName) {
  return !loadedTableTypes.contains(fileName) || updateCallbacks.contains(fileName);
}
bool FileUtil::isUsable(const std::string& fileName, const std::string& path) {
  auto known = loadedTableTypes.find(fileName);
  if (known == loadedTableTypes.end()) return true;
  AnyValue table(*known->second);
  return readUpdatedTable(fileName, path, *known->second, table.get());
}

bool FileUtil::readPlainXml(const std::string& path, Type& type, void* result) {
  auto text = Files::read(path);
  if (text) return KVool::parse(*text, type, result, path);
  Log::e("getPackageResource error : " + path + " not found");
  return false;
}

void FileUtil::getImg(const std::string& fileName, std::function<void(Ref<Texture>, bool)> callback) {
  std::string path = PathConfig::getFilePath(ConfigType::IMAGE, fileName, true);
  Ref<Texture> image;
  if (auto bytes = Files::read(path)) {
    image = Texture::decode(*bytes);
    if (!image) Files::remove(path);
  }
  if (!image) image = Texture::load(fileName);
  if (callback) callback(image, false);
}
Routine FileUtil::getAsset(std::string assetName, std::string fileName) {
  co_await nextFrame();
  std::string path = PathConfig::getFilePath(ConfigType::PREFAB, fileName, true);
  auto bytes = Files::read(path);
  if (!bytes) co_return;
  auto bundle = readTree(*bytes, path, {{"MeshFilter", "MeshRenderer", "Animator"}, "Pets/Model/"});
  if (!bundle || !bundle->findDescendant(assetName)) Log::e(assetName + " not found in " + path);
  if (bundle) destroyNow(bundle);
}

// Encrypts or decrypts with DES, also using the key as the initialisation vector. This isn't secure.
static std::optional<std::string> des(bool encrypt, std::string text, const std::string& key) {
  gcry_cipher_hd_t cipher;
  if (key.size() != 8 || text.size() % 8 || gcry_cipher_open(&cipher, GCRY_CIPHER_DES, GCRY_CIPHER_MODE_CBC, 0))
    return std::nullopt;
  auto* run = encrypt ? &gcry_cipher_encrypt : &gcry_cipher_decrypt;
  bool isGood = !gcry_cipher_setkey(cipher, key.data(), 8) && !gcry_cipher_setiv(cipher, key.data(), 8) &&
                !run(cipher, text.data(), text.size(), nullptr, 0);
  gcry_cipher_close(cipher);
  if (!isGood) return std::nullopt;
  return text;
}
std::string FileUtil::EncryptStr(const std::string& pToEncrypt, const std::string& sKey) {
  size_t fill = 8 - pToEncrypt.size() % 8;
  return toBase64(des(true, pToEncrypt + std::string(fill, char(fill)), sKey).value_or(""));
}
std::string FileUtil::DecryptStr(const std::string& pToDecrypt, const std::string& sKey) {
  std::string text = des(false, fromBase64(pToDecrypt).value_or(""), sKey).value_or("");
  size_t fill = text.empty() ? 0 : uint8_t(text.back());
  return fill > 8 || fill > text.size() ? "" : text.substr(0, text.size() - fill);
}

}  // namespace game
