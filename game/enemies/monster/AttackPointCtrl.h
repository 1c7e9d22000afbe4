// Controls a boss's weak point, which the player can shoot at. Its edges disappear one by one as its health decreases.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
class AudioClip;
class AudioSource;
class BoxCollider;
class Camera;
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace game {

class AttackPointCtrl final : public Component {
 public:
  using OnAttackPointDestroy = CallBack_Void;
  struct EdgeColor {  // an edge whose colour changes gradually from the first to the last of `colors`
    RECORD(EdgeColor, colors, renderer)
    std::vector<Colour> colors;
    Ref<Renderer> renderer;
  };
  COMPONENT(AttackPointCtrl, Component, startAudio, Health, curHealth, destroyEffect, DontScaleDestroyEffect, animator,
            hitAudio, breakAudio, shakeIntensity, shakeTime, audioSource, ModelObj, edges, edgeColors, changeColorTime,
            OnBulletHurt, FixScale)
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  // `followScaleTr` is the boss's model. The point's particles and collider grow and shrink with it, and have their
  // original size while the model's scale is `oriScale`. If `followScaleTr` is null, their size doesn't change.
  void Init(OnAttackPointDestroy callBack, float oriScale, Ref<SceneObject> followScaleTr);
  void OnBulletHurt(float damage);
  void FixScale(float rate);
  void FixPS(Ref<SceneObject> effect) const;
  void ChangeEdgeColor();

  Ref<AudioClip> startAudio, hitAudio, breakAudio;
  OnAttackPointDestroy callBack;  // called once, when the player has destroyed the point
  float Health = 2, curHealth = 0;
  Ref<SceneObject> destroyEffect;
  bool DontScaleDestroyEffect = false;
  Ref<Animator> animator;  // needs the triggers "HurtTrigger" and "DeadTrigger"
  Ref<Camera> cam;         // the camera that the point faces; by default the main camera
  float shakeIntensity = 0, shakeTime = 0, shakeTimer = 0;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> ModelObj;  // hidden while `breakAudio` plays after the point's destruction
  std::vector<Ref<SceneObject>> edges = std::vector<Ref<SceneObject>>(3);
  std::vector<EdgeColor> edgeColors;
  float changeColorTime = 0;  // seconds in which an edge goes through all its colours, at equal intervals
  float Timer = 0;            // seconds since `Init`
  float oriScale = 0, lastScale = 0, curRate = 1;
  Ref<SceneObject> followScaleTrans;

 private:
  void shake();
  void matchModelScale();
  void hideEdges();
  void breakApart();
  void play(Ref<AudioClip>) const;
  std::vector<Ref<ParticleSystem>> pSList;
  std::vector<Vec2> psStartSizeList;
  Ref<BoxCollider> boxCol;
  Vec3 oriboxColSize;
};

}  // namespace game
