// A screen to draw to, with one sprite, "plate". With GALLIUM_NOOP=1 the driver does nothing.
#pragma once
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/interface/Sprites.h"
#include "engine/picture/Picture.h"

inline bool startScreen(benchmark::State& state) {
  mallopt(M_MMAP_THRESHOLD, 1 << 26);  // else what is measured is how the driver gets memory for each upload
  mallopt(M_TRIM_THRESHOLD, 1 << 26);
  if (!engine::Picture::start(engine::Picture::Mode::OffScreen, 720, 1280)) {
    state.SkipWithError("no pictures");
    return false;
  }
  engine::Sprite plate{.name = "plate", .rect = {0, 0, 64, 64}, .border = {16, 16, 16, 16}};
  plate.texture = engine::Texture::create(64, 64);
  engine::Sprites::add(plate);
  return true;
}
