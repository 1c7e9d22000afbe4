// Parts for maps of levels that are laid out by hand.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Image.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/TextMesh.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"

namespace game {

struct ConstType {  // names of sprites, and prices
  static constexpr const char *LIANG_STAR = "yx_xiaoxingxing", *AN_STAR = "gq_anxingxing", *HEI_STAR = "yx_kongxingdi",
                              *PERMANENT_PHYSICAL = "永久体力", *WIN_WORLDNAME = "guanqia_txt_success",
                              *LOSE_WORLDNAME = "guanqia_txt_failed", *WIN_ICONNAME = "guanqia_dacheng_biaozhi",
                              *lOSE_ICONNAME = "guanqia_weidacheng_biaozhi", *WIN_BACNAME = "guanqia_successtitle_bg",
                              *lOSE_BACNAME = "guanqia_failedtitle_bg", *VIP_LINGQU_NAME = "gq_viplingqutext",
                              *VIP_YILINGQU_NAME = "gq_vipyilingqutext", *LevelShow_AnStar = "guanqia_star2",
                              *LevelShow_Star = "guanqia_star1";
  static constexpr int physical_coin_price = 2500, physical_coin_number = 10, physical_diamond_price = 70;
};

class ModelLevelPosition final : public Component {  // the places of the levels, and the lines between them
 public:
  COMPONENT(ModelLevelPosition, Component, levelNodesPos, specialPos, midleLinePos, Special_Length, lparent,
            specialParent, lineParent, star, linePoint, lines, levels, specialLevels, refreshLine)
  std::vector<Vec2> levelNodesPos, specialPos, midleLinePos;
  int Special_Length = 0;
  Ref<SceneObject> lparent, specialParent, lineParent;
  Ref<SceneObject> star, linePoint;  // templates
  std::vector<Ref<SceneObject>> lines, levels, specialLevels;
  void refreshLine();  // turns the "Sprite" in each of `lparent`'s children towards the next level
};

class LevelSymbolItem final : public Component {  // a level on the map
 public:
  COMPONENT(LevelSymbolItem, Component, stars, num, body, lightSprite, darkSprite, lightBody, darkBody, guidParticle,
            OnClickButton, OnPointerEnter, OnPointerExit)
  std::vector<Ref<Image>> stars;
  Ref<TextMesh> num;
  Ref<Renderer> body;
  std::string lightSprite, darkSprite;  // of an earned and a missing star
  Ref<Material> lightBody, darkBody;    // of an open and a closed level
  Ref<SceneObject> guidParticle;        // marks the highest open level
  std::shared_ptr<ModelLevelSimpleMessage> message;

  void bindMessage(std::shared_ptr<ModelLevelSimpleMessage>);
  void OnClickButton();  // makes it the current level
  void OnPointerEnter() { object().setLocalScale(Vec3::one * 1.3f); }
  void OnPointerExit() { object().setLocalScale(Vec3::one); }

 private:
  void refresh();
};

class ListAdapter {  // what a list shows
 public:
  virtual ~ListAdapter() = default;
  bool isDirty = false;
  virtual void OnItem(int index, int viewIndex, Ref<SceneObject> object) = 0;
  virtual int getCount() const = 0;
  virtual Ref<Object> getItem(int index) const = 0;
  virtual Ref<SceneObject> getGameObejct(int index) const = 0;
  virtual bool isInitFinish() const { return true; }
  void OnNotify() { isDirty = true; }
};

struct Extensions {
  static void RefreshUIGrid(Ref<SceneObject>) {}
  static int ToInt(const std::string& s);  // throws for what is no number
  // A copy of the template for each entry, below `t`; isZero: too small to be seen yet.
  static void AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items, bool isZero);
  static void AddItemToGridSetPosition(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items, bool isZero,
                                       float distance);
  static void AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const std::vector<std::string>& texts);
};

}  // namespace game
