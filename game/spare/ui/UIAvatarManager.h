#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct AvatarItem {
  RECORD(AvatarItem, id, spriteName)
  int id = -1;
  std::string spriteName;
};

class UIAvatarManager {  // the pictures that players may choose: rows of "avatarCfg", with ids from 1
 public:
  RECORD(UIAvatarManager, GetAvatar, GetRandomAvatarId)
  static void Initialize() { GetAllAvatars(); }
  static const std::vector<AvatarItem>& GetAllAvatars();
  static AvatarItem GetAvatar(int avatarId);  // of the id -1, without a picture, if there is none
  static int GetRandomAvatarId();
  static void CreateDefaultAvatarCfg();  // a sample, for authors

 private:
  static void LoadCfg();
  static inline std::vector<AvatarItem> avatarItems;
  static inline bool isLoaded = false;
};

}  // namespace game
