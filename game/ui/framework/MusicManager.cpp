#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(MusicManager)

void MusicManager::onCreate() { instance = this; }

// What lies below the first id of its range is an index already.
static int indexOf(int id, int first) { return id < first ? id : id - first; }

void MusicManager::PlayGameResult(int, bool isWin) {
  PlayOneShotUI(isWin ? "胜利音效" : "失败音效", false, 0);
}
void MusicManager::PlayWeaponSkill(int role) { PlayOneShotGame("武器技能音效组", false, indexOf(role, 100)); }
void MusicManager::PlayDeviceSkill(int role) {
  PlayOneShotGame("耀晶杖技能音效组", false, indexOf(role, 100));
}
void MusicManager::PlayPetSkill(int pet) { PlayOneShotGame("宠物技能音效组", false, indexOf(pet, 31)); }

void MusicManager::PlayOneShotGame(std::string, bool, int) {}
void MusicManager::PlayOneShotUI(std::string, bool, int) {}

}  // namespace game
