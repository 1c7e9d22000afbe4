// The list of files that the configuration server offers, and the versions of these files on this device.
#pragma once
#include "engine/core/Names.h"
#include "game/common/config/PathConfig.h"

namespace game {

struct UpdateItem {
  RECORD(UpdateItem, fileName, id, url, version, localVer, downloadVer, type)
  std::string fileName = "fileName";
  int id = 0;
  std::string url = "url";
  int version = 1;  // version on the server; in the release's own list, the version of the built-in file
  // Version of the last update that was installed, or will be at the next start; 0 if there is none. If it is negative
  // and the release doesn't contain the file, all downloaded copies of the file are deleted.
  int localVer = 0;
  int downloadVer = 0;  // version that was last downloaded to the temp folder; 0 if there is none
  ConfigType type = ConfigType::XML;
};

// Files that have to be replaced together.
struct UpdeteGroup {
  RECORD(UpdeteGroup, groupId, groupIds)
  int groupId = 0;
  std::vector<int> groupIds;  // IDs of the files
};

struct UpdateInfo {
  RECORD(UpdateInfo, url, version, items, groups)
  std::string url;
  int version = 0;
  std::vector<UpdateItem> items;
  std::vector<UpdeteGroup> groups;
};

}  // namespace game
