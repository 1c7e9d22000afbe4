#pragma once
#include "game/screens/gear/RaiseScreen.h"

namespace game {

struct DeviceConfig;

class DemoDevicePanel final : public RaiseScreen {  // a hero's device, with which he changes
 public:
  COMPONENT(DemoDevicePanel, RaiseScreen, deviceId, (devicePos, "needed"), (skillName, "needed"), (skillIcon, "needed"),
            OnClickSkill, (Show, overload<void(int, OpenUIFrom, int)>))
  static inline Ref<DemoDevicePanel> instance;
  // One beside the first or last device's shows their gift. The callback is that of a run, told when it closes.
  static void Show(int deviceId, OpenUIFrom from, int depth, CallBack_Void callback);
  static void Show(int deviceId, OpenUIFrom from, int depth) { Show(deviceId, from, depth, {}); }
  void onCreate() override;

  int deviceId = 0;
  Ref<SceneObject> devicePos;  // of its model
  Ref<Label> skillName;
  Ref<Image> skillIcon;
  void OnClickSkill();
  void OnClose() override;

 private:
  Pages pages() const override;
  int page() const override { return deviceId; }
  void turnTo(int device) override;
  Gift gift() const override;
  Terms terms() const override;
  const char* tag() const override { return "device"; }
  void log(const char* button, const std::string& detail) override;
  void celebrate() override;

  void initPage();
  void RefreshPage() override;
  void greet();
  void CreateDevice();
  std::shared_ptr<DeviceConfig> deviceCfg;
  bool isFirstIn = true;
};

}  // namespace game
