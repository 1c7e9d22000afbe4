// The list of files that the configuration server offers, and what this device has of them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/config/PathConfig.h"

namespace game {

struct UpdateItem {
  RECORD(UpdateItem, fileName, id, url, version, localVer, downloadVer, type)
  std::string fileName = "fileName";
  int id = 0;
  std::string url = "url";
  int version = 1;      // on the server
  int localVer = 0;     // in use; below 0: its copies are to be removed
  int downloadVer = 0;  // waiting in the temp folder
  ConfigType type = ConfigType::XML;
};

struct UpdeteGroup {  // files that come into use together
  RECORD(UpdeteGroup, groupId, groupIds)
  int groupId = 0;
  std::vector<int> groupIds;
};

struct UpdateInfo {
  RECORD(UpdateInfo, url, version, items, groups)
  std::string url;
  int version = 0;
  std::vector<UpdateItem> items;
  std::vector<UpdeteGroup> groups;
};

}  // namespace game
