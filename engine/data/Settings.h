// The settings are typed values that are stored by key in an SQLite file in the data folder.
//
// Changes made during a frame are normally written at its end, in a single transaction. If the program is killed,
// either all of them are stored or none. Changes that belong together must therefore be made in the same frame. Call
// `flush` yourself only if a change must be stored earlier, for example before a payment is requested.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Settings {
 public:
  // Discards settings that were changed while no folder was open. Several programs can open the same folder, unless
  // `Files::canBeShared` returns false for the settings file. Then the caller has to make sure that only one does.
  static void open(const std::string& folder);
  static void close();  // calls `flush` first
  // Writes all changes since the last flush. Returns false if they can't be written, for example because the disk is
  // full. The next flush then tries again.
  static bool flush();
  static bool hasFlushFailed();  // whether the last flush failed
  // Moves all changes from SQLite's log file to the settings file, which takes several writes. This is done after each
  // scene load, when a short delay doesn't matter. It also limits how much is lost if the log file is deleted.
  static void mergeLog();

  static int getInt(std::string_view key, int fallback = 0);
  static float getFloat(std::string_view key, float fallback = 0);
  static std::string getText(std::string_view key, std::string fallback = {});
  static void setInt(std::string_view key, int);
  static void setFloat(std::string_view key, float);
  static void setText(std::string_view key, std::string_view);
  static bool has(std::string_view key);
  static void remove(std::string_view key);
  static void clear();
  static std::vector<std::string> keys();

  // Returns the ID of this installation, which is random by default. `clear` doesn't delete it.
  static std::string installationId();
  static void setInstallationId(const std::string& id);
};

}  // namespace engine
