/*
 * Checks XML text against a set of rules before a tree is built from it. The document parsed here
 * serves the check alone; if its elements pass, the other readTree gets the text and does the real
 * reading. Otherwise the first problem found is logged and the result is null.
 */
#include <algorithm>
#include <pugixml.hpp>

#include "engine/core/Log.h"
#include "engine/data/Document.h"
#include "engine/data/Templates.h"

namespace engine {

namespace {

struct RuleChecker {
  const TreeRules& rules;
  int elements = 0;
  std::string problem;

  bool reject(std::string what) {
    problem = std::move(what);
    return false;
  }
  bool allows(const pugi::xml_node& x) {
    std::string_view name = x.name();
    bool isTemplateElement = name == "template", isObject = isTemplateElement || name == "object";
    // Counts across the whole document, parents before children, so a large one is given up as
    // soon as the limit is passed.
    if (++elements > rules.elements) return reject("too many elements");
    if (isTemplateElement && !std::string_view(x.attribute("source").value()).starts_with(rules.templates))
      return reject("template '" + std::string(x.attribute("source").value()) + "' not allowed");
    // Applies at every depth, so an element that gives a field inside a component must be listed
    // too.
    if (!isObject && std::ranges::find(rules.components, name) == rules.components.end())
      return reject("element '" + std::string(name) + "' not allowed");
    for (auto a : x.attributes()) {
      std::string_view field = a.name(), value = a.value();
      // A reference that starts with '@' names a template as well, without a `source` attribute.
      if ((isObject && (field == "tag" || field == "layer")) || value.starts_with('@'))
        return reject("attribute " + std::string(field) + "=\"" + std::string(value) + "\" not allowed");
    }
    return std::ranges::all_of(x.children(), [&](auto c) { return !isElement(c) || allows(c); });
  }
};

}  // namespace

Ref<SceneObject> readTree(std::string_view text, std::string_view file, const TreeRules& rules) {
  pugi::xml_document document;
  RuleChecker checker{rules};
  if (parseDocument(document, text, checker.problem) && checker.allows(document.document_element()))
    return readTree(text, file);
  Log::error(std::string(file) + ": " + checker.problem);
  return nullptr;
}

}  // namespace engine
