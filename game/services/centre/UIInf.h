// Interfaces through which the platform's services show messages and panels.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(NOTE_FROM, GET_CD_KEY = 0, OPEN_RANK = 1, GET_RANK_DATA = 2, OPEN_GAME_CENTER = 3)
ENUM(NOTE_REASON, NO_NET = 0)

class UIInf {
 public:
  virtual ~UIInf() = default;
  virtual void ShowAlertTip(const std::string& message) = 0;
  virtual void ShowPanel(const std::string& panelName, int depth) = 0;
  virtual Ref<SceneObject> getPanel(const std::string& panelName) = 0;  // null if the panel hasn't been created
  virtual void showNotePanel(NOTE_FROM from, NOTE_REASON reason, const std::string& data) = 0;
  // Calls `show` immediately. An override may wait until the menu has been loaded.
  virtual void whenMenuIsLoaded(CallBack_Void show) { show(); }
};

class EmptyGameDataInf final : public UIInf {  // used until another interface is registered
 public:
  void ShowAlertTip(const std::string&) override {}
  void ShowPanel(const std::string&, int) override {}
  Ref<SceneObject> getPanel(const std::string&) override { return {}; }
  void showNotePanel(NOTE_FROM, NOTE_REASON, const std::string&) override;
};

// When the server opens a panel, it can pass these parameters to one of the panel's functions. The function must have a
// single parameter of this type, such as `void ShowOffer(PageParams)`. At present, no panel has such a function.
struct PageParams {
  RECORD(PageParams, keys, values)
  std::vector<std::string> keys, values;
  std::string operator[](const std::string& key) const;  // empty if the key is missing
};

class LanguageInf {  // provides the wording of the services' messages
 public:
  virtual ~LanguageInf() = default;
  virtual std::string getInvalidTip();
  virtual std::string getNetErrorTip();
  virtual std::string getAddItemTip(int itemId, const std::string& name, int num);
  virtual std::string getUpgradeTip(int itemId, const std::string& name, int num);
  virtual std::string getOpenLevelTip(int num);
  virtual std::string getOpenAllLevelTip();
  virtual std::string getCostItemTip(int itemId, const std::string& name, int num);
  virtual std::string getSensitivewordTip();
};

}  // namespace game
