#include <filesystem>
#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/data/Document.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "engine/data/TreeReader.h"

namespace engine {

static std::string rootOf(const std::string& text) {  // of what is no XML: nothing
  pugi::xml_document document;
  std::string problem;
  return parseDocument(document, text, problem) ? document.document_element().name() : "";
}

static void tryScene(const std::string& text, const std::string& file) {
  TreeReader reader(text, file);
  for (size_t i = 0, n = reader.treeCount(); i < n; ++i) reader.readTree(i);
  for (auto& tree : reader.finish()) destroyNow(tree);
}

int checkContent() {
  int problems = 0;
  int listener = Log::listen([&](LogLevel level, std::string_view) { problems += level == LogLevel::Error; });
  std::error_code none;
  std::vector<std::string> files;
  for (auto& entry : std::filesystem::recursive_directory_iterator(Files::contentFolder, none))
    if (entry.path().extension() == ".xml") files.push_back(entry.path().string());
  std::sort(files.begin(), files.end());
  for (auto& file : files) {
    std::string path = file.substr(Files::contentFolder.size() + 1), text = Files::read(file).value_or("");
    std::string root = rootOf(text);
    path.resize(path.size() - 4);
    if (root == "object" || root == "template")
      loadTemplate(path);
    else if (root == "scene")
      tryScene(text, path + ".xml");
    else if (Type* type = Type::find(root); type && type->load)
      type->load(path);
    else if (root.empty())
      Log::error(path + ".xml: this is no XML");
  }
  Log::unlisten(listener);
  return problems;
}

}  // namespace engine
