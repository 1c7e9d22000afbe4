// Runs the game without a window. Reads one command per line and prints the result of each as one line of JSON. Game
// time advances only during the `step` command. docs/console.md describes the commands.
#pragma once
#include <istream>
#include <ostream>
#include <string>
#include <vector>

#include "engine/data/Json.h"

class Console {
 public:
  Console();
  void run(std::istream&, std::ostream&);  // returns after the `quit` command or at the end of the input

 private:
  engine::Json answer(const std::string& line);
  engine::Json step(const std::vector<std::string>& words);
  engine::Json statistics();
  void frame(double seconds);
  std::vector<float> frameTimes_;  // duration of each frame since the last `stats` command, in milliseconds
  size_t overwriteIndex_ = 0;      // selects the value to overwrite once `frameTimes_` is full
  bool isFinished_ = false;
};
