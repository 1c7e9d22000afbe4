#include "game/common/utility/GameUtil.h"

#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(GameUtil)

void GameUtil::SetObjectLayer(Ref<SceneObject> object, int layer) {
  object->layer = layer;
  for (int i = 0; i < object->childCount(); ++i) SetObjectLayer(object->child(i), layer);
}
int GameUtil::GetIDByRateArray(const std::vector<int>& weights, int p) {
  int64_t end = 0;
  for (size_t i = 0; i < weights.size(); ++i)
    if (p < (end += weights[i])) return int(i);
  return 0;
}
static std::string keyOf(const std::string& page) { return "enter_" + page; }
bool GameUtil::isFirstEnterPage(const std::string& page) { return PlayerUtils::GetInt(keyOf(page), 0) == 0; }
void GameUtil::SaveEnterPage(const std::string& page) { PlayerUtils::Save(keyOf(page), 1); }

}  // namespace game
