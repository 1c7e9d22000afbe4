#include <algorithm>
#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/data/Document.h"
#include "engine/data/Templates.h"

namespace engine {

namespace {

struct Judge {
  const TreeRules& rules;
  int elements = 0;
  std::string problem;

  bool refuse(std::string what) {
    problem = std::move(what);
    return false;
  }
  bool allows(const pugi::xml_node& x) {
    std::string_view name = x.name();
    bool isCopy = name == "template", isObject = isCopy || name == "object";
    if (++elements > rules.elements) return refuse("it is too large");
    if (isCopy && !std::string_view(x.attribute("source").value()).starts_with(rules.templates))
      return refuse("it may not copy '" + std::string(x.attribute("source").value()) + "'");
    if (!isObject && std::ranges::find(rules.components, name) == rules.components.end())
      return refuse("it may not have '" + std::string(name) + "'");
    for (auto a : x.attributes()) {
      std::string_view field = a.name(), value = a.value();
      if ((isObject && (field == "tag" || field == "layer")) || value.starts_with('@'))
        return refuse("it may not set " + std::string(field) + "=\"" + std::string(value) + "\"");
    }
    return std::ranges::all_of(x.children(), [&](auto c) { return !isElement(c) || allows(c); });
  }
};

}  // namespace

Ref<SceneObject> readTree(std::string_view text, std::string_view file, const TreeRules& rules) {
  pugi::xml_document document;
  Judge judge{rules};
  if (parseDocument(document, text, judge.problem) && judge.allows(document.document_element()))
    return readTree(text, file);
  Log::error(std::string(file) + ": " + judge.problem);
  return nullptr;
}

}  // namespace engine
