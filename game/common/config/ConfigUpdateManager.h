// Replaces tables and other files by newer ones from the configuration server: files are downloaded into the
// temp folder, and those of one group come into use together once all of them are there. That is the moment at which the
// stored list says so: a start moves what is still to be moved, and deletes what a new release has brought along,
// before any table is read.
#pragma once
#include <map>

#include "game/common/Common.h"
#include "game/common/config/UpdateInfo.h"

namespace game {

class ConfigUpdateManager final : public Component {
 public:
  COMPONENT(ConfigUpdateManager, Component, defaultFileName, UPDATE_FIEL_URL_ROOT, curVer, newVer, mLastUpdateInfo,
            Initialize)
  static constexpr const char *KEY_VERSION = "_key_v_", *KEY_CONFIG_VERSION = "_c_v_k_";
  static std::string UPDATE_FIEL_URL_ROOT;  // ends in "/r3d/"
  static Ref<ConfigUpdateManager> instance;
  std::string defaultFileName = "updateConfig";
  UpdateInfo mLastUpdateInfo;  // without items until loaded
  int curVer = 0, newVer = 0;
  void onCreate() override;

  void Initialize();  // after the slot CONFIG_VERSION was set; only the first call of a process counts
  void loadDefaultConfig();
  bool checkLocalFileIsNew();  // forgets versions whose files are lost; always false
  Routine loadNewConfig();
  void compare();
  Routine updateConfig(int index);  // of the item in mLastUpdateInfo
  void CheckUpdateResult(UpdateItem&);
  void TryReloadConfig(const std::vector<UpdateItem*>&);  // all of them come into use, or none
  bool ReloadFile(const UpdateItem&);
  void deleteFile(const UpdateItem&);
  bool isExternalFileExist(const UpdateItem&) const;
  std::string getUpdateFileRootPath(ConfigType type, const std::string& fileName, bool external, bool isTmp) const;
  void saveVersion(int version, const std::string& tag);
  int getCurVersion(const std::string& tag) const;
  void CreateDefaultConfig();  // writes a sample list for authors

 private:
  void finishLastUpdate();
  bool isSafe(const UpdateItem&) const;
  bool isFresh(const UpdateItem&) const;       // newer than what is in use
  bool isInUse(const UpdateItem&) const;       // its present version, which was downloaded
  bool isDownloaded(const UpdateItem&) const;  // its present version lies in the temp folder
  bool isUsable(const UpdateItem&) const;
  bool canReload(const std::vector<UpdateItem*>&) const;  // at once, and together
  void merge(UpdateInfo fromServer);
  void indexItems();
  UpdateItem* itemOf(int id);
  void readBuiltIn(const std::string& list);
  bool isBuiltIn(const UpdateItem&) const;   // the built-in copy has that version or a newer one
  bool isObsolete(const UpdateItem&) const;  // its downloaded copies have to go
  bool save() const;
  std::map<std::string, UpdateItem> mDefaultItemsMap;
  std::map<int, size_t> mUpdateItems;  // by id: the place in mLastUpdateInfo.items
  std::vector<UpdeteGroup> mGroups;
};

}  // namespace game
