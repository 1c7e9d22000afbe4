/*
 * Creates, copies and loads materials, and reads and writes their parameters by name. `load` hands
 * out one shared material per path, so a change to it shows wherever it is used; `copy` gives a
 * separate one. Parameters live in three lists, searched from the front, except "_Color", which
 * has its own field.
 */
#include "engine/picture/Material.h"

#include <map>

#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "engine/picture/Shaders.h"

namespace engine {

REGISTER(Material)
REGISTER(Material::Number)
REGISTER(Material::Vector)
REGISTER(Material::NamedColour)

Ref<Material> Material::create(std::string shader) {
  auto* m = new Material;
  m->shader = std::move(shader);
  return m;
}
// The copy refers to the same texture, but has its own parameter lists.
Ref<Material> Material::copy() const {
  auto* m = new Material;
  m->name = name;
  m->shader = shader;
  m->texture = texture;
  m->colour = colour;
  m->tiling = tiling, m->offset = offset;
  m->renderQueue = renderQueue;
  m->numbers = numbers, m->vectors = vectors, m->colours = colours;
  return m;
}

Ref<Material> Material::load(std::string_view path) {
  static std::map<std::string, Ref<Material>, std::less<>> loaded;
  // The reference to a destroyed material tests false, so its file is read again.
  if (auto i = loaded.find(path); i != loaded.end() && i->second) return i->second;
  std::string file(path);
  Ref<Material> m = create("Lit");
  m->name = file;
  // If the file exists but contains errors, its valid parts are still used.
  if (!readAsset(*m, path) && Resources::file(file + ".xml").empty()) {
    // Nothing is stored for a missing file, so a later call tries again.
    destroy(m);
    return nullptr;
  }
  // This changes the texture itself, so other users of it lose their mipmaps too.
  if (m->shader == "Sky" && m->texture) m->texture->hasMipMaps = false;  // the sky's shader doesn't use mipmaps
  return loaded[file] = m;
}

// ---- Values by name ------------------------------------------------------------------------------
template <class List> static auto* findValue(List& list, std::string_view name) {
  // The result points into the list and is valid until the list grows.
  for (auto& v : list)
    if (v.name == name) return &v;
  // The cast gives both returns the same type, which `auto` needs.
  return static_cast<decltype(list.data())>(nullptr);
}
template <class List, class V> static void setValue(List& list, std::string_view name, V value) {
  if (auto* v = findValue(list, name))
    v->value = value;
  else
    list.push_back({std::string(name), value});
}

// The shader's preset isn't consulted: this returns 0 for an unset parameter even if drawing uses
// another value.
float Material::getFloat(std::string_view n) const {
  auto* v = findValue(numbers, n);
  return v ? v->value : 0;
}
void Material::setFloat(std::string_view n, float v) { setValue(numbers, n, v); }
Vec4 Material::getVector(std::string_view n) const {
  auto* v = findValue(vectors, n);
  return v ? v->value : Vec4{};
}
void Material::setVector(std::string_view n, Vec4 v) { setValue(vectors, n, v); }
Colour Material::getColour(std::string_view n) const {
  if (n == "_Color") return colour;
  if (auto* v = findValue(colours, n)) return v->value;
  // Falls back to the shader's preset, then to white if the shader has none of this name.
  const Vec4* preset = Shader::find(shader).preset(n);
  return preset ? Colour{preset->x, preset->y, preset->z, preset->w} : Colour::white;
}
void Material::setColour(std::string_view n, Colour c) {
  if (n == "_Color")
    colour = c;
  else
    setValue(colours, n, c);
}

}  // namespace engine
