// The store: currency for money, and some packs, page by page.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/screens/shop/StoreItem.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Box;
class Image;
}  // namespace engine

namespace game {

class SimpleTweenAni;

class StoreUI final : public IptvPanel {
 public:
  COMPONENT(StoreUI, IptvPanel, storeItems, contentPos, OpenWithAni, AniTime, OpenAni, middlePosX, tempTime,
            getFreeDiamondBtn, objLeftBtn, objRightBtn, m_PageCount, cur_PageIndex, m_PageAllCount, IOSTransItemFather,
            m_EndItemFatherPos, m_WidthAdd, m_ColumnNum, nodes, OnClose, OnClickNextPageBtn, OnClickPrePageBtn,
            OnclickFreeDiamond, MoveGrid, GainFocus)
  static inline Ref<StoreUI> instance;
  std::vector<Ref<StoreItem>> storeItems;  // all that it holds; last the one that content names: a film for diamonds
  Ref<SceneObject> contentPos;
  bool OpenWithAni = false;
  float AniTime = 0, tempTime = 0;  // seconds until it has closed, and this time
  Ref<SimpleTweenAni> OpenAni;
  float middlePosX = 0;  // of the content: left of it the second page begins, and each further one a page's width on
  Ref<SceneObject> getFreeDiamondBtn, objLeftBtn, objRightBtn;
  int m_PageCount = 6, cur_PageIndex = 0, m_PageAllCount = 2;  // entries a page; the page; pages
  Ref<Box> IOSTransItemFather;                                 // what the buttons move
  float m_EndItemFatherPos = 0, m_WidthAdd = 0;                // where to; by what a column is wider than usual
  int m_ColumnNum = 2;
  std::vector<Ref<Image>> nodes;

  void onCreate() override;
  void onEnable() override;
  static void Show(int depth);  // at 1800, or nearer
  void GainFocus();
  void OnClose();
  void OnClickNextPageBtn();
  void OnClickPrePageBtn();
  void MoveGrid();  // it has come to rest
  void OnclickFreeDiamond();

 private:
  void onTables(Ref<Object>, const GameEvent&) { showEntries(); }
  void initPage();
  int showEntries();
  Routine showFreeEntry();
  Routine hideLater();
  float pageWidth() const;
  void turnTo(int page);
  void RefreshNodels();
};

}  // namespace game
