// Music, voices and sounds by key. The table content/Audios/MusicData.txt has a line "key:clip|clip|…" for
// each key, with clips below content/Audios. The static operations do nothing while there is no manager.
//
// There are two sources: the game's, with the music, and the interface's.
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
  COMPONENT(MusicManager, Component, isMusic, musicDownPercent, audioGame, audioUI, Toogle, TurnOn, TurnOff,
            TurnVolumeOn, TurnVolumeOff, TurnVolumeDown, TurnUIVolumeDown, PauseBGM, StopBGM, StopUIMusic, FadeOffAndIn,
            FadeOffAndInVolume, PlaySlogenDelay, PlayResurrectDelay, PlayMenuBGM, PlayBGM, PlayBGM1, PlayHurt,
            PlayGameResult, PlayWin, PlayFail, PlayResurrect, PlayDie, PlayWeaponSkill, PlayDeviceSkill, PlayPetSkill,
            PlayBombBoom, PlayMissileBoom, PlayStarReward, PlayerRoleSound, PlayPetSelect, PlayBtnClick,
            PlayOneShotGame, PlayOneShotUI, PlayBackgroundMusicGame, PlayBackgroundMusicUI, isPlayingUI)
  static inline Ref<MusicManager> instance;
  bool isMusic = false;  // off until its first frame: then nothing new is played
  float musicDownPercent = 0.7f;
  Ref<AudioSource> audioGame, audioUI;  // its own; that of the panel manager's object
  void onCreate() override;
  void onStart() override;
  void onContentCheck() override;

  // ---- On or off, loud or low ----
  void Initialize();  // as the payment SDK has it
  void Toogle();
  bool IsMusicOn() const { return isMusic; }
  void TurnOn() { isMusic = true; }
  void TurnOff() { isMusic = false; }
  void TurnVolumeOn();
  void TurnVolumeOff();
  void TurnVolumeDown();  // of the game's source
  void TurnUIVolumeDown();
  void PauseBGM();  // both sources
  void StopBGM() { StopGame(); }
  void StopUIMusic() { StopUI(); }
  void FadeOffAndIn(float outTime, float inTime, float volume);  // the music, down to that volume and back to 1

  // ---- By key: clip `index`, or the last one ----
  static Ref<AudioClip> getAudioClip(const std::string& key, int index);  // none if there is none
  // Once, over what else the source plays; `isClear` stops that first.
  static void PlayOneShot(Ref<AudioSource>, const std::string& key, bool isClear, int index);
  static void PlayOneShotGame(std::string key, bool isClear, int index);
  static void PlayOneShotUI(std::string key, bool isClear, int index);
  // Not forced: only if the source is silent.
  static void PlayBackgroundMusic(Ref<AudioSource>, const std::string& key, bool isLoop, bool isForce);
  static void PlayBackgroundMusicGame(std::string key, bool isLoop, bool isForse);
  static void PlayBackgroundMusicUI(std::string key, bool isLoop, bool isForse);
  void PlayAudioClip(const std::string& clipName, Vec3 position, float volume);  // a key's, from a place
  static bool isPlayingUI();
  static void PauseUI();
  static void PauseGame();
  static void StopUI();
  static void StopGame();

  // ---- Music ----
  void PlayMenuBGM() { PlayBackgroundMusicGame("主界面背景音乐", true, true); }
  void PlayBGM() { PlayBackgroundMusicGame("游戏内背景音乐", true, true); }
  void PlayBGM1() { PlayBGM(); }
  Routine PlaySlogenDelay(float duration);     // then the menu's
  Routine PlayResurrectDelay(float duration);  // then the run's

  // ---- The run ----
  void PlayHurt(int /*roleId*/) { PlayOneShotGame("受伤音效", false, 0); }
  void PlayCoin();  // coins in a row are a tune that climbs and comes down again
  void PlayCoin(Vec3 pos);
  void PlayResurrect(int /*roleId*/) { PlayOneShotUI("复活音效", false, 0); }
  void PlayDie(int /*roleId*/) { PlayOneShotUI("死亡音效", false, 0); }
  void PlayGameResult(int roleId, bool isWin) { isWin ? PlayWin(roleId) : PlayFail(roleId); }
  void PlayWin(int /*roleId*/) { PlayOneShotUI("胜利音效", false, 0); }
  void PlayFail(int /*roleId*/) { PlayOneShotUI("失败音效", false, 0); }
  void PlayStarReward(int index) { PlayOneShotUI("星星音效组", false, index); }
  void PlayMissileBoom() { PlayOneShotUI("定位炸弹音效", false, 0); }
  void PlayBombBoom() { PlayOneShotUI("超级炸弹音效", false, 0); }
  void PlayRoleSkill(int index) { PlayOneShotUI("人物技能音效组", false, index); }
  void PlayWeaponSkill(int roleId);  // an item id or an index, as for the next two
  void PlayDeviceSkill(int roleId);
  void PlayPetSkill(int petId);

  // ---- Lessons ----
  void PlayScrollLeft() { PlayOneShotGame("教学左滑", false, 0); }
  void PlayScrollRight() { PlayOneShotGame("教学右滑", false, 0); }
  void PlayScrollUp() { PlayOneShotGame("教学上滑", false, 0); }
  void PlayScrollDown() { PlayOneShotGame("教学下滑", false, 0); }
  void PlayShootTutorial() { PlayOneShotGame("教学射击", false, 0); }
  void PlayPlayerSkillTutorial() { PlayOneShotGame("耀晶杖技能引导", false, 0); }
  void PlayBossFightTutorial() { PlayOneShotGame("击打能量节引导", false, 0); }

  // ---- Screens ----
  void PlayBtnClick() { PlayOneShotGame("通用按钮音效", false, 0); }
  void PlayerRoleSound(int roleId);  // an item id or an index
  void PlayEquipSelect(int equipIndex) { PlayOneShotUI("武器音效组", true, equipIndex); }
  void PlayDeviceSelect(int deviceIndex) { PlayOneShotUI("耀晶杖音效组", true, deviceIndex); }
  void PlayPetSelect(int petIndex) { PlayOneShotUI("宠物选择音效组", true, petIndex); }
  void PlayRoleUpgrade(int /*roleid*/) { PlayOneShotUI("人物升级音效", false, 0); }
  void PlayRoleMax(int /*roleId*/) { PlayOneShotUI("人物满级音效", false, 0); }
  void PlayArmorEvo(int /*armorId*/) { StopUI(); }
  void PlayFirstEnterDevicePanel() { PlayOneShotUI("第一次进耀晶杖界面", false, 0); }
  void PlayDanChou() { PlayOneShotUI("单抽音效", false, 0); }
  void PlayTenChou() { PlayOneShotUI("十连抽音效", false, 0); }
  void PlayVortWuZhuangSound() { PlayOneShotUI("Vort武装", false, 0); }
  void PlayRoleGiftSound() { PlayOneShotUI("人物礼包音效", false, 0); }
  void PlayWeaponGiftSound() { PlayOneShotUI("武器礼包音效", false, 0); }
  void PlayPetGiftSound() { PlayOneShotUI("宠物礼包音效", false, 0); }
  void PlayNewPlayerGiftSound() { PlayOneShotUI("新手礼包音效", false, 0); }
  void PlayRobotGiftSound() { PlayOneShotUI("机甲礼包音效", false, 0); }
  void PlayVipPushSound() { PlayOneShotUI("VIP推送音效", false, 0); }

  // ---- Called where no sound belongs ----
  void InitHurt() {}
  void PlaySlogen() {}
  void PlayEndTutorial() {}
  void PlayDownloadPet() {}
  void PlayUpgradePet() {}
  void PlaySelectPet(int /*petId*/) {}
  void PlayStorySound(int /*soundId*/) {}
  void PlayArmorSkill(int /*index*/) {}
  void PlayUseShield() {}
  void PlayUseMagnet() {}
  void PlayUseBomb() {}
  void PlayBuyWeapon(int /*weaponID*/) {}
  void PlayWeaponUpgrade(int /*weaponID*/) {}
  void PlayTutorialSound(int /*index*/) {}
  void PlayFreeUpgrade() {}
  void PlayNotArmor() {}
  void ShowMusicManagerWindow() {}

 private:
  void loadTable();
  Routine FadeOffAndInVolume(float outTime, float inTime, float volume);
  std::map<std::string, std::vector<std::string>> m_dictText;
  double lastCoin_ = -1;
  int coinStep_ = 0;
};

}  // namespace game
