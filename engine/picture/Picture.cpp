/*
 * Connects the drawing code to the frame loop and keeps the target that frames are drawn to.
 * `start` opens a context if it has to, starts `drawing`, and sets `mode` only once this has
 * worked. From then on, the two stage callbacks draw the scene and the overlay in each frame,
 * until `stop` releases everything. The callbacks and the methods share the static size, target
 * and shader counter. Screenshots are drawn to a target of their own.
 */
#include "engine/picture/Picture.h"

#include <epoxy/gl.h>

#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/picture/Drawing.h"
#include "engine/picture/OffScreen.h"

namespace engine {

REGISTER(DrawStatistics)
REGISTER(Picture)

Picture::Mode Picture::mode = Mode::None;
bool Picture::drawsFrames = true;
DrawStatistics Picture::statistics;

static int screenWidth = 720, screenHeight = 1280;
static size_t shadersLeft = 0;  // number of shaders that `prepareShaders` still has to compile
static Target screen;           // the window's framebuffer or, off screen, one that is created when needed

void registerDrawing() {
  static bool isRegistered = false;
  // `start` may be called many times, but a second pair of callbacks would draw each frame twice.
  if (std::exchange(isRegistered, true)) return;
  world.addStageCallback(World::Draw, [] {
    constexpr size_t slice = 1024 * 1024;  // pixels (4 MB) to upload per frame, so that frames aren't delayed too much
    if (Picture::mode != Picture::Mode::None) drawing.graphics.uploadLoadedPixels(slice);
    bool draws = Picture::mode != Picture::Mode::None && Picture::drawsFrames;
    if (draws && Picture::mode == Picture::Mode::OffScreen && !screen.frame)
      screen = Graphics::makeTarget(screenWidth, screenHeight);
    // Counts down through the list: with 3 shaders, it compiles 2, 1 and 0 in three frames.
    // Nothing is compiled in frames that aren't drawn.
    if (draws && shadersLeft) drawing.graphics.program(Shader::all()[--shadersLeft]);
    drawing.frame(draws, screen);
    // The overlay is cleared here and not after it is drawn, so that `redraw` and `pixels` can
    // draw it again between frames. This also runs when drawing is off, so that its contents don't
    // pile up.
    drawing.clearOverlay();
  });
  world.addStageCallback(World::DrawOver, [] {
    if (Picture::mode == Picture::Mode::None || !Picture::drawsFrames) return;
    drawing.drawOverlay(screen);
    // When rendering off screen, wait for the GPU, so that frames don't pile up. In a window, swapping the buffers
    // prevents this.
    if (Picture::mode == Picture::Mode::OffScreen) glFinish();
  });
}

bool Picture::start(Mode wanted, int width, int height) {
  stop();
  registerDrawing();
  // Sets the size even for `Mode::None`, since `size` must have an answer then too.
  resize(width, height);
  if (wanted == Mode::None) return true;
  if (wanted == Mode::OffScreen && !OffScreen::open()) return false;
  if (!drawing.start()) {
    if (wanted == Mode::OffScreen) OffScreen::close();
    return false;
  }
  mode = wanted;
  if (mode == Mode::Window) {
    int frame = 0;  // the window's framebuffer; not 0 on some systems
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &frame);
    screen.frame = unsigned(frame);
  }
  resize(width, height);
  return true;
}
void Picture::stop() {
  if (mode == Mode::None) return;
  // GL objects must be released before the context closes. The framebuffer of a window belongs to
  // the window and isn't dropped.
  if (mode == Mode::OffScreen && screen.frame) Graphics::drop(screen);
  drawing.stop();
  if (mode == Mode::OffScreen) OffScreen::close();
  screen = {};
  mode = Mode::None;
}
void Picture::prepareShaders() {
  world.afterFrame([] { shadersLeft = Shader::all().size(); });  // so that the current frame isn't delayed
}
void Picture::resize(int width, int height) {
  screenWidth = std::clamp(width, 1, 16384), screenHeight = std::clamp(height, 1, 16384);
  // The old target has the wrong size. The Draw stage makes another when `screen.frame` is 0.
  if (mode == Mode::OffScreen && screen.frame) Graphics::drop(screen);
  screen.width = screenWidth, screen.height = screenHeight;
}
void Picture::redraw() {
  drawing.drawNow(screen);
  drawing.drawOverlay(screen);
}
Vec2 Picture::size() { return {float(screenWidth), float(screenHeight)}; }

std::vector<Colour8> Picture::pixels(int width, int height) {
  if (mode == Mode::None) {
    Log::error("screenshots aren't possible, because drawing is off");
    return {};
  }
  int before[2] = {screenWidth, screenHeight};
  // Changes the static size for a while, so that `size` returns the size of the screenshot to code
  // that asks during drawing. It is restored below.
  if (width > 0 && height > 0) screenWidth = std::min(width, 8192), screenHeight = std::min(height, 8192);
  Target shot = Graphics::makeTarget(screenWidth, screenHeight);
  drawing.drawNow(shot);
  drawing.drawOverlay(shot);
  std::vector<Colour8> pixels(size_t(shot.width) * size_t(shot.height));
  glBindFramebuffer(GL_FRAMEBUFFER, shot.frame);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, shot.width, shot.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  // Blending can leave other alpha values behind, which would make parts of the PNG transparent.
  for (auto& p : pixels) p.a = 255;
  Graphics::drop(shot);
  glBindFramebuffer(GL_FRAMEBUFFER, screen.frame);
  screenWidth = before[0], screenHeight = before[1];
  return pixels;
}
std::string Picture::png(int width, int height, const std::vector<Colour8>& pixels) {
  std::string bytes;
  // The pixels start with the bottom row, but a PNG starts with the top one.
  stbi_flip_vertically_on_write(1);
  stbi_write_png_to_func(
      [](void* to, void* data, int size) {
        static_cast<std::string*>(to)->append(static_cast<char*>(data), size_t(size));
      },
      &bytes, width, height, 4, pixels.data(), width * 4);
  return bytes;
}
bool Picture::shot(const std::string& file, int width, int height) {
  auto image = pixels(width, height);
  if (image.empty()) return false;
  // Must follow the same rule as `pixels`, because the height is derived from it. For 10000 × 500,
  // w is 8192 and the division gives 500.
  int w = width > 0 && height > 0 ? std::min(width, 8192) : screenWidth;
  std::string bytes = png(w, int(image.size()) / w, image);
  return !bytes.empty() && Files::write(file, bytes);
}

}  // namespace engine
