// Animates its object and the objects below it with the clips of a state graph.
#pragma once
#include <memory>

#include "engine/core/Math.h"
#include "engine/motion/Motion.h"
#include "engine/motion/StateGraph.h"

namespace engine {

class Pose;

class Animator final : public Motion {
 public:
  COMPONENT(Animator, Motion, graph, speed)
  Ref<StateGraph> graph;
  float speed = 1;

  Animator();
  ~Animator() override;
  void onDisable() override;  // resets the states and parameters if the object has become inactive
  void onContentCheck() override;

  // ---- Parameters. Setting one that the state graph doesn't have has no effect, and reading it returns 0. ----
  void setFloat(HashedName, float);
  void setInt(HashedName, int);
  void setBool(HashedName, bool);
  void setTrigger(HashedName);  // stays set until a transition uses it or `resetTrigger` is called
  void resetTrigger(HashedName);
  float getFloat(HashedName) const;
  int getInt(HashedName) const;
  bool getBool(HashedName) const;  // also works for triggers

  // ---- What is playing: the current state and, during a blend, the next one ----
  struct Playing {
    std::string_view name, tag;  // `name` is empty if no state is playing
    float normalizedTime = 0;    // 1 at the end of the clip; keeps increasing after that
    float length = 0;            // seconds
    HashedName hashedName, hashedTag;
    bool isNamed(HashedName n) const { return !name.empty() && n == hashedName; }
    bool hasTag(HashedName t) const { return !tag.empty() && t == hashedTag; }
  };
  Playing current(int layer = 0) const;
  Playing next(int layer = 0) const;
  bool isBlending(int layer = 0) const { return !next(layer).name.empty(); }
  void play(HashedName state, int layer = 0, float normalizedTime = 0);  // switches to the state without blending

  // Starts at most one transition per layer, advances the clips, poses the object and triggers the clips' events. The
  // engine calls this automatically. Call `update(0)` to apply changed parameters immediately.
  void update(float seconds) override;

  // ---- Inverse kinematics: bends the arm so that the hand reaches a position. Applied after `onBonesPosed`. ----
  struct ReachTarget {
    Ref<SceneObject> hand;  // its parent is the forearm, and the parent of the forearm is the upper arm
    Vec3 position;          // in world coordinates
    Quat rotation;          // in world coordinates
    float positionWeight = 0, rotationWeight = 0;  // from 0 (no effect) to 1
  };
  ReachTarget leftHand;

 private:
  struct Run {  // a state that is playing
    int state = -1;
    float time = 0;  // 1 at the end of the clip
  };
  struct Layer {
    Run present, next;
    float blended = 0;             // elapsed time of the blend in seconds
    float blend = 0;               // length of the blend in seconds
    bool isFromSavedPose = false;  // the blend interrupted another one, so it starts from the pose at that moment
  };
  bool prepare() const;  // returns false if there is no state graph
  void begin() const;
  void bind();
  float* value(HashedName) const;
  Playing describe(int layer, Run Layer::*) const;
  void startTransition(size_t layer);
  const StateGraph::Transition* findTransition(const std::vector<StateGraph::Transition>&, const Run& from,
                                               bool fromAny) const;
  void move(size_t layer, Run&, float seconds);
  void mix(size_t layer);
  void reach(const ReachTarget&);

  mutable Ref<StateGraph> preparedGraph_;       // the graph that the values and layers belong to
  mutable std::vector<float> parameterValues_;  // values of the parameters
  mutable std::vector<Layer> layers_;
  Ref<StateGraph> poseGraph_;  // the graph that `pose_` belongs to
  std::shared_ptr<Pose> pose_;
  std::vector<std::vector<int>> clipIndices_;  // for each state of each layer, the index of its clip in `pose_`
  std::vector<int> usedTriggers_;              // triggers used by transitions in this update
};

}  // namespace engine
