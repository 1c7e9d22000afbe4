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

static std::string keptAs(const std::string& file, int version) { return file + "." + std::to_string(version); }

PetDownload::PetDownload(const std::string& folderUrl, std::string file, int version, std::vector<std::string> models)
    : file_(std::move(file)), version_(version), models_(std::move(models)) {
  if (auto text = Files::read(folder() + keptAs(file_, version_))) kept_ = read(*text);
  if (!kept_) answer_ = Http::get(folderUrl + file_, {.bytes = 1 << 20});
}
void PetDownload::cancel() {
  if (answer_) answer_->cancel();
  if (kept_) destroyNow(kept_);
}

Ref<SceneObject> PetDownload::open() {
  isDone_ = true;
  if (!answer_) return std::exchange(kept_, nullptr);
  if (!answer_->isGood()) {
    error_ = answer_->error();
    return nullptr;
  }
  auto bundle = read(answer_->bytes());
  if (bundle)
    keep(answer_->bytes());
  else
    error_ = "it is no bundle of a pet";
  return bundle;
}

Ref<SceneObject> PetDownload::read(const std::string& text) const {
  static const TreeRules shapes{{"MeshFilter", "MeshRenderer", "Animator", "PetAnimReceiver", "PetUIEffect"},
                                "Pets/Model/"};
  auto bundle = readTree(text, file_, shapes);
  bool isWhole = bundle && std::ranges::all_of(models_, [&](auto& name) { return bool(bundle->find(name)); });
  if (bundle && !isWhole) destroyNow(bundle);
  return isWhole ? bundle : nullptr;
}
std::string PetDownload::folder() const { return Files::dataFolder + "/Pets/"; }
void PetDownload::keep(const std::string& text) const {
  for (auto& older : Files::list(folder()))
    if (older.starts_with(file_ + ".")) Files::remove(folder() + older);
  Files::write(folder() + keptAs(file_, version_), text);
}

}  // namespace game
