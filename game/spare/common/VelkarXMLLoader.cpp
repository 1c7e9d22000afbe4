/*
 * Fetches the text of an XML file through Resources or Files and fills a list of records from it
 * by reflection, logging a failure at either step and reporting it to the caller.
 */
#include "game/spare/common/VelkarXMLLoader.h"

#include "engine/data/Files.h"
#include "engine/data/Xml.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(VelkarXMLItemInfo)

std::optional<std::string> VelkarXMLLoader::read(const std::string& filename, bool isResources) {
  auto bytes = isResources ? Resources::text(filename) : Files::read(filename + ".xml");
  if (bytes) return bytes;
  if (isResources)
    VelkarLog::Error("未能找到文件 " + Files::contentFolder + "/" + filename);
  else
    VelkarLog::Error("未能找到 File 文件 " + filename + ".xml");
  return std::nullopt;
}
// list must point to an object of exactly the type described by type, because void* hides any
// mismatch.
bool VelkarXMLLoader::parse(std::string_view bytes, Type& type, void* list) {
  if (readXml(type, list, bytes)) return true;
  VelkarLog::Error("未能创建deserializer");
  return false;
}

}  // namespace game
