// A pet's bundle: its models, as a text that describes a tree of shapes. It comes from the server once for each version,
// and out of the data folder from then on. One that lacks any of the models isn't taken, wherever it comes from.
#pragma once
#include "engine/core/Names.h"
#include "engine/net/Http.h"
#include "game/common/Common.h"

namespace game {

class PetDownload {
 public:
  REFLECTED(PetDownload)
  template <class D> static void reflect(D&& d);
  PetDownload() = default;
  PetDownload(const std::string& folderUrl, std::string file, int version, std::vector<std::string> models);
  PetDownload(const PetDownload&) = delete;
  ~PetDownload() { cancel(); }
  void cancel();

  float progress() const { return answer_ ? answer_->progress() : 1; }
  bool hasArrived() const { return !answer_ || answer_->isDone(); }
  bool isDone() const { return isDone_; }  // it was opened: who waited for the models finds them
  const std::string& error() const { return error_; }
  // The bundle, a tree outside of the scene that is the caller's. None, with an error, if it can't be had, lacks a model
  // or holds anything but shapes.
  Ref<SceneObject> open();

 private:
  Ref<SceneObject> read(const std::string& text) const;
  void keep(const std::string& text) const;
  std::string folder() const;
  std::string file_, error_;
  int version_ = 0;
  std::vector<std::string> models_;  // their names in it
  Http::Answer answer_;              // none for what was kept
  Ref<SceneObject> kept_;
  bool isDone_ = false;
};

}  // namespace game
