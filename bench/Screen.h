// Starts an off-screen renderer with a single sprite, "plate". Set GALLIUM_NOOP=1 to measure without the driver's work.
#pragma once
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/interface/Sprites.h"
#include "engine/picture/Picture.h"

inline bool startScreen(benchmark::State& state) {
  // Otherwise the benchmark would mainly measure how the driver allocates memory for each upload.
  mallopt(M_MMAP_THRESHOLD, 1 << 26);
  mallopt(M_TRIM_THRESHOLD, 1 << 26);
  if (!engine::Picture::start(engine::Picture::Mode::OffScreen, 720, 1280)) {
    state.SkipWithError("the renderer can't be started");
    return false;
  }
  engine::Sprite plate{.name = "plate", .rect = {0, 0, 64, 64}, .border = {16, 16, 16, 16}};
  plate.texture = engine::Texture::create(64, 64);
  engine::Sprites::add(plate);
  return true;
}
