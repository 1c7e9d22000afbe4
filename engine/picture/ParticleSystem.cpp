/*
 * Simulates particles on the CPU and writes each one as a quad that faces the camera.
 * `onLateFrame` moves the particles and drops expired ones, whether or not the system still emits.
 * Then it lets `emit` and `start` add new ones, and encloses them all in `bounds_`. Positions and
 * velocities are in world space if `isInWorld` is set and otherwise in the object's space.
 * Existing particles aren't converted if that flag changes.
 */
#include "engine/picture/ParticleSystem.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/picture/Lens.h"

namespace engine {

REGISTER(Between)
REGISTER(ParticleSystem)

void ParticleSystem::onEnable() {
  // The multiplication spreads neighbouring slots over the whole range. `| 1` keeps the seed from
  // being 0, a value that the shifts in `chance` could never leave.
  seed_ = slot() * 2654435761u | 1;
  if (playsAtOnce) play();
  Renderer::onEnable();
}
void ParticleSystem::onDisable() {
  stop();
  clear();
  Renderer::onDisable();
}
void ParticleSystem::play() {
  // Without this check, a second call would restart the cycle and emit the burst again.
  if (isPlaying_) return;
  isPlaying_ = true;
  time_ = emissionRemainder_ = 0;
  emit(burst);
}
void ParticleSystem::stop() { isPlaying_ = false; }
void ParticleSystem::clear() { particles_.clear(); }

float ParticleSystem::chance(float low, float high) {
  // A xorshift generator. The upper 24 bits fit into a float exactly and give a factor from 0 to
  // just below 1.
  seed_ ^= seed_ << 13, seed_ ^= seed_ >> 17, seed_ ^= seed_ << 5;
  return low + (high - low) * float(seed_ >> 8) / 16777216.f;
}
void ParticleSystem::start(Particle& p) {
  Vec3 way = Vec3::forward;
  p.position = {};
  if (shape == ParticleShape::Cone) {
    // The square root spreads the points evenly over the disc. Without it, they would crowd around
    // the centre.
    float turn = chance(0, 2 * pi), out = std::sqrt(chance(0, 1));
    // Particles at the rim lean by the full angle and those in the centre fly straight ahead. The
    // limit of 89 degrees keeps the tangent finite.
    float lean = std::tan(clamp(angle, 0, 89) * radiansPerDegree) * out;
    p.position = Vec3{std::cos(turn), std::sin(turn), 0} * (radius * out);
    way = Vec3{std::cos(turn) * lean, std::sin(turn) * lean, 1}.normalized();
  } else if (shape == ParticleShape::Sphere) {
    // An even choice of z gives directions that are spread evenly over the sphere; the cube root
    // below does the same for its volume.
    float z = chance(-1, 1), turn = chance(0, 2 * pi), flat = std::sqrt(std::max(1 - z * z, 0.f));
    way = {flat * std::cos(turn), flat * std::sin(turn), z};
    p.position = way * (radius * std::cbrt(chance(0, 1)));
  } else if (shape == ParticleShape::Box) {
    p.position = {chance(-box.x, box.x) / 2, chance(-box.y, box.y) / 2, chance(-box.z, box.z) / 2};
  }
  p.velocity = way * chance(startSpeed);
  if (isInWorld) {
    p.position = object().toWorld(p.position);
    p.velocity = object().matrix().direction(p.velocity);
  }
  p.age = 0;
  // `draw` divides by the lifetime, so it must not be 0.
  p.lifetime = std::max(chance(startLifetime), 1e-4f);
  p.size = chance(startSize);
  p.rotation = chance(startRotation);
  p.spin = chance(spin);
}
void ParticleSystem::emit(int count) {
  // The result is negative if `most` was lowered below the current number; the loop then does
  // nothing.
  count = std::min(count, most - int(particles_.size()));
  for (int i = 0; i < count; ++i) start(particles_.emplace_back());
}

void ParticleSystem::move(float seconds) {
  Vec3 fall{0, -gravity * seconds, 0};
  // Gravity points down in the world, so it has to be turned into the object's space if the
  // particles live there.
  if (!isInWorld && gravity != 0) fall = object().matrix().inverse().direction(fall);
  for (size_t i = 0; i < particles_.size();) {
    Particle& p = particles_[i];
    p.age += seconds;
    if (p.age >= p.lifetime) {
      // The last particle fills the gap, which avoids moving all the others. `i` stays, so that
      // this particle is handled too.
      p = particles_.back();
      particles_.pop_back();
      continue;
    }
    p.velocity += fall;
    p.position += p.velocity * seconds;
    p.rotation += p.spin * seconds;
    ++i;
  }
}
void ParticleSystem::onLateFrame() {
  float seconds = Time::delta * speed;
  if (seconds <= 0) return;
  move(seconds);
  if (isPlaying_) {
    // At a rate of 10 and 0.02 seconds per frame, 0.2 is added each time, so a particle appears
    // every fifth frame or so. The limit keeps a long frame from requesting more than `most`.
    emissionRemainder_ = std::min(emissionRemainder_ + rate * seconds, float(std::max(most, 0)));
    int now = int(emissionRemainder_);
    emissionRemainder_ -= float(now);
    emit(now);
    time_ += seconds;
    if (time_ >= duration && !loops) stop();
    if (time_ >= duration && loops) {
      time_ = duration > 0 ? repeat(time_, duration) : 0;
      emit(burst);
    }
  }
  if (particles_.empty()) return;
  Vec3 low = particles_[0].position, high = low;
  float reach = 0;
  for (auto& p : particles_) {
    low = {std::min(low.x, p.position.x), std::min(low.y, p.position.y), std::min(low.z, p.position.z)};
    high = {std::max(high.x, p.position.x), std::max(high.y, p.position.y), std::max(high.z, p.position.z)};
    reach = std::max(reach, p.size + stretch * p.velocity.length());
  }
  bounds_ = Bounds::between(low - Vec3::one * reach, high + Vec3::one * reach);
}

Bounds ParticleSystem::bounds() const {
  if (particles_.empty()) return {object().position(), {}};
  if (isInWorld) return bounds_;
  const Matrix& m = object().matrix();
  // A sphere around the local box, scaled by the longest axis, encloses it however the object is
  // turned.
  float reach = bounds_.extents.length() * std::max({m.x.length(), m.y.length(), m.z.length()});
  return {m.point(bounds_.centre), {reach, reach, reach}};
}
void ParticleSystem::draw(Shapes& shapes, const Lens& lens) {
  const Matrix m = isInWorld ? Matrix{} : object().matrix();
  float scale = isInWorld ? 1 : m.x.length();
  int pictures = std::max(columns, 1) * std::max(rows, 1);
  Vec2 part{1.f / float(std::max(columns, 1)), 1.f / float(std::max(rows, 1))};
  for (auto& p : particles_) {
    float t = p.age / p.lifetime;
    float half = p.size * scale / 2 * (sizeOverLife.keys.empty() ? 1 : sizeOverLife.at(t));
    float c = std::cos(p.rotation) * half, s = std::sin(p.rotation) * half;
    Vec3 centre = m.point(p.position), across = lens.right * c + lens.up * s, along = lens.up * c - lens.right * s;
    if (stretch > 0) {
      // Only the part of the velocity across the view lengthens the image. If nothing is left of
      // it, the particle keeps its rotated shape.
      Vec3 way = m.direction(p.velocity), flat = way - lens.forward * dot(way, lens.forward);
      Vec3 ahead = flat.normalized();
      if (!(ahead == Vec3::zero))
        along = ahead * half + flat * (stretch / 2), across = cross(ahead, lens.forward) * half;
    }
    // The animation frame. Frame 0 is in the upper left corner of the texture.
    int picture = std::min(int(t * float(pictures)), pictures - 1);
    // With 4 columns, 2 rows and t = 0.7, `picture` is 5: the second column of the lower row, so
    // uv is (0.25, 0).
    Vec2 uv{float(picture % std::max(columns, 1)) * part.x, 1 - float(picture / std::max(columns, 1) + 1) * part.y};
    Colour8 colour(lerp(startColour, endColour, t));
    ShapeVertex* q = shapes.quad(material);
    q[0] = {centre - across - along, uv, colour};
    q[1] = {centre - across + along, {uv.x, uv.y + part.y}, colour};
    q[2] = {centre + across + along, uv + part, colour};
    q[3] = {centre + across - along, {uv.x + part.x, uv.y}, colour};
  }
}

}  // namespace engine
