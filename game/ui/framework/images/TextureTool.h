// Downloads pictures from the network. Each picture is downloaded only once and then stored as a PNG in the data
// folder.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Texture;
}

namespace game {

// Receives a picture that was requested from TextureTool.
class IDownTexture {
 public:
  virtual ~IDownTexture() = default;
  virtual bool IsActive() = 0;  // whether this object still needs the picture
  virtual void TextureComplete(const std::string& url, Ref<Texture> data) = 0;  // `data` is null after an error
};

// A picture and the objects that are waiting for it.
class DownTextureVO {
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
  std::string path;  // folder of the stored pictures
  static Ref<TextureTool> Instance();
  // Calls `callback->TextureComplete` when the picture has been loaded or couldn't be loaded. If the picture is already
  // in memory, the call is made immediately.
  static void DownTexture(const std::string& url, Ref<IDownTexture> callback);
  void AddDownTexture(const std::string& url, Ref<IDownTexture> callback);
  static int hashOf(std::string_view url);  // returns the name of the file in which the picture is stored
  void onDestroy() override;

 private:
  void Init();
  Routine UpdateDown();
  Routine load(std::shared_ptr<DownTextureVO>);
  static inline Ref<TextureTool> mInstance;
  std::map<std::string, std::shared_ptr<DownTextureVO>> dataDic;
  std::vector<std::shared_ptr<DownTextureVO>> requested;  // in the order they were first requested
};

}  // namespace game
