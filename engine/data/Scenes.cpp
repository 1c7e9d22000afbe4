#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/data/Document.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "engine/data/TreeReader.h"

namespace engine {

REGISTER(Scenes)
REGISTER(Scenes::Loading)

int Scenes::current = -1;
std::string Scenes::currentName;

static std::vector<std::string> sceneNames() {
  std::vector<std::string> names;
  pugi::xml_document document;
  std::string problem = "the file is missing";
  auto text = Resources::bytes("scenes.xml");
  if (!text || !parseDocument(document, *text, problem)) Log::error("scenes.xml: " + problem);
  for (auto scene : document.document_element().children("scene")) names.push_back(scene.attribute("name").value());
  return names;
}
std::string Scenes::nameOf(int number) {
  auto names = sceneNames();
  return number >= 0 && size_t(number) < names.size() ? names[size_t(number)] : std::string();
}

namespace {

// Adds template names from `text` to `names`: those that are preceded by `mark` and followed by one of the characters
// in `ends`.
void addTemplateNames(std::vector<std::string>& names, std::string_view text, std::string_view mark,
                      std::string_view ends) {
  for (size_t at = text.find(mark); at != text.npos; at = text.find(mark, at)) {
    at += mark.size();
    std::string name(text.substr(at, text.find_first_of(ends, at) - at));
    if (std::find(names.begin(), names.end(), name) == names.end() && hasTemplate(name)) names.push_back(name);
  }
}
// Returns templates that a scene's nested templates refer to. They are loaded in advance, a few per frame, because
// loading them all in a single frame could take too long.
std::vector<std::string> templatesNeededBy(std::string_view scene) {
  std::vector<std::string> parts, all;
  addTemplateNames(parts, scene, "source=\"", "\"");
  for (auto& part : parts)
    if (auto text = Resources::bytes(part + ".xml")) addTemplateNames(all, *text, "@", ";\"'");
  return all;
}

struct SceneLoader {
  std::string name;
  TreeReader reader;
  size_t count, read = 0;          // number of top-level objects in the scene, and how many of them have been read
  std::vector<std::string> ahead;  // templates that are loaded before these objects
  size_t loadedTemplateCount = 0;  // number of these templates that have been loaded
  std::shared_ptr<Scenes::Loading> loadingState = std::make_shared<Scenes::Loading>();

  SceneLoader(std::string scene, std::string_view text)
      : name(std::move(scene)),
        reader(text, "Scenes/" + name + ".xml"),
        count(reader.isValid() ? reader.treeCount() : 0) {}

  void readTrees(size_t trees) {
    for (; trees && read < count; --trees) reader.readTree(read++);
    size_t all = count + ahead.size();
    loadingState->progress = all ? 0.9f * float(read + loadedTemplateCount) / float(all) : 0.9f;
  }
  void readBatch() {  // called once per frame; reads the next 16 templates or top-level objects
    size_t parts = 16;
    for (; parts && loadedTemplateCount < ahead.size(); --parts) loadTemplate(ahead[loadedTemplateCount++]);
    readTrees(parts);
  }
  void enter() {
    auto names = sceneNames();
    auto i = std::find(names.begin(), names.end(), name);
    auto trees = reader.finish();
    world.clear();
    Scenes::current = i == names.end() ? -1 : int(i - names.begin());
    Scenes::currentName = name;
    world.addTrees(trees);
    Settings::mergeLog();
    loadingState->progress = 1;
    loadingState->hasEntered = true;
  }
};

// Logs an error and returns null if the scene doesn't exist or can't be parsed.
std::shared_ptr<SceneLoader> prepare(std::string_view name) {
  auto text = Resources::bytes("Scenes/" + std::string(name) + ".xml");
  if (!text) {
    auto names = sceneNames();
    Log::error("scene '" + std::string(name) + "' not found" + didYouMean(name, {names.begin(), names.end()}));
    return nullptr;
  }
  auto work = std::make_shared<SceneLoader>(std::string(name), *text);
  return work->reader.isValid() ? work : nullptr;
}

void continueLoading(const std::shared_ptr<SceneLoader>& work) {
  work->readBatch();
  if (work->read == work->count && work->loadingState->allowsEntry)
    work->enter();
  else
    world.afterFrame([work] { continueLoading(work); });
}

}  // namespace

bool Scenes::load(const std::string& name) {
  auto work = prepare(name);
  if (!work) return false;
  auto enter = [work] {
    work->readTrees(work->count);
    work->enter();
  };
  if (world.isUpdatingFrame())
    world.afterFrame(enter);
  else
    enter();
  return true;
}
bool Scenes::load(int number) {
  std::string name = nameOf(number);
  if (name.empty()) return Log::error("scene " + std::to_string(number) + " not found"), false;
  return load(name);
}
static std::shared_ptr<Scenes::Loading> failed() {
  auto loading = std::make_shared<Scenes::Loading>();
  loading->hasFailed = true;
  return loading;
}
std::shared_ptr<Scenes::Loading> Scenes::startLoading(std::string_view name) {
  auto work = prepare(name);
  if (!work) return failed();
  work->ahead = templatesNeededBy(*Resources::bytes("Scenes/" + work->name + ".xml"));
  world.afterFrame([work] { continueLoading(work); });
  return work->loadingState;
}
std::shared_ptr<Scenes::Loading> Scenes::startLoading(int number) {
  std::string name = nameOf(number);
  if (!name.empty()) return startLoading(name);
  Log::error("scene " + std::to_string(number) + " not found");
  return failed();
}

}  // namespace engine
