// Reads and writes a record of type T as an XML file. The game reads such files from its resources. The level tools
// also write them.
#pragma once
#include <optional>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace game {

template <class T> class XMLReader {
 public:
  XMLReader(std::string dir, std::string fileName) : dir(std::move(dir)), fileName(std::move(fileName)) {
    if (!this->dir.ends_with('/')) this->dir += '/';
  }
  // Returns nullopt if the file doesn't exist. Throws an exception if it can't be parsed.
  std::optional<T> ImportXMLDataInEditorMode() const { return parsed(engine::Files::read(dir + fileName), fileName); }
  static std::optional<T> ImportXMLDataInPlayingMode(std::string path) {
    if (path.ends_with(".xml")) path.resize(path.size() - 4);
    return parsed(engine::Resources::text(path), path);
  }
  void ExportXMLDataInEditorMode(const T& data) const { engine::Files::write(dir + fileName, engine::writeXml(data)); }
  void DeleteXMLData() const { engine::Files::remove(dir + fileName); }

 private:
  static std::optional<T> parsed(const std::optional<std::string>& text, const std::string& file) {
    if (!text) return std::nullopt;
    T data;
    if (!engine::readXml(data, *text, file)) throw std::runtime_error("parsing '" + file + "' failed");
    return data;
  }
  std::string dir, fileName;
};

}  // namespace game
