/*
 * Keeps pictures in memory and loads them by name, as PNG or JPEG files or as render textures
 * described in XML. `load` caches by path and passes the file's bytes to `decode`, which builds
 * the texture with `create`. After a change to the pixels, `changedRows` notes which rows are
 * pending.
 */
#include "engine/picture/Texture.h"

#include <algorithm>
#include <map>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
// A picture wider or higher than this fails to decode. The largest one allowed takes 8192 * 8192 *
// 4 bytes, or 256 MB.
#define STBI_MAX_DIMENSIONS 8192  // files come from outside, too
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"

namespace engine {

REGISTER(Texture)
REGISTER(RenderTexture)

void Texture::changedRows(int from, int to) {
  // Equal bounds mean that nothing is pending. Otherwise the range grows to cover both changes:
  // rows 10 to 20 and then 40 to 50 become 10 to 50.
  bool isFirst = changedFrom_ == changedTo_;
  changedFrom_ = isFirst ? from : std::min(changedFrom_, from);
  changedTo_ = isFirst ? to : std::max(changedTo_, to);
  ++version;
}
Ref<Texture> Texture::create(int width, int height, std::vector<Colour8> pixels) {
  auto* t = new Texture;
  t->width = std::max(width, 0), t->height = std::max(height, 0);
  t->pixels = std::move(pixels);
  // Makes the pixels match the size: missing ones are added and surplus ones dropped.
  t->pixels.resize(size_t(t->width) * size_t(t->height));
  return t;
}
Ref<Texture> Texture::decode(std::string_view file) {
  int width = 0, height = 0, channels = 0;
  // Picture files start with the top row, but textures with the bottom one.
  stbi_set_flip_vertically_on_load_thread(1);
  // The final 4 forces four channels whatever the file has, so that the bytes can be read as
  // Colour8.
  auto* bytes = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()),
                                      int(std::min<size_t>(file.size(), INT32_MAX)), &width, &height, &channels, 4);
  if (!bytes) return nullptr;
  auto* first = reinterpret_cast<const Colour8*>(bytes);
  auto t = create(width, height, {first, first + size_t(width) * size_t(height)});
  stbi_image_free(bytes);
  return t;
}
Ref<Texture> Texture::load(std::string_view path) {
  static std::map<std::string, Ref<Texture>, std::less<>> loaded;
  // An entry becomes null when its texture is destroyed, and the picture is then loaded again.
  if (auto i = loaded.find(path); i != loaded.end() && i->second) return i->second;
  std::string name(path);
  Ref<Texture> t;
  for (const char* ending : {".png", ".jpg", ".jpeg"}) {
    auto file = Resources::bytes(name + ending);
    if (file) t = decode(*file);
    // The first file that exists ends the search, even if it can't be decoded.
    if (file) break;
  }
  if (!t && Resources::bytes(name + ".xml")) return RenderTexture::load(path);
  if (!t) {
    Log::error("there is no picture '" + name + "'");
    return nullptr;
  }
  t->name = name;
  return loaded[name] = t;
}

Ref<RenderTexture> RenderTexture::create(int width, int height) {
  auto* t = new RenderTexture;
  t->width = width, t->height = height;
  t->wrap = TextureWrap::Clamp;
  return t;
}

Ref<RenderTexture> RenderTexture::load(std::string_view path) {
  static std::map<std::string, Ref<RenderTexture>, std::less<>> loaded;
  if (auto i = loaded.find(path); i != loaded.end() && i->second) return i->second;
  std::string name(path);
  auto t = create(256, 256);
  t->name = name;
  // Null is returned only if reading fails and Resources::file gives nothing for the XML either.
  if (!readAsset(*t, path) && Resources::file(name + ".xml").empty()) {
    destroy(t);
    return nullptr;
  }
  return loaded[name] = t;
}

}  // namespace engine
