#pragma once
#include "engine/core/Math.h"
#include "engine/core/Object.h"

namespace engine {

ENUM(TextureWrap, Repeat, Clamp)

class Texture : public Asset {  // rows run from the bottom up
 public:
  COMPONENT(Texture, Asset, width, height, wrap, hasMipMaps)
  // A PNG, JPEG or RenderTexture under content/, without its ending.
  static Ref<Texture> load(std::string_view path);
  static Ref<Texture> create(int width, int height, std::vector<Colour8> pixels = {});  // its maker destroys it
  static Ref<Texture> decode(std::string_view file);  // of a PNG or JPEG in memory; none if it is neither

  int width = 0, height = 0;
  TextureWrap wrap = TextureWrap::Repeat;
  bool hasMipMaps = true;                     // smaller copies for when it is far away
  std::vector<Colour8> pixels;                // empty for a render target
  void changed() { changedRows(0, height); }  // after the pixels were written
  void changedRows(int from, int to);         // without `to`
  uint32_t version = 1;

 private:
  friend class Graphics;
  int changedFrom_ = 0, changedTo_ = 0;  // rows not yet handed to the driver
};

class RenderTexture final : public Texture {  // what a camera draws into
 public:
  COMPONENT(RenderTexture, Texture)
  // content/<path>.xml: <RenderTexture width="…" height="…"/>
  static Ref<RenderTexture> load(std::string_view path);
  static Ref<RenderTexture> create(int width, int height);
};

}  // namespace engine
