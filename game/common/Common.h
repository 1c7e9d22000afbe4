// Makes the engine's names available in the namespace `game` without their prefix, and defines common callback types.
#pragma once
#include <functional>
#include <string>

#include "engine/core/World.h"

namespace game {
using namespace engine;

using CallBack_Void = std::function<void()>;
using CallBack_Void_B = std::function<void(bool)>;
using CallBack_Void_BII = std::function<void(bool, int, int)>;
using CallBack_Void_S = std::function<void(const std::string&)>;
using CallBack_Vector3 = std::function<void(Vec3)>;
using CallBack_Bool_V = std::function<bool()>;
using CallBack_I_Void = std::function<int()>;

}  // namespace game
