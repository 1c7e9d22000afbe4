// Part of the screens before and after a level. It offers an item, an upgrade or a VIP level, and shows the price
// and a button that buys it. `UIPushManager` chooses the offer.
//
//   push->Init(0);  // 0: before the level, 1: after a win, 2: after a loss
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/progression/story/PushMessage.h"
#include "game/services/logs/LogSender.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class Item;
class PriceItem;

class CommonPushPanel final : public Component {
 public:
  COMPONENT(CommonPushPanel, Component, pushPrce, pushItemId, pushPricericeId, _pushPos, buyButton, btnText,
            PushDesText, nowQuality, nextQuality, weaponQuality, upgradeRoleTip, upgradeEquipText, pushObj, emptyObj,
            prevWindow, VIPShowObj, VIPName, vipAttributes, mPagePos, roleWaitTime, yaojingzhangWaitTime,
            weaponWaitTime, petWaitTime, vipWaitTime, nameBg, nameMessage, Init, OnPushBuyClick, speak)
  void onCreate() override;
  void Init(int pushPos);
  void OnPushBuyClick();
  void LessCurrencyResult(bool result, int num, int cid);
  // These two do nothing, because inventory events already update the panel.
  void OnBuyRoleResult(bool) {}
  void UpgradeMaxResult(bool) {}

  Ref<PriceItem> pushPrce;
  int pushItemId = 0, pushPricericeId = 0, _pushPos = 0;
  std::shared_ptr<Item> pushItem;
  std::shared_ptr<PushMessage> pushMessage;
  PayPos mPagePos{};
  Ref<SceneObject> buyButton;
  Ref<Label> btnText, PushDesText;
  Ref<SceneObject> nameBg, nameMessage;
  Ref<Image> nowQuality, nextQuality;
  Ref<SceneObject> weaponQuality, upgradeRoleTip, upgradeEquipText;
  Ref<SceneObject> pushObj;   // shown if there is an offer
  Ref<SceneObject> emptyObj;  // shown if there is no offer
  Ref<SceneObject> prevWindow, VIPShowObj;
  Ref<Label> VIPName;
  std::vector<Ref<Label>> vipAttributes;
  // Seconds before the voice line of an offer is played: one value for each hero, gadget, weapon and pet, and one for
  // VIP. If a value is missing, the line is played at once.
  std::vector<float> roleWaitTime, yaojingzhangWaitTime, weaponWaitTime, petWaitTime, vipWaitTime;

 private:
  PushMessageType type() const { return pushMessage ? pushMessage->pushType : PushMessageType::none; }
  void ShowPushItemUI();
  void showModel();
  void refreshVIPMsg();
  void announce();
  Routine speak(std::string key, int index, float delay);
  void RefreshPrice();
  int findPriceId() const;
  void RefreshBtnAndLabel();
  std::string caption() const;  // text of the button; empty if the offered upgrade isn't available

  bool concerns(int itemId) const { return object().isActive() && itemId == pushItemId; }
  void OnItemUpgradeEvent(Ref<Object>, const GameEvent&);
  void OnItemUnlockEvent(Ref<Object>, const GameEvent&);
  void PetUpgradeCountChangeEvent(Ref<Object>, const GameEvent&);
  void OnEquipUpCountChange(Ref<Object>, const GameEvent&);
  void onEvolved(bool canEvolve);
};

}  // namespace game
