/*
 * Delivers pictures by URL from memory, from a stored PNG or from the server, in that order. A
 * request adds its callback to the one record kept for that URL. An endless routine walks the
 * records in the order they were first requested, loads one picture at a time and then answers the
 * objects waiting for it. Reading, decoding and storing run on another thread, while textures are
 * created and callbacks are made in the routine.
 */
#include "game/ui/framework/images/TextureTool.h"

#include "engine/data/Background.h"
#include "engine/data/Files.h"
#include "engine/net/Http.h"
#include "engine/picture/Font.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Pixels.h"
#include "engine/picture/Texture.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(TextureTool)

// ---- One picture ---------------------------------------------------------------------------------
DownTextureVO::DownTextureVO(const std::string& folder, std::string address)
    : url(std::move(address)), path(folder + std::to_string(TextureTool::hashOf(url))) {}

// An object is listed once even if it asks repeatedly. A null callback leaves the list as it is,
// and UpdateDown doesn't load a picture for an empty list.
void DownTextureVO::AddCallback(Ref<IDownTexture> callback) {
  if (callback && std::ranges::find(callbackList, callback) == callbackList.end()) callbackList.push_back(callback);
}
void DownTextureVO::SendCallback() {
  // The list is cleared first, because the callbacks may request the picture again.
  auto sendList = std::exchange(callbackList, {});
  // IsActive is asked at delivery, because an object may have stopped needing the picture during
  // the load.
  for (auto& callback : sendList)
    if (callback && callback->IsActive()) callback->TextureComplete(url, texture);
}

// ---- Requests ------------------------------------------------------------------------------------
Ref<TextureTool> TextureTool::Instance() {
  if (!mInstance) {
    mInstance = SceneObject::create("TextureTool")->add<TextureTool>();
    mInstance->Init();
  }
  return mInstance;
}
void TextureTool::Init() {
  object().keepOnLoad();  // objects waiting for a picture may survive a scene change
  // Has to end in a slash, because DownTextureVO appends the file name directly.
  path = Files::dataFolder + "/ImageCache/";
  VelkarLog::Log("ImageCachePath", path);
  startRoutine(UpdateDown());
}
void TextureTool::onDestroy() {
  // `requested` holds the same records as dataDic, so this loop reaches each texture.
  for (auto& data : requested)
    if (data->texture) destroy(data->texture);
}

void TextureTool::DownTexture(const std::string& url, Ref<IDownTexture> callback) {
  Instance()->AddDownTexture(url, callback);
}
void TextureTool::AddDownTexture(const std::string& url, Ref<IDownTexture> callback) {
  VelkarLog::Log("AddDownTexture", url);
  if (url.empty()) {
    if (callback) callback->TextureComplete(url, nullptr);
    return;
  }
  auto& data = dataDic[url];
  if (!data) requested.push_back(data = std::make_shared<DownTextureVO>(path, url));
  data->AddCallback(callback);
  // Otherwise the callback waits until UpdateDown reaches the record. This also holds after a
  // failed load, so a new request causes a new attempt.
  if (data->HasTexture()) data->SendCallback();
}

// Stored files are found again by this number, so a change to the calculation would make them
// unreachable. The units go alternately to two halves: "ab" gives h[0] = 5381 * 33 ^ 97 = 177604
// and h[1] = 5381 * 33 ^ 98 = 177607.
int TextureTool::hashOf(std::string_view url) {
  uint32_t h[2] = {5381, 5381};
  size_t place = 0;
  auto take = [&](uint32_t unit) {
    uint32_t& half = h[place++ % 2];
    half = half * 33 ^ unit;
  };
  while (!url.empty()) {  // hashes the UTF-16 code units of the URL
    uint32_t letter = nextCodePoint(url);
    if (letter == 0) break;
    // A code point above 0xFFFF counts as two units, its surrogate pair: 0x1F600 gives 0xD83D and
    // then 0xDE00.
    if (letter >= 0x10000) take(0xD7C0 + (letter >> 10));
    take(letter >= 0x10000 ? 0xDC00 + (letter & 0x3FF) : letter);
  }
  return int(h[0] + h[1] * 1566083941u);
}

// ---- Loading one picture after another -----------------------------------------------------------
Routine TextureTool::UpdateDown() {
  for (;;) {
    co_await nextFrame();
    // Uses an index and a copy of the pointer, because requests made during a load or by a
    // callback can enlarge the vector and move its elements.
    for (size_t i = 0; i < requested.size(); ++i) {
      auto data = requested[i];
      if (!data->HasCallback()) continue;
      if (!data->HasTexture()) co_await load(data);
      data->SendCallback();
    }
  }
}

// Decodes a picture. The size is checked first, because the picture may come from an untrusted server.
static Pixels decode(const std::string& bytes) {
  constexpr int longest = 2048;
  int width = 0, height = 0;
  bool isValid = Pixels::decodeSize(bytes, width, height) && std::max(width, height) <= longest;
  return isValid ? Pixels::decode(bytes) : Pixels();
}
static Pixels readFile(const std::string& path) {
  auto file = Files::read(path);
  return file ? decode(*file) : Pixels();
}
static Pixels decodeAndStore(const std::string& bytes, const std::string& path) {
  Pixels p = decode(bytes);
  for (auto& whole : p.levels) Files::write(path, Picture::png(whole.width, whole.height, whole.rows));
  return p;
}
// Runs `work` on another thread, because decoding a large picture takes longer than a frame. Then creates the texture.
static Routine take(std::shared_ptr<DownTextureVO> data, std::function<Pixels()> work) {
  auto coming = Background::start(std::move(work));
  // The reference stays valid while waiting, because `coming` lives in the frame of this routine.
  auto isReady = [&coming] { return Background::isDone(coming); };
  co_await until(isReady);
  Pixels p = coming.get();
  // Empty pixels leave `texture` null, which `load` takes as a failure.
  for (auto& whole : p.levels) data->texture = Texture::create(whole.width, whole.height, std::move(whole.rows));
}
Routine TextureTool::load(std::shared_ptr<DownTextureVO> data) {
  auto fromFile = take(data, [path = data->path] { return readFile(path); });
  co_await std::move(fromFile);
  if (data->texture) {
    VelkarLog::Log("WWW file Complete");
    co_return;
  }
  VelkarLog::Log("WWW www start " + data->url);
  // At most 60 seconds and 8 << 20 = 8388608 bytes, because the pictures further back in the list
  // wait for this download.
  HttpLimits limits{.seconds = 60, .bytes = 8 << 20};
  auto answer = Http::get(data->url, limits);
  co_await answer;
  if (answer->hasSucceeded()) {
    // The lambda shares `answer`, which keeps the bytes alive while the other thread decodes them.
    auto fromServer = take(data, [answer, path = data->path] { return decodeAndStore(answer->bytes(), path); });
    co_await std::move(fromServer);
  }
  VelkarLog::Log(data->texture ? "WWW www Complete" : "WWW www Error ");
}

}  // namespace game
