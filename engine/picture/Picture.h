// Draws what the cameras see, either in a window or off screen, and takes screenshots.
//
// With `Mode::None`, nothing is drawn, but the visibility of objects is still updated every frame. To draw in a
// window, create it with a context for GL 3.3 core or GL ES 3.0, make the context current, call
// `start(Mode::Window, …)`, and swap the buffers after each `World::frame`.
#pragma once
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Names.h"

namespace engine {

struct DrawStatistics {  // for the last frame or screenshot
  RECORD(DrawStatistics, drawCalls, triangles, objects)
  int drawCalls = 0, triangles = 0;
  int objects = 0;  // visible renderers, counted once for each camera; excludes models in user interfaces
};

class Picture {
 public:
  RECORD(Picture, mode, drawsFrames, statistics, resize, size, shot)
  ENUM_INSIDE(Mode, None, OffScreen, Window)
  static Mode mode;
  // If drawing isn't possible, logs the reason, sets `mode` to None and returns false.
  static bool start(Mode, int width = 720, int height = 1280);
  static void stop();  // call this while the window's GL context is still current
  // Compiles all shaders in advance, one per frame. Without this, each shader is compiled when it is first used, which
  // delays that frame.
  static void prepareShaders();
  static void resize(int width, int height);
  static Vec2 size();    // size of the window or the off-screen picture in pixels
  static void redraw();  // draws the scene again, for a window that has to be repainted while the game is paused

  // If false, only screenshots are drawn. This saves time in a program that runs off screen.
  static bool drawsFrames;
  // Draws the scene and saves it as a PNG file. The default size is `size()`.
  static bool shot(const std::string& file, int width = 0, int height = 0);
  // Draws the scene and returns the pixels, row by row from bottom to top.
  static std::vector<Colour8> pixels(int width = 0, int height = 0);
  // Encodes pixels as a PNG file. They must be in the same order as in the result of `pixels`.
  static std::string png(int width, int height, const std::vector<Colour8>& pixels);
  static DrawStatistics statistics;
};

}  // namespace engine
