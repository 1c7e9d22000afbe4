// The store sells coins and diamonds for real money, as well as gift packs and props. Its entries are arranged in
// pages.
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
  // All entries. The last one gives diamonds for watching a video advert, but only on Android. The screen's template
  // lists only this entry; `onCreate` adds the others.
  std::vector<Ref<StoreItem>> storeItems;
  Ref<SceneObject> contentPos;
  bool OpenWithAni = false;
  float AniTime = 0;   // length of the closing animation in seconds
  float tempTime = 0;  // seconds until the store is hidden after `OnClose`
  Ref<SimpleTweenAni> OpenAni;
  // The second page becomes the current one when the content is scrolled to the left of this x position. The limit for
  // each further page is one page width further left.
  float middlePosX = 0;
  Ref<SceneObject> getFreeDiamondBtn, objLeftBtn, objRightBtn;
  int m_PageCount = 6;            // number of entries on a page
  int cur_PageIndex = 0;          // current page, counted from 0
  int m_PageAllCount = 2;         // number of pages
  Ref<Box> IOSTransItemFather;    // the content, which the page buttons scroll
  float m_EndItemFatherPos = 0;   // x position to which `turnTo` last scrolled
  float m_WidthAdd = 0;           // distance between neighbouring columns, minus 40
  int m_ColumnNum = 2;            // number of columns on a page
  std::vector<Ref<Image>> nodes;  // a dot for each page; the current one is highlighted

  void onCreate() override;
  void onEnable() override;
  static void Show(int depth);  // a depth below 1200 is replaced with 1800
  void GainFocus();
  void OnClose();
  void OnClickNextPageBtn();
  void OnClickPrePageBtn();
  void MoveGrid();  // called when scrolling has stopped; finds the current page
  void OnclickFreeDiamond();

 private:
  void onTablesChanged(Ref<Object>, const GameEvent&) { showEntries(); }
  void initPage();
  int showEntries();
  Routine updateFreeEntry();
  Routine hideAfterAnimation();
  float pageWidth() const;
  void turnTo(int page);
  void RefreshNodels();
};

}  // namespace game
