// One layout of scenery on a road piece: decorations, which come from the pools and go back there, and fixed volumes
// that stay with the piece. The decorations come all at once, lit and merged, or each as the player nears it.
#pragma once
#include "game/spawn/pieces/BuildComponent.h"

namespace game {

class DeadTrigger;
class RoadChangeTrigger;
class RoadSplineTrigger;
class DataSerializableProxyBehavior;
struct BuildGroupData;
struct RoadBakingData;
enum class BuildLoadType : int;

struct BuildInfo {  // a decoration of the layout
  RECORD(BuildInfo, buildName, localPosition, localRotation, localScale, buildCompInfo, isSpawned, isHide)
  std::string buildName;  // its template
  Vec3 localPosition, localRotation, localScale{1, 1, 1};
  std::shared_ptr<BuildComponentInfo> buildCompInfo;
  bool isSpawned = false, isHide = false;  // since the layout was switched on: has come, has gone
};

class BuildGroup final : public Component {
 public:
  COMPONENT(BuildGroup, Component, buildList, builds, deadZone, boxCollider, roadChange, roadSpline, buildLoadType,
            combines, ShowDistance, CombineMaterial, IsBuildLoadStatic, ShowBuild, DestroyBuild, SerializeBuilds,
            TransBuildGroup, DeserializeBulids, CheckBuilds, CheckBuildGroup, CreateDeadZone, CreateCollision,
            CreateRoadChangeTrigger, CreateRoadSplineTrigger)
  void onFrame() override;  // shows and hides by distance

  void CreateBuildGroup(const std::shared_ptr<BuildGroupData>&);
  void Init(BuildLoadType);  // before each use
  bool IsBuildLoadStatic() const;
  void SetRoadBakingData(std::shared_ptr<RoadBakingData> data) { roadBakingData = std::move(data); }
  void ShowBuild();     // all at once
  void DestroyBuild();  // gives all back and switches the layout off

  // ---- For the level editor, which places the decorations as objects below this one ----
  void SerializeBuilds();    // objects into records
  void DeserializeBulids();  // and back, for light baking
  void TransBuildGroupData(Ref<DataSerializableProxyBehavior> target);
  void TransBuildGroup();
  bool CheckBuild(Ref<SceneObject>);  // a decoration, not one of the fixed volumes?
  bool CheckBuilds();
  bool CheckBuildGroup() const;  // nothing but dead zones?
  void CreateDeadZone();
  void CreateCollision();
  void CreateRoadChangeTrigger();
  void CreateRoadSplineTrigger();

  std::vector<BuildInfo> buildList;
  std::vector<Ref<SceneObject>> builds;  // those taken from the pools, one place for each of `buildList`
  std::vector<Ref<DeadTrigger>> deadZone;
  std::vector<Ref<SceneObject>> boxCollider;
  std::vector<Ref<RoadChangeTrigger>> roadChange;
  std::vector<Ref<RoadSplineTrigger>> roadSpline;
  std::shared_ptr<RoadBakingData> roadBakingData;
  BuildLoadType buildLoadType{};
  std::vector<Ref<SceneObject>> combines;  // parents of decorations that are merged, one for each template
  float ShowDistance = 300;

 private:
  Routine CombineMaterial();
  Ref<SceneObject> take(const BuildInfo&) const;
  void place(SceneObject& piece, const BuildInfo&, Ref<SceneObject> parent) const;
  Ref<SceneObject> combineGroup(const std::string& name);
  void lightRoad(Ref<SceneObject> model) const;
  void collectRoadTriggers();
};

}  // namespace game
