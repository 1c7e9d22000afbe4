// What to offer a player before and after a level: the table "PushItemConfig" has a row for each. A thing that he has
// already makes room for one that he lacks.
#pragma once
#include <memory>
#include <vector>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/story/PushMessage.h"

namespace game {

struct PushItem {
  RECORD(PushItem, levelId, isRandom, beforePushType, successPushType, failPushType, roleId, levelDegree, propertyId,
         priceId, befroeDes, successDes, failDes, cardDes)
  int levelId = 0;
  bool isRandom = false;  // anything that fits, in place of these
  int beforePushType = 0, successPushType = 0, failPushType = 0;
  int roleId = 0;  // whom `buyRole` offers
  int levelDegree = 0, propertyId = 0, priceId = 0;
  std::string befroeDes, successDes, failDes, cardDes;

  std::shared_ptr<PushMessage> GetPushMessage(int position);  // none: nothing is left to offer
  std::shared_ptr<PushMessage> pm;                            // the last one
};

class UIPushManager final : public Component {
 public:
  COMPONENT(UIPushManager, Component, pItems, GetRandomType, GetPushType, CreatePushConfig, CreateConfigBy)
  static inline Ref<UIPushManager> instance;
  std::vector<PushItem> pItems;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& table);

  // Positions: 0 before the level, 1 after a win, 2 after a loss.
  std::shared_ptr<PushMessage> GetPushMessage(int levelId, int position);
  PushItem* GetItem(int levelId);   // null without a row; until the table is read anew
  int GetRandomType() const;        // a kind of offers that has some left; -1: none has
  int GetPushType(int kind) const;  // the same, but that one if it can be

  // ---- Samples, for authors of tables ----
  static constexpr const char* table = "PushItemConfig";
  static void CreatePushConfig();
  void CreateConfigBy();
};

// ---- On the cards of offers ----------------------------------------------------------------------
class PushItemUI final : public Component {  // sparkles for a while
 public:
  COMPONENT(PushItemUI, Component, cardParticle, waitTime, sparkle)
  Ref<SceneObject> cardParticle;
  float waitTime = 2;  // until it does, and for how long
  void onEnable() override { startRoutine(sparkle()); }
  Routine sparkle();
};
class PushConfirmUI final : public Component {  // gives a present, and goes
 public:
  COMPONENT(PushConfirmUI, Component, OnClickOK)
  void OnClickOK();
};

}  // namespace game
