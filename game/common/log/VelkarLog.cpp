#include "game/common/log/VelkarLog.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

namespace game {

REGISTER(VelkarLog)

static std::string describeObject(Object* o) {
  if (auto* s = cast<SceneObject>(o)) return s->path();
  if (auto* c = cast<Component>(o)) return c->object().path() + ":" + std::string(c->classType()->name);
  return std::string(o->classType()->name);
}

void VelkarLog::append(const Type& type, const void* value, int depth) {
  strBuild += " [";
  if (type.kind == Kind::List && type.at) {
    strBuild += "Array" + std::to_string(depth) + "[";
    for (size_t i = 0, n = type.count(value); i < n; ++i) {
      if (i) strBuild += ",";
      append(*type.item, type.at(const_cast<void*>(value), i), depth + 1);
    }
    strBuild += "]";
  } else if (type.kind == Kind::Ref) {
    Object* o = objectOf(*static_cast<const RefBase*>(value));
    strBuild += o ? describeObject(o) : "Null";
  } else if (type.kind == Kind::Pointer && !type.count(value)) {
    strBuild += "Null";
  } else {
    strBuild += toString(type, value);
  }
  strBuild += "] ";
}

void VelkarLog::write(VelkarLogLevel level, std::initializer_list<Argument> values) {
  strBuild.clear();
  for (auto& v : values) append(*v.type, v.value, 1);
  strBuild += "[时间: " + toString(float(Time::now)) + "]";
  if (level == VelkarLogLevel::Error)
    engine::Log::error(strBuild);
  else if (level == VelkarLogLevel::Warning)
    engine::Log::warning(strBuild);
  else
    engine::Log::info(strBuild);
}

}  // namespace game
