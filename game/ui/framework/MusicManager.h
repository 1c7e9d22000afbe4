// Music, voices and sounds by key. The static operations do nothing while there is no manager.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MusicManager final : public Component {
 public:
  COMPONENT(MusicManager, Component, PlayBGM1, PlayGameResult, PlayResurrect, PlayDie, PlayHurt,
            PlayWeaponSkill, PlayDeviceSkill, PlayPetSkill, PlayBombBoom, PlayOneShotGame, PlayOneShotUI)
  static inline Ref<MusicManager> instance;
  void onCreate() override;

  void PlayBGM1() {}
  void PlayGameResult(int roleId, bool isWin);
  void PlayResurrect(int /*roleId*/) { PlayOneShotUI("复活音效", false, 0); }
  void PlayDie(int /*roleId*/) { PlayOneShotUI("死亡音效", false, 0); }
  void PlayHurt(int /*roleId*/) { PlayOneShotGame("受伤音效", false, 0); }
  void PlayWeaponSkill(int role);  // an item id or an index, as for the next two
  void PlayDeviceSkill(int role);
  void PlayPetSkill(int pet);
  void PlayBombBoom() { PlayOneShotUI("超级炸弹音效", false, 0); }
  // Clip `index` of the key, once; `isClear` stops first what the source plays.
  static void PlayOneShotGame(std::string key, bool isClear, int index);
  static void PlayOneShotUI(std::string key, bool isClear, int index);
};

}  // namespace game
