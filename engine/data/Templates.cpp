#include "engine/data/Templates.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/TreeReader.h"

namespace engine {

namespace {
struct Template {
  Ref<SceneObject> root;
  TreeReader* reader = nullptr;  // set only while the template is being read
};
std::map<std::string, Template, std::less<>>& templates() {
  static std::map<std::string, Template, std::less<>> all;
  return all;
}
std::string xmlPath(std::string_view path) { return std::string(path) + ".xml"; }
}  // namespace

bool hasTemplate(std::string_view path) {
  auto i = templates().find(path);
  return (i != templates().end() && i->second.root) || !Resources::file(xmlPath(path)).empty();
}
Ref<SceneObject> findTemplate(std::string_view path) { return hasTemplate(path) ? loadTemplate(path) : nullptr; }
bool isTemplateLoading(std::string_view path) {
  auto i = templates().find(path);
  return i != templates().end() && i->second.reader;
}

Ref<SceneObject> loadTemplate(std::string_view path) {
  auto i = templates().find(path);
  if (i != templates().end() && i->second.root) return i->second.root;
  if (i != templates().end() && i->second.reader)
    return i->second.reader->firstTree();  // circular reference: this template is still being read
  auto text = Resources::bytes(xmlPath(path));
  if (!text) {
    Log::error("template '" + std::string(path) + "' not found");
    return nullptr;
  }
  Template& t = templates()[std::string(path)];
  TreeReader reader(*text, xmlPath(path));
  struct Reading {  // resets `reader` even if reading the template throws an exception
    Reading(Template& t, TreeReader& r) : read(t) { t.reader = &r; }
    ~Reading() { read.reader = nullptr; }
    Template& read;
  } reading(t, reader);
  if (reader.isValid()) {
    reader.readTree(0);
    t.root = reader.firstTree();
    reader.finish();
  }
  return t.root;
}

Ref<SceneObject> spawn(std::string_view path, Ref<SceneObject> parent) {
  auto t = loadTemplate(path);
  return t ? world.copy(t, parent) : nullptr;
}
Ref<SceneObject> spawn(std::string_view path, Vec3 position, Quat rotation, Ref<SceneObject> parent) {
  auto t = loadTemplate(path);
  return t ? world.copy(t, position, rotation, parent) : nullptr;
}

Ref<SceneObject> readTree(std::string_view text, std::string_view file) {
  TreeReader reader(text, std::string(file));
  if (!reader.isValid()) return nullptr;
  reader.readTree(0);
  auto trees = reader.finish();
  return trees.empty() ? nullptr : trees[0];
}

bool readAsset(Type& type, void* value, std::string_view path) {
  auto text = Resources::bytes(xmlPath(path));
  if (!text) {
    Log::error(std::string(type.name) + " '" + std::string(path) + "' not found");
    return false;
  }
  return TreeReader(*text, xmlPath(path)).readAsset(type, value);
}

}  // namespace engine
