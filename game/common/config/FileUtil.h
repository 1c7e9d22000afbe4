// Loads the configuration tables by name. If the configuration server has provided an update for the table, and the
// update is valid and not empty, it is loaded. Otherwise, the table in content/data is loaded. Both files may be
// scrambled.
//
//   std::vector<Item> items;
//   FileUtil::loadConfig("items", items, this, &Shop::Reload);
//
// `void Shop::Reload(const std::string& name)` is called when the table has been updated, and must load it again.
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

// Makes the game load the table `replacedFileName` instead of `oriFileName`.
struct ReplaceCfgItem {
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

  // Loads a table. If it can't be loaded, `result` is left unchanged. Returns true only if a damaged update was
  // found and deleted.
  //
  // The callback is called when the table has been updated. Each table has only one callback, so a new callback
  // replaces the old one. If `isDefault` is true, updates are ignored and the table shipped with the game is loaded.
  template <class T>
  static bool loadConfig(const std::string& fileName, T& result, CallBack_Void_S onUpdateCallback = {},
                         bool isDefault = false) {
    return load(fileName, *typeOf<T>(), &result, std::move(onUpdateCallback), isDefault);
  }
  // Overload whose callback is a member function of `owner`. It isn't called once `owner` has been destroyed. If
  // `owner` is null, no callback is registered.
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
  // These functions return false if the file can't be written. The old file is then left as it was.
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
  static bool writeToFile(std::string_view data, const std::string& filePath);  // scrambles the data
  // Creates the folder `path` or, if `isDir` is false, the folder that contains the file `path`.
  static void makesureFileExist(const std::string& path, bool isDir);
  static bool MoveFile(const std::string& scrPath, const std::string& destPath);  // fails if `destPath` exists

  // Returns the name of the table that is loaded instead of `oriFileName`, or `oriFileName` itself.
  static std::string CheckReplaceFile(const std::string& oriFileName);
  static bool HasCfg(const std::string& cfgName);
  static bool hasInstalledUpdate(const std::string& fileName);  // whether an updated table has been installed
  static std::string GetRootDir();
  // Calls the table's callback, and then publishes a TablesEvent. Does nothing if the table has no callback.
  static void ReloadConfig(const std::string& fileName);
  static bool canReload(const std::string& fileName);  // false if the table has been loaded but has no callback
  // Returns whether the file `path` can replace the table `fileName`. The file is deleted if it is damaged. If the
  // table hasn't been loaded yet, its format is unknown, and the result is true.
  static bool isUsable(const std::string& fileName, const std::string& path);

  template <class T> static bool getPackageResource(const std::string& fileName, T& result) {
    return readPlainXml(PathConfig::PATH_DIR_LOCAL() + "/" + fileName + ".xml", *typeOf<T>(), &result);
  }
  template <class T> static bool getResourceAtPath(const std::string& path, T& result) {
    return readPlainXml(path, *typeOf<T>(), &result);
  }
  // Loads a picture and passes it to the callback, whose second argument is always false.
  static void getImg(const std::string& fileName, std::function<void(Ref<Texture>, bool)>);
  // Only checks the downloaded file `fileName`: logs an error if it doesn't contain the asset.
  static Routine getAsset(std::string assetName, std::string fileName);
  // These two functions aren't secure. Don't use them for anything secret.
  static std::string EncryptStr(const std::string& pToEncrypt, const std::string& sKey);
  static std::string DecryptStr(const std::string& pToDecrypt, const std::string& sKey);

 private:
  static bool load(const std::string& fileName, Type&, void* result, CallBack_Void_S, bool isDefault);
  static bool write(const char* what, const std::string& path, const Type&, const void* info, bool encrypt);
  static bool readPlainXml(const std::string& path, Type&, void* result);
  static std::map<std::string, CallBack_Void_S> updateCallbacks;
  static std::map<std::string, Type*> loadedTableTypes;  // types of the tables that have been loaded
  std::map<std::string, ReplaceCfgItem> replaceCfgMap;
};

}  // namespace game
