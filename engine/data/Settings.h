// The stored settings: typed values by key, in one SQLite file of the data folder. What a frame sets is durable together
// when it is over, in one write; so what belongs together is set in one frame. Only what others outside are about to hear
// of is flushed before.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Settings {
 public:
  static void open(const std::string& folder);  // without it they live in memory only
  static void close();                          // flushes
  // What was set since the last flush is durable after it, all or nothing, which costs one write; or the disk refuses
  // it, and it is tried again, now and then, until the disk takes it.
  static bool flush();
  static bool isRefused();  // since the last flush
  // Brings all that was written from the log beside the file into it, which takes the disk a few writes. A new scene does
  // it behind its door: so no frame has to, and a lost log costs little.
  static void emptyLog();

  static int getInt(std::string_view key, int otherwise = 0);
  static float getFloat(std::string_view key, float otherwise = 0);
  static std::string getText(std::string_view key, std::string otherwise = {});
  static void setInt(std::string_view key, int);
  static void setFloat(std::string_view key, float);
  static void setText(std::string_view key, std::string_view);
  static bool has(std::string_view key);
  static void remove(std::string_view key);
  static void clear();
  static std::vector<std::string> keys();

  // A random id of this installation, kept outside the settings: clearing them leaves it.
  static std::string installationId();
  static void keepInstallationId(const std::string& id);  // one that it had before, from now on
};

}  // namespace engine
