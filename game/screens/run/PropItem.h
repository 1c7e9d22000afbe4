// Props that the player can use during a run. Pressing a prop's button uses up one prop, unless the previous one is
// still active. If the player has none left, the game offers to sell some.
#pragma once
#include <map>

#include "game/common/gamedata/ItemID.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class PropItem : public std::enable_shared_from_this<PropItem> {
 public:
  float cdTime = 0;      // how long the prop lasts, in seconds; set by the run when the prop is used
  float timeRemain = 0;  // seconds left
  bool isCDing = false;
  PropType type{};
  ItemID itemId{};         // the item in the player's inventory
  bool isWaiting = false;  // true while the run is paused for the question or the payment
  Ref<Image> cdIcon;
  Ref<Label> labPropNum;

  void Use();
  void BuyProp(int buyItemId, int priceId, int nums);
  void BuyPropResult(bool result);
  void Step(float seconds);
  void Refresh();
  void Reset();

 private:
  void offer();
  int offerCount_ = 0;  // how many times the player has been asked whether to buy the prop
};

struct PropManger {  // the props of the current run, one for each type
  static inline std::map<PropType, std::shared_ptr<PropItem>> propItems;
  static inline std::vector<std::shared_ptr<PropItem>> items;
  static void Clear();
  // Stops waiting for a purchase and resumes the run. If the purchase succeeds later, the player gets the props, but
  // none is used automatically.
  static void StopWaitingForPayment();
  static bool AddPropItem(std::shared_ptr<PropItem>);  // returns false if there is already a prop of that type
  static void UseProp(PropType);
  static void Reset();
  static void DestroyShield() {}
};

class PropButton final : public InventoryView {  // a prop's button
 public:
  COMPONENT(PropButton, InventoryView, type, cdIcon, labPropNum, Use)
  PropType type{};
  Ref<Image> cdIcon;
  Ref<Label> labPropNum;
  void Register();
  void Use() { PropManger::UseProp(type); }
  void onEnable() override;
  void onFrame() override;

 private:
  void onInventoryChange(int itemId) override;
  std::shared_ptr<PropItem> item_;
};

}  // namespace game
