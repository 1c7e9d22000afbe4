// Functions for parsing XML documents.
#pragma once
#include <string>
#include <string_view>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace engine {

// Returns false and sets `problem` if the text can't be parsed or contains a DOCTYPE.
bool parseDocument(pugi::xml_document&, std::string_view text, std::string& problem);
std::string textOf(const pugi::xml_node&);  // returns the text that is directly inside an element
bool isElement(const pugi::xml_node&);
size_t lineAt(std::string_view text, std::ptrdiff_t offset);  // returns the line number, counted from 1

}  // namespace engine
