#pragma once
#include "game/screens/gear/UpgradeScreen.h"

namespace game {

struct DeviceConfig;

// Sells and upgrades gadgets, each of which gives its hero a skill.
class DemoDevicePanel final : public UpgradeScreen {
 public:
  COMPONENT(DemoDevicePanel, UpgradeScreen, deviceId, (devicePos, "needed"), (skillName, "needed"),
            (skillIcon, "needed"), OnClickSkill, (Show, overload<void(int, OpenUIFrom, int)>))
  static inline Ref<DemoDevicePanel> instance;
  // Shows a gadget's page, or the pack with all the gadgets if `deviceId` is just outside the range of gadget IDs. If
  // the screen was opened from a run, `callback` is called when it closes.
  static void Show(int deviceId, OpenUIFrom from, int depth, CallBack_Void callback);
  static void Show(int deviceId, OpenUIFrom from, int depth) { Show(deviceId, from, depth, {}); }
  void onCreate() override;

  int deviceId = 0;
  Ref<SceneObject> devicePos;  // parent of the gadget's model
  Ref<Label> skillName;
  Ref<Image> skillIcon;
  void OnClickSkill();
  void OnClose() override;

 private:
  Pages pages() const override;
  int page() const override { return deviceId; }
  void showPage(int device) override;
  Gift gift() const override;
  Offer currentOffer() const override;
  const char* tag() const override { return "device"; }
  void log(const char* button, const std::string& detail) override;
  void playUpgradeEffect() override;

  void initPage();
  void RefreshPage() override;
  void playVoice();
  void CreateDevice();
  bool isFirstIn = true;
};

}  // namespace game
