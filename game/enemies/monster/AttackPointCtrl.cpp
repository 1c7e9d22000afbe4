#include "game/enemies/monster/AttackPointCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"

namespace game {

REGISTER(AttackPointCtrl::EdgeColor)
REGISTER(AttackPointCtrl)

static void scaleParticles(ParticleSystem& particles, Between size, float rate) {
  particles.startSize = {size.low * rate, size.high * rate};
}

void AttackPointCtrl::onCreate() {
  pSList = object().getAllInChildren<ParticleSystem>(true);
  for (auto& particles : pSList) psStartSizeList.push_back({particles->startSize.low, particles->startSize.high});
  boxCol = object().getInChildren<BoxCollider>(true);
  if (boxCol) oriboxColSize = boxCol->size;
}
void AttackPointCtrl::onEnable() { play(startAudio); }
void AttackPointCtrl::play(Ref<AudioClip> clip) const {
  if (audioSource && clip) audioSource->playOneShot(clip);
}

void AttackPointCtrl::Init(OnAttackPointDestroy callBack, float oriScale, Ref<SceneObject> followScaleTr) {
  this->callBack = std::move(callBack);
  this->oriScale = lastScale = oriScale;
  followScaleTrans = followScaleTr;
  curHealth = Health;
  Timer = 0;
  curRate = followScaleTr && oriScale > 0 ? followScaleTr->scale().x / oriScale : 1;
}

// ---- Every frame ------------------------------------------------------------------------------------
void AttackPointCtrl::onFrame() {
  if (!cam) cam = Camera::main();
  if (!cam) return;
  Timer += Time::delta;
  ChangeEdgeColor();
  object().lookAt(cam->object().position());
  shake();
  matchModelScale();
}
void AttackPointCtrl::shake() {
  Vec3 place;
  if (shakeTimer > 0) {
    shakeTimer -= Time::delta;
    auto by = [this] { return Random::range(-shakeIntensity, shakeIntensity); };
    place = {by(), by(), by()};
  }
  object().setLocalPosition(place);
}
void AttackPointCtrl::matchModelScale() {
  if (!followScaleTrans || oriScale <= 0) return;
  float scale = followScaleTrans->scale().x;
  if (std::abs(scale - lastScale) <= 0.1f) return;
  curRate = scale / oriScale;
  FixScale(curRate);
  lastScale = scale;
  object().setActive(false);  // restarts the effects at their new size
  object().setActive(true);
}

void AttackPointCtrl::FixScale(float rate) {
  for (size_t i = 0; i < pSList.size(); ++i)
    if (pSList[i]) scaleParticles(*pSList[i], {psStartSizeList[i].x, psStartSizeList[i].y}, rate);
  if (!boxCol) return;
  boxCol->size = oriboxColSize * rate;
  boxCol->onFieldsChanged();
}
void AttackPointCtrl::FixPS(Ref<SceneObject> effect) const {
  for (auto& particles : effect->getAllInChildren<ParticleSystem>(true))
    scaleParticles(*particles, particles->startSize, curRate);
}

void AttackPointCtrl::ChangeEdgeColor() {
  for (auto& edge : edgeColors) {
    if (!edge.renderer || edge.colors.empty()) continue;
    int last = int(edge.colors.size()) - 1;
    float passed = changeColorTime > 0 ? Timer / changeColorTime * float(edge.colors.size()) : float(last);
    int i = std::min(int(passed), last);
    auto& colour = edge.colors[size_t(i)];
    auto tint = i == last ? colour : lerp(colour, edge.colors[size_t(i) + 1], passed - float(i));
    edge.renderer->ownMaterial()->setColour("_TintColor", tint);
  }
}

// ---- Hits -------------------------------------------------------------------------------------------
void AttackPointCtrl::OnBulletHurt(float damage) {
  if (curHealth <= 0) return;
  curHealth -= damage;
  if (animator) animator->setTrigger("HurtTrigger");
  play(hitAudio);
  shakeTimer = shakeTime;
  hideEdges();
  if (curHealth <= 0) breakApart();
}
void AttackPointCtrl::hideEdges() {
  for (size_t i = 0; i < edges.size(); ++i)
    if (edges[i] && curHealth < Health * float(i) / float(edges.size())) edges[i]->setActive(false);
}
void AttackPointCtrl::breakApart() {
  play(breakAudio);
  if (animator) animator->setTrigger("DeadTrigger");
  if (destroyEffect) {
    auto effect = world.copy(destroyEffect, object().position(), object().rotation(), object().parent());
    if (!DontScaleDestroyEffect) FixPS(effect);
    destroy(effect, 1);
  }
  if (breakAudio && ModelObj) ModelObj->setActive(false);
  destroy(Ref<SceneObject>(&object()), breakAudio ? double(breakAudio->length) : 0);
  if (auto notify = std::exchange(callBack, nullptr)) notify();
}

}  // namespace game
