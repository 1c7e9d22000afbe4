// Downloads updates of tables and other files from the configuration server.
//
// The server offers a list of files, some of which form groups (see UpdateInfo). New versions are downloaded to the
// temp folder. When all files of a group have been downloaded, they replace the old files together. First, their new
// version numbers are saved in the local copy of the list. Then the files are moved to the folder from which the game
// loads them.
//
// If the program is killed before that, or the files can't be replaced during play, they are moved at the next start.
// At each start, downloaded files are deleted if the release contains the same version or a newer one.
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
  static std::string UPDATE_FIEL_URL_ROOT;  // must end in '/'; `Initialize` appends the app ID
  static Ref<ConfigUpdateManager> instance;
  std::string defaultFileName = "updateConfig";
  UpdateInfo mLastUpdateInfo;  // local copy of the server's list; until it exists, the list shipped with the game
  int curVer = 0;              // version of `mLastUpdateInfo` when `Initialize` loaded it
  int newVer = 0;              // version of the list that the game should use; from CONFIG_VERSION in GameDataManager
  void onCreate() override;

  // Starts the update. Call this after setting CONFIG_VERSION in GameDataManager. Further calls do nothing.
  void Initialize();
  void loadDefaultConfig();
  bool checkLocalFileIsNew();           // marks missing files for download if the list is current; always returns false
  Routine loadNewConfig();              // downloads the server's list if necessary; if this succeeds, calls `compare`
  void compare();                       // deletes obsolete files; downloads or installs new versions
  Routine updateConfig(int index);      // downloads the file at this index in mLastUpdateInfo.items
  void CheckUpdateResult(UpdateItem&);  // tries to install a file if all files in its group are ready
  void TryReloadConfig(const std::vector<UpdateItem*>&);  // installs all of these files, or none
  bool ReloadFile(const UpdateItem&);                     // replaces the file in use with the one in the temp folder
  bool deleteFile(const UpdateItem&);  // deletes all downloaded copies; returns whether there were any
  bool isExternalFileExist(const UpdateItem&) const;
  std::string getUpdateFileRootPath(ConfigType type, const std::string& fileName, bool external, bool isTmp) const;
  void saveVersion(int version, const std::string& tag);
  int getCurVersion(const std::string& tag) const;
  void CreateDefaultConfig();  // developer tool: writes a sample list

 private:
  void finishLastUpdate();  // called at each start; moves and deletes files as described at the top of this header
  bool isSafe(const UpdateItem&) const;
  bool hasUpdate(const UpdateItem&) const;  // whether the server's version differs from `localVer` and isn't built in
  bool isInUse(const UpdateItem&) const;    // whether `localVer` is up to date and a downloaded file is in use
  bool isDownloaded(const UpdateItem&) const;  // whether the server's version is in the temp folder
  bool isUsable(const UpdateItem&) const;
  bool canReload(const std::vector<UpdateItem*>&) const;  // whether the files can be replaced while the game is running
  void merge(UpdateInfo fromServer);
  void indexItems();
  UpdateItem* findItem(int id);
  void readBuiltInList(const std::string& list);
  bool isBuiltIn(const UpdateItem&) const;   // whether the release contains the server's version or a newer one
  bool isObsolete(const UpdateItem&) const;  // whether the downloaded copies have to be deleted
  bool save() const;
  std::map<std::string, UpdateItem> mDefaultItemsMap;  // files in the release's own update list, by name
  std::map<int, size_t> mUpdateItems;                  // index in mLastUpdateInfo.items, by file ID
  std::vector<UpdeteGroup> mGroups;
};

}  // namespace game
