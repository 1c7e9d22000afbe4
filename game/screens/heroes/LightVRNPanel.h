// A hero for nine films: each lights a piece of his picture. There are two of them, one after the other.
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

  // ---- Kept between starts: films towards the present hero, and whether a piece is lit ----
  static constexpr const char *haldenVRN = "_haldenVRN", *peyroVRN = "_peyroVRN",
                              *currentUnlockRoleCount = "_currentUnlockRoleCount";
  struct Count {
    operator int() const;
    const Count& operator=(int) const;
  };
  static constexpr Count CurrentUnlockRoleCount{};

  void OnClickVideoBtn() { playFilm(); }
  void OnclickAndroidVideo() { playFilm(); }
  void OnClickNextRoleBtn();
  void OnClickfreeGetButton();
  void OnClose();

  // ---- Its parts ----
  std::string NextRoleString101 = "下一个 Peyro", NextRoleString106 = "上一个 Halden";  // while that one is shown
  Ref<Label> NextRoleName, getRoleName, nameText, descText, countText;
  std::vector<Ref<SceneObject>> countDesc;                                      // tell how many films are left
  Ref<SceneObject> haldenVRNobj, peyroVRNobj, haldenVRNParent, peyroVRNParent;  // the pictures and their pieces
  Ref<Button> videoADButton, androidvideoADButton, nextButton;                  // the first one on an iPhone
  Ref<SceneObject> confirmButton, freeGetButton;
  Ref<SceneObject> lightEffect;
  float ligntEffectTime = 1;
  Ref<SceneObject> objModelContent, transModelFather;  // where the hero stands who was got
  int unlockRoleID = 0;

 private:
  void onOwnedChange(int itemId) override;
  void RefreshPage();
  void ShowVRN(bool isFirst);
  void showFilmButtons(bool isShown);
  void setFilmsReady(bool isReady);
  void playFilm();
  static void countFilm();  // also when the screen is gone
  Routine light(int hero, int piece);
  Routine goOn();
  Routine ShowModel();
  void createModel();
  void tellOfHero();
  int untold_ = 0;  // a hero he has got, and who isn't there yet
};

}  // namespace game
