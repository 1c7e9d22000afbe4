/*
 * Makes a GL or GL ES context without a window, through EGL's surfaceless platform. `open` first
 * closes an earlier context, then finds a display, chooses a configuration, and creates the
 * context and makes it current. A failing step goes through `fail`, which logs it and closes what
 * was opened.
 */
#include "engine/picture/OffScreen.h"

#include <epoxy/egl.h>

#include "engine/core/Log.h"

namespace engine {
namespace {
EGLDisplay display = EGL_NO_DISPLAY;  // stays open, so that the next call to `open` can reuse it
EGLContext context = EGL_NO_CONTEXT;

bool fail(const char* what) {
  Log::error(std::string("off-screen drawing: ") + what);
  OffScreen::close();
  return false;
}
}  // namespace

bool OffScreen::open(bool embedded) {
  close();
  if (!display) {
    // Asking without a display queries the extensions of EGL itself, as no display exists yet.
    if (!epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
      return fail("EGL doesn't support the surfaceless platform");
    EGLDisplay found = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!found || !eglInitialize(found, nullptr, nullptr)) return fail("initializing EGL failed");
    // Stored only once initialized, so a failed attempt is repeated by the next `open`.
    display = found;
  }
  // The surface type must be given, because EGL looks for window configurations by default.
  const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE,
                           embedded ? EGL_OPENGL_ES3_BIT : EGL_OPENGL_BIT, EGL_NONE};
  EGLConfig config = nullptr;
  EGLint count = 0;
  if (!eglChooseConfig(display, wanted, &config, 1, &count) || !count)
    return fail("no suitable EGL configuration found");
  // eglCreateContext makes a context for the API bound last, so this must come first.
  eglBindAPI(embedded ? EGL_OPENGL_ES_API : EGL_OPENGL_API);
  const EGLint es[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 0, EGL_NONE};
  const EGLint core[] = {
      EGL_CONTEXT_MAJOR_VERSION,           3,       EGL_CONTEXT_MINOR_VERSION, 3, EGL_CONTEXT_OPENGL_PROFILE_MASK,
      EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
  context = eglCreateContext(display, config, EGL_NO_CONTEXT, embedded ? es : core);
  if (!context) return fail("creating the GL context failed");
  // Without a surface there is no window to draw into; drawing needs a framebuffer object.
  if (!eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
    return fail("making the GL context current failed");
  return true;
}
void OffScreen::close() {
  if (context == EGL_NO_CONTEXT) return;
  // EGL puts off destroying a context that is current, so it is released first.
  eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(display, context);
  context = EGL_NO_CONTEXT;
}

}  // namespace engine
