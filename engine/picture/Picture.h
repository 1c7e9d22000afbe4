// The service that draws what the cameras see.
//
// Visibility is worked out each frame in every mode, so that the game plays the same without pictures. A window's
// owner makes it with a GL 3.3 core or an ES 3.0 context, makes that current, calls start(Window, …), and swaps the
// buffers after each World::frame.
#pragma once
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Names.h"

namespace engine {

struct DrawStatistics {  // of the last frame drawn
  RECORD(DrawStatistics, drawCalls, triangles, objects)
  int drawCalls = 0, triangles = 0, objects = 0;  // objects: seen, counted once a camera
};

class Picture {
 public:
  RECORD(Picture, mode, drawsFrames, statistics, resize, size, shot)
  ENUM_INSIDE(Mode, None, OffScreen, Window)
  static Mode mode;
  // False if there is no way to draw: then the mode is None, and a log line says why.
  static bool start(Mode, int width = 720, int height = 1280);
  static void stop();  // while the window's context is still current
  // From the next frame on a shader is compiled in each, until all are; else it is when first drawn, which would be felt.
  static void prepareShaders();
  static void resize(int width, int height);
  static Vec2 size();    // of the screen in pixels
  static void redraw();  // the scene as it stands, for a window while the world rests

  // Off screen, a program that only wants a shot now and then spares itself the frames in between.
  static bool drawsFrames;
  // Draws the scene as it stands and writes a PNG; as large as the screen unless told otherwise.
  static bool shot(const std::string& file, int width = 0, int height = 0);
  static std::vector<Colour8> pixels(int width = 0, int height = 0);  // the same, rows from the bottom up
  static std::string png(int width, int height, const std::vector<Colour8>& pixels);  // as a file; rows as above
  static DrawStatistics statistics;
};

}  // namespace engine
