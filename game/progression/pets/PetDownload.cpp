/*
 * Gets a bundle of pet models from the cache or, failing that, from the server. The constructor
 * tries the cached file of the requested version and starts a request only if that can't be used.
 * `open` then hands over the bundle, and stores a downloaded one for next time. Both sources pass
 * through `read`, which rejects a bundle that lacks one of the expected models.
 */
#include "game/progression/pets/PetDownload.h"

#include "engine/data/Files.h"
#include "engine/data/Templates.h"

namespace game {

template <class D> void PetDownload::reflect(D&& d) {
  d.template property<&PetDownload::progress, nullptr>("progress");
  d.template property<&PetDownload::isDone, nullptr>("isDone");
  d.template property<&PetDownload::error, nullptr>("error");
}
REGISTER(PetDownload)

static std::string cacheFileName(const std::string& file, int version) { return file + "." + std::to_string(version); }

PetDownload::PetDownload(const std::string& folderUrl, std::string file, int version, std::vector<std::string> models)
    : file_(std::move(file)), version_(version), modelNames_(std::move(models)) {
  if (auto text = Files::read(folder() + cacheFileName(file_, version_))) cachedBundle_ = read(*text);
  if (!cachedBundle_) request_ = Http::get(folderUrl + file_, {.bytes = 1 << 20});
}
void PetDownload::cancel() {
  if (request_) request_->cancel();
  // A cached bundle belongs to this object until `open` hands it over.
  if (cachedBundle_) destroyNow(cachedBundle_);
}

Ref<SceneObject> PetDownload::open() {
  isDone_ = true;
  // Clearing the member keeps a later `cancel` from destroying the caller's bundle.
  if (!request_) return std::exchange(cachedBundle_, nullptr);
  if (!request_->hasSucceeded()) {
    error_ = request_->error();
    return nullptr;
  }
  // Parsing comes before caching, so an invalid download is never stored.
  auto bundle = read(request_->bytes());
  if (bundle)
    cache(request_->bytes());
  else
    error_ = "the file isn't a valid pet bundle";
  return bundle;
}

Ref<SceneObject> PetDownload::read(const std::string& text) const {
  static const TreeRules shapes{{"MeshFilter", "MeshRenderer", "Animator", "PetAnimReceiver", "PetUIEffect"},
                                "Pets/Model/"};
  auto bundle = readTree(text, file_, shapes);
  bool isComplete = bundle && std::ranges::all_of(modelNames_, [&](auto& name) { return bool(bundle->find(name)); });
  // The objects already exist at this point and the caller gets only null, so they must be
  // destroyed here.
  if (bundle && !isComplete) destroyNow(bundle);
  return isComplete ? bundle : nullptr;
}
std::string PetDownload::folder() const { return Files::dataFolder + "/Pets/"; }
void PetDownload::cache(const std::string& text) const {
  // Removes each stored version of this file. The dot in the prefix matters: "cat." matches
  // "cat.3" but not "cat2.3".
  for (auto& older : Files::list(folder()))
    if (older.starts_with(file_ + ".")) Files::remove(folder() + older);
  Files::write(folder() + cacheFileName(file_, version_), text);
}

}  // namespace game
