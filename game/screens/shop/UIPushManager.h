// Chooses what is offered to the player before and after a level. The table "PushItemConfig" lists the preferred offers
// for each level. If a preferred offer isn't available, something else is offered.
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
  bool isRandom = false;  // if true, a random kind of offer is chosen, and the next three fields are ignored
  // Kinds of offers (`PushMessageType`) before the level, after a win and after a loss.
  int beforePushType = 0, successPushType = 0, failPushType = 0;
  int roleId = 0;  // preferred hero if the kind is `buyRole`
  int levelDegree = 0, propertyId = 0, priceId = 0;
  std::string befroeDes, successDes, failDes, cardDes;

  std::shared_ptr<PushMessage> GetPushMessage(int position);  // null if there is nothing to offer
  std::shared_ptr<PushMessage> pm;                            // the last offer; its kind may be `none`
};

class UIPushManager final : public Component {
 public:
  COMPONENT(UIPushManager, Component, pItems, GetRandomType, GetPushType, CreatePushConfig, CreateConfigBy)
  static inline Ref<UIPushManager> instance;
  std::vector<PushItem> pItems;
  void onCreate() override { instance = this; }
  void Initialize();
  void OnCfgUpdateResult(const std::string& table);

  // `position` is 0 before the level, 1 after a win and 2 after a loss. Returns null if there is nothing to offer.
  std::shared_ptr<PushMessage> GetPushMessage(int levelId, int position);
  PushItem* GetItem(int levelId);  // null if the level has no row; the pointer is valid until the table is reloaded

  // ---- Not used by the game ----
  int GetRandomType() const;  // returns an available kind of offer, or -1 if there is none
  // Returns `kind` if it is available, otherwise the result of `GetRandomType`. If `kind` is -1, returns 0, or -1 if
  // nothing is available.
  int GetPushType(int kind) const;

  // ---- Functions that write the table ----
  static constexpr const char* table = "PushItemConfig";
  static void CreatePushConfig();
  void CreateConfigBy();
};

// ---- Offer cards, not used by the game -----------------------------------------------------------
class PushItemUI final : public Component {  // makes a card sparkle for a while
 public:
  COMPONENT(PushItemUI, Component, cardParticle, waitTime, sparkle)
  Ref<SceneObject> cardParticle;
  float waitTime = 2;  // seconds until the card sparkles, and also how long it sparkles
  void onEnable() override { startRoutine(sparkle()); }
  Routine sparkle();
};
class PushConfirmUI final : public Component {  // gives the player some diamonds and closes itself
 public:
  COMPONENT(PushConfirmUI, Component, OnClickOK)
  void OnClickOK();
};

}  // namespace game
