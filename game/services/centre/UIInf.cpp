/*
 * Supplies the default behaviour behind the services' messages: a placeholder interface that only
 * logs, a lookup of panel parameters, and the standard Chinese wording, which a subclass can
 * override.
 */
#include "game/services/centre/UIInf.h"

#include <algorithm>

#include "game/common/log/Log.h"

namespace game {

REGISTER(PageParams)

void EmptyGameDataInf::showNotePanel(NOTE_FROM, NOTE_REASON, const std::string&) { Log::e("这里需要显示提示框"); }

std::string PageParams::operator[](const std::string& key) const {
  // A value has the same index as its key. With the keys "id" and "name" but only one value,
  // "name" has index 1, which is past the end, and gives an empty string.
  size_t i = std::find(keys.begin(), keys.end(), key) - keys.begin();
  return i < values.size() ? values[i] : "";
}

std::string LanguageInf::getInvalidTip() { return "无效的操作"; }
std::string LanguageInf::getNetErrorTip() { return "网络异常，请检查你的网络！"; }
// The ID goes only to the log. The name "A" and the number 3 give "恭喜你获得A x 3".
std::string LanguageInf::getAddItemTip(int itemId, const std::string& name, int num) {
  Log::e("getAddItemTip:" + std::to_string(itemId) + ", " + name + ", " + std::to_string(num));
  return "恭喜你获得" + name + " x " + std::to_string(num);
}
std::string LanguageInf::getUpgradeTip(int, const std::string& name, int num) {
  return "恭喜你升级 " + name + " x " + std::to_string(num) + "级";
}
std::string LanguageInf::getOpenLevelTip(int num) { return "恭喜你解锁了" + std::to_string(num) + "关卡"; }
std::string LanguageInf::getOpenAllLevelTip() { return "恭喜你解锁所有关卡"; }
std::string LanguageInf::getCostItemTip(int, const std::string& name, int num) {
  return "消耗 " + name + " x " + std::to_string(num);
}
std::string LanguageInf::getSensitivewordTip() { return "用户名带有敏感词，请重新输入！"; }

}  // namespace game
