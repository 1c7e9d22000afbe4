// Shows prices and button captions. A button must charge exactly the price it shows. That is why prices come from the
// same records that PayTools uses, and are refreshed when a table changes (TablesEvent).
#pragma once
#include <functional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

enum class ChargeType : int;
struct PayPrice;

// Shows a price. If the player can pay with fragments, also shows how many are needed.
class PriceItem final : public InventoryView {
 public:
  COMPONENT(PriceItem, InventoryView, numString, num, NumTexts, icon, fragObj, fragNumText, fragIcon, IconHeight,
            IconWidth, (Refresh, overload<void(int, std::string)>), SetScale, CopyToNumText)
  std::string numString;             // the text that is shown
  Ref<Label> num;                    // label for the text; not used if there are `NumTexts`
  std::vector<Ref<Label>> NumTexts;  // labels for one character each
  Ref<Image> icon;                   // icon of the currency
  Ref<SceneObject> fragObj;          // contains the number and icon of the fragments; may be null
  Ref<Label> fragNumText;
  Ref<Image> fragIcon;
  float IconHeight = 70, IconWidth = 70;

  // These functions show the price that the given function returns. They call it again when a table changes. If the
  // price or its ID comes from a table, the given function must read the table each time. `text` is appended if the
  // price is in real money.
  void Refresh(std::function<PayPrice()>, const std::string& text);  // also shows how many fragments are needed
  // `priceId` returns the ID of the price, which may be for the item or for an upgrade (see PayTools::GetPrice). Also
  // shows how many fragments are needed and how many the player has.
  void Refresh(std::function<int()> priceId, int itemId, const std::string& text, ChargeType);
  void Refresh(std::function<int()> priceId, int itemId, const std::string& text);  // uses ChargeType::ITEM
  void SetScale(float);
  void CopyToNumText();
  void onCreate() override;
  void onEnable() override;

 private:
  void Refresh(int priceId, std::string text);  // only for console commands
  void updatePrice();
  void onTablesChanged(Ref<Object>, const GameEvent&) { updatePrice(); }
  void onInventoryChange(int itemId) override;
  void show(const PayPrice&);
  void showFragments(const PayPrice&);
  std::function<PayPrice()> price_;  // null until `Refresh` has been called
  std::string priceSuffix_;
  bool shouldShowOwned_ = false;  // whether to show how many fragments the player has
};

// Returns a function for `PriceItem::Refresh`. Each time the function is called, it calls `find` and reads a price or
// price ID from the returned object, because an updated table replaces the objects. If `find` returns null, the price
// is unknown.
template <class Find, class Getter> auto priceFrom(Find find, Getter getter) {
  return [=] {
    auto now = find();
    return now ? std::invoke(getter, *now) : std::decay_t<std::invoke_result_t<Getter, decltype(*now)>>();
  };
}

class PriceItemScaleManager final : public Component {  // defines the display size of prices
 public:
  COMPONENT(PriceItemScaleManager, Component, m_PriceItemMoneyScale, m_PriceItemScale)
  static inline Ref<PriceItemScaleManager> instance;
  float m_PriceItemMoneyScale = 1;  // scale of prices in real money
  float m_PriceItemScale = 0.6f;    // scale of all other prices
  void onCreate() override { instance = this; }
};

struct ButtonText {  // button captions; some depend on the mobile carrier or the server
  RECORD(ButtonText, OneKeyUpgradeRole, OneKeyUpgradeEquipMent, OneKeyUpgradeWeapon, OneKeyUpgradePet, PushUpgrade,
         buyButtonText, Init)
  static inline std::string OneKeyUpgradeRole = "一键满级", OneKeyUpgradeEquipMent = "一键满级",
                            OneKeyUpgradeWeapon = "一键进化", OneKeyUpgradePet = "一键进化", PushUpgrade = "升级",
                            buyButtonText = "购  买";
  static void Init();
};

}  // namespace game
