/*
 * Runs Dear ImGui on the engine's input and picture. The first window of a frame opens an ImGui
 * frame with the current size, time, pointer, keys and typed text; later windows of that frame
 * join it. At World::DrawOver the finished triangles go to drawing.over, which puts them over the
 * picture. In a frame without windows isOpen is still false, and nothing is added.
 */
#include "engine/picture/DebugScreen.h"

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/picture/Drawing.h"
#include "engine/picture/Font.h"

namespace engine {
namespace {

// Null until start has run, so it also tells whether the ImGui context exists.
Ref<Texture> letters;
bool isOpen = false;  // between a frame's first window and its drawing

// The position in this table is the key's index in KeysDown: start puts it into KeyMap, and
// beginFrame fills the same place.
constexpr std::pair<ImGuiKey_, Key> keys[] = {{ImGuiKey_Backspace, Key::Backspace}, {ImGuiKey_Delete, Key::Delete},
                                              {ImGuiKey_Enter, Key::Return},        {ImGuiKey_Tab, Key::Tab},
                                              {ImGuiKey_LeftArrow, Key::Left},      {ImGuiKey_RightArrow, Key::Right},
                                              {ImGuiKey_Home, Key::Home},           {ImGuiKey_End, Key::End}};

void draw() {  // its triangles, each as a quad with one corner twice
  if (!std::exchange(isOpen, false)) return;
  ImGui::Render();
  ImDrawData& data = *ImGui::GetDrawData();
  for (int l = 0; l < data.CmdListsCount; ++l) {
    ImDrawList& list = *data.CmdLists[l];
    for (auto& c : list.CmdBuffer) {
      Rect clip{c.ClipRect.x, c.ClipRect.y, c.ClipRect.z - c.ClipRect.x, c.ClipRect.w - c.ClipRect.y};
      // A clip without width means the whole screen to Drawing::over, so an empty one must be left
      // out here rather than passed on.
      if (clip.width <= 0 || clip.height <= 0) continue;
      for (unsigned i = 0; i < c.ElemCount; i += 3) {
        ShapeVertex* q = drawing.over(letters, false, clip);
        for (unsigned k = 0; k < 4; ++k) {
          // k picks the corners 0, 1, 2, 2, so that the quad's other triangle has no area.
          auto& v = list.VtxBuffer[int(c.VtxOffset + list.IdxBuffer[int(c.IdxOffset + i + std::min(k, 2u))])];
          auto channel = [&](int shift) { return uint8_t(v.col >> shift); };
          q[k] = {{v.pos.x, v.pos.y, 0}, {v.uv.x, v.uv.y}, {channel(0), channel(8), channel(16), channel(24)}};
        }
      }
    }
  }
}

void start() {
  ImGui::CreateContext();
  ImGuiIO& io = ImGui::GetIO();
  // Keeps ImGui from saving the places of windows to a file.
  io.IniFilename = nullptr;
  for (int i = 0; auto [key, ours] : keys) io.KeyMap[key] = i++;
  if (std::string file = Font::file(); !file.empty())
    io.Fonts->AddFontFromFileTTF(file.c_str(), 18, nullptr, io.Fonts->GetGlyphRangesChineseSimplifiedCommon());
  unsigned char* pixels;
  int width, height;
  io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
  auto* first = reinterpret_cast<Colour8*>(pixels);
  letters = Texture::create(width, height, {first, first + width * height});
  letters->hasMipMaps = false;
  world.at(World::DrawOver, draw, -1);  // before what lies over the picture is drawn
}

void beginFrame() {
  if (!letters) start();
  // A second window in the same frame must not start another ImGui frame.
  if (std::exchange(isOpen, true)) return;
  ImGuiIO& io = ImGui::GetIO();
  Vec2 size = Picture::size();
  io.DisplaySize = {size.x, size.y};
  // ImGui needs a time step above zero, even if no time has passed.
  io.DeltaTime = std::max(Time::realDelta, 1e-4f);
  // The pointer's y is turned over for ImGui, which counts from the top: with a height of 600, 100
  // becomes 500.
  io.MousePos = {Input::pointer().x, size.y - Input::pointer().y};
  io.MouseDown[0] = Input::isPointerDown();
  for (int i = 0; auto [key, ours] : keys) io.KeysDown[i++] = Input::isDown(ours);
  io.AddInputCharactersUTF8(Input::typed().c_str());
  ImGui::NewFrame();
}

}  // namespace

bool DebugScreen::begin(const char* title, Rect r) {
  beginFrame();
  ImGui::SetNextWindowPos({r.x, r.y}, ImGuiCond_FirstUseEver);
  ImGui::SetNextWindowSize({r.width, r.height}, ImGuiCond_FirstUseEver);
  return ImGui::Begin(title);
}
void DebugScreen::end() { ImGui::End(); }
void DebugScreen::text(std::string_view t) { ImGui::TextUnformatted(t.data(), t.data() + t.size()); }
bool DebugScreen::button(const char* caption) { return ImGui::Button(caption); }
bool DebugScreen::toggle(const char* caption, bool& on) { return ImGui::Checkbox(caption, &on); }
bool DebugScreen::slider(const char* caption, float& v, float low, float high) {
  return ImGui::SliderFloat(caption, &v, low, high);
}
bool DebugScreen::input(const char* caption, std::string& text) { return ImGui::InputText(caption, &text); }
bool DebugScreen::hasPointer() { return letters && ImGui::GetIO().WantCaptureMouse; }

}  // namespace engine
