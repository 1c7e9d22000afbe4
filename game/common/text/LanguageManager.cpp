#include "game/common/text/LanguageManager.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace game {

REGISTER(LanguageManager)

static std::string trimmed(std::string_view s) {
  for (size_t before = s.npos; s.size() != before;) {
    before = s.size();
    for (std::string_view blank : {" ", "\t", "\r", "\n", "\v", "\f", "\u3000"}) {
      if (s.starts_with(blank)) s.remove_prefix(blank.size());
      if (s.ends_with(blank)) s.remove_suffix(blank.size());
    }
  }
  return std::string(s);
}

std::string LanguageManager::GetString(const std::string& _key) { return HasString(_key) ? lanDic[_key] : ""; }
bool LanguageManager::HasString(const std::string& _key) {
  CheckInit();
  if (lanDic.count(_key)) return true;
  engine::Log::error("语言包中不包含字段:" + _key);
  return false;
}
void LanguageManager::AddString(const std::string& _key, const std::string& _value) {
  CheckInit();
  if (!lanDic.emplace(_key, _value).second) engine::Log::error("字段重复:" + _key);
}
void LanguageManager::RemoveString(const std::string& _key) {
  CheckInit();
  if (!lanDic.erase(_key)) engine::Log::error("移除字段失败:" + _key);
}
const std::map<std::string, std::string>& LanguageManager::GetAll() {
  CheckInit();
  return lanDic;
}
int LanguageManager::GetCount() { return int(GetAll().size()); }
const std::string& LanguageManager::GetTextResource() {
  CheckInit();
  return data;
}

void LanguageManager::CheckInit() {
  if (!isInit) Init();
}
void LanguageManager::Init() {
  isInit = true;
  lanDic.clear();
  LoadLocalConfig();
}
void LanguageManager::LoadLocalConfig() {
  data = engine::Resources::text(configPath).value_or("");
  std::string_view rest = data;
  while (!rest.empty()) {
    size_t end = std::min(rest.find_first_of("\r\n"), rest.size());
    std::string_view line = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    size_t cut = line.find('=');
    if (cut == line.npos) continue;
    std::string value(line.substr(cut + 1));
    for (size_t at = 0; (at = value.find(NEW_LINE_STR, at)) != value.npos;) value.replace(at, 2, 1, '\n');
    AddString(trimmed(line.substr(0, cut)), trimmed(value));
  }
}

}  // namespace game
