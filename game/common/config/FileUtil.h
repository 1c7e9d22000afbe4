// The configuration tables. A table is found by its name: the updated copy in the data folder if there is a
// good one with rows, else the one under content/data. Both may be scrambled.
//
//   std::vector<Item> items;
//   FileUtil::loadConfig("items", items, this, &Shop::Reload);  // void Reload(const std::string& name): loads it again
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/config/KVool.h"
#include "game/common/config/PathConfig.h"

namespace engine {
class Texture;
}

namespace game {

struct ReplaceCfgItem {  // another table is loaded in place of the one asked for
  RECORD(ReplaceCfgItem, oriFileName, replacedFileName, enable, channels)
  std::string oriFileName, replacedFileName;
  bool enable = true;
  std::vector<std::string> channels;
};

class FileUtil final : public Component {
 public:
  COMPONENT(FileUtil, Component, replaceCfgNames, CheckReplaceFile, HasCfg, GetRootDir, ReloadConfig)
  static Ref<FileUtil> instance;
  std::vector<ReplaceCfgItem> replaceCfgNames;
  void onCreate() override;

  // True only when a damaged updated copy was deleted. `result` keeps its content when there is nothing to
  // load. The callback is told when the table was replaced; a table has one.
  template <class T>
  static bool loadConfig(const std::string& fileName, T& result, CallBack_Void_S onUpdateCallback = {},
                         bool isDefault = false) {
    return load(fileName, *typeOf<T>(), &result, std::move(onUpdateCallback), isDefault);
  }
  // The callback of an object, which isn't called once the object is gone. Without one, as without a callback, an update
  // counts from the next start on.
  template <class T, std::derived_from<Object> Owner, class Base>
  requires std::derived_from<Owner, Base>
  static bool loadConfig(const std::string& fileName, T& result, Owner* owner,
                         void (Base::*onUpdate)(const std::string&)) {
    if (!owner) return loadConfig(fileName, result);
    return loadConfig(fileName, result, [owner = Ref<Owner>(owner), onUpdate](const std::string& name) {
      if (owner) ((*owner).*onUpdate)(name);
    });
  }
  template <class T> static void parseToConfig(const std::string& content, T& result) {
    KVool::OpenSerializedInfoByContent(content, result);
  }
  // These write whole files or leave the old ones, and give false on a failure, which is logged.
  template <class T> static bool writeConfigToFile(const std::string& fileName, const T& info, bool encrypt) {
    return write("Write config to File : ", PathConfig::getFilePath(ConfigType::XML, fileName, true), *typeOf<T>(),
                 &info, encrypt);
  }
  template <class T> static bool writeConfigToPath(const std::string& filePath, const T& info, bool encrypt) {
    return write("Write config to File : ", filePath, *typeOf<T>(), &info, encrypt);
  }
  template <class T> static bool writeConfigToTmpFile(const std::string& fileName, const T& info, bool encrypt) {
    return write("Write config to temp File : ", PathConfig::getTmpFilePath(ConfigType::XML, fileName), *typeOf<T>(),
                 &info, encrypt);
  }
  static bool writeToFile(std::string_view data, const std::string& filePath);  // scrambled
  // Makes a folder: `path` itself, or the one in which that file lies.
  static void makesureFileExist(const std::string& path, bool isDir);
  static bool MoveFile(const std::string& scrPath, const std::string& destPath);  // not over another file

  static std::string CheckReplaceFile(const std::string& oriFileName);
  static bool HasCfg(const std::string& cfgName);
  static bool isUpdated(const std::string& fileName);  // there is an updated copy
  static std::string GetRootDir();
  static void ReloadConfig(const std::string& fileName);  // tells the table's owner
  static bool canReload(const std::string& fileName);     // false: somebody has read it who can't be told
  // Whether this file would do as that table. One that can't be read is deleted; a table that nobody has read may be any.
  static bool isUsable(const std::string& fileName, const std::string& path);

  template <class T> static bool getPackageResource(const std::string& fileName, T& result) {
    return readPlain(PathConfig::PATH_DIR_LOCAL() + "/" + fileName + ".xml", *typeOf<T>(), &result);
  }
  template <class T> static bool getResourceAtPath(const std::string& path, T& result) {
    return readPlain(path, *typeOf<T>(), &result);
  }
  static void getImg(const std::string& fileName, std::function<void(Ref<Texture>, bool)>);
  static Routine getAsset(std::string assetName, std::string fileName);
  // Nothing secret may rely on these.
  static std::string EncryptStr(const std::string& pToEncrypt, const std::string& sKey);
  static std::string DecryptStr(const std::string& pToDecrypt, const std::string& sKey);

 private:
  static bool load(const std::string& fileName, Type&, void* result, CallBack_Void_S, bool isDefault);
  static bool write(const char* what, const std::string& path, const Type&, const void* info, bool encrypt);
  static bool readPlain(const std::string& path, Type&, void* result);
  static std::map<std::string, CallBack_Void_S> updateCallbacks;
  static std::map<std::string, Type*> knownTables;  // what was read so far
  std::map<std::string, ReplaceCfgItem> replaceCfgMap;
};

}  // namespace game
