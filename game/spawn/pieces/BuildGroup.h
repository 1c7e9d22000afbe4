// A scenery layout of a road piece. It consists of decorations, which are taken from the pools, and fixed volumes
// (dead zones, colliders and triggers), which belong to the piece. The decorations are shown either all at once, or one
// by one as the hero approaches them.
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

struct BuildInfo {  // a decoration in the layout
  RECORD(BuildInfo, buildName, localPosition, localRotation, localScale, buildCompInfo, isSpawned, isHide)
  std::string buildName;  // the name of its template
  Vec3 localPosition, localRotation, localScale{1, 1, 1};
  std::shared_ptr<BuildComponentInfo> buildCompInfo;
  // Used only if decorations are shown by distance. `isSpawned` is true if this one has been shown since the layout was
  // activated, and `isHide` is true if it has been hidden again.
  bool isSpawned = false, isHide = false;
};

class BuildGroup final : public Component {
 public:
  COMPONENT(BuildGroup, Component, buildList, builds, deadZone, boxCollider, roadChange, roadSpline, buildLoadType,
            combines, ShowDistance, CombineMaterial, IsBuildLoadStatic, ShowBuild, DestroyBuild, SerializeBuilds,
            TransBuildGroup, DeserializeBulids, CheckBuilds, CheckBuildGroup, CreateDeadZone, CreateCollision,
            CreateRoadChangeTrigger, CreateRoadSplineTrigger)
  void onFrame() override;  // shows and hides decorations by distance

  void CreateBuildGroup(const std::shared_ptr<BuildGroupData>&);
  void Init(BuildLoadType);  // call this before each use
  bool IsBuildLoadStatic() const;
  void SetRoadBakingData(std::shared_ptr<RoadBakingData> data) { roadBakingData = std::move(data); }
  void ShowBuild();     // shows all decorations at once
  void DestroyBuild();  // returns all decorations to the pools and deactivates the layout

  // ---- For the level editor, where decorations are placed as child objects ----
  void SerializeBuilds();    // converts objects into records
  void DeserializeBulids();  // converts records into objects, for light baking
  void TransBuildGroupData(Ref<DataSerializableProxyBehavior> target);
  void TransBuildGroup();
  bool CheckBuild(Ref<SceneObject>);  // returns true for decorations, false for fixed volumes
  bool CheckBuilds();
  bool CheckBuildGroup() const;  // returns false if there are objects other than dead zones
  void CreateDeadZone();
  void CreateCollision();
  void CreateRoadChangeTrigger();
  void CreateRoadSplineTrigger();

  std::vector<BuildInfo> buildList;
  std::vector<Ref<SceneObject>> builds;  // the decoration for each element of `buildList`; null while it isn't shown
  std::vector<Ref<DeadTrigger>> deadZone;
  std::vector<Ref<SceneObject>> boxCollider;
  std::vector<Ref<RoadChangeTrigger>> roadChange;
  std::vector<Ref<RoadSplineTrigger>> roadSpline;
  std::shared_ptr<RoadBakingData> roadBakingData;
  BuildLoadType buildLoadType{};
  std::vector<Ref<SceneObject>> combines;  // parents of merged decorations, one for each template
  float ShowDistance = 300;

 private:
  Routine CombineMaterial();
  Ref<SceneObject> take(const BuildInfo&) const;
  void place(SceneObject& piece, const BuildInfo&, Ref<SceneObject> parent) const;
  Ref<SceneObject> findOrCreateGroup(const std::string& name);
  void applyRoadLightMaps(Ref<SceneObject> model) const;
  void collectRoadTriggers();
};

}  // namespace game
