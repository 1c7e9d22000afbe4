// Pictures from the network. Each is downloaded once, kept as a PNG in the data folder, and read from there afterwards.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Texture;
}

namespace game {

class IDownTexture {  // who asks for one
 public:
  virtual ~IDownTexture() = default;
  virtual bool IsActive() = 0;                                                  // still waiting?
  virtual void TextureComplete(const std::string& url, Ref<Texture> data) = 0;  // none: it can't be had
};

class DownTextureVO {  // one picture, and who waits for it
 public:
  DownTextureVO(const std::string& folder, std::string url);
  const std::string url, path;
  Ref<Texture> texture;
  void AddCallback(Ref<IDownTexture>);
  bool HasCallback() const { return !callbackList.empty(); }
  bool HasTexture() const { return bool(texture); }
  void SendCallback();

 private:
  std::vector<Ref<IDownTexture>> callbackList;
};

class TextureTool final : public Component {
 public:
  COMPONENT(TextureTool, Component, path)
  std::string path;  // the folder
  static Ref<TextureTool> Instance();
  // The answer comes at once if the picture is there already.
  static void DownTexture(const std::string& url, Ref<IDownTexture> callback);
  void AddDownTexture(const std::string& url, Ref<IDownTexture> callback);
  static int hashOf(std::string_view url);  // the file's name
  void onDestroy() override;

 private:
  void Init();
  Routine UpdateDown();
  Routine load(std::shared_ptr<DownTextureVO>);
  static inline Ref<TextureTool> mInstance;
  std::map<std::string, std::shared_ptr<DownTextureVO>> dataDic;
  std::vector<std::shared_ptr<DownTextureVO>> requested;  // of the first requests
};

}  // namespace game
