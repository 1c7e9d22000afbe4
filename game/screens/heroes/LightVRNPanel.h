// Unlocks a hero in return for watching video adverts. Each advert lights up one of nine pieces of the hero's picture.
// Two heroes can be unlocked this way, one after the other.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class LightVRNPanel final : public IptvPanel {
 public:
  COMPONENT(LightVRNPanel, IptvPanel, Show, NextRoleString101, NextRoleString106, ligntEffectTime, unlockRoleID,
            NextRoleName, getRoleName, nameText, descText, countText, countDesc, haldenVRNobj, peyroVRNobj,
            haldenVRNParent, peyroVRNParent, videoADButton, androidvideoADButton, confirmButton, nextButton,
            freeGetButton, lightEffect, objModelContent, transModelFather, OnClickVideoBtn, OnclickAndroidVideo,
            OnClickNextRoleBtn, OnClickfreeGetButton, OnClose)
  static inline Ref<LightVRNPanel> instance;
  static void Show();
  void onCreate() override { instance = this; }
  void onEnable() override;
  void onDisable() override;

  // ---- Progress in the settings: which pieces are lit, and how many adverts were watched ----
  static constexpr const char *haldenVRN = "_haldenVRN", *peyroVRN = "_peyroVRN",
                              *currentUnlockRoleCount = "_currentUnlockRoleCount";
  struct Count {  // reads and writes the number of adverts watched for the hero being unlocked
    operator int() const;
    const Count& operator=(int) const;
  };
  static constexpr Count CurrentUnlockRoleCount{};

  void OnClickVideoBtn() { playAdvert(); }
  void OnclickAndroidVideo() { playAdvert(); }
  void OnClickNextRoleBtn();
  void OnClickfreeGetButton();
  void OnClose();

  // ---- Parts of the screen ----
  // Captions of `nextButton` while hero 101 or hero 106 is shown.
  std::string NextRoleString101 = "下一个 Peyro", NextRoleString106 = "上一个 Halden";
  Ref<Label> NextRoleName, getRoleName, nameText, descText, countText;
  std::vector<Ref<SceneObject>> countDesc;           // texts that say how many adverts are left
  Ref<SceneObject> haldenVRNobj, peyroVRNobj;        // the heroes' pictures
  Ref<SceneObject> haldenVRNParent, peyroVRNParent;  // parents of the pictures' pieces
  Ref<Button> videoADButton;                         // only shown on iOS
  Ref<Button> androidvideoADButton;                  // only shown on other platforms
  Ref<Button> nextButton;                            // shows the other hero
  Ref<SceneObject> confirmButton, freeGetButton;
  Ref<SceneObject> lightEffect;
  float ligntEffectTime = 1;
  Ref<SceneObject> objModelContent, transModelFather;  // where the unlocked hero is shown
  int unlockRoleID = 0;                                // the hero who has just been unlocked; 0 if none

 private:
  void onInventoryChange(int itemId) override;
  void RefreshPage();
  void ShowVRN(bool isFirst);
  void setAdvertButtonsVisible(bool isShown);
  void setAdvertButtonsEnabled(bool isReady);
  void playAdvert();
  static void onAdvertWatched();  // counts a watched advert, even if the screen has been closed
  Routine light(int hero, int piece);
  Routine refreshAfterDelay();
  Routine ShowModel();
  void createModel();
  void announceHero();
  int unannouncedHero_ = 0;  // a hero who has been unlocked but not announced yet; 0 if none
};

}  // namespace game
