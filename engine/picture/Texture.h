#pragma once
#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace engine {

ENUM(TextureWrap, Repeat, Clamp)

class Texture : public Asset {                    // rows run from the bottom up
 public:
  COMPONENT(Texture, Asset, width, height, wrap)
  static Ref<Texture> load(std::string_view path);   // a PNG or JPEG under content/, without its ending
  static Ref<Texture> create(int width, int height, std::vector<Colour8> pixels = {});   // its maker destroys it
  static Ref<Texture> decode(std::string_view file);  // of a PNG or JPEG in memory; none if it is neither

  int width = 0, height = 0;
  TextureWrap wrap = TextureWrap::Repeat;
  std::vector<Colour8> pixels;                    // empty for a render target
  void changed() { ++version; }                   // after the pixels were written
  uint32_t version = 1;
};

class RenderTexture final : public Texture {      // what a camera draws into
 public:
  COMPONENT(RenderTexture, Texture)
  static Ref<RenderTexture> create(int width, int height);
};

}  // namespace engine
