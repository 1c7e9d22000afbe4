// Controls the health bar above a monster or the ally in defence mode. The bar can have several layers in different
// colours, which are emptied one after the other. After a hit, the lost part shrinks slowly, and a monster's bar fades
// out.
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
    float levelStartHp = 0;  // the bar only has this layer if the monster's full health is higher than this
    Colour levelColor;
  };
  COMPONENT(HPBarCtrl, Component, rendererHP, dikuang, offSet, hideTime, isProtectObjHPBar, hpbarLevels, fullLevel,
            scalefactor, minDis, maxDis, curValue, targetValue, curHpLevel, SetValue)
  void onCreate() override { Init(); }
  void onFrame() override;

  void Init();  // only the first call has an effect
  void SetHPLevels(float fullHp);
  // Attaches the bar to a monster and detaches it from the previous monster. `value` is the fraction of health left.
  void SetMaster(Ref<MonsterControl> monster, float value);
  void SetInitValue(float curvalue, float targetvalue);  // also hides the bar
  void SetValue(float value);                            // shows the bar; `value` is the fraction of health left
  float GetScaleByDisToCamera();  // returns how much to add to the scale, so that the bar stays readable

  Ref<MonsterControl> master;
  Ref<Renderer> rendererHP;             // uses the shader "Custom/LayeredBar"
  Ref<Renderer> dikuang;                // the frame around the bar
  Vec3 offSet;                          // position relative to the monster's `HPTrans`
  float hideTime = 1;                   // duration of the fade-out after the last change, in seconds
  bool isProtectObjHPBar = true;        // if true, the bar never fades out
  std::vector<HPBarLevel> hpbarLevels;  // colours of the bar's layers, lowest layer first
  int fullLevel = 0;                    // number of layers that the bar has for the current monster
  float eachLevelRate = 0;              // fraction of the full health that each layer represents
  float scalefactor = 0.01f, minDis = 100, maxDis = 600;
  float curValue = 0;     // fraction shown by the part that shrinks slowly
  float targetValue = 0;  // fraction of health left, which `curValue` approaches
  int curHpLevel = 0, preHpLevel = 0;
  float showTime = 0;

 private:
  void faceCamera();
  void fade();
  const Colour& colourForLevel(int level) const;
  Ref<Material> matHP;
  Ref<SceneObject> camTrans;
  Vec3 templateScale{1, 1, 1};  // scale in the template
  Vec3 oriLocalScale{1, 1, 1};  // scale for the current monster, before it is adjusted to the camera's distance
  float disToCamera = 0;
  bool inited = false;
};

}  // namespace game
