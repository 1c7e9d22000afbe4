// How prices and the captions of buttons that ask for them are shown. A button takes what it shows: its price is that of
// the record by which PayTools sells, and is shown anew when a table changes (TablesEvent).
#pragma once
#include <functional>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class GameEvent;
enum class ChargeType : int;
struct PayPrice;

class PriceItem final : public Component {  // a price, and the fragments that may pay instead
 public:
  COMPONENT(PriceItem, Component, numString, num, NumTexts, icon, fragObj, fragNumText, fragIcon, IconHeight, IconWidth,
            (Refresh, overload<void(int, std::string)>), SetScale, CopyToNumText)
  std::string numString;             // what is shown
  Ref<Label> num;                    // shows it, unless there are
  std::vector<Ref<Label>> NumTexts;  // with a letter each
  Ref<Image> icon;                   // the currency's
  Ref<SceneObject> fragObj;          // may be none
  Ref<Label> fragNumText;
  Ref<Image> fragIcon;
  float IconHeight = 70, IconWidth = 70;

  // The text follows an amount of money.
  void Refresh(const PayPrice&, const std::string& text);            // tells how many fragments it takes
  void Refresh(std::function<PayPrice()>, const std::string& text);  // the same, for one that tables may change
  void Refresh(int priceId, std::string text) { Refresh(priceId, 0, text); }   // and how many of them the player has
  void Refresh(int priceId, int itemId, const std::string& text);              // of that thing (PayTools::GetPrice)
  void Refresh(int priceId, int itemId, const std::string& text, ChargeType);  // or of its levels
  // The same, with a price ID that is read whenever the price is shown. Use it if a table says which ID applies.
  void Refresh(std::function<int()> priceId, int itemId, const std::string& text, ChargeType);
  void SetScale(float);
  void CopyToNumText();
  void onCreate() override;
  void onEnable() override;

 private:
  void renew();
  void onTables(Ref<Object>, const GameEvent&) { renew(); }
  void show(const PayPrice&);
  void showFragments(const PayPrice&);
  std::function<PayPrice()> price_;  // none before it is shown for the first time
  std::string textAfterMoney_;
  bool tellsOwned_ = false;
};

class PriceItemScaleManager final : public Component {  // how large prices are
 public:
  COMPONENT(PriceItemScaleManager, Component, m_PriceItemMoneyScale, m_PriceItemScale)
  static inline Ref<PriceItemScaleManager> instance;
  float m_PriceItemMoneyScale = 1, m_PriceItemScale = 0.6f;  // in money, and all others
  void onCreate() override { instance = this; }
};

struct ButtonText {  // captions, which some operators word differently
  RECORD(ButtonText, OneKeyUpgradeRole, OneKeyUpgradeEquipMent, OneKeyUpgradeWeapon, OneKeyUpgradePet, PushUpgrade,
         buyButtonText, Init)
  static inline std::string OneKeyUpgradeRole = "一键满级", OneKeyUpgradeEquipMent = "一键满级",
                            OneKeyUpgradeWeapon = "一键进化", OneKeyUpgradePet = "一键进化", PushUpgrade = "升级",
                            buyButtonText = "购  买";
  static void Init();
};

}  // namespace game
