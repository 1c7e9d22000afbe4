// Runs the game as a separate process and plays it with console commands.
#pragma once
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

#include "engine/data/Json.h"

namespace game {

using engine::Json;

class Game {
 public:
  explicit Game(std::string draw = "none", const char* platform = "desktop") : draw_(draw), platform_(platform) {
    folder = testing::TempDir() + "play" + std::to_string(getpid());
    std::filesystem::remove_all(folder);  // starts like a new installation
    start();
  }
  ~Game() {
    end();
    std::filesystem::remove_all(folder);
  }
  Game(const Game&) = delete;
  void restart() {  // keeps the stored data
    end();
    start();
  }

  std::string ask(const std::string& command) {  // returns the response line
    fprintf(commands_, "%s\n", command.c_str());
    fflush(commands_);
    std::string line;
    for (int c; (c = fgetc(answers_)) != EOF && c != '\n';) line += char(c);
    return line;
  }
  Json operator()(const std::string& command) {
    std::string line = ask(command);
    Json answer = Json::parse(line);
    if (!answer["ok"].toBool()) throw std::runtime_error(command + ": " + (line.empty() ? "no answer" : line));
    return answer["value"];
  }
  std::string text(const std::string& place) { return (*this)("get " + place).toText(); }
  double number(const std::string& place) { return (*this)("get " + place).toDouble(); }
  bool is(const std::string& place) { return (*this)("get " + place).toBool(); }

  // Taps the button. Returns false if it can't be tapped.
  bool press(const std::string& panel, const std::string& button) {
    return Json::parse(ask("press Screens/UIPanel/" + panel + "(Clone)/" + button))["ok"].toBool();
  }
  // If a tutorial has stopped the run, does what it asks for and returns true. Finger 1 is lifted afterwards.
  bool followGuide() {
    if (!(*this)("find GuidUI").size()) return false;
    Json button = (*this)("get GuidUI.curObject");
    if (button.isNull() && text("GuidUI.tutorialType") != "Shoot") return false;
    for (const char* touch : {"end", "begin", "end"}) {
      (*this)(std::string("touch 1 ") + touch + " 360 640");
      (*this)("step 0.02");
    }
    if (!button.isNull()) ask("press " + button.toText());
    return true;
  }
  // Presses a button on the revive screen. Upgrades the hero first if the screen requires it.
  bool pressWhenDead(const std::string& button) {
    if (press("GameResurrectPanel", button)) return true;
    if (!press("GameResurrectPanel", "Upgrade")) return false;
    for (const char* next : {"Frame/Up/Upgrade", "Frame/Close"}) {
      (*this)("step 0.5");
      press("RoleUpgradePanel", next);
    }
    (*this)("step 0.5");
    return press("GameResurrectPanel", button);
  }

  // Presses the next button on the way from the menu to a run of the highest unlocked level. Returns false if no such
  // button can be pressed at the moment.
  bool pressOn() {
    if (press("UIUserPrivacy", "Frame/Agree") || press("DemoStartPanel", "Frame/Start")) return true;
    if (press("StoryPanel", "Dark")) return true;
    std::string level = std::to_string((*this)("call ModelLevelManager.lastLevelIndex []").toInt());
    if (press("GameLevelsPanel", "Pages/Levels/Level" + level)) return true;
    if (press("UIFightValuePanel", "Start") || press("DemoRolesPanel1", "Bottom/Start/Play")) return true;
    bool mayStart = !(*this)("find MainUI").size() || is("MainUI._toggle.isOn");
    return press("MainPanel", mayStart ? "Start" : "Terms/Agree");
  }

  std::string folder;

 private:
  void start() {
    const char* program = getenv("RUNNER");
    if (!program) throw std::runtime_error("set RUNNER to the program to play");
    int in[2], out[2];
    if (pipe(in) || pipe(out)) throw std::runtime_error("creating a pipe failed");
    program_ = fork();
    if (program_ == 0) {
      dup2(in[0], 0), dup2(out[1], 1);
      for (int end : {in[0], in[1], out[0], out[1]}) close(end);
      execl(program, program, "--console", "--draw", draw_.c_str(), "--platform", platform_.c_str(), "--data",
            folder.c_str(), nullptr);
      _exit(1);
    }
    close(in[0]), close(out[1]);
    commands_ = fdopen(in[1], "w");
    answers_ = fdopen(out[0], "r");
  }
  void end() {
    fclose(commands_);  // ends the program
    fclose(answers_);
    int status = -1;
    waitpid(program_, &status, 0);
    EXPECT_EQ(status, 0) << "the program must exit cleanly";
  }

  std::string draw_, platform_;
  pid_t program_ = 0;
  FILE *commands_ = nullptr, *answers_ = nullptr;
};

}  // namespace game
