// The buttons on the map of the campaign: levels and challenges.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class LevelItem final : public Component {  // a level on the map, with the path to the next level
 public:
  COMPONENT(LevelItem, Component, levelStatus, typeIcon, BossModelPos, BossLevelIcon, levelIdLabel, line, line2, stars,
            closeObj, levelId, levelNumSelect, levelNumUnselect, newLevelEffect, middlePos, newLevelEffectPrefab,
            rotateBacPrefab, spFinger, normalcale, lineWidth, rotBac, openLine1, openLine2, StartGame)
  Ref<Image> levelStatus, typeIcon;
  Ref<SceneObject> BossModelPos, BossLevelIcon;
  Ref<Label> levelIdLabel;
  Ref<Image> line, line2;  // the path to the next level, before and after the bend
  std::vector<Ref<Image>> stars;
  Ref<SceneObject> closeObj;
  int levelId = 0;
  Ref<Label> levelNumSelect;    // shown on the highest unlocked level
  Ref<Label> levelNumUnselect;  // shown on all other levels
  Ref<SceneObject> newLevelEffect;
  Ref<SceneObject> middlePos;  // where the path bends
  Ref<SceneObject> newLevelEffectPrefab, rotateBacPrefab;
  Ref<SceneObject> spFinger;  // may be null
  float normalcale = 0.8f;    // scale of this object; the path's length is divided by it
  int lineWidth = 22;
  Ref<SceneObject> rotBac;
  std::shared_ptr<ModelLevelSimpleMessage> mes;
  Ref<Image> openLine1, openLine2;  // grow along the path while the next level is being unlocked
  CallBack_Void callBack;

  void RefreshLevel(int highest);  // `highest` is the highest unlocked level
  void RefreshLine(const LevelItem& next);
  void PlayNextLevelTween(CallBack_Void callBack);  // `callBack` is called when the path has reached the next level
  void ShowOpenNewEffect() {}
  void StartGame();  // shows the level's goals if it can be played

 private:
  void setHighlighted(bool isHighest);
  void showHeroPicture();  // shows the selected hero's picture on the highest unlocked level
  void showLevelType();
  void showBoss(const std::string& model);
  Ref<Image> createOpenPath(const Image& way);
  Routine growPath();
};

class SpecialLevelItem final : public Component {  // a button on the map that opens a challenge
 public:
  COMPONENT(SpecialLevelItem, Component, ChId, OpenChallenge)
  int ChId = 1;
  void OpenChallenge();
};

}  // namespace game
