// General actions for behaviour graphs, in addition to the engine's.
#include "engine/behaviour/Action.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/sound/AudioSource.h"
#include "game/enemies/actions/ClipSlowMotion.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/run/player/PlayerControl.h"

namespace game {

using Graph = BehaviourGraph;

// Plays a clip like the PlayClip action, but can play part of it in slow motion.
struct PlayAnimationWithSlowMotion : Action {
  ENUM_INSIDE(PlayMode, StopSameLayer, StopAll)
  ACTION(PlayAnimationWithSlowMotion, gameObject, animName, blendTime, playMode, finishEvent, loopEvent, stopOnExit,
         UseSlowMotion, slowStart, slowEnd, slowSpeed)
  Ref<SceneObject> gameObject;
  std::string animName;
  float blendTime = 0.3f;
  PlayMode playMode = PlayMode::StopAll;  // has no effect, because clips don't have layers
  Ref<Graph::State> finishEvent;          // next state when the clip has ended
  Ref<Graph::State> loopEvent;            // next state when a looping clip starts again
  bool stopOnExit = false, UseSlowMotion = false;
  float slowStart = 0, slowEnd = 0;  // fractions of the clip's length; see `ClipSlowMotion::update`
  float slowSpeed = 0;               // time scale of the slow part

  void enter() override {
    slow.begin();
    timer = 0;
    auto player = objectOrDefault(gameObject)->get<ClipPlayer>();
    anim = player && !animName.empty() ? player->state(animName) : nullptr;
    if (!anim) {
      if (player) Log::warning(animName.empty() ? "Missing animName!" : "Missing animation: " + animName);
      return end();
    }
    blendTime < 0.001f ? player->play(animName) : player->crossFade(animName, blendTime);
    timeBefore = anim->time;
  }
  void step(float seconds) override {
    if (!anim) return;
    timer += seconds * anim->speed;
    if (UseSlowMotion) slow.update(*objectOrDefault(gameObject), *anim, timer, slowStart, slowEnd, slowSpeed);
    bool isBeyond = anim->time > anim->length(), holdsEnd = anim->wrap == WrapMode::ClampForever;
    if (!anim->isPlaying() || (holdsEnd && isBeyond)) {
      end();
      return changeState(finishEvent);
    }
    if (!holdsEnd && isBeyond && timeBefore < anim->length()) changeState(loopEvent);
  }
  void exit() override {
    if (UseSlowMotion) slow.finish();
    auto player = objectOrDefault(gameObject) ? objectOrDefault(gameObject)->get<ClipPlayer>() : nullptr;
    if (stopOnExit && player && !animName.empty()) player->stop(animName);
  }

 private:
  ClipSlowMotion slow;
  Ref<ClipState> anim;
  float timer = 0, timeBefore = 0;
};
REGISTER(PlayAnimationWithSlowMotion)

// Creates a random number of copies of an object, all at the same position:
//   <CreateObjects gameObject="@怪物/Effects/Burst" spawnPoint="Model"/>
struct CreateObjects : Action {
  ACTION(CreateObjects, gameObject, spawnPoint, position, rotation, networkInstantiate, createMaxCount, createMinCount)
  Ref<SceneObject> gameObject, spawnPoint;
  Vec3 position, rotation;
  bool networkInstantiate = false;  // if true, exactly one copy is created
  // The number of copies is random, from `createMinCount` up to but not including `createMaxCount`. If both are equal,
  // that many copies are created.
  int createMaxCount = 1, createMinCount = 1;
  void enter() override {
    end();
    if (!gameObject) return;
    Vec3 place = spawnPoint ? spawnPoint->position() + position : position;
    Quat turn = spawnPoint && !isSet(&rotation) ? spawnPoint->rotation() : Quat::fromEuler(rotation);
    int count = networkInstantiate ? 1 : Random::range(createMinCount, createMaxCount);
    for (; count > 0; --count) world.copy(gameObject, place, turn);
  }
};
REGISTER(CreateObjects)

// Changes the state if the target is near. If the target is the hero, the distance can be measured along the road.
struct DistanceCheck : Action {
  ACTION(DistanceCheck, gameObject, targetObject, isCheckRoad, distance, everyFrame, inDistanceEvent)
  Ref<SceneObject> gameObject, targetObject;
  bool isCheckRoad = false;
  float distance = 300;
  bool everyFrame = true;
  Ref<Graph::State> inDistanceEvent;
  void enter() override {
    if (!everyFrame) end();
    compare();
  }
  void step(float) override { compare(); }

 private:
  void compare() {
    auto from = objectOrDefault(gameObject);
    if (from && targetObject && away(*from) < distance) changeState(inDistanceEvent);
  }
  float away(SceneObject& from) const {
    auto hero = PlayerControl::Instance();
    auto monster = isCheckRoad && hero && targetObject == &hero->object() ? from.get<MonsterControl>() : nullptr;
    return monster ? monster->GetRoadDistanceWithPlayer() : engine::distance(targetObject->position(), from.position());
  }
};
REGISTER(DistanceCheck)

// Goes to one of two states, depending on whether all comparisons are true:
//   <FloatsCompare compareParts="血量 3 0 lessThan; 次数 2 0 equal" trueEvent="怒" falseEvent="追赶"/>
struct FloatsCompare : Action {
  ENUM_INSIDE(FloatsCompareResultType, equal, lessThan, greaterThan, greaterequal, lessequal)
  struct FloatsComparePart {
    RECORD(FloatsComparePart, float1, float2, tolerance, resultType)
    std::string float1, float2, tolerance;  // numbers or names of variables
    FloatsCompareResultType resultType = FloatsCompareResultType::equal;
    Graph::Operand operands[3];
  };
  ACTION(FloatsCompare, compareParts, trueEvent, falseEvent, everyFrame)
  std::vector<FloatsComparePart> compareParts;
  Ref<Graph::State> trueEvent, falseEvent;
  bool everyFrame = false;

  std::string check(const Graph& graph) override {
    std::string problem;
    for (auto& part : compareParts) {
      const std::string* texts[] = {&part.float1, &part.float2, &part.tolerance};
      for (int i = 0; i < 3; ++i) {
        part.operands[i].text = readable(*texts[i]);
        if (!part.operands[i].read(graph, *typeOf<float>(), problem)) return problem;
      }
    }
    return {};
  }
  void enter() override {
    if (!everyFrame || compareParts.empty()) end();
    compare();
  }
  void step(float) override { compare(); }

 private:
  static std::string readable(const std::string& text) {
    if (text.empty()) return "0";
    return std::isdigit(static_cast<unsigned char>(text[0])) || text[0] == '-' ? text : "$" + text;
  }
  void compare() {
    changeState(std::ranges::all_of(compareParts, [this](auto& p) { return holds(p); }) ? trueEvent : falseEvent);
  }
  bool holds(const FloatsComparePart& part) const {
    float value[3];
    for (int i = 0; i < 3; ++i) assign(part.operands[i].in(behaviour().variables()), *typeOf<float>(), &value[i]);
    switch (part.resultType) {
      case FloatsCompareResultType::equal: return std::abs(value[0] - value[1]) <= value[2];
      case FloatsCompareResultType::lessThan: return value[0] < value[1];
      case FloatsCompareResultType::greaterThan: return value[0] > value[1];
      case FloatsCompareResultType::greaterequal: return value[0] >= value[1];
      case FloatsCompareResultType::lessequal: return value[0] <= value[1];
    }
    return false;
  }
};
REGISTER(FloatsCompare::FloatsComparePart)
REGISTER(FloatsCompare)

// Plays a random sound from a list. An empty element stands for the AudioSource's own sound.
struct AudioRandomPlay : Action {
  ACTION(AudioRandomPlay, gameObject, volume, oneShotClip, finishedEvent)
  Ref<SceneObject> gameObject;
  float volume = 1;
  std::vector<Ref<AudioClip>> oneShotClip;
  Ref<Graph::State> finishedEvent;
  std::string check(const Graph&) override { return oneShotClip.empty() ? "oneShotClip is empty" : ""; }
  void enter() override {
    source = objectOrDefault(gameObject)->get<AudioSource>();
    if (!source || oneShotClip.empty()) return end();
    auto clip = oneShotClip[size_t(Random::range(0, int(oneShotClip.size())))];
    left = clip ? clip->length : 0;
    if (clip) return source->playOneShot(clip, volume);  // `volume` is multiplied by the volume of the source
    source->play();
    if (isSet(&volume)) source->volume = volume;
  }
  void step(float seconds) override {
    if (left > 0) {
      left -= seconds;
      if (left > 0) return;
    } else if (source && source->isPlaying()) {
      if (isSet(&volume)) source->volume = volume;
      return;
    }
    end();
    changeState(finishedEvent);
  }

 private:
  Ref<AudioSource> source;
  float left = 0;  // seconds until the sound ends; 0 for the AudioSource's own sound
};
REGISTER(AudioRandomPlay)

}  // namespace game
