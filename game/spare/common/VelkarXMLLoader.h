// Loads lists of records whose fields are XML attributes: <items><item id="1" path="…"/> … </items>
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/spare/common/VelkarInstanceEasy.h"

namespace game {

// Base class for the records that `VelkarXMLLoader` loads.
struct VelkarXMLItemInfo {
  RECORD(VelkarXMLItemInfo)
};

template <class T> struct VelkarXMLListInfo {
  RECORD(VelkarXMLListInfo, (Items, "flat", "item=item"))
  std::vector<T> Items;
};
template <class T> Type VelkarXMLListInfo<T>::reflectedType = describe<VelkarXMLListInfo<T>>();

class VelkarXMLLoader : public VelkarInstanceEasy<VelkarXMLLoader> {
 public:
  // Logs an error and returns nullopt if the file is missing or invalid.
  template <class T> std::optional<std::vector<T>> Load(const std::string& filename, bool isResources) {
    auto bytes = read(filename, isResources);
    return bytes ? Load<T>(*bytes) : std::nullopt;
  }
  template <class T> std::optional<std::vector<T>> Load(std::string_view bytes) {
    VelkarXMLListInfo<T> list;
    if (!parse(bytes, *typeOf<VelkarXMLListInfo<T>>(), &list)) return std::nullopt;
    return std::move(list.Items);
  }

 private:
  static std::optional<std::string> read(const std::string& filename, bool isResources);
  static bool parse(std::string_view bytes, Type&, void* list);
};

}  // namespace game
