// Downloads a pet's models. They are stored in a single file, called a bundle, which describes a tree of objects as
// text. A downloaded bundle is kept in the data folder and loaded from there until its version changes. A bundle that
// lacks one of the expected models is rejected.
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

  float progress() const { return request_ ? request_->progress() : 1; }
  bool isReady() const { return !request_ || request_->isDone(); }  // true if `open` can be called
  // True once `open` has been called. The models are then available, unless there was an error.
  bool isDone() const { return isDone_; }
  const std::string& error() const { return error_; }
  // Returns the bundle as a tree of objects outside the scene, which the caller has to destroy. Returns null and sets
  // the error if the download failed, a model is missing, or the bundle isn't valid (see TreeRules).
  Ref<SceneObject> open();

 private:
  Ref<SceneObject> read(const std::string& text) const;
  void cache(const std::string& text) const;
  std::string folder() const;
  std::string file_, error_;
  int version_ = 0;
  std::vector<std::string> modelNames_;  // names of the expected models
  Http::Request request_;                // null if the bundle was loaded from the data folder
  Ref<SceneObject> cachedBundle_;        // the bundle from the data folder, until `open` returns it
  bool isDone_ = false;
};

}  // namespace game
