#include "game/enemies/monster/HPBarCtrl.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "game/enemies/monster/MonsterControl.h"

namespace game {

REGISTER(HPBarCtrl::HPBarLevel)
REGISTER(HPBarCtrl)

void HPBarCtrl::Init() {
  if (std::exchange(inited, true)) return;
  if (rendererHP) matHP = rendererHP->ownMaterial();
  if (matHP) matHP->setColour("_Color1", colourForLevel(0));  // the colour until the first hit
  templateScale = oriLocalScale = object().localScale();
}

void HPBarCtrl::SetHPLevels(float fullHp) {
  for (size_t i = 0; i < hpbarLevels.size(); ++i)
    if (hpbarLevels[i].levelStartHp < fullHp) fullLevel = int(i) + 1;
  fullLevel = std::max(fullLevel, 1);
  eachLevelRate = 1 / float(fullLevel);
}

void HPBarCtrl::SetMaster(Ref<MonsterControl> monster, float value) {
  object().setParent(monster->HPTrans ? monster->HPTrans : Ref<SceneObject>(&monster->object()));
  object().setLocalScale(templateScale * monster->hpScale);
  object().setLocalPosition(offSet);
  if (master && master != monster) master->HPBar = nullptr;
  master = monster;
  master->HPBar = this;
  curValue = targetValue = value;
  oriLocalScale = object().localScale();
}

void HPBarCtrl::SetInitValue(float curvalue, float targetvalue) {
  curValue = curvalue;
  targetValue = targetvalue;
  object().setActive(false);
}

const Colour& HPBarCtrl::colourForLevel(int level) const {
  static const Colour usual{0.95f, 0.25f, 0.2f, 1};
  return level >= 0 && level < int(hpbarLevels.size()) ? hpbarLevels[size_t(level)].levelColor : usual;
}

void HPBarCtrl::SetValue(float value) {
  if (!matHP || eachLevelRate <= 0) return;
  if (value == 1) value = 0.999f;  // keeps a full health bar within its highest layer
  showTime = 0;
  targetValue = value;
  if (dikuang) dikuang->tint = {1, 1, 1, 1};
  curHpLevel = int(value / eachLevelRate);
  if (std::exchange(preHpLevel, curHpLevel) != curHpLevel) {
    matHP->setFloat("_FillAmount2", 1);
    curValue = eachLevelRate * float(curHpLevel + 1);
  }
  matHP->setFloat("_FillAmount1", (value - eachLevelRate * float(curHpLevel)) / eachLevelRate);
  matHP->setColour("_Color1", colourForLevel(curHpLevel));
  matHP->setFloat("_Alpha", 1);
  if (curHpLevel > 0) {
    matHP->setFloat("_FillAmount3", 1);
    matHP->setColour("_Color3", colourForLevel(curHpLevel - 1));
  }
  if (object().isSelfActive()) return;
  object().setActive(true);
  faceCamera();
}

void HPBarCtrl::onFrame() {
  if (!camTrans)
    if (auto camera = Camera::main()) camTrans = &camera->object();
  if (!camTrans || !matHP || eachLevelRate <= 0) return;
  curValue = lerp(curValue, targetValue, clamp01(Time::delta * 5));
  float levels = curValue / eachLevelRate, trailing = levels - std::trunc(levels);
  matHP->setFloat("_FillAmount2", trailing);
  if (curHpLevel == 0) matHP->setFloat("_FillAmount3", trailing);
  showTime += Time::delta;
  if (!isProtectObjHPBar) fade();
  faceCamera();
}
void HPBarCtrl::fade() {
  if (showTime > hideTime) return object().setActive(false);
  float alpha = 1 - showTime / hideTime;
  if (dikuang) dikuang->tint = {1, 1, 1, alpha};
  matHP->setFloat("_Alpha", alpha);
}

void HPBarCtrl::faceCamera() {
  if (!camTrans) return;
  object().setRotation(camTrans->rotation() * Quat::fromEuler({0, 180, 0}));
  object().setLocalScale(oriLocalScale + Vec3::one * GetScaleByDisToCamera());
}
float HPBarCtrl::GetScaleByDisToCamera() {
  disToCamera = camTrans ? camTrans->toLocal(object().position()).z : 0;
  return disToCamera > minDis && disToCamera < maxDis ? (disToCamera - minDis) * scalefactor : 0;
}

}  // namespace game
