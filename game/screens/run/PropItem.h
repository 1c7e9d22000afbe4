// The run's props: pressed, one is used up; who has none is asked whether he wants to buy some.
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
  float cdTime = 0;  // how long it works, as the run says when it is used
  float timeRemain = 0;
  bool isCDing = false;
  PropType type{};
  ItemID itemId{};         // what counts it
  bool isWaiting = false;  // the run rests until a purchase is answered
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
};

struct PropManger {  // all that are shown, one a type
  static inline std::map<PropType, std::shared_ptr<PropItem>> propItems;
  static inline std::vector<std::shared_ptr<PropItem>> items;
  static void Clear();
  static void StopWaiting();  // for a purchase: the run goes on, and what is bought later is kept
  static bool AddPropItem(std::shared_ptr<PropItem>);  // false: there is one of its type
  static void UseProp(PropType);
  static void Reset();
  static void DestroyShield() {}
};

class PropButton final : public InventoryView {  // on the screen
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
  void onOwnedChange(int itemId) override;
  std::shared_ptr<PropItem> item_;
};

}  // namespace game
