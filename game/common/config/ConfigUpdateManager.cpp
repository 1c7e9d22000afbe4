/*
 * Keeps the config files on the device in step with a list on a server. onCreate completes what
 * the last run left pending; Initialize has to come later, because it appends the version to
 * defaultFileName, and then starts loadNewConfig. From there, control passes through merge,
 * indexItems and compare to updateConfig for downloads, then to CheckUpdateResult and
 * TryReloadConfig. A download is first stored in a temporary place and moved later. The saved list
 * records the progress: downloadVer is the version that was downloaded, localVer the one approved
 * for use.
 */
#include "game/common/config/ConfigUpdateManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/net/Http.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(UpdateItem)
REGISTER(UpdeteGroup)
REGISTER(UpdateInfo)
REGISTER(ConfigUpdateManager)
Ref<ConfigUpdateManager> ConfigUpdateManager::instance;
std::string ConfigUpdateManager::UPDATE_FIEL_URL_ROOT = "https://config.example.com/r3d/";

static constexpr const char* addressSetting = "config_server";  // setting that replaces the server's address

// Rejects unsafe entries in the server's list. The game writes and deletes files with the names in this list, so a name
// mustn't lead to another folder. The type NONE is also rejected, because files of this type would be stored next to
// the settings.
bool ConfigUpdateManager::isSafe(const UpdateItem& item) const {
  bool isGood = Files::isSafeName(item.fileName) && item.type != ConfigType::NONE && item.fileName != defaultFileName;
  if (!isGood)
    engine::Log::warning("ignoring a file of the update list, because its name or type isn't allowed: " +
                         item.fileName);
  return isGood;
}
static std::string entryText(const UpdateItem& item) {
  return item.fileName + " __" + std::to_string(item.version) + "__" + std::to_string(item.localVer);
}

void ConfigUpdateManager::onCreate() {
  object().keepOnLoad();
  instance = this;
  finishLastUpdate();
}
// Finds the last run's list by the stored version, since defaultFileName has no version suffix
// yet. This fills mDefaultItemsMap for that old list, and Initialize replaces the content later.
void ConfigUpdateManager::finishLastUpdate() {
  std::string list = defaultFileName + std::to_string(getCurVersion(KEY_CONFIG_VERSION));
  if (!FileUtil::HasCfg(list)) return;
  UpdateInfo last;
  FileUtil::loadConfig(list, last);
  readBuiltInList(list);
  std::vector<std::string> changed;
  for (auto& item : last.items) {
    if (!isSafe(item)) continue;
    // A localVer equal to version means that TryReloadConfig approved the file, so if it still
    // lies in the temporary place, it is moved now. With version 5 and localVer 4, it stays there.
    bool hasChanged =
        isObsolete(item) ? deleteFile(item) : item.version == item.localVer && isDownloaded(item) && ReloadFile(item);
    if (hasChanged) changed.push_back(item.fileName);
  }
  for (auto& name : changed) FileUtil::ReloadConfig(name);  // services that started earlier have loaded the old tables
}

void ConfigUpdateManager::Initialize() {
  if (newVer) return;
  UPDATE_FIEL_URL_ROOT = Settings::getText(addressSetting, UPDATE_FIEL_URL_ROOT);
  UPDATE_FIEL_URL_ROOT += std::to_string(GameDataManager::getVali(G_DataType::GAME_APP_ID)) + "/";
  Log::d("ConfigUpdateManager Initialize");
  newVer = GameDataManager::getVali(G_DataType::CONFIG_VERSION);
  defaultFileName += std::to_string(newVer);
  bool isDamaged = FileUtil::loadConfig(defaultFileName, mLastUpdateInfo);
  Log::d(defaultFileName + " new config load result: _isNewVerResDirty_" + (isDamaged ? "True" : "False"));
  std::erase_if(mLastUpdateInfo.items, [&](auto& item) { return !isSafe(item); });
  curVer = mLastUpdateInfo.version;
  int last = getCurVersion(KEY_CONFIG_VERSION);
  // Positive values of localVer drop to 0 and negative ones stay, because isObsolete tests for
  // them: 5 becomes 0, -1 stays -1.
  if (last && last != newVer)  // the files on the device were downloaded for another version of the list
    for (auto& item : mLastUpdateInfo.items) item.localVer = std::min(item.localVer, 0), item.downloadVer = 0;
  try {
    // Replaces the built-in versions that finishLastUpdate read for the previous list, which
    // compare would otherwise use.
    loadDefaultConfig();
    if (newVer <= 0) return;
    checkLocalFileIsNew();
    startRoutine(loadNewConfig());
  } catch (...) { Log::e(std::current_exception()); }
}

void ConfigUpdateManager::loadDefaultConfig() { readBuiltInList(defaultFileName); }
void ConfigUpdateManager::readBuiltInList(const std::string& list) {
  UpdateInfo builtIn;
  FileUtil::loadConfig(list, builtIn, {}, true);
  Log::d("on new old load result: " + std::to_string(builtIn.version));
  mDefaultItemsMap.clear();
  for (auto& item : builtIn.items) mDefaultItemsMap[item.fileName] = item;
}

// Resets entries that have no current file in either place. If version, localVer and downloadVer
// are 4 but both files are gone, the last two return to 0 and the file counts as outdated again.
// The result is false on every path.
bool ConfigUpdateManager::checkLocalFileIsNew() {
  if (curVer < newVer) return false;
  for (auto& item : mLastUpdateInfo.items) {
    if (item.localVer >= 0 && !isInUse(item) && !isDownloaded(item)) item.localVer = item.downloadVer = 0;
  }
  return false;
}

Routine ConfigUpdateManager::loadNewConfig() {
  // If this request fails, the routine ends before compare, so no file is deleted or replaced.
  if (mLastUpdateInfo.items.empty() || curVer != newVer) {
    auto answer = Http::get(UPDATE_FIEL_URL_ROOT + defaultFileName + ".xml");
    co_await answer;
    if (!answer->hasSucceeded()) {
      Log::e("check update list error == " + answer->error());
      co_return;
    }
    UpdateInfo fromServer;
    if (KVool::OpenSerializedInfoByContent(answer->bytes(), fromServer) && !fromServer.items.empty())
      merge(std::move(fromServer));
  }
  if (mLastUpdateInfo.items.empty()) co_return;
  indexItems();
  compare();
}

void ConfigUpdateManager::merge(UpdateInfo fromServer) {
  auto& items = mLastUpdateInfo.items;
  if (items.empty() && !mLastUpdateInfo.version) mLastUpdateInfo.version = fromServer.version;
  mLastUpdateInfo.groups = std::move(fromServer.groups);
  for (auto& item : fromServer.items) {
    if (!isSafe(item)) continue;
    auto known = std::find_if(items.begin(), items.end(), [&](auto& i) { return i.fileName == item.fileName; });
    if (known != items.end()) {
      // Leaving localVer and downloadVer alone lets compare see the difference: version 5 against
      // localVer 4 is an update.
      known->version = item.version;
      continue;
    }
    item.localVer = item.downloadVer = 0;
    items.push_back(item);
  }
}

void ConfigUpdateManager::indexItems() {
  mUpdateItems.clear();
  // Stores positions, because pointers would dangle if the vector grew. After items are removed or
  // reordered, the map is wrong until indexItems runs again.
  for (size_t i = 0; i < mLastUpdateInfo.items.size(); ++i) mUpdateItems[mLastUpdateInfo.items[i].id] = i;
  for (auto& group : mLastUpdateInfo.groups) {
    auto known = std::find_if(mGroups.begin(), mGroups.end(), [&](auto& g) { return g.groupId == group.groupId; });
    if (known != mGroups.end())
      *known = group;
    else
      mGroups.push_back(group);
  }
}
UpdateItem* ConfigUpdateManager::findItem(int id) {
  auto found = mUpdateItems.find(id);
  return found == mUpdateItems.end() ? nullptr : &mLastUpdateInfo.items[found->second];
}

// With version 5 and localVer 3, a built-in version 4 gives true and a built-in version 5 gives
// false.
bool ConfigUpdateManager::hasUpdate(const UpdateItem& item) const {
  return item.version != item.localVer && !isBuiltIn(item);
}
bool ConfigUpdateManager::isInUse(const UpdateItem& item) const {
  return item.version == item.localVer && isExternalFileExist(item);
}
bool ConfigUpdateManager::isDownloaded(const UpdateItem& item) const {
  return item.version == item.downloadVer && Files::exists(getUpdateFileRootPath(item.type, item.fileName, true, true));
}
bool ConfigUpdateManager::isBuiltIn(const UpdateItem& item) const {
  auto builtIn = mDefaultItemsMap.find(item.fileName);
  return builtIn != mDefaultItemsMap.end() && builtIn->second.version >= item.version;
}
// A downloaded copy isn't needed if the built-in file is at least as new. A negative localVer
// marks an entry for removal unless a built-in file has its name.
bool ConfigUpdateManager::isObsolete(const UpdateItem& item) const {
  return isBuiltIn(item) || (item.localVer < 0 && !mDefaultItemsMap.contains(item.fileName));
}

void ConfigUpdateManager::compare() {
  saveVersion(newVer, KEY_CONFIG_VERSION);
  Settings::flush();  // saves the version now, in case the program is killed while it deletes files
  for (auto& item : mLastUpdateInfo.items)
    if (isObsolete(item)) deleteFile(item);
  for (size_t i = 0, n = mLastUpdateInfo.items.size(); i < n; ++i) {
    UpdateItem& item = mLastUpdateInfo.items[i];
    if (isObsolete(item) || isInUse(item)) continue;
    if (item.version == item.localVer) {
      // This file is approved and waits in the temporary place for the move on the next start.
      if (isDownloaded(item)) continue;
      Log::d("file not exist and download it");
      item.localVer = item.downloadVer = 0;
      startRoutine(updateConfig(int(i)));
    } else if (isDownloaded(item)) {
      CheckUpdateResult(item);
      Log::d("config has already download but not copy : " + entryText(item));
    } else {
      Log::d("update config : " + entryText(item));
      startRoutine(updateConfig(int(i)));
    }
  }
}

Routine ConfigUpdateManager::updateConfig(int index) {
  // The copy keeps the URL and version of this request across the wait. Afterwards the entry is
  // looked up again by index, since a reference could dangle if the vector changed.
  UpdateItem item = mLastUpdateInfo.items.at(size_t(index));
  Log::d("更新配置==" + item.fileName);
  if (Http::isSecure(UPDATE_FIEL_URL_ROOT) && !Http::isSecure(item.url)) {
    engine::Log::error("not downloading over an insecure connection: " + item.url);
    co_return;
  }
  auto answer = Http::get(item.url);
  co_await answer;
  if (!answer->hasSucceeded() || answer->bytes().empty()) {
    Log::d("download error " + answer->error() + "___" + item.url);
    co_return;
  }
  UpdateItem& updated = mLastUpdateInfo.items.at(size_t(index));
  // The record is cleared and saved before the file is overwritten. Otherwise, a stop in the
  // middle of writing would leave a list that calls a partial file downloaded.
  if (std::exchange(updated.downloadVer, 0) && !save())
    co_return;  // don't overwrite the old download, because the stored list still refers to it
  std::string path = getUpdateFileRootPath(item.type, item.fileName, true, true);
  bool isWritten =
      item.type == ConfigType::XML ? FileUtil::writeToFile(answer->bytes(), path) : Files::write(path, answer->bytes());
  if (!isWritten) {
    Log::e("UPDATE ERROR : " + path + " cannot be written__" + item.url);
    co_return;
  }
  updated.downloadVer = item.version;
  save();
  CheckUpdateResult(updated);
}

// Installs the groups whose members are all ready. If group {1, 2} lacks file 2 when 1 arrives,
// nothing happens; the call for 2 then finds both. An unknown ID keeps its group incomplete, so
// the pointers collected below aren't null.
void ConfigUpdateManager::CheckUpdateResult(UpdateItem& item) {
  bool isInAnyGroup = false;
  std::vector<const UpdeteGroup*> complete;
  auto isReady = [&](int id) {
    UpdateItem* member = findItem(id);
    bool isHere = member && (isBuiltIn(*member) || isInUse(*member) || isDownloaded(*member));
    Log::e((isHere ? "该文件已经更新 -- " : "有关联文件没有下载完成 -- ") +
           (member ? member->fileName : std::to_string(id)));
    return isHere;
  };
  for (auto& group : mGroups) {
    auto& ids = group.groupIds;
    isInAnyGroup |= std::find(ids.begin(), ids.end(), item.id) != ids.end();
    if (std::all_of(ids.begin(), ids.end(), isReady)) complete.push_back(&group);
  }
  for (auto* group : complete) {
    std::vector<UpdateItem*> members;
    for (int id : group->groupIds) members.push_back(findItem(id));
    TryReloadConfig(members);
  }
  // An item of an incomplete group has to wait for the other members, so this is limited to items
  // without a group.
  if (!isInAnyGroup) TryReloadConfig({&item});
}

void ConfigUpdateManager::TryReloadConfig(const std::vector<UpdateItem*>& items) {
  // One unusable table holds back the whole set, before any record has changed.
  if (!std::ranges::all_of(items, [&](auto* item) { return !hasUpdate(*item) || isUsable(*item); })) return;
  // This must be asked before the loop below sets localVer, because canReload relies on hasUpdate,
  // which is false for these items from then on.
  bool canInstallNow = canReload(items);
  std::vector<UpdateItem*> fresh;
  for (auto* item : items) {
    if (!hasUpdate(*item)) continue;
    item->localVer = item->version;
    fresh.push_back(item);
  }
  // If `canInstallNow` is false, the files are moved the next time the game starts.
  if (fresh.empty() || !save() || !canInstallNow) return;
  // The approval is already saved, so if the program stops during these moves, finishLastUpdate
  // completes them. All moves come before the first reload, so that a callback that reads another
  // table of the group finds its new file.
  for (auto* item : fresh) ReloadFile(*item);
  for (auto* item : fresh) {
    Log::e("文件更新完成--" + item->fileName);
    FileUtil::ReloadConfig(item->fileName);
  }
}
bool ConfigUpdateManager::isUsable(const UpdateItem& item) const {
  return item.type != ConfigType::XML ||
         FileUtil::isUsable(item.fileName, getUpdateFileRootPath(item.type, item.fileName, true, true));
}
// A group of files is replaced while the game is running only if each table that it replaces has a callback to reload
// it, or hasn't been loaded yet. Otherwise, the game would use some new and some old tables.
bool ConfigUpdateManager::canReload(const std::vector<UpdateItem*>& items) const {
  return items.size() == 1 || std::ranges::all_of(items, [&](auto* item) {
           // A member without an update blocks the set while its file is still in the temporary
           // place, for example because it was approved earlier and waits for the next start.
           return hasUpdate(*item) ? item->type != ConfigType::XML || FileUtil::canReload(item->fileName)
                                   : !isDownloaded(*item);
         });
}

// On failure, localVer keeps the approved version, so finishLastUpdate tries again on the next
// start if the temporary file is still there.
bool ConfigUpdateManager::ReloadFile(const UpdateItem& item) {
  FileUtil::makesureFileExist(PathConfig::getDirPath(item.type), true);
  if (Files::move(getUpdateFileRootPath(item.type, item.fileName, true, true),
                  getUpdateFileRootPath(item.type, item.fileName, true, false)))
    return true;
  Log::e(item.fileName + "  ReloadFile Error : ");
  return false;
}

// Returns true if at least one of the two copies existed, which tells finishLastUpdate to reload
// the table.
bool ConfigUpdateManager::deleteFile(const UpdateItem& item) {
  bool isDeleted = false;
  for (bool isTmp : {true, false}) {
    std::string path = getUpdateFileRootPath(item.type, item.fileName, true, isTmp);
    if (!Files::exists(path)) continue;
    Files::remove(path);
    isDeleted = true;
    Log::d((isTmp ? "delete update temp config file " : "delete update config file ") + item.fileName);
  }
  return isDeleted;
}

bool ConfigUpdateManager::isExternalFileExist(const UpdateItem& item) const {
  return Files::exists(getUpdateFileRootPath(item.type, item.fileName, true, false));
}
std::string ConfigUpdateManager::getUpdateFileRootPath(ConfigType type, const std::string& fileName, bool external,
                                                       bool isTmp) const {
  return isTmp ? PathConfig::getTmpFilePath(type, fileName) : PathConfig::getFilePath(type, fileName, external);
}
bool ConfigUpdateManager::save() const { return FileUtil::writeConfigToFile(defaultFileName, mLastUpdateInfo, true); }

void ConfigUpdateManager::saveVersion(int version, const std::string& tag) {
  // Key and value are both encoded, so getCurVersion has to build the key in the same way.
  PlayerUtils::Save(MD5Code::Encode(KEY_VERSION + tag), MD5Code::Encode(std::to_string(version)));
}
int ConfigUpdateManager::getCurVersion(const std::string& tag) const {
  int version = 0;
  readText(version, MD5Code::Decode(PlayerUtils::GetString(MD5Code::Encode(KEY_VERSION + tag), "")));
  return version;
}

}  // namespace game
