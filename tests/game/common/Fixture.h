// Gives each test its own data and content folders, and removes the folders and all objects afterwards.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameDataManager.h"

namespace game {

struct Game : testing::Test {
  std::string folder = (std::filesystem::temp_directory_path() / ("common-" + std::to_string(::getpid()))).string();
  std::string content = Files::contentFolder, data = Files::dataFolder;

  void SetUp() override {
    std::filesystem::remove_all(folder);
    Files::contentFolder = folder + "/content";
    Files::dataFolder = folder + "/data";
    Settings::open(Files::dataFolder);
    GameDataManager::Initialize();
  }
  void TearDown() override {
    clearWorld();
    world.frame(0);  // frees destroyed objects
    Settings::close();
    Files::contentFolder = content;
    Files::dataFolder = data;
    std::filesystem::remove_all(folder);
  }
  static void clearWorld() {  // also removes objects that survive scene changes
    for (auto& o : world.roots()) destroyNow(o);
  }
  template <class T> static Ref<T> make(const char* name = "Thing") { return SceneObject::create(name)->add<T>(); }
  void writeContent(const std::string& path, std::string_view text) {
    ASSERT_TRUE(Files::write(Files::contentFolder + "/" + path, text));
  }
  static bool hasLogged(std::string_view part, size_t lines = 20) {
    for (auto& line : engine::Log::last(lines))
      if (line.text.find(part) != line.text.npos) return true;
    return false;
  }
};

}  // namespace game
