// What can be pressed on the map of levels.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class LevelItem final : public Component {  // a level, and the way to the next one, which bends once
 public:
  COMPONENT(LevelItem, Component, levelStatus, typeIcon, BossModelPos, BossLevelIcon, levelIdLabel, line, line2, stars,
            closeObj, levelId, levelNumSelect, levelNumUnselect, newLevelEffect, middlePos, newLevelEffectPrefab,
            rotateBacPrefab, spFinger, normalcale, lineWidth, rotBac, openLine1, openLine2, StartGame)
  Ref<Image> levelStatus, typeIcon;
  Ref<SceneObject> BossModelPos, BossLevelIcon;
  Ref<Label> levelIdLabel;
  Ref<Image> line, line2;  // to the bend, and on to the next level
  std::vector<Ref<Image>> stars;
  Ref<SceneObject> closeObj;
  int levelId = 0;
  Ref<Label> levelNumSelect, levelNumUnselect;  // shown at the highest open level, and at the others
  Ref<SceneObject> newLevelEffect;
  Ref<SceneObject> middlePos;  // where the way bends
  Ref<SceneObject> newLevelEffectPrefab, rotateBacPrefab;
  Ref<SceneObject> spFinger;  // may be none
  float normalcale = 0.8f;    // its scale, by which the way is longer
  int lineWidth = 22;
  Ref<SceneObject> rotBac;
  std::shared_ptr<ModelLevelSimpleMessage> mes;
  Ref<Image> openLine1, openLine2;  // grow over the way, while the next level opens
  CallBack_Void callBack;

  void RefreshLevel(int highest);  // as it looks while that level is the highest open one
  void RefreshLine(const LevelItem& next);
  void PlayNextLevelTween(CallBack_Void callBack);  // called when the way has grown to the next level
  void ShowOpenNewEffect() {}
  void StartGame();  // shows what it is about, if it is open

 private:
  void showHighest(bool isHighest);
  void showPlayer();  // who stands at the highest open level
  void showKind();
  void showBoss(const std::string& model);
  Ref<Image> startGrowing(const Image& way);
  Routine growWay();
};

class SpecialLevelItem final : public Component {  // a challenge
 public:
  COMPONENT(SpecialLevelItem, Component, ChId, OpenChallenge)
  int ChId = 1;
  void OpenChallenge();
};

}  // namespace game
