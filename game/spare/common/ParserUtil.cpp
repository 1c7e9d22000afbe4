/*
 * Loads the hero and store tables from XML resources into lists of records. Both parsers share one
 * template, which fills a wrapper record standing for the root element and hands back its rows.
 */
#include "game/spare/common/ParserUtil.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace game {

REGISTER(StoreItemModel)
REGISTER(ParserUtil::RoleModel)

namespace {
// The outer structs exist only to let two different types both be called itemslist.
struct RoleFile {
  struct itemslist {  // must have the same name as the root element
    RECORD(itemslist, items)
    std::vector<ParserUtil::RoleModel> items;
  };
};
struct StoreFile {
  struct itemslist {
    RECORD(itemslist, items)
    std::vector<StoreItemModel> items;
  };
};
REGISTER(RoleFile::itemslist)
REGISTER(StoreFile::itemslist)

template <class File> auto read(const std::string& path) {
  File file;
  if (auto text = Resources::text(path))
    readXml(file, *text, path);
  else
    Log::error("table '" + path + "' not found");
  // A member isn't moved implicitly on return, so without std::move the whole list would be
  // copied.
  return std::move(file.items);
}
}  // namespace

std::vector<ParserUtil::RoleModel> ParserUtil::parserRoles() { return read<RoleFile::itemslist>("data/roles"); }
std::vector<StoreItemModel> ParserUtil::parserStoreItems() { return read<StoreFile::itemslist>("data/store"); }

}  // namespace game
