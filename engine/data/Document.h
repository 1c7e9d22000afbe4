// The one place where XML text is taken apart; for the .cpp files that read it.
#pragma once
#include <string>
#include <string_view>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace engine {

bool parseDocument(pugi::xml_document&, std::string_view text, std::string& problem);  // refuses document types
std::string textOf(const pugi::xml_node&);  // an element's own text, blanks and all
bool isElement(const pugi::xml_node&);
size_t lineAt(std::string_view text, std::ptrdiff_t offset);

}  // namespace engine
