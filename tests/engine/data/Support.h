// Helpers for the tests in this folder.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

struct Errors {  // records the errors that are logged during its lifetime
  std::vector<std::string> lines;
  int id = engine::Log::addListener([this](engine::LogLevel level, std::string_view text) {
    if (level == engine::LogLevel::Error) lines.emplace_back(text);
  });
  ~Errors() { engine::Log::removeListener(id); }
};

struct TemporaryFolder {
  std::string path = (std::filesystem::temp_directory_path() / ("data_test_" + std::to_string(getpid()))).string();
  TemporaryFolder() { std::filesystem::create_directories(path); }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }
};
