// Components for level maps that are laid out by hand.
#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Image.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/TextMesh.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"

namespace game {

// Constants that the game doesn't use, such as sprite names and prices.
struct ConstType {
  static constexpr const char *LIANG_STAR = "yx_xiaoxingxing", *AN_STAR = "gq_anxingxing", *HEI_STAR = "yx_kongxingdi",
                              *PERMANENT_PHYSICAL = "永久体力", *WIN_WORLDNAME = "guanqia_txt_success",
                              *LOSE_WORLDNAME = "guanqia_txt_failed", *WIN_ICONNAME = "guanqia_dacheng_biaozhi",
                              *lOSE_ICONNAME = "guanqia_weidacheng_biaozhi", *WIN_BACNAME = "guanqia_successtitle_bg",
                              *lOSE_BACNAME = "guanqia_failedtitle_bg", *VIP_LINGQU_NAME = "gq_viplingqutext",
                              *VIP_YILINGQU_NAME = "gq_vipyilingqutext", *LevelShow_AnStar = "guanqia_star2",
                              *LevelShow_Star = "guanqia_star1";
  static constexpr int physical_coin_price = 2500, physical_coin_number = 10, physical_diamond_price = 70;
};

// The positions of the levels on the map and of the lines between them.
class ModelLevelPosition final : public Component {
 public:
  COMPONENT(ModelLevelPosition, Component, levelNodesPos, specialPos, midleLinePos, Special_Length, lparent,
            specialParent, lineParent, star, linePoint, lines, levels, specialLevels, refreshLine)
  std::vector<Vec2> levelNodesPos, specialPos, midleLinePos;
  int Special_Length = 0;
  Ref<SceneObject> lparent, specialParent, lineParent;
  Ref<SceneObject> star, linePoint;  // templates
  std::vector<Ref<SceneObject>> lines, levels, specialLevels;
  void refreshLine();  // turns the child "Sprite" of each level in `lparent` towards the next level
};

// A level on the map.
class LevelSymbolItem final : public Component {
 public:
  COMPONENT(LevelSymbolItem, Component, stars, num, body, lightSprite, darkSprite, lightBody, darkBody, guidParticle,
            OnClickButton, OnPointerEnter, OnPointerExit)
  std::vector<Ref<Image>> stars;
  Ref<TextMesh> num;
  Ref<Renderer> body;
  std::string lightSprite, darkSprite;  // sprites of earned and missing stars
  Ref<Material> lightBody, darkBody;    // materials of unlocked and locked levels
  Ref<SceneObject> guidParticle;        // marks the highest unlocked level
  std::shared_ptr<ModelLevelSimpleMessage> message;

  void bindMessage(std::shared_ptr<ModelLevelSimpleMessage>);
  void OnClickButton();  // makes this the current level
  void OnPointerEnter() { object().setLocalScale(Vec3::one * 1.3f); }
  void OnPointerExit() { object().setLocalScale(Vec3::one); }

 private:
  void refresh();
};

// Provides the items of a list.
class ListAdapter {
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
  static int ToInt(const std::string& s);  // throws if the text isn't a number
  // These add a copy of the template `source` to `t` for each element of the list. If `isZero` is true, the copies have
  // a scale of 0.
  static void AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items, bool isZero);
  static void AddItemToGridSetPosition(Ref<SceneObject> t, Ref<SceneObject> source, const ItemList& items, bool isZero,
                                       float distance);
  static void AddItemToGrid(Ref<SceneObject> t, Ref<SceneObject> source, const std::vector<std::string>& texts);
};

}  // namespace game
