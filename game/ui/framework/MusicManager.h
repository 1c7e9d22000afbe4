// Music, voices and sounds by key. The table content/Audios/MusicData.txt has a line "key:clip|clip|…" for
// each key, with clips below content/Audios. The static operations do nothing while there is no manager.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

class MusicManager final : public Component {
 public:
  COMPONENT(MusicManager, Component, isMusic, audioGame, audioUI, PlayBGM1, PlayGameResult, PlayResurrect, PlayDie,
            PlayHurt, PlayWeaponSkill, PlayDeviceSkill, PlayPetSkill, PlayBombBoom, PlayOneShotGame, PlayOneShotUI)
  static inline Ref<MusicManager> instance;
  bool isMusic = true;  // off: nothing new is played
  Ref<AudioSource> audioGame, audioUI;
  void onCreate() override;

  void PlayBGM1();  // of the run, over and over
  void PlayGameResult(int roleId, bool isWin);
  void PlayResurrect(int /*roleId*/) { PlayOneShotUI("复活音效", false, 0); }
  void PlayDie(int /*roleId*/) { PlayOneShotUI("死亡音效", false, 0); }
  void PlayHurt(int /*roleId*/) { PlayOneShotGame("受伤音效", false, 0); }
  void PlayWeaponSkill(int role);  // an item id or an index, as for the next two
  void PlayDeviceSkill(int role);
  void PlayPetSkill(int pet);
  void PlayBombBoom() { PlayOneShotUI("超级炸弹音效", false, 0); }
  // Clip `index` of the key, or its last one, once; `isClear` stops first what the source plays.
  static void PlayOneShotGame(std::string key, bool isClear, int index);
  static void PlayOneShotUI(std::string key, bool isClear, int index);

  Ref<AudioClip> getAudioClip(const std::string& key, int index) const;  // none if there is none

 private:
  void loadTable();
  void playOnce(Ref<AudioSource>, const std::string& key, bool isClear, int index);
  std::map<std::string, std::vector<std::string>> m_dictText;
};

}  // namespace game
