#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(ObstacleAnimClip)
REGISTER(ObstacleComponentFieldInfo)
REGISTER(ObstacleContainerFieldInfo)

// Records use their own numbers for some wrap modes.
static WrapMode wrapModeOf(int number) {
  if (number == 4) return WrapMode::PingPong;
  if (number == 8) return WrapMode::ClampForever;
  return WrapMode(number);
}
static int numberOf(WrapMode mode) {
  if (mode == WrapMode::PingPong) return 4;
  if (mode == WrapMode::ClampForever) return 8;
  return int(mode);
}
ObstacleAnimClip::ObstacleAnimClip(const ObstacleAnimClipData& data)
    : clip(data.name), speed(data.speed), wrapMode(wrapModeOf(data.wrapMode)) {}
std::shared_ptr<ObstacleAnimClipData> ObstacleAnimClip::record() const {
  auto data = std::make_shared<ObstacleAnimClipData>();
  data->name = clip;
  data->speed = speed;
  data->wrapMode = numberOf(wrapMode);
  return data;
}

}  // namespace game
