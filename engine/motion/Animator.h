// Runs a state graph on its object and what lies below it.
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
  void onDisable() override;  // with its object: it begins anew, parameters too
  void onContentCheck() override;

  // ---- Parameters: one that the graph lacks is ignored and reads as 0 ----
  void setFloat(HashedName, float);
  void setInt(HashedName, int);
  void setBool(HashedName, bool);
  void setTrigger(HashedName);  // stays set until a way takes it
  void resetTrigger(HashedName);
  float getFloat(HashedName) const;
  int getInt(HashedName) const;
  bool getBool(HashedName) const;  // of triggers too

  // ---- What plays: the present state, and during a blend the next one ----
  struct Playing {
    std::string_view name, tag;  // empty if there is none
    float normalizedTime = 0;    // 1 at the clip's end; goes on from there
    float length = 0;
    HashedName hashedName, hashedTag;
    bool isNamed(HashedName n) const { return !name.empty() && n == hashedName; }
    bool hasTag(HashedName t) const { return !tag.empty() && t == hashedTag; }
  };
  Playing present(int layer = 0) const;
  Playing next(int layer = 0) const;
  bool isBlending(int layer = 0) const { return !next(layer).name.empty(); }
  void play(HashedName state, int layer = 0, float normalizedTime = 0);  // without a blend

  // Follows at most one way a layer, moves on and poses the object. Called every frame while the object is
  // active; update(0) makes parameters count at once.
  void update(float seconds) override;

  // ---- Bends an arm so that the hand reaches for a place, after onTurnBones ----
  struct Reach {
    Ref<SceneObject> hand;  // its parent and that one's parent are the arm
    Vec3 position;          // in the world
    Quat rotation;
    float positionWeight = 0, rotationWeight = 0;
  };
  Reach leftHand;

 private:
  struct Run {  // a state that plays
    int state = -1;
    float time = 0;  // normalised
  };
  struct Layer {
    Run present, next;
    float blended = 0, blend = 0;  // seconds
    bool isFrozen = false;         // this blend broke off another one and starts from its pose
  };
  bool prepare() const;  // false without a graph
  void begin() const;
  void bind();
  float* value(HashedName) const;
  Playing describe(int layer, Run Layer::*) const;
  void follow(size_t layer);
  const StateGraph::Way* findWay(const std::vector<StateGraph::Way>&, const Run& from, bool fromAny) const;
  void move(size_t layer, Run&, float seconds);
  void mix(size_t layer);
  void reach(const Reach&);

  mutable Ref<StateGraph> prepared_;   // the graph that the values and layers belong to
  mutable std::vector<float> values_;  // of the parameters
  mutable std::vector<Layer> layers_;
  Ref<StateGraph> posed_;  // and the one that the pose does
  std::shared_ptr<Pose> pose_;
  std::vector<std::vector<int>> clips_;  // of each layer's states, within the pose
  std::vector<int> used_;                // triggers taken in this update
};

}  // namespace engine
