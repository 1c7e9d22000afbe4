#include "game/progression/story/StoryManager.h"

#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"

namespace game {

REGISTER(StoryConfig)
REGISTER(TalkContent)
REGISTER(StoryClass)
REGISTER(StoryManager)

static StartUp start(StartStep::StoryManager, [] {
  if (StoryManager::instance) StoryManager::instance->Initialize();
});

// ---- A story -------------------------------------------------------------------------------------
StoryClass::StoryClass(const StoryConfig& row) : levelId(row.levelID), storyPosition(row.storyPosition) {
  auto texts = splitText(row.storyContent, '_'), models = splitText(row.modelIds, ','),
       names = splitText(row.RoleName, ','), offsets = splitText(row.offset, '_'), sounds = splitText(row.sounds, '_');
  const char* problem = texts.size() != models.size()     ? "的数据 内容和模型ID"
                        : models.size() != offsets.size() ? "的数据 上下位置"
                        : offsets.size() != sounds.size() ? "的数据 声音"
                        : sounds.size() != names.size()   ? "的数据 人物名字"
                                                          : nullptr;
  std::string place = std::to_string(levelId) + "关位置" + std::to_string(storyPosition);
  if (problem) {
    VelkarLog::Error("剧情配置表 内容数量错了 是第" + place + problem);
    return;
  }
  for (size_t i = 0; i < texts.size(); ++i) {
    TalkContent line;
    line.content = texts[i];
    line.contentArr = splitText(texts[i], '#');
    line.RoleName = names[i];
    line.soundArry = splitText(sounds[i], '#');
    if (!readText(line.modelId, models[i]) || !readText(line.offset, offsets[i]) ||
        !readText(line.soundId, line.soundArry[0])) {
      contentArry.clear();
      VelkarLog::Error("invalid number in the story " + place);
      return;
    }
    contentArry.push_back(line);
  }
}

// ---- All stories ---------------------------------------------------------------------------------
void StoryManager::Initialize() {
  std::vector<StoryConfig> rows;
  FileUtil::loadConfig("StoryConfig", rows, this, &StoryManager::OnCfgUpdateResult);
  storys.clear();
  for (auto& row : rows) storys.push_back(std::make_shared<StoryClass>(row));
}
void StoryManager::OnCfgUpdateResult(const std::string& name) {
  if (name == "StoryConfig") Initialize();
}
std::shared_ptr<StoryClass> StoryManager::GetStory(int levelId, int position) const {
  for (auto& story : storys)
    if (story->levelId == levelId && story->storyPosition == position) return story;
  return nullptr;
}

// ---- Showing -------------------------------------------------------------------------------------
static void show(const StoryClass& story) { ModelLevelUIController::ModelLevelImpl->ShowStoryPanel(story); }

void StoryManager::ShowStoryPanel() {
  int level = ModelLevelManager::instance()->lastLevelIndex();
  auto story = GetStory(level, 1);
  if (!story || LastStoryFrontLevel() >= level) return;
  SetLastStoryFrontLevel(level);
  show(*story);
}
bool StoryManager::IsShowStoryPanelBegin(CallBack_Void onFinished) {
  int level = ModelLevelManager::instance()->curLevelID;
  auto story = GetStory(level, 2);
  if (!story || LastStoryBeginLevel() >= level) return false;
  SetLastStoryBeginLevel(level);
  OnStoryFinished = std::move(onFinished);
  show(*story);
  return true;
}
void StoryManager::DoCallBack() {
  if (auto call = std::exchange(OnStoryFinished, nullptr)) call();
}

static constexpr const char *frontKey = "LastStoryFrontLevel", *beginKey = "LastStoryBeginLevel",
                            *specialKey = "LastStorySpecialLevel";
int StoryManager::LastStoryFrontLevel() const { return PlayerUtils::GetInt(frontKey, 0); }
void StoryManager::SetLastStoryFrontLevel(int level) { PlayerUtils::Save(frontKey, level); }
int StoryManager::LastStoryBeginLevel() const { return PlayerUtils::GetInt(beginKey, 0); }
void StoryManager::SetLastStoryBeginLevel(int level) { PlayerUtils::Save(beginKey, level); }
int StoryManager::LastStorySpecialLevel() const { return PlayerUtils::GetInt(specialKey, 0); }
void StoryManager::SetLastStorySpecialLevel(int level) { PlayerUtils::Save(specialKey, level); }

void StoryManager::TestStoryContent() {
  SetLastStoryFrontLevel(0);
  SetLastStoryBeginLevel(0);
  SetLastStorySpecialLevel(0);
  ShowStoryPanel();
}

}  // namespace game
