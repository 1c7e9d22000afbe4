// The bar above a monster: up to so many levels, each in its own colour, with a fill that trails behind a loss. It
// shows itself at a hit and fades away.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

class MonsterControl;

class HPBarCtrl final : public Component {
 public:
  struct HPBarLevel {
    RECORD(HPBarLevel, levelStartHp, levelColor)
    float levelStartHp = 0;  // monsters with more health than that use it
    Colour levelColor;
  };
  COMPONENT(HPBarCtrl, Component, rendererHP, dikuang, offSet, hideTime, isProtectObjHPBar, hpbarLevels, fullLevel,
            scalefactor, minDis, maxDis, curValue, targetValue, curHpLevel, SetValue)
  void onCreate() override { Init(); }
  void onFrame() override;

  void Init();  // once
  void SetHPLevels(float fullHp);
  void SetMaster(Ref<MonsterControl> monster, float value);  // above that monster, which lets go of another bar
  void SetInitValue(float curvalue, float targetvalue);      // and hides it
  void SetValue(float value);                                // the share of health left: shows it
  float GetScaleByDisToCamera();                             // what it grows by, far away

  Ref<MonsterControl> master;
  Ref<Renderer> rendererHP;             // with the shader "Custom/LayeredBar"
  Ref<Renderer> dikuang;                // its frame
  Vec3 offSet;                          // from the monster's `HPTrans`
  float hideTime = 1;                   // seconds after the last change
  bool isProtectObjHPBar = true;        // stays shown
  std::vector<HPBarLevel> hpbarLevels;  // the lowest first
  int fullLevel = 0;                    // levels of this monster
  float eachLevelRate = 0;              // of the health
  float scalefactor = 0.01f, minDis = 100, maxDis = 600;
  float curValue = 0, targetValue = 0;  // shown by the trailing fill, and reached by it
  int curHpLevel = 0, preHpLevel = 0;
  float showTime = 0;

 private:
  void faceCamera();
  void fade();
  const Colour& colourOf(int level) const;
  Ref<Material> matHP;
  Ref<SceneObject> camTrans;
  Vec3 ownScale{1, 1, 1}, oriLocalScale{1, 1, 1};  // as it was made, and for its master
  float disToCamera = 0;
  bool inited = false;
};

}  // namespace game
