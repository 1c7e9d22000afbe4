#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct AvatarItem {
  RECORD(AvatarItem, id, spriteName)
  int id = -1;
  std::string spriteName;
};

// The avatars that players can choose. They are rows of the table "avatarCfg", with IDs from 1.
class UIAvatarManager {
 public:
  RECORD(UIAvatarManager, GetAvatar, GetRandomAvatarId)
  static void Initialize() { GetAllAvatars(); }
  static const std::vector<AvatarItem>& GetAllAvatars();
  static AvatarItem GetAvatar(int avatarId);  // if there is no such avatar, the ID is -1 and the sprite name is empty
  static int GetRandomAvatarId();
  static void CreateDefaultAvatarCfg();  // writes a sample table for content authors

 private:
  static void LoadCfg();
  static inline std::vector<AvatarItem> avatarItems;
  static inline bool isLoaded = false;
};

}  // namespace game
