// Plays music, voices and sounds by key. The file content/Audios/MusicData.txt assigns one or more clips to each key,
// in lines like "key:clip|clip|…". The clips are in content/Audios.
//
// There are two audio sources: `audioGame` plays the music and some sounds, and `audioUI` plays other sounds. The
// static functions do nothing if there is no MusicManager.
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
  bool isMusic = false;           // whether sound is on
  float musicDownPercent = 0.7f;  // TurnVolumeDown and TurnUIVolumeDown lower the volume to this
  Ref<AudioSource> audioGame;     // plays the music and some sounds; on this object
  Ref<AudioSource> audioUI;       // plays other sounds; on the UIManager's object
  void onCreate() override;
  void onStart() override;
  void onContentCheck() override;

  // ---- Volume ----
  void Initialize();  // turns the sound on or off, depending on `PaymentSDK::isMusic`
  void Toogle();
  bool IsMusicOn() const { return isMusic; }
  void TurnOn() { isMusic = true; }
  void TurnOff() { isMusic = false; }
  void TurnVolumeOn();
  void TurnVolumeOff();
  void TurnVolumeDown();  // only affects audioGame
  void TurnUIVolumeDown();
  void PauseBGM();  // pauses both sources
  void StopBGM() { StopGame(); }
  void StopUIMusic() { StopUI(); }
  void FadeOffAndIn(float outTime, float inTime, float volume);  // fades audioGame to `volume` and then to 1

  // ---- Playing by key. `index` selects one of the key's clips; if it is too high, the last one is used. ----
  static Ref<AudioClip> getAudioClip(const std::string& key, int index);  // null if not found
  // Plays a clip once. If `isClear` is true, the source's other sounds are stopped first.
  static void PlayOneShot(Ref<AudioSource>, const std::string& key, bool isClear, int index);
  static void PlayOneShotGame(std::string key, bool isClear, int index);
  static void PlayOneShotUI(std::string key, bool isClear, int index);
  // Plays the key's first clip as music. Does nothing if the source is already playing, unless `isForce` is true.
  static void PlayBackgroundMusic(Ref<AudioSource>, const std::string& key, bool isLoop, bool isForce);
  static void PlayBackgroundMusicGame(std::string key, bool isLoop, bool isForse);
  static void PlayBackgroundMusicUI(std::string key, bool isLoop, bool isForse);
  void PlayAudioClip(const std::string& clipName, Vec3 position, float volume);  // `clipName` is a key
  static bool isPlayingUI();
  static void PauseUI();
  static void PauseGame();
  static void StopUI();
  static void StopGame();

  // ---- Music ----
  void PlayMenuBGM() { PlayBackgroundMusicGame("主界面背景音乐", true, true); }
  void PlayBGM() { PlayBackgroundMusicGame("游戏内背景音乐", true, true); }
  void PlayBGM1() { PlayBGM(); }
  Routine PlaySlogenDelay(float duration);     // starts the menu's music after a delay
  Routine PlayResurrectDelay(float duration);  // starts the run's music after a delay

  // ---- The run ----
  void PlayHurt(int /*roleId*/) { PlayOneShotGame("受伤音效", false, 0); }
  void PlayCoin();  // coins collected in quick succession play a rising and falling scale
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
  // The next three functions accept the item ID of a hero (for PlayPetSkill, of a pet) or the index of a clip.
  void PlayWeaponSkill(int roleId);
  void PlayDeviceSkill(int roleId);
  void PlayPetSkill(int petId);

  // ---- Tutorial ----
  void PlayScrollLeft() { PlayOneShotGame("教学左滑", false, 0); }
  void PlayScrollRight() { PlayOneShotGame("教学右滑", false, 0); }
  void PlayScrollUp() { PlayOneShotGame("教学上滑", false, 0); }
  void PlayScrollDown() { PlayOneShotGame("教学下滑", false, 0); }
  void PlayShootTutorial() { PlayOneShotGame("教学射击", false, 0); }
  void PlayPlayerSkillTutorial() { PlayOneShotGame("耀晶杖技能引导", false, 0); }
  void PlayBossFightTutorial() { PlayOneShotGame("击打能量节引导", false, 0); }

  // ---- Screens ----
  void PlayBtnClick() { PlayOneShotGame("通用按钮音效", false, 0); }
  void PlayerRoleSound(int roleId);  // `roleId` is an item ID or the index of a clip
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

  // ---- Events that have no sound ----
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
  double lastCoinTime_ = -1;  // when the last coin was collected, in game time
  int coinStep_ = 0;          // position in the musical scale that coins play
};

}  // namespace game
