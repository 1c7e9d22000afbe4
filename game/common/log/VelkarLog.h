// The log for gameplay and screens. Prints values of any type, each in brackets, followed by the game time:
//
//   VelkarLog::Log("abc", 5);                    //  [abc]  [5] [时间: 12.5]
#pragma once
#include <initializer_list>

#include "engine/core/Names.h"
#include "engine/core/Program.h"
#include "game/common/Common.h"

namespace game {

ENUM(VelkarLogLevel, Log, Warning, Error)

class VelkarLog {
 public:
  RECORD(VelkarLog, isOpen, Open, Close)
  static inline bool isOpen = true;
  static void Open() { isOpen = true; }
  static void Close() { isOpen = false; }

  template <class... A> static void Log(const A&... values) { PrintLog(VelkarLogLevel::Log, values...); }
  template <class... A> static void Print(const A&... values) { PrintLog(VelkarLogLevel::Log, values...); }
  template <class... A> static void Error(const A&... values) { PrintLog(VelkarLogLevel::Error, values...); }
  template <class... A> static void PrintLog(VelkarLogLevel type, const A&... values) {
    if constexpr (sizeof...(A) > 0)
      if (isOpen || !Program::isPlaying) write(type, {ArgumentHolder(values).argument...});
  }

 private:
  static void write(VelkarLogLevel, std::initializer_list<Argument> values);
  static void append(const Type&, const void* value, int depth);
  static inline std::string strBuild;  // the message that is being built; a member so that its memory is reused
};

}  // namespace game
